// Fingers and keys: who gets a touch, who holds it, and who is asked about a key.
#pragma once

#include "engine/display.h"
#include "engine/events.h"

#include <string>
#include <vector>

enum class Phase { began, moved, ended, cancelled };

/// In content units. One that nobody takes goes to the bus.
struct Touch {
    Phase phase;
    double x, y, startX, startY;
    int finger;
    DisplayObject* target = nullptr;
};

struct Key {
    std::string key; ///< "back" is the system's own and Escape
    bool isDown;
};

/// Hands touches to the topmost object under the finger, and further down until one takes it.
class Touches {
public:
    Touches(Group& stage, EventBus& bus);

    /// What came from the window or a script; it is delivered with the next frame.
    void add(Phase phase, int finger, Point place);
    void deliver();
    /// Tells the holders of all touches, or of those beneath one layer, that they are cut off.
    void cancelAll(const Group* beneath = nullptr);

    /// The rest of this finger's touch goes to the object alone.
    void setFocus(int finger, const Ref<DisplayObject>& object);
    void freeFocus(int finger);

private:
    struct Finger {
        int id;
        Point start, last;
        std::weak_ptr<DisplayObject> focus;
        bool hasFocus = false;
    };
    struct Waiting {
        Phase phase;
        int finger;
        Point place;
    };
    bool offer(DisplayObject& object, Touch& touch, Point place);

    Group& stage;
    EventBus& bus;
    std::vector<Finger> fingers;
    std::vector<Waiting> waiting;
};

/// Asks the newest listener first; one that answers true has taken the key. Guards are asked before all
/// others.
class Keys {
public:
    void add(Key key);
    void deliver();

private:
    friend class KeyListener;
    std::vector<class KeyListener*> listeners;
    std::vector<Key> waiting;
};

/// Listens for as long as it lives.
class KeyListener {
public:
    KeyListener(Keys& keys, std::function<bool(const Key&)> hear, bool isGuard = false);
    KeyListener(const KeyListener&) = delete;
    ~KeyListener();

private:
    friend class Keys;
    Keys& keys;
    std::function<bool(const Key&)> hear;
    bool isGuard;
};
