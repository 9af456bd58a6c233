// The talks of the digger in the lower bar, and the arrows that point at news.
#pragma once

#include "core/namedButton.h"
#include "display/timeline.h"
#include "hud/talk.h"

#include <list>
#include <map>

class HudMoves;
class SpineHelper;

class NewsArrows {
public:
    explicit NewsArrows(HudMoves& hud) : hud(hud) {}

    /// A name that has an arrow already changes nothing.
    void create(const std::string& name, const DisplayObject& target);
    void remove(const std::string& name);

private:
    HudMoves& hud;
    std::map<std::string, Ref<SpineHelper>> arrows;
};

/// One bubble shows at a time: a new talk sends the bubble of an earlier one away. That talk still closes in its own
/// way and calls back, but leaves the new talk's bubble and mood alone.
class DiggerSpeech {
public:
    DiggerSpeech(HudMoves& hud, NewsArrows& arrows);
    ~DiggerSpeech();

    /// Answers the step that closes this talk. It does nothing the second time.
    std::function<void()> talk(const Talk& talk);
    /// The text of the open talk; empty when there is none.
    std::string text() const;

private:
    struct Running;
    Running* find(int id);
    void close(int id);
    void dismissBubble(Running& running);
    void finishIfDone(int id);
    void hearTap();

    HudMoves& hud;
    NewsArrows& arrows;
    std::list<Running> talks;
    int lastId = 0;
    Timers timers;
    const NamedButton card;
};
