// Fingers and keys: who gets a touch, who holds it, and who is asked about a key.
#pragma once

#include "base/events.h"
#include "base/inbox.h"
#include "display/display.h"

#include <string>
#include <vector>

enum class Phase { began, moved, ended, cancelled };
constexpr std::string_view phaseNames[] = {"began", "moved", "ended", "cancelled"};

/// Places are in content units. A touch that no object takes is sent on the bus.
struct Touch {
    Phase phase;
    double x, y, startX, startY;
    int finger;
    DisplayObject* target = nullptr;

    static constexpr std::string_view name = "touch";
    static void fields(auto& self, auto&& each) {
        each("phase", phaseNames[int(self.phase)]), each("x", self.x), each("y", self.y);
    }
};

/// Hands touches to the topmost object under the finger, and further down until one takes it.
class Touches {
public:
    Touches(Inbox& inbox, Group& stage, EventBus& bus) : inbox(inbox), stage(stage), bus(bus) {}

    /// What came from the window or a script; it is delivered with the next frame.
    void add(Phase phase, int finger, Point place) {
        inbox.add([=, this] { deliver(phase, finger, place); });
    }

    /// The rest of this finger's touch goes to the object alone.
    void setFocus(int finger, const Ref<DisplayObject>& object);
    void freeFocus(int finger);

    /// The object that a touch at this place would be offered first, or null.
    Ref<DisplayObject> topmostAt(Point place) const;

    /// Where the fingers lie now.
    std::vector<Point> places() const;

    /// Tells those who hold a touch that it is over, in the whole stage or within one group.
    void cancelAll(const Group* within = nullptr);

private:
    struct Finger {
        int id;
        Point start, last;
        std::weak_ptr<DisplayObject> focus;
    };
    Finger* find(int finger);
    void deliver(Phase phase, int finger, Point place);
    static void findUnder(DisplayObject& object, Point place, std::vector<Ref<DisplayObject>>& hits);

    Inbox& inbox;
    Group& stage;
    EventBus& bus;
    std::vector<Finger> fingers;
};

struct KeyEvent {
    std::string key; ///< "back" is the system's own and Escape
    bool isDown;
};

/// What lies further up on the screen is asked first.
enum class KeyLayer { pages, cover, alerts };

/// Asks the newest listener of a layer first; one that returns true has taken the key.
class Keys {
public:
    explicit Keys(Inbox& inbox) : inbox(inbox) {}
    void add(KeyEvent key) {
        inbox.add([=, this] { deliver(key); });
    }

private:
    friend class KeyListener;
    void deliver(const KeyEvent& key);

    Inbox& inbox;
    std::vector<class KeyListener*> listeners;
};

/// Listens for as long as it lives.
class KeyListener {
public:
    KeyListener(Keys& keys, std::function<bool(const KeyEvent&)> hear, KeyLayer layer = KeyLayer::pages);
    KeyListener(const KeyListener&) = delete;
    ~KeyListener();

private:
    friend class Keys;
    Keys& keys;
    const std::function<bool(const KeyEvent&)> hear;
    const KeyLayer layer;
};
