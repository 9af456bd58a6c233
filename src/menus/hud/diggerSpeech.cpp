/*
 * Lets the digger speak in bubbles, and keeps the arrows that point at news. A talk stays in the
 * list until two things have happened, in either order: it was closed, by a timer, a tap or the
 * step that talk answered, and its bubble has left the screen. Both events lead to finishIfDone,
 * and the later one removes the talk and calls back. Timers and callbacks hold a talk's id instead
 * of a pointer, since the talk may be gone when they run.
 */
#include "hud/diggerSpeech.h"

#include "core/spineHelper.h"
#include "hud/hudMoves.h"
#include "hud/speechBubble.h"
#include "sprites/hudSheets.h"

namespace {

constexpr double plainTalkTime = 3000, firstTapAfter = 1000; // ms

} // namespace

void NewsArrows::create(const std::string& name, const DisplayObject& target) {
    if (arrows.contains(name)) return;
    // The place is read once, so the arrow doesn't follow a target that moves later.
    const Point place = target.toContent({});
    const bool isNearTop = place.y < 300;
    const auto arrow =
        std::make_shared<SpineHelper>(hud.game, SpineParams{.spineJson = "data/spine/newsArrow/skeleton.json",
                                                            .spriteData = sprites::newsArrow,
                                                            .animationName = isNearTop ? "pointUp" : "pointDown"});
    arrow->x = place.x;
    arrow->y = isNearTop ? place.y : place.y - 50;
    hud.newsArrowsGroup->insert(arrow);
    arrows[name] = arrow;
}

void NewsArrows::remove(const std::string& name) {
    if (const auto arrow = arrows.extract(name)) arrow.mapped()->removeSelf();
}

struct DiggerSpeech::Running {
    Running(int id, const Talk& talk, Game& game, const SpeechBubbleOptions& options)
        : id(id), talk(talk), bubble(game, options) {}

    const int id;
    const Talk talk;
    SpeechBubble bubble;
    bool waitsForTap = false, isClosed = false, isBubbleLeaving = false;
};

DiggerSpeech::DiggerSpeech(HudMoves& hud, NewsArrows& arrows)
    : hud(hud),
      arrows(arrows),
      timers(hud.game.timeline),
      card(hud.game, "colorCard", hud.colorCard, [this] { return std::ranges::any_of(talks, &Running::waitsForTap); }) {
    for (const Ref<Rectangle>& area : {hud.colorCard, hud.lowerHud.bar}) {
        area->onTouch = [this](const Touch& touch) {
            if (touch.phase == Phase::ended) hearTap();
            return true;
        };
    }
}

DiggerSpeech::~DiggerSpeech() = default;

std::function<void()> DiggerSpeech::talk(const Talk& talk) {
    for (Running& earlier : talks) dismissBubble(earlier);
    const int id = ++lastId;
    const Point speaker{hud.centre().x, hud.lowerHud.portraitCentre().y - 40};
    const double pointerX = hud.visible.width() / 2 - 220; // It stays by the portrait on a wider screen too.
    constexpr double pointerDrop = 8;                      // Else its far corner would stick out above a low bubble.
    const SpeechBubbleOptions options{.text = talk.text,
                                      .fontSize = 34,
                                      .font = kv_fonts::title,
                                      .height = 110,
                                      .padding = 24,
                                      .actorSpeaking = speaker,
                                      .pointOffset = {pointerX, pointerDrop}};
    SpeechBubble& bubble = talks.emplace_back(id, talk, hud.game, options).bubble;
    hud.game.stage.free->insert(bubble.view);
    bubble.appear();

    if (talk.type && !talk.skipAnim) hud.enterMood(*talk.type);
    if (talk.highlight) arrows.create(talk.highlightName, *talk.highlight);

    const auto closeTalk = [this, id] { close(id); };
    // Neither a timer nor a tap closes such a talk, so the caller has to keep this step and run
    // it.
    if (talk.notSkippable) return closeTalk;
    if (talk.important) {
        if (!talk.levelButton.empty() && hud.host.map) hud.host.map->forceButton(talk.levelButton);
        timers.newTimer(firstTapAfter, [this, id] {
            // The caller may have closed the talk within the first second while its bubble is
            // still leaving. It must not begin to wait for a tap then.
            if (Running* running = find(id)) running->waitsForTap = !running->isClosed;
        });
    } else {
        timers.newTimer(plainTalkTime, closeTalk);
    }
    return closeTalk;
}

std::string DiggerSpeech::text() const {
    return talks.empty() || talks.back().isBubbleLeaving ? "" : talks.back().talk.text;
}

DiggerSpeech::Running* DiggerSpeech::find(int id) {
    const auto found = std::ranges::find(talks, id, &Running::id);
    return found == talks.end() ? nullptr : &*found;
}

void DiggerSpeech::hearTap() {
    std::vector<int> waiting; // Closing a talk may remove it from the list, or start another.
    for (const Running& running : talks) {
        if (running.waitsForTap) waiting.push_back(running.id);
    }
    for (const int id : waiting) close(id);
}

void DiggerSpeech::close(int id) {
    Running* running = find(id);
    if (!running || running->isClosed) return;
    // Set before the calls below, so that closing the same talk from within them returns at once.
    running->isClosed = true;
    running->waitsForTap = false;
    const Talk& talk = running->talk;
    // If talk 2 starts 1000 ms after a plain talk 1, bubble 1 leaves, but talk 1 closes at 3000
    // ms. Its id is no longer lastId by then, so the mood of talk 2 stays.
    if (talk.finishOnIdle && talk.type && id == lastId) hud.leaveMood(*talk.type, talk.playIdle);
    if (!talk.shouldKeepNewsArrow) arrows.remove(talk.highlightName);
    dismissBubble(*running);
    // Needed when the bubble has gone already: dismissBubble then does nothing, and the bubble's
    // own call came before isClosed was set. The talk may be destroyed here, so neither running
    // nor talk may be used afterwards.
    finishIfDone(id);
}

void DiggerSpeech::dismissBubble(Running& running) {
    if (running.isBubbleLeaving) return;
    running.isBubbleLeaving = true;
    running.bubble.disappear([this, id = running.id] { finishIfDone(id); });
}

void DiggerSpeech::finishIfDone(int id) {
    const Running* running = find(id);
    if (!running || !running->isClosed || !running->bubble.view->isRemoved()) return;
    // Copied, because removing the talk destroys the original. It runs last, so it may start a new
    // talk without this one still being in the list.
    const std::function<void()> callback = running->talk.callback;
    talks.remove_if([id](const Running& other) { return other.id == id; });
    if (callback) callback();
}
