/*
 * Lays out what the modes share on the victory scroll and leads the show through its phases. The
 * constructor places two rows, the divider and the sum, and a mode's beginCountScoreAnimation then
 * does the counting. Control passes through enterPhase, which stores a phase with its finishing
 * step, and skipPhase runs that step on a tap. Timers go to kit.count, so that a skip or the
 * destructor can stop them together.
 */
#include "victory/victoryShow.h"

#include "hud/gameHud.h"
#include "profile/language.h"
#include "sprites/interfaceSheets.h"
#include "store/doubler.h"
#include "victory/stageClear.h"

namespace {

constexpr const char* rankNames[] = {"notBad", "great", "awesome", "perfect"};
constexpr double rankTime = 200, rankDropTime = 600; // ms
constexpr double starsHeight = 72;                   // of the paper's foot, which stars and crown cover
constexpr double scoreHeight = 92;
constexpr double leastGap = 8;
constexpr int gapCount = 5; // around the two rows, and around the sum

} // namespace

// stars is built with the member kit, which must therefore stay declared before it.
VictoryShow::VictoryShow(const ShowSetup& setup, double upperHeight, double lowerHeight)
    : kit(setup.kit), win(setup.win), score(setup.score), stars(kit, *setup.scroll.botScroll) {
    // Spare paper goes into equal gaps. Where there is too little, the rows shrink.
    const VictoryScroll& scroll = setup.scroll;
    const double room = scroll.paperHeight - VictoryScroll::titleHeight - scoreHeight - starsHeight;
    // With paper 700 high and rows of 200 each, room is 404, scale (404 - 40) / 400 = 0.91 and gap
    // 8. With paper 800 high, scale is 1 and gap (504 - 400) / 5 = 20.8.
    const double scale = std::min(1.0, (room - gapCount * leastGap) / (upperHeight + lowerHeight));
    const double gap = (room - scale * (upperHeight + lowerHeight)) / gapCount;
    double y = VictoryScroll::titleHeight - scroll.paperHeight / 2 + gap;
    // Gives the middle of the next band and moves y past that band and one gap, so the calls must
    // come from the top down. The divider takes no height, only a gap.
    const auto take = [&](double height) { return std::exchange(y, y + height + gap) + height / 2; };

    Group& content = *scroll.content;
    upper = addRow(content, take(upperHeight * scale), upperHeight, scale);
    lower = addRow(content, take(lowerHeight * scale), lowerHeight, scale);
    divider = putInto(content, std::make_shared<Rectangle>(VictoryScroll::paperWidth - 100, 6, 2), {0, take(0)});
    divider->fill = hudColors::brown;
    addScoreRow(content, take(scoreHeight));

    // oRank counts from 1: 1 picks notBad and 4 perfect.
    const Ref<Image> title = kit.newPicture(wordPicturePath(kit.game, rankNames[score.oRank - 1]));
    rankTitle = putInto(setup.rank, title, {kit.game.screen.contentWidth / 2, -title->height() / 2 - 10});
    rankTitle->isVisible = false;
}

// Callbacks on kit.count hold this, and the kit outlives the show.
VictoryShow::~VictoryShow() { kit.count.cancelAll(); }

VictoryShow::Row VictoryShow::addRow(Group& content, double y, double height, double scale) {
    const Ref<Group> view = putInto(content, std::make_shared<Group>(), {0, y}, scale);
    const Ref<Image> highlight = putInto(*view, kit.assets.newImage("victoryHighlight"));
    // The view scales its children too, so the width is divided by the scale: at 0.8 it is 530,
    // which is drawn 424 wide.
    highlight->imageWidth = VictoryScroll::rowWidth / scale;
    highlight->imageHeight = height;
    highlight->fill = rgb(255, 214, 110, 0.4);
    return {view, highlight};
}

