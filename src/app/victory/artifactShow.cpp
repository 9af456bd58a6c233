// The show of artifact levels: new keys fill the bar, and the fourth opens the golden chest.
#include "core/colorUtilities.h"
#include "profile/artifactData.h"
#include "profile/profileManager.h"
#include "sprites/itemSheets.h"
#include "sprites/victorySheets.h"
#include "victory/goalBar.h"
#include "victory/victoryShow.h"

namespace {

// `rowHeight` goes to the base constructor. `chestPlace.x` must stay 0, because the wiggle in
// `chestReady` moves the chest to fixed x values around 0.
constexpr double rowHeight = 216;
constexpr Point chestPlace{0, 72}; // of its feet
constexpr Point artifactPlace{0, 40};
constexpr double keyScale = 1.05;
constexpr double slotTime = 800;                      // ms
// Indexed by key in `unlockChest`, so there must be at least `keyCount` entries. The gaps shrink
// from 400 to 320 to 240 ms, which makes the keys fly faster and faster.
constexpr double keyStarts[] = {100, 500, 820, 1060}; // ms, of the flights into the chest
constexpr int ticksOfKey = 10;

class ArtifactShow final : public VictoryShow {
public:
    // The bar begins at the goal of the last key held before this run, so with two earlier keys it
    // stands at `victoryGoals[1]`, and with none at 0. Everything is built in its resting place
    // first. The entrances below then form a schedule in which each `wait` moves the start of
    // whatever is added after it, so the order of these calls is the order on screen.
    explicit ArtifactShow(const ShowSetup& setup)
        : VictoryShow(setup, rowHeight, GoalBar::height),
          earlier(score.earlierKeys),
          found(score.result.stars),
          bar(kit, *lower.view, earlier > 0 ? victoryGoals[earlier - 1] : 0) {
        chest = putInto(*upper.view, kit.sheet(sprites::victoryAssets_artifact).newSprite("goldChestOpen"), chestPlace);
        chest->anchorY = 0.87; // at its feet
        // With all keys held before this run there is nothing left to unlock, and the chest stands
        // open from the beginning.
        if (earlier == keyCount) showLastFrame(*chest);
        if (revealsArtifact()) addArtifact(*setup.scroll.content);
        // Keys beyond `starCount` earn the crown instead of a star, hence the cap.
        for (int star = 0; star < std::min(earlier, StarRow::starCount); ++star) stars.showFull(star);
        for (int i = 0; i < keyCount; ++i) addSlot(i);

        Entrances& entrances = kit.entrances;
        entrances.widen(upper.highlight);
        entrances.wait(entranceDelay + shortStep);
        entrances.pop(chest);
        entrances.wait(longStep);
        entrances.widen(lower.highlight);
        bar.enter();
        for (const Slot& slot : slots) {
            entrances.pop(slot.picture);
            entrances.wait(shortStep);
        }
        entrances.wait(2 * longStep);
        enterSumAndStars(SumEntrance::asOne);
    }

private:
    struct Slot {
        Ref<Image> picture, key, glow;
        Ref<Sprite> mark;
    };

    // True only in the run that completes the set: earlier 2 and found 4 reveal the artifact,
    // while earlier 4 and found 4 do not. The artifact, its shine and its text exist only in this
    // case, so the steps from `unlockChest` on must not run in any other.
    bool revealsArtifact() const { return found == keyCount && earlier < keyCount; }

    void addSlot(int index) {
        const SpriteData keys = kit.sheet(sprites::chests);
        const auto add = [&](std::string_view frame) {
            return putInto(*lower.view, keys.newImage(frame, keyScale), GoalBar::iconPlace(index));
        };
        // Braced initialisers run from left to right, so the picture is put into the view before
        // the key, and the key before the glow. The real key and the glow are not entrances. They
        // stay unseen until `turnReal`, even when the entrances are cut short.
        Slot& slot = slots[index] = {.picture = add(index < earlier ? "key_ghost" : "key_not_collected"),
                                     .key = add("key"),
                                     .glow = add("key_glow"),
                                     .mark = kit.addMark(*lower.view, index < found, GoalBar::markPlace(index), 0.85)};
        slot.key->isVisible = false;
        slot.glow->alpha = 0;
        // Only marks of earlier keys are shown as already finished. The others are played by
        // `visitSlot`.
        if (index >= earlier) return;
        showLastFrame(*slot.mark);
        kit.entrances.show(slot.mark);
    }

