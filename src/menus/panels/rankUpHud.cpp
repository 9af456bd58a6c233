/*
 * Pays for a new rank while the old one's look gives way to the next on the top bar's badge. The
 * constructor lays out the light, the reward columns and the rank's label; `animateBadge()` then
 * starts the badge and, once the label has unfolded, the roll of the number. The columns call back
 * to pay through `claimRankReward()` and to go on with the pass. `rank` is copied at the start, so
 * the texts and animation names still fit after the claim has raised the profile's rank;
 * `hideBadge()` compares the two to tell whether it was claimed.
 */
#include "panels/rankUpHud.h"

#include "core/spineHelper.h"
#include "hud/gameHud.h"
#include "profile/analyticsManager.h"
#include "profile/playerRankManager.h"
#include "profile/profileManager.h"

namespace {

constexpr double boardHeight = 630, fontSize = 42;
constexpr double labelY = 84, labelRise = 8, labelRoom = 176; // on the badge's ribbon
constexpr double folded = 0.0001;

} // namespace

void claimRankReward(ProfileManager& profile, const RewardChoice& choice) {
    // Looked up by the current rank, so it has to be read before `claimRankUp()` raises it.
    const int reward = PlayerRankManager::getReward(profile.getPlayerCurrentRank()).value;
    profile.saveTogether([&] {
        profile.setGoldTotal({.change = choice.gold, .dontUpdateValue = true});
        AnalyticsManager& counters = *profile.analyticsManager;
        counters.add("rankUpRewardedVideosOffer");
        if (choice.isDoubled) counters.add("offersPerRankUpRewardedVideoWatched");
        counters.add("totalGoldPerLevelUp", choice.isDoubled ? 2 * reward : reward); // without the starter pack's share
        profile.saveData(SaveBox::analytics);
        profile.claimRankUp();
        if (!profile.getScreenTutorials("passed_1-2")) profile.setScreenTutorials("passed_1-2", true);
    });
}

// Members are set up in the order of their declaration: `rank` precedes the texts and the reward
// made from it, `coinGroup` exists before the columns take it, and the light goes on the board
// before the columns, so as to lie beneath them.
RankUpHud::RankUpHud(GameHud& hud, double width)
    : PanelBoard(hud, {width, boardHeight}),
      rank(profile.getPlayerCurrentRank()),
      levelUp("LevelUp_" + std::to_string(rank)),
      shine(game, *this, {0, badgeY}),
      columns(hud, *this,
              {.amount = PlayerRankManager::getReward(rank).value,
               .pay = [this](const RewardChoice& choice) { claimRankReward(profile, choice); },
               .onEnd = [&hud] { hud.goOnWithPass(); },
               .coinLayer = coinGroup}),
      word(game, text({"rank"}), {.fontSize = fontSize}),
      oldNumber(game, std::to_string(rank), {.fontSize = fontSize}),
      newNumber(game, std::to_string(rank + 1), {.fontSize = fontSize}),
      timers(game.timeline) {
    createRankLabel();
    // The origin of `view_over` is the badge's middle. Moving the group down by 231 puts its
    // origin back on the board's, so the coins can use the board's coordinates.
    coinGroup->y = -badgeY;
    view_over->insert(coinGroup);
    addDog(text({"rankUp"}), 95);
}

void RankUpHud::createRankLabel() {
    constexpr double gap = 12;
    const double wordWidth = word.textObject->width();
    // The wider number counts, so that 9 can roll on to 10 without leaving its place.
    const double numberWidth = std::max(oldNumber.textObject->width(), newNumber.textObject->width());
    // Centres word, gap and number as one line. With a word of 100 and a number of 40 they stand
    // at -26 and 56, and the line runs from -76 to 76.
    word.view->x = -(numberWidth + gap) / 2;
    oldNumber.view->x = newNumber.view->x = (wordWidth + gap) / 2;
    newNumber.view->y = -fontSize / 2;
    newNumber.view->alpha = 0;

    const auto line = std::make_shared<Group>();
    for (const DropShadowText* part : {&word, &oldNumber, &newNumber}) line->insert(part->view);
    // Shrinks a line that is too long for the ribbon, but never enlarges a short one: 220 wide
    // gives 0.8.
    line->xScale = line->yScale = std::min(1.0, labelRoom / (wordWidth + gap + numberWidth));
    rankLabel->insert(line);
    rankLabel->y = labelY - labelRise;
    rankLabel->xScale = folded;
    rankLabel->isVisible = false;
    view_over->insert(rankLabel);
}

void RankUpHud::playBadge(const std::string& animation) {
    hud.upperHud.levelBadge->changeAnimation({.newAnimation = animation, .loop = false});
}

void RankUpHud::animateBadge() {
    hud.enterMood(Mood::celebrating);
    playBadge(levelUp);
    // `playBadge()` plays an animation once, so the loop is started again every two seconds until
    // `hideBadge()` cancels the timer.
    timers.newTimer(2000, forever, [this] { playBadge(levelUp + "_Loop"); });
    rankLabel->isVisible = true;
    const auto roll = [this] { rollNumber(); };
    timers.newTransition(rankLabel,
                         {.time = 400, .delay = 400, .y = labelY, .xScale = 1, .transition = outBack, .onEnd = roll});
}

// The new number fades in within 150 ms, 21 units above the line, and both drop from 50 to 450 ms.
// The old one is gone at 430, just before they come to rest.
void RankUpHud::rollNumber() {
    timers.newTransition(oldNumber.view, {.time = 400, .delay = 50, .y = fontSize, .transition = outBounce});
    timers.newTransition(oldNumber.view, {.time = 100, .delay = 330, .alpha = 0});
    timers.newTransition(newNumber.view, {.time = 400, .delay = 50, .y = 0, .transition = outBounce});
    timers.newTransition(newNumber.view, {.time = 150, .alpha = 1});
}

// The badge stands edge-on at that time, which hides the change to the old rank's look.
void RankUpHud::turnBadgeBack(double when) {
    constexpr double time = 140; // ms of a quarter turn
    const Ref<SpineHelper>& badge = hud.upperHud.levelBadge;
    // The two quarter turns meet at `when`: for 733.33 the badge folds from 593.33 and is open
    // again at 873.33.
    timers.newTransition(badge, {.time = time, .delay = when - time, .xScale = folded, .transition = inQuad});
    timers.newTransition(badge, {.time = time, .delay = when, .xScale = badgeScale, .transition = outQuad});
}

void RankUpHud::hideBadge() {
    constexpr double ribbonOffTime = 733.33; // ms
    // This comes first: the repeating loop or a roll still to come would otherwise disturb the
    // closing animations, which use the same timers.
    timers.cancelAll();
    dog->stop();
    if (profile.getPlayerCurrentRank() == rank) turnBadgeBack(ribbonOffTime);
    hud.leaveMood(Mood::celebrating);
    playBadge(levelUp + "_RibbonOff");
    // The rank is read when the timer fires, at the moment the badge is edge-on if it turns.
    // Unclaimed, rank 4 ends as 4; claimed, as 5.
    timers.newTimer(ribbonOffTime, [this] { playBadge("Idle_" + std::to_string(profile.getPlayerCurrentRank())); });
    timers.newTransition(rankLabel,
                         {.time = 340, .delay = 250, .y = labelY - labelRise, .xScale = folded, .transition = inBack});
}
