/*
 * Shows the digs left, and grants more when the digger passes a line in the level. `digs` is the
 * true total, brought by `UpdateDigs`, while `shown` is the number on the screen and may lag
 * behind it. A spent dig is shown at once; granted ones are counted up by a chain of timers. This
 * class doesn't change the total itself but sends differences as `GameScore`. `checkpoint` is the
 * number of lines passed, which `restore` compares with a record to replay or take back their
 * effects.
 */
#include "controls/digCounter.h"

#include "controls/hudEvents.h"
#include "core/game.h"
#include "digger/digger.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "scene/digScreen.h"
#include "scene/gameManager.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr Colour red = rgb(245, 89, 89), darkRed = rgb(131, 0, 0), black = rgb(0, 0, 0), grey = rgb(200, 200, 200);
constexpr int dashCount = 20;
constexpr Size lineSize{640, 18};
constexpr double lineAlpha = 0.8;
constexpr double labelHeight = -30; // above the line
constexpr double firstCount = 100;  // ms before the first dig is counted up; the later ones come faster and faster
constexpr double nextCount = 300, quicker = 40, quickest = 120;

} // namespace

DigCounter::DigCounter(Scene& scene, double x, double y)
    : scene(scene),
      listeners(scene.game.bus),
      pulse(scene.game.tnt),
      counting(scene.game.tnt),
      warning(scene.game.tnt),
      counter(scene.game, "0", {.fontSize = 60}),
      outOfDigs(scene.game, "", {.fontSize = 40, .color = red, .shadowColor = darkRed}) {
    const Ref<Image> icon = scene.game.spriteLoader->get(sprites::gameInterface).newImage("shovelsIcon_01", 0.9);
    icon->x = icon->drawnWidth() / 2;
    counter.view->x = icon->drawnWidth() + 45;
    view->insert(icon);
    view->insert(counter.view);
    view->x = x;
    view->y = y;
    const Box& visible = scene.game.screen.visible;
    outOfDigs.view->x = (visible.left + visible.right) / 2;
    outOfDigs.view->y = y + 90;
    outOfDigs.view->isVisible = false;
    scene.viewManager->insertObject(view, ViewLayer::HUD_LOOK);
    scene.viewManager->insertObject(outOfDigs.view, ViewLayer::HUD_LOOK);
    // The first camera entry has no line; it holds the digs granted at the start. So `lines[i]`
    // belongs to `camera[i + 1]`, which the indices in `update` rely on.
    for (std::size_t i = 1; i < scene.levelData.camera.size(); ++i) {
        createCameraLine(scene.levelData.camera[i].posY, scene.levelData.camera[i].type);
    }
    keepTranslated(listeners, [this] { writeTexts(); });
    scene.rewindManager->join(*this);
    listeners.listen<WinGame>([this](const WinGame&) { endWarning(); });
    listeners.listen<UpdateDigs>([this](const UpdateDigs& event) {
        // The total is stored even when the display is left alone, as `countOn` needs it for its
        // goal.
        digs = event.total;
        if (event.dontCount) return; // Granted digs are counted up one by one instead.
        // A dig spent during the count ends it, and the number jumps to the total: at 3 on the way
        // to 10, it shows 9.
        counting.cancelAll();
        show(digs);
        // Zero digs are not deadly yet; only a total below zero is.
        if (digs < 0) this->scene.digger->sendCommand(Digger::dying, {.dCause = DeathCause::moleCrush});
    });
}