    void addArtifact(Group& content) {
        const std::string name(artifactData::getArtifact(win.place).name);
        shine = putInto(*upper.view, kit.newPicture("images/item_shine.png"), artifactPlace);
        shine->alpha = 0;
        shine->blend = Blend::add;
        artifact =
            putInto(*upper.view, kit.sheet(sprites::artifacts).newImage("artifact_" + name, 1.25), artifactPlace);
        const ProfileManager& profile = *kit.game.profileManager;
        const std::string text = profile.getText({"newArtifact"}) + " " + profile.getText({"found"});
        // The text goes into the scroll's content, though it is placed by the lower view, because
        // `clearAway` fades that whole view and the text has to outlast it.
        foundText = kit.addText(content, text, {0, lower.view->y + 26},
                                {.fontSize = 56, .width = VictoryScroll::paperWidth - 60})
                        .view;
        // `popIn` makes the artifact visible again, and the blinking in `announce` does so for the
        // text.
        artifact->isVisible = foundText->isVisible = false;
    }

    // Only slots not filled before this run are visited. With two earlier keys of four, the visits
    // come at 900 and 1700 ms and `finalizeKeys` at 2500. With all four held before,
    // `finalizeKeys` comes at 900.
    void beginCountScoreAnimation() override {
        enterPhase(ScorePhase::keys);
        double delay = 100 + slotTime;
        for (int i = earlier; i < keyCount; ++i, delay += slotTime) {
            kit.count.newTimer(delay, [this, i] { visitSlot(i); });
        }
        kit.count.newTimer(delay, [this] { finalizeKeys(); });
    }

    // The mark plays for a found and for a missed key, but a missed one only adds a sound. For a
    // found one, the bar (720 ms) and the ten score ticks (400 ms) end within `slotTime`, before
    // the next slot is visited.
    void visitSlot(int index) {
        playFromStart(*slots[index].mark);
        if (index >= found) return kit.play(victoryAudioData::chestMissed);
        turnReal(slots[index], 300);
        bar.fillTo(victoryGoals[index], 720);
        kit.count.newTimer(40, ticksOfKey, [this] {
            kit.ringCoin();
            setScoreCount(scoreCount + pointValues::perKey / ticksOfKey);
        });
        kit.count.newTimer(150, [this, index] {
            if (index < StarRow::starCount) stars.fillAndRing(index);
            else stars.awardCrownAndRing();
        });
    }

    /// The real key takes the picture's place under a glow.
    void turnReal(const Slot& slot, double time) {
        // The swap waits until the glow is at full strength, which hides the change. The callback
        // keeps a reference to the slot, so pass only elements of `slots`, never a temporary.
        kit.count.newTransition(slot.glow, {.time = time, .alpha = 1, .transition = outQuad, .onEnd = [&slot] {
                                                slot.picture->isVisible = false;
                                                slot.key->isVisible = true;
                                            }});
        kit.count.newTransition(slot.glow, {.time = time / 2, .delay = time, .alpha = 0, .transition = inQuad});
    }

    void finalizeKeys() {
        enterPhase(ScorePhase::skipping);
        if (!revealsArtifact()) {
            kit.count.newTimer(phasePause, [this] { showRankTitle(); });
            return;
        }
        // Keys of this run were turned real by `visitSlot`, so only the earlier ghosts remain.
        // Their glow rises for 200 ms and fades for 100, which is done when `unlockChest` starts
        // at 300.
        for (int i = 0; i < earlier; ++i) turnReal(slots[i], 200);
        kit.count.newTimer(300, [this] { unlockChest(); });
    }

    void unlockChest() {
        for (int i = 0; i < keyCount; ++i) kit.count.newTimer(keyStarts[i], [this, i] { throwKey(i); });
        kit.count.newTimer(1320, [this] { openChest(); });
    }