void VictoryShow::addScoreRow(Group& content, double y) {
    scoreRow = addGroupTo(content, {0, y});
    goldIcon = putInto(*scoreRow, kit.sheet(sprites::gameIcons).newImage("goldIcon", 1.3), {160, 0});
    number = &kit.addText(*scoreRow, "0", {116, 0}, {.fontSize = 88, .align = Align::right});
    // Without the doubler coinDoubler stays null, which showRankTitle tests.
    if (!ownsDoubler(kit.game)) return;
    coinDoubler = putInto(*scoreRow, newDoublerBadge(kit.game), {-166, 0});
    coinDoubler->alpha = 0;
}

void VictoryShow::enterSumAndStars(SumEntrance way) {
    Entrances& entrances = kit.entrances;
    entrances.stretch(divider);
    entrances.wait(shortStep);
    if (way == SumEntrance::asOne) {
        entrances.pop(scoreRow);
    } else {
        entrances.pop(number->view);
        entrances.wait(shortStep);
        entrances.pop(goldIcon);
    }
    entrances.wait(longStep);
    stars.enter();
    entrances.wait(shortStep);
}

void VictoryShow::enterPhase(ScorePhase next, std::function<void()> finishingStep) {
    phase = next;
    onSkip = std::move(finishingStep);
}

void VictoryShow::showVisuals() {
    if (phase != ScorePhase::waiting) return;
    if (canSkipEntrances) enterPhase(ScorePhase::animation, [this] { countAtOnce(); });
    else enterPhase(ScorePhase::animation);
    kit.entrances.play([this] { beginCountScoreAnimation(); });
}

void VictoryShow::countAtOnce() {
    if (phase != ScorePhase::waiting && phase != ScorePhase::animation) return;
    kit.entrances.finish();
    beginCountScoreAnimation();
}

void VictoryShow::skipPhase() {
    if (!onSkip) return;
    // The order matters: the step may start timers and set a new onSkip, which cancelling or
    // clearing afterwards would undo.
    kit.count.cancelAll();
    std::exchange(onSkip, nullptr)();
}

void VictoryShow::exitVictoryScreen(std::function<void()> callback) {
    // Closed chests are opened even without a callback. If there were some, the callback waits
    // 1300 ms for them.
    const double delay = openClosedChests() ? 1300 : 1;
    if (callback) kit.count.newTimer(delay, std::move(callback));
}

// scoreCount keeps the sum before doubling: at 120 the stamp shows 240, and scoreCount stays 120.
void VictoryShow::setScoreCount(int value) { showSum(scoreCount = value); }

void VictoryShow::showSum(int value) {
    if (value == sum) return;
    sum = value;
    number->setText(formatNumber(*kit.game.profileManager, sum));
    kit.bump(number->view, 1.1, 200);
    kit.bump(goldIcon, 1.15, 200);
}

void VictoryShow::showRankTitle(bool endsShow) {
    enterPhase(ScorePhase::title);
    if (coinDoubler) stampDoublerBadge(kit.game, kit.count, coinDoubler, 0, [this] { showSum(2 * scoreCount); });
    kit.count.newTimer(rankTime, [this] {
        rankTitle->isVisible = true;
        kit.play(victoryAudioData::itmArtifactCollect);
    });
    // The delay equals that of the timer above, so the title starts to fall as it becomes visible.
    // The end follows at 200 + 600 = 800 ms.
    kit.count.newTransition(
        rankTitle, {.time = rankDropTime, .delay = rankTime, .y = rankTitle->height() / 2 - 10, .transition = outExpo});
    if (endsShow) kit.count.newTimer(rankTime + rankDropTime, [this] { finish(); });
}

void VictoryShow::finish() { kit.game.bus.send(FinishedVictory{}); }

std::unique_ptr<VictoryShow> newVictoryShow(const ShowSetup& setup) {
    switch (setup.win.gameMode) {
    case Mode::time:
        return newTimeShow(setup);
    case Mode::dig:
        return newDigShow(setup);
    case Mode::coin:
        return newCoinShow(setup);
    case Mode::artifact:
        return newArtifactShow(setup);
    // Normal, scroll and collapse levels come here.
    default:
        return newNormalShow(setup);
    }
}