void DigCounter::createCameraLine(int posY, int granted) {
    Line& line = lines.emplace_back(scene.game.tnt);
    const SpriteData dash = scene.game.spriteLoader->get(sprites::dash);
    line.dashes = std::make_shared<Group>();
    for (int i = 0; i < dashCount; ++i) {
        const auto image = std::make_shared<Image>(dash.sheet, 1, Size{lineSize.width / dashCount, lineSize.height});
        // Each dash is 640 / 20 = 32 wide, so the centres run from -304 to 304 around the middle
        // of the line.
        image->x = (i + 0.5) * lineSize.width / dashCount - lineSize.width / 2;
        line.dashes->insert(image);
    }
    line.label = scene.game.newText("", {.font = std::string(kv_fonts::title), .size = 40});
    line.granted = granted;
    line.view->insert(line.dashes);
    line.view->insert(line.label);
    line.view->x = cellSize * scene.grid->width / 2;
    // Half a cell above the centre is the upper edge of the row that `update` compares with the
    // digger's.
    line.view->y = cellCentre(posY) - cellSize / 2;
    scene.viewManager->insertObject(line.view, ViewLayer::fx);
}

void DigCounter::writeTexts() {
    const ProfileManager& profile = *scene.game.profileManager;
    outOfDigs.setText(profile.getText({"outOfDigs"}));
    for (const Line& line : lines)
        line.label->setText("+" + std::to_string(line.granted) + " " + profile.getText({"digs"}));
}

void DigCounter::showLine(Line& line) {
    // Timers of an earlier effect must stop first, or they would go on changing the values set
    // here.
    line.timers.cancelAll();
    line.dashes->alpha = lineAlpha;
    line.label->alpha = line.label->xScale = line.label->yScale = 1;
    line.label->x = 0;
    line.label->y = labelHeight;
    line.label->isVisible = true;
}

void DigCounter::initialize() {
    checkpoint = 0;
    hasRaisedFlags = false;
    for (Line& line : lines) {
        showLine(line);
        if (scene.hasRestarted) line.dashes->alpha = 1;
    }
    const int granted = scene.levelData.camera.empty() ? 0 : scene.levelData.camera[0].type;
    const int counted = scene.gameManager->digsLeft();
    // The difference makes up for what was used: with 20 granted and 13 left it is 7.
    scene.game.bus.send(
        GameScore{.type = ScoreType::dig, .owner = ScoreOwner::collected, .ammount = granted - counted});
    if (scene.hasRestarted || digs <= 0) return;
    // In the first run the number stands grey and still until it first changes.
    pulse.cancelAll();
    counter.view->xScale = counter.view->yScale = 1;
    counter.setColor(grey);
}

void DigCounter::update() {
    if (!scene.digger->isAlive) return; // The dead who falls past a line earns nothing.
    const auto& checkpoints = scene.levelData.camera;
    // Watches for the flags of the last line passed, from one row above them. `hasRaisedFlags`
    // lets this happen once for each line.
    if (checkpoint > 0 && !hasRaisedFlags &&
        scene.digger->posY + 1 >= flagRow(scene.levelData, checkpoints[std::size_t(checkpoint)].posY)) {
        hasRaisedFlags = true;
        scene.worldManager->activateCheckpoint(checkpoint);
    }
    // There is one line fewer than camera entries, so this also keeps the index below within the
    // list.
    if (checkpoint >= int(lines.size())) return;
    const CameraObject& next = checkpoints[std::size_t(checkpoint + 1)];
    // One line at most is collected in an update; a digger who has fallen past two gets the second
    // in the next one.
    if (scene.digger->posY < next.posY) return;
    collectDigLine(lines[std::size_t(checkpoint++)]);
    hasRaisedFlags = false;
    scene.game.bus.send(
        GameScore{.type = ScoreType::dig, .owner = ScoreOwner::collected, .ammount = next.type, .dontCount = true});
    countDelay = nextCount;
    // The number is left to this timer, since the listener above doesn't show updates marked
    // `dontCount`.
    counting.newTimer(firstCount, [this] { countOn(); });
}

void DigCounter::unCollectDigLine(Line& line) {
    // `showLine` resets the dashes, so their present alpha is saved and put back. A line half
    // faded out then fades in from there without a jump.
    const double lineNow = line.dashes->alpha;
    showLine(line);
    line.dashes->alpha = lineNow;
    line.label->alpha = 0;
    line.label->xScale = line.label->yScale = 1.5;
    line.timers.newTransition(line.dashes, {.time = 250, .delay = 50, .alpha = lineAlpha, .transition = outQuad});
    line.timers.newTransition(line.label, {.time = 250, .xScale = 1, .yScale = 1, .alpha = 1, .transition = outQuad});
}

