/*
 * Builds the popup of a find in its first pose and plays it when told to. The type in `record`
 * decides between an artifact's picture and the animated scroll, and with it the name and the
 * dog's words. `show()` sets the paused skeletons going, `initialize()` arms the button and
 * `stop()` ends what is still to come. The button merely goes back; the profile changes in
 * `claimFind()`, which the owner has to call.
 */
#include "panels/unlockHud.h"

#include "core/spineHelper.h"
#include "hud/gameHud.h"
#include "profile/artifactData.h"
#include "profile/profileManager.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"
#include "sprites/unlockSheets.h"

namespace {

constexpr double boardHeight = 530, holeHeight = 296, buttonHeight = 120, gap = 10;
// Around the find's middle. The sparks are given this area, and its lower edge also places the
// name.
constexpr Box findBounds{-85, -90, 85, 90};
constexpr double nameSize = 38, nameGap = 15; // below the find

/// Shows the first pose of the animation.
Ref<SpineHelper> newPaused(Game& game, std::string_view file, const sprites::Definition& sheet,
                           const std::string& animation) {
    const auto skeleton = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = file, .spriteData = sheet});
    skeleton->changeAnimation({.newAnimation = animation, .loop = false});
    // Stays frozen until `play()` resumes it.
    skeleton->pauseAnimation();
    return skeleton;
}

} // namespace

void claimFind(ProfileManager& profile, const GameUnlocks& record) {
    profile.saveTogether([&] {
        // A type other than "artifact" counts as a scroll, and it opens the area after the
        // record's own: 3 for a record of area 2.
        if (record.type != "artifact") profile.setAreaUnlocks(record.area + 1, true);
        profile.clearUnlocks();
    });
}

UnlockHud::UnlockHud(GameHud& hud, double width, const GameUnlocks& record)
    : PanelBoard(hud, {width, boardHeight}), record(record), sparks(game, findBounds), timers(game.timeline) {
    const double holeY = card.top + 34 + holeHeight / 2;
    const Point find{0, holeY - 20};
    addHole({0, holeY}, {contentWidth, holeHeight});
    // Added before the find and the sparks, so that its light falls behind them.
    spotlight = add(newPaused(game, sprites::spotlightSkeleton, sprites::glowUnlock, "appear"), {0, find.y + 60});
    spotlight->xScale = 2;
    spotlight->isVisible = false;

    // Has to come before the name is put together, because `addArtifact()` fills `artifactName`.
    if (isArtifact()) addArtifact(find);
    else addScroll(find);
    const std::string area = std::to_string(record.world) + "-" + nextArea();
    const std::string name = isArtifact() ? text({"artifacts", artifactName}) : text({"areaNames", area});
    // With the hole's middle at 0 the find is at -20 and the name at -20 + 90 + 15 + 19 = 104,
    // above the hole's lower edge at 148.
    addName(name, find.y + findBounds.bottom + nameGap + nameSize / 2);
    add(Ref<Group>(sparks.view), find);

    claim = &addButton(
        {.name = "claim", .sizeX = contentWidth, .sizeY = buttonHeight, .text = text({"claim"}), .textSize = 38},
        {0, holeY + holeHeight / 2 + gap + buttonHeight / 2});
    addDog(text({isArtifact() ? "dogArtifactFound" : "dogMapFound"}), 100, 50);
}

void UnlockHud::addArtifact(Point centre) {
    // A record without a level is looked up as "2a".
    const std::string level = record.level.empty() ? "2a" : record.level;
    const auto artifact = artifactData::getArtifact({.world = record.world, .area = record.area, .level = level});
    artifactName = artifact.name;
    artifactPack = artifact.pack;
    const SpriteData artifacts = game.spriteLoader->get(sprites::artifacts);
    const std::string frame = "artifact_" + artifactName;
    // An artifact whose frame the sheet lacks is shown as the Roman coin, but keeps its own name.
    add(artifacts.newImage(artifacts.sheet->hasFrame(frame) ? frame : "artifact_romanCoin", 0.9), centre);
}

void UnlockHud::addScroll(Point centre) {
    scroll = newPaused(game, sprites::scrollUnlockSkeleton, sprites::scrollUnlock, "appear_area_" + nextArea());
    add(scroll, centre);
}

void UnlockHud::addName(const std::string& name, double y) {
    constexpr double tails = 130, margin = 36; // of the ribbon, both ends together
    // Made first for its width, which is known once it has been fitted to the room: a label drawn
    // 200 wide gets a ribbon of 236.
    const Ref<Group> label = addLabel(name, {}, {.size = nameSize, .room = contentWidth - tails});
    add(newRibbon(game, label->drawnWidth() + margin, 0.75), {0, y});
    // Added a second time to lift it over the ribbon, which came later.
    add(label, {0, y - 2});
}

// `time` is how long `first` may run before `loop` takes over, so it has to suit that animation's
// length. The timer keeps a reference, which holds because the skeletons are members of this
// popup.
void UnlockHud::play(SpineHelper& skeleton, const std::string& first, double time, const std::string& loop) {
    skeleton.isVisible = true;
    skeleton.resumeAnimation();
    skeleton.changeAnimation({.newAnimation = first, .loop = false});
    timers.newTimer(time, [&skeleton, loop] { skeleton.changeAnimation({.newAnimation = loop}); });
}

void UnlockHud::show() {
    hud.enterMood(Mood::celebrating);
    play(*spotlight, "appear", 500, "idle");
    // There is no scroll when the find is an artifact.
    if (scroll) play(*scroll, "appear_area_" + nextArea(), 1166.67, "idle_area_" + nextArea());
    dogAppear();
    sparks.start();
}

void UnlockHud::stop() {
    // Also drops a change to the idle animation that is still waiting.
    timers.cancelAll();
    dog->stop();
    sparks.stop();
}

void UnlockHud::initialize() {
    claim->onRelease([this] { hud.goBack(); });
}