    void throwKey(int index) {
        // The key lives in the lower view and the chest in the upper one, so the target, 40 above
        // the chest's feet, is converted through content coordinates.
        const Point lock = lower.view->toLocal(chest->toContent({0, -40}));
        kit.play(victoryAudioData::wooshAppear, 100 + 5 * index);
        kit.count.newTransition(slots[index].key, {.time = 400, .x = lock.x, .y = lock.y, .transition = outExpo});
        // The key vanishes 100 ms before its flight ends. With `outExpo` it has covered over 99%
        // of the way by then, so it seems to sink into the lock.
        kit.count.newTimer(300, [this, index] {
            slots[index].key->isVisible = false;
            kit.play(victoryAudioData::keyUnlock, 90 + 5 * index);
            chestReady();
        });
    }

    // Cancelling leaves the chest wherever the last wiggle had moved it, so its place and angle
    // are reset before anything new begins.
    void stopWiggle() {
        wiggle.cancelAll();
        chest->x = chestPlace.x;
        chest->rotation = 0;
    }

    // Each arriving key restarts the wiggle, four swings that grow smaller and end at rest after
    // 340 ms.
    void chestReady() {
        Random& looks = kit.game.looks;
        stopWiggle();
        wiggle.newTransition(chest, {.time = 100, .x = -8, .rotation = looks.whole(-6, -3), .transition = outQuad});
        wiggle.newTransition(
            chest, {.time = 80, .delay = 110, .x = 8, .rotation = looks.whole(3, 6), .transition = inOutQuad});
        wiggle.newTransition(
            chest, {.time = 70, .delay = 200, .x = -4, .rotation = looks.whole(-3, -1), .transition = inOutCirc});
        wiggle.newTransition(chest, {.time = 60, .delay = 280, .x = 0, .rotation = 0, .transition = outBack});
    }

    void openChest() {
        stopWiggle();
        chest->play();
        kit.play(victoryAudioData::artifactAppear);
        kit.play(victoryAudioData::chestOpen);
        kit.playAfter(100, victoryAudioData::chestOpen);
        kit.playAfter(500, victoryAudioData::wooshAppear);
        transitionTint(kit.count, {.object = chest, .targetColor = rgb(0, 0, 0, 0.59), .time = 400});
        // The artifact appears once the chest is fully darkened. Counted from here, its hop calls
        // `clearAway` after 210 ms, `announce` after 462 and `finish` after 630.
        kit.count.newTimer(400, [this] {
            popIn(kit.count, artifact,
                  {.height = 80,
                   .from = 10,
                   .onTop = [this] { clearAway(); },
                   .onSquashed = [this] { announce(); },
                   .onEnd = [this] { finish(); }});
        });
    }

    // Fading the lower view takes the bar and the slots with it. In the upper view only the chest
    // and the highlight go, so that the artifact stays in front of its turning shine.
    void clearAway() {
        const Transition fade{.time = 300, .alpha = 0, .transition = outQuad};
        kit.count.newTransition(chest, fade);
        kit.count.newTransition(lower.view, fade);
        kit.count.newTransition(upper.highlight, fade);
        kit.count.newTransition(shine, {.time = 300, .alpha = 0.3});
        kit.count.newTransition(shine, {.time = 16'000, .rotation = 360, .delta = true, .cycle = forever});
    }

    void announce() {
        showRankTitle(false);
        // The text was hidden, so the first toggle shows it after 500 ms, and it blinks from then
        // on.
        kit.count.newTimer(500, forever, [this] { foundText->isVisible = !foundText->isVisible; });
    }

    // Members are initialised in the order of declaration. `bar` is built from `earlier` and must
    // stay below it.
    const int earlier, found; ///< keys before this run, and after it
    GoalBar bar;
    Slot slots[keyCount];
    Ref<Sprite> chest;
    Ref<Image> shine, artifact;
    Ref<Group> foundText;
    // Separate from `kit.count`, so that `stopWiggle` can cancel the wiggle without losing the
    // pending steps of the show.
    Timers wiggle{kit.game.timeline};
};

} // namespace

std::unique_ptr<VictoryShow> newArtifactShow(const ShowSetup& setup) { return std::make_unique<ArtifactShow>(setup); }