void DigCounter::collectDigLine(Line& line) {
    showLine(line);
    line.timers.newTransition(line.dashes, {.time = 500, .delay = 100, .alpha = 0, .transition = outQuad});
    line.timers.newTransition(
        line.label,
        {.time = 500, .x = -15, .y = labelHeight + 40, .xScale = 1.5, .yScale = 1.5, .transition = outQuad});
    const auto blink = [&line] { line.label->isVisible = !line.label->isVisible; };
    // The label moves for 500 ms, toggles 4 times at 300 ms and then 6 times at 150 ms, until
    // about 2600 ms. Even numbers of toggles leave it visible, so the last step hides it. The
    // timers keep a reference to the line, so the elements of `lines` must not move in memory.
    line.timers.newTimer(500, [=, &line] {
        line.timers.newTimer(300, 4, blink, [=, &line] {
            line.timers.newTimer(150, 6, blink, [&line] { line.label->isVisible = false; });
        });
    });
    line.timers.newTransition(line.label, {.time = 500, .delay = 2000, .alpha = 0});
}

/// Counts the shown number up by one, and goes on until it has reached the digs left.
void DigCounter::countOn() {
    if (shown >= digs) return;
    show(shown + 1);
    counting.newTimer(countDelay, [this] { countOn(); });
    // The pauses after the first step are 300, 260, 220, 180, 140 and then 120 ms for the rest.
    countDelay = std::max(countDelay - quicker, quickest);
}

void DigCounter::show(int number) {
    shown = number;
    counter.setText(std::to_string(std::max(0, number)));
    pulse.cancelAll();
    counter.view->xScale = counter.view->yScale = 1.2;
    pulse.newTransition(counter.view, {.time = 300, .xScale = 1, .yScale = 1, .transition = outQuad});
    if (number < 0) return; // The warning goes on, and tells the player what has killed the digger.
    counter.setColor(number > 0 ? Colour{} : red, number > 0 ? black : darkRed);
    // Any number from zero up stops the running warning first, so that a repeated zero starts one
    // warning afresh and not a second beside it.
    endWarning();
    if (number == 0) warn();
}

void DigCounter::warn() {
    scene.viewManager->disable_tintCamera();
    outOfDigs.view->isVisible = false;
    // The warning calls itself again until `endWarning` cancels its timers: 350 ms off and 650 ms
    // on, one round a second.
    warning.newTimer(350, [this] {
        outOfDigs.view->isVisible = true;
        scene.viewManager->shakeCavern(1, 0.4);
        scene.viewManager->enable_tintCamera();
        warning.newTimer(650, [this] { warn(); });
    });
}

void DigCounter::endWarning() {
    warning.cancelAll();
    outOfDigs.view->isVisible = false;
    scene.viewManager->disable_tintCamera();
}

void DigCounter::restore(int keyframe) {
    const DigCounterRecord& record = records.at(keyframe);
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // Only lines whose state differs are animated. Going from 2 lines passed to 1 takes back
        // `lines[1]` alone. The old `checkpoint` is needed for this, so it is overwritten after
        // the loop.
        const bool isReached = int(i) < record.checkpoint, wasReached = int(i) < checkpoint;
        if (isReached && !wasReached) collectDigLine(lines[i]);
        if (wasReached && !isReached) unCollectDigLine(lines[i]);
    }
    checkpoint = record.checkpoint;
    hasRaisedFlags = record.hasRaisedFlags;
    if (record.digs == digs) return;
    // `digs` is not set here but follows from the next `UpdateDigs`. With 5 left and 8 in the
    // record, 3 are sent.
    scene.game.bus.send(
        GameScore{.type = ScoreType::dig, .owner = ScoreOwner::collected, .ammount = record.digs - digs});
}
