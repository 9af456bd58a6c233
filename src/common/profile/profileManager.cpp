#include "profile/profileManager.h"

#include "base/log.h"
#include "core/game.h"
#include "core/loaderService.h"
#include "core/timeStampUtility.h"
#include "profile/analyticsEvent.h"
#include "profile/controlToggle.h"
#include "profile/skinShopData.h"
#include "profile/totals.h"
#include "sound/audioManager.h"

#include <algorithm>

namespace {

constexpr int packageVersion = 1;
constexpr int refillPeriod = 1200; // s for a point of energy
constexpr int maxUndoTokens = 99;
constexpr int tuxedoLuck = 5;
constexpr int unluckyAfterJackpot = -5;
constexpr std::size_t longestTextPath = 6;

using Set = std::map<std::string, Value>; ///< what is in it stands as a key

/// Along the road through all areas. A lettered level comes right after its number.
double orderOf(int area, const std::string& level) {
    const char last = level.back();
    const double letter = last >= 'a' && last <= 'e' ? (last - 'a' + 1) / 10.0 : 0;
    return 100 * area + std::atoi(level.c_str()) + letter;
}

std::string preferredLanguage(std::string device) {
    std::ranges::transform(device, device.begin(), [](unsigned char c) { return std::tolower(c); });
    return device.starts_with("pt") ? "pt_br" : "en_us";
}

/// Whatever either of the two has found.
void addFound(std::vector<bool>& found, const std::vector<bool>& before) {
    for (std::size_t i = 0; i < std::min(found.size(), before.size()); ++i) found[i] = found[i] || before[i];
}

} // namespace

ProfileManager::ProfileManager(Game& game)
    : game(game),
      settings(game.boxes.box("settings")),
      profile(game.boxes.box("profile")),
      progress(game.boxes.box("progress")),
      purchases(game.boxes.box("purchases")),
      criticalSave(game.boxes.box("criticalSave")) {
    purchases.autoSave();
    criticalSave.autoSave();
    layDownDefaults();
}

void ProfileManager::layDownDefaults() {
    const Value::Record empty;
    const Date now = game.calendar.now();

    settings.setIfAbsent("sound", true);
    settings.setIfAbsent("music", true);
    settings.setIfAbsent("controls", "oneHanded");
    settings.setIfAbsent("packageVersion", packageVersion);
    settings.setIfAbsent("language", preferredLanguage(game.ports.device->facts.language));
    settings.setIfAbsent("timeBetweenRewardedAds", 300);

    criticalSave.setIfAbsent("gold", 0);
    criticalSave.setIfAbsent("diamonds", 0);
    criticalSave.setIfAbsent("videoReward_timesWatched", 0);
    criticalSave.setIfAbsent("energyPointsCap", 5);
    criticalSave.setIfAbsent("energyPoints", 5);
    criticalSave.setIfAbsent("claimedLastLevelReward", true);
    criticalSave.setIfAbsent("undoTokens", 5);
    criticalSave.setIfAbsent("purchases", Set{{"none", empty}});

    profile.setIfAbsent("firstPlay", true);
    profile.setIfAbsent("world", 1);
    profile.setIfAbsent("area", 1);
    profile.setIfAbsent("levelByArea", std::vector<std::string>(4, "1"));
    profile.setIfAbsent("luck", 0);
    profile.setIfAbsent("luckBonus", 0);
    profile.setIfAbsent("stars", 0);
    profile.setIfAbsent("currentSkin", "default");
    profile.setIfAbsent("isRated", false);
    profile.setIfAbsent("energyShieldType", "startLevel");
    profile.setIfAbsent("playerExperience", 0);
    profile.setIfAbsent("playerLevel", 1);
    for (const char* key : {"requestAskEnergyTable", "requestGiveEnergyTable", "facebookUserList", "screenUpdates",
                            "screenTutorials", "notificationIDs"}) {
        profile.setIfAbsent(key, empty);
    }
    profile.setIfAbsent("unlocks", Value::List{Value::List{true, false, false, false}});
    for (const char* key : {"lastShownAds_date", "lastTimePlayed", "lastTimeReceivedEnergyPoints",
                            "lastShownRewardedAds_date", "facebookLastTimeChecked"}) {
        profile.setIfAbsent(key, now);
    }
    profile.setIfAbsent("timesEnteredInALevel", 0);
    profile.setIfAbsent("weeklyNotificationIndex", 1);
    profile.setIfAbsent("notificationBools", NotificationBools{});
    profile.setIfAbsent("enabledTypes", NotificationBools{true, true, true, true});
    profile.setIfAbsent("notificationInfo",
                        Set{{"museum", empty}, {"dailyRewards", empty}, {"energy", empty}, {"weekly", empty}});
    profile.setIfAbsent("purchasedSkins", Set{{std::string(skins[0].productID), true}});

    progress.setIfAbsent("furthestLevel", FurthestLevel{});
    progress.setIfAbsent("numberOfTriesToPassFirstStage", 0);
    progress.setIfAbsent("watchedVideo_newGame", false);
    progress.setIfAbsent("watchedVideo_title", false);
}

void ProfileManager::saveData(std::string_view which) {
    if (which == "profile") profile.save();
    else if (which == "progress") progress.save();
    else if (which == "settings") settings.save();
    else if (which != "analytics") profile.save(), progress.save(), settings.save();
}

void ProfileManager::printContent() const { logLine(profile.dump()); }

// Texts

void ProfileManager::loadLanguage() {
    const std::string code = getLanguage();
    texts[code] = ::loadLanguage(game.files, code);
}

void ProfileManager::setLanguage(const std::string& code) {
    if (!isLanguage(code)) return logLine("no such language: " + code);
    settings.set("language", code);
    if (!texts[code]) loadLanguage();
}

std::string ProfileManager::getLanguage() const {
    const auto code = settings.get<std::string>("language");
    return isLanguage(code) ? code : "en_us";
}

const Value& ProfileManager::getTexts(std::initializer_list<Key> path) const {
    static const Value tooLong("FAIL"), missing("NaN");
    if (path.size() == 0 || path.size() > longestTextPath) return tooLong;
    const auto language = texts.find(getLanguage());
    if (language == texts.end()) return missing;
    const Value* text = &language->second;
    for (const Key& key : path) text = &(*text)[key];
    return *text ? *text : missing;
}

std::string ProfileManager::getText(std::initializer_list<Key> path) const {
    return getTexts(path).as<std::string>("NaN");
}

// Place on the map

CurrentPosition ProfileManager::getCurrentPosition() const {
    const int area = profile.get<int>("area");
    const int known = area >= 1 && area <= areaCount ? area : 1;
    return {.world = 1, .area = known, .level = getLastLevel_byArea(known)};
}

void ProfileManager::changeWorld(int world) { profile.set("world", world); }

void ProfileManager::changeArea(int area) {
    profile.set("area", area);
    profile.set("level", getLastLevel_byArea(area));
}

void ProfileManager::changeLevel(const std::string& level) {
    const int area = getCurrentPosition().area;
    auto levels = profile.get<std::vector<std::string>>("levelByArea");
    levels.resize(std::max(levels.size(), std::size_t(area)), "1");
    levels[area - 1] = level;
    profile.set("level", level);
    profile.set("levelByArea", levels);

    const double value = orderOf(area, level);
    if (value <= getFurthestLevel().value) return;
    progress.set("furthestLevel", FurthestLevel{.name = std::to_string(area) + "-" + level, .value = value});
}

std::string ProfileManager::getLastLevel_byArea(int area) const {
    const auto level = profile.get<Value>("levelByArea")[area].as<std::string>();
    return isLevelName(level) ? level : "1";
}

FurthestLevel ProfileManager::getFurthestLevel() const { return progress.get<FurthestLevel>("furthestLevel"); }

bool ProfileManager::getAreaUnlocks(int area) const { return profile.get<Value>("unlocks")[1][area] == true; }

void ProfileManager::setAreaUnlocks(int area, bool state) {
    auto unlocks = profile.get<Value>("unlocks");
    unlocks.make(1).make(area) = state;
    profile.set("unlocks", unlocks);
    profile.save();
}

// Levels

std::string ProfileManager::progressKey(const CurrentPosition& place) {
    return "1-" + std::to_string(place.area) + "-" + place.level;
}

LevelProgress ProfileManager::getProgress(const CurrentPosition& place) {
    const std::string key = progressKey(place);
    progress.setIfAbsent(key, LevelProgress{.unlocked = place.level == "1"});
    return progress.get<LevelProgress>(key);
}

void ProfileManager::setProgress(const std::string& key, const LevelProgress& record) {
    progress.set(key, record);
    progress.save();
}

void ProfileManager::clearProgress() {
    for (int area = 1; area <= areaCount; ++area) {
        for (int level = 1; level <= levelCount; ++level) {
            const CurrentPosition place{.area = area, .level = std::to_string(level)};
            progress.set(progressKey(place), LevelProgress{.unlocked = area == 1 && level == 1});
        }
    }
    progress.remove("artifacts");
    profile.set("area", 1);
    profile.set("level", "1");
    profile.set("stars", 0);
    criticalSave.set("gold", 0);
}

ProfileManager::Total ProfileManager::sumUp(std::optional<int> only, int mostPerLevel,
                                            int (*wonIn)(const LevelProgress&)) const {
    Total total;
    for (int area = only.value_or(1); area <= only.value_or(areaCount); ++area) {
        for (int level = 1; level <= levelCount; ++level) {
            total.won +=
                wonIn(progress.get<LevelProgress>(progressKey({.area = area, .level = std::to_string(level)})));
            total.possible += mostPerLevel;
        }
    }
    return total;
}

ProfileManager::Total ProfileManager::getStarsTotal(std::optional<int> area) const {
    return sumUp(area, 3, [](const LevelProgress& level) { return level.stars; });
}

ProfileManager::Total ProfileManager::getCrownsTotal(std::optional<int> area) const {
    return sumUp(area, 1, [](const LevelProgress& level) { return int(level.isPerfect); });
}

bool ProfileManager::getArtifactProgress(const CurrentPosition& place) const {
    return progress.get<Value>("artifacts")[1][place.area][place.level] == true;
}

void ProfileManager::collectArtifact(const CurrentPosition& place) {
    auto artifacts = progress.get<Value>("artifacts");
    artifacts.make(1).make(place.area).make(place.level) = true;
    progress.set("artifacts", artifacts);
}

// A won level

void ProfileManager::passLevel(LevelResult result, std::string_view gameMode) {
    const CurrentPosition place = getCurrentPosition();
    cashInGold(result.gold);
    if (result.diamonds > 0) criticalSave.add("diamonds", result.diamonds);
    if (place.area == 1 && place.level == "2") setScreenTutorials("firstTimeLevel2", true);

    Updates updates{.levelJustPassed = place.level, .area = place.area, .levelToGrab = progressKey(place)};
    const auto pending = checkForUpdates();
    if (pending && pending->levelToGrab != updates.levelToGrab) {
        setProgress(pending->levelToGrab, pending->newProgress); // the map never came to show it
    } else if (pending) {
        const LevelProgress& best = pending->newProgress;
        result.stars = std::max(result.stars, best.stars);
        result.isPerfect = result.isPerfect || best.isPerfect;
        result.gold = std::max(result.gold, best.highScore);
        addFound(result.keysFound, best.keysFound);
        addFound(result.coinsFound, best.coinsFound);
        addFound(result.diamondsFound, best.diamondsFound);
    }

    LevelProgress old =
        progress.get<std::optional<LevelProgress>>(updates.levelToGrab).value_or(LevelProgress{.unlocked = true});
    LevelProgress& next = updates.newProgress = old;
    next.unlocked = true;
    updates.clearLevel = !old.passed;
    next.passed = true;
    updates.awardStars = result.stars > old.stars;
    next.stars = std::max(result.stars, old.stars);
    updates.awardCrown = result.isPerfect && !old.isPerfect;
    next.isPerfect = result.isPerfect || old.isPerfect;
    next.highScore = std::max(result.gold, old.highScore);

    // What was found is found, even if the map never opens again.
    const bool hasKeys = gameMode == "artifact", hasCoins = gameMode == "coin" || gameMode == "dig";
    if (hasKeys) old.keysFound = next.keysFound = result.keysFound;
    if (hasCoins) {
        old.coinsFound = next.coinsFound = result.coinsFound;
        old.diamondsFound = next.diamondsFound = result.diamondsFound;
    }
    if (hasKeys || hasCoins) setProgress(updates.levelToGrab, old);
    const bool counts = (hasKeys || gameMode == "coin") && !old.isPerfect;
    next.sessionToBeat = counts ? std::optional(old.sessionToBeat.value_or(1)) : std::nullopt;

    const GameUnlocks unlocks{.type = hasKeys ? "artifact" : "scroll", .area = place.area, .level = place.level};
    if (hasKeys ? updates.awardCrown : gameMode == "scroll" && updates.clearLevel) setUnlocks(unlocks);

    profile.set("updates", updates);
    profile.save();
}

std::optional<Updates> ProfileManager::checkForUpdates() const {
    return profile.get<std::optional<Updates>>("updates");
}

void ProfileManager::clearUpdates() {
    profile.remove("updates");
    profile.save();
}

void ProfileManager::setUnlocks(const GameUnlocks& unlocks) {
    if (unlocks.type == "scroll" && (unlocks.area >= 4 || getAreaUnlocks(unlocks.area + 1))) return;
    profile.set("gameUnlocks", unlocks);
    profile.save();
}

std::optional<GameUnlocks> ProfileManager::getUnlocks() const {
    return profile.get<std::optional<GameUnlocks>>("gameUnlocks");
}

void ProfileManager::clearUnlocks() {
    profile.remove("gameUnlocks");
    profile.save();
}

// The first run

bool ProfileManager::getFirstPlay() const { return profile.get<bool>("firstPlay"); }

void ProfileManager::completeFirstPlay() {
    profile.set("firstPlay", false);
    profile.save();
}

void ProfileManager::addTry_firstStage() {
    const Date first = getLastTryTimeStamp_firstStage(); // in spite of its name
    game.bus.send(AnalyticsEvent{.type = "firstInteraction",
                                 .subType = "firstStageRetries",
                                 .details = {{"startedSessionTimeStamp", valueOf(first)}}});
    progress.set("lastTryFirstStageTimeStamp", first);
    progress.add("numberOfTriesToPassFirstStage");
    progress.save();
}

int ProfileManager::getNumberOfTries_firstStage() const { return progress.get<int>("numberOfTriesToPassFirstStage"); }

Date ProfileManager::getLastTryTimeStamp_firstStage() const {
    return progress.get<std::optional<Date>>("lastTryFirstStageTimeStamp").value_or(game.calendar.now());
}

void ProfileManager::setVideoWatchedTrue(const std::string& name) {
    if (!getFirstPlay()) return;
    progress.set("watchedVideo_" + name, true);
    progress.save();
}

bool ProfileManager::getVideoWatched(const std::string& name) const {
    return progress.get<bool>("watchedVideo_" + name);
}

// Energy

int ProfileManager::secondsSince(const char* key) {
    const double passed = getRealDifferenceInSeconds(game.calendar.time, profile.get<Date>(key));
    if (passed >= 0) return int(std::min(passed, 1e9));
    profile.set(key, game.calendar.now());
    profile.save();
    return 0;
}

EnergyStatus ProfileManager::getEnergyPointsAndTimer() {
    const int points = getPlayerEnergy(), cap = getEnergyPointsCapValue();
    const int passed = secondsSince("lastTimeReceivedEnergyPoints");
    if (points >= cap) return {cap, cap, 0, refillPeriod, passed};
    const int rest = passed % refillPeriod;
    const int refilled = std::min(cap, points + passed / refillPeriod);
    if (refilled > points) {
        criticalSave.set("energyPoints", refilled);
        profile.set("lastTimeReceivedEnergyPoints", dateOf(game.calendar.time - rest));
        profile.save();
    }
    return {refilled, cap, refilled < cap ? refillPeriod - rest : 0, refillPeriod, rest};
}

void ProfileManager::setEnergyPointsAndTimer(int change) {
    const EnergyStatus status = getEnergyPointsAndTimer();
    const int points = std::clamp(status.energyPointsCurrent + change, 0, status.energyPointsCap);
    if (change < 0) giveEnergyShield("lifeLost");
    if (status.energyPointsCurrent == status.energyPointsCap && points < status.energyPointsCap) {
        profile.set("lastTimeReceivedEnergyPoints", game.calendar.now());
        profile.save();
    }
    criticalSave.set("energyPoints", points);
    game.bus.send(EnergyValueChanged{.value = points});
}

int ProfileManager::getPlayerEnergy() const { return std::max(0, criticalSave.get<int>("energyPoints")); }

int ProfileManager::getEnergyPointsCapValue() const { return criticalSave.get<int>("energyPointsCap"); }

void ProfileManager::setEnergyPointsCapValue(int value) { criticalSave.set("energyPointsCap", value); }

void ProfileManager::giveEnergyShield(const std::string& type) {
    if (type == "startLevel" || type == "lifeLost") profile.set("energyShieldType", type);
    profile.set("energyShieldStamp", game.calendar.now());
}

std::optional<int> ProfileManager::checkForEnergyShield() {
    if (!profile.has("energyShieldStamp")) return {};
    const int length = profile.get<std::string>("energyShieldType") == "lifeLost" ? 15 : 5;
    const int left = length - secondsSince("energyShieldStamp");
    if (left >= 0) return left;
    profile.remove("energyShieldStamp");
    return {};
}

// Purse

namespace {

/// Answers whether the bar above the menus is to hear of it.
bool changePurse(SavedBox& box, const char* key, const PurseChange& change) {
    if (change.total) box.set(key, *change.total);
    else if (change.change) box.set(key, std::max(0, box.get<int>(key) + *change.change));
    return !change.dontUpdateValue;
}

} // namespace

int ProfileManager::getGoldTotal() const { return criticalSave.get<int>("gold"); }

void ProfileManager::setGoldTotal(const PurseChange& change) {
    if (changePurse(criticalSave, "gold", change)) game.bus.send(GoldValueChanged{.value = getGoldTotal()});
}

void ProfileManager::cashInGold(int amount) { criticalSave.add("gold", amount); }

int ProfileManager::getDiamondTotal() const { return criticalSave.get<int>("diamonds"); }

void ProfileManager::setDiamondTotal(const PurseChange& change) {
    if (changePurse(criticalSave, "diamonds", change)) game.bus.send(DiamondsValueChanged{.value = getDiamondTotal()});
}

// Purchases and outfits

namespace {

void include(SavedBox& box, const char* key, const std::string& entry) {
    auto set = box.get<Set>(key);
    set[entry] = true;
    box.set(key, set);
}

} // namespace

void ProfileManager::storePurchase(const std::string& productID, const Value& transaction) {
    include(criticalSave, "purchases", productID);
    purchases.set(productID, transaction);
}

bool ProfileManager::getPurchases(const std::string& productID) const {
    return criticalSave.get<Set>("purchases").contains(productID);
}

std::string ProfileManager::getUndoType() const { return getPurchases("kv_undo_unlimited") ? "gold" : "blue"; }

void ProfileManager::purchaseOutfit(const std::string& productID, const Value& transaction) {
    purchaseOutfitCurrency(productID);
    purchases.set(productID, transaction);
}

void ProfileManager::purchaseOutfitCurrency(const std::string& productID) {
    include(profile, "purchasedSkins", productID);
}

bool ProfileManager::getPurchasedOutfits(const std::string& productID) const {
    return profile.get<Set>("purchasedSkins").contains(productID);
}

int ProfileManager::getNumberOfSkinsOwned() const { return int(profile.get<Set>("purchasedSkins").size()); }

void ProfileManager::setSkin(const std::string& file) {
    profile.set("currentSkin", file);
    profile.set("luckBonus", file == "tuxedo" ? tuxedoLuck : 0);
}

namespace {

const Outfit* findOutfit(const std::string& file) {
    const auto found = std::ranges::find(skins, file, &Outfit::file);
    return found == std::end(skins) ? nullptr : found;
}

} // namespace

std::string ProfileManager::getSkin() const {
    const auto file = profile.get<std::string>("currentSkin");
    return findOutfit(file) ? file : "default";
}

std::string ProfileManager::getSkinSpine() const {
    const Outfit* outfit = findOutfit(getSkin());
    return std::string((outfit ? *outfit : skins[0]).spine);
}

// Undo tokens and luck

int ProfileManager::getUndoTokens() const { return criticalSave.get<int>("undoTokens"); }

void ProfileManager::addUndoTokens(int amount) {
    criticalSave.set("undoTokens", std::min(getUndoTokens() + amount, maxUndoTokens));
}

void ProfileManager::useUndoToken() { criticalSave.add("undoTokens", -1); }

int ProfileManager::getLuck() const { return profile.get<int>("luck") + profile.get<int>("luckBonus"); }

void ProfileManager::addLuck(int amount) { profile.add("luck", amount); }

void ProfileManager::resetLuck() { profile.set("luck", unluckyAfterJackpot); }

// Options

Options ProfileManager::getOptions() const {
    return {.sound = settings.get<bool>("sound"),
            .music = settings.get<bool>("music"),
            .language = getLanguage(),
            .controls = getInputType()};
}

void ProfileManager::setOptions(const OptionsChange& options) {
    if (options.sound) settings.set("sound", *options.sound);
    if (options.music) settings.set("music", *options.music);
    if (options.language) setLanguage(*options.language);
    if (options.controls) {
        settings.set("controls", *options.controls);
        game.bus.send(ControlToggle{.type = *options.controls});
    }
    if (options.sound || options.music) game.audioManager->toggleAudio();
}

std::string ProfileManager::getInputType() const {
    return settings.get<std::string>("controls") == "touch" ? "touch" : "oneHanded";
}

// Dates, ratings, flags

void ProfileManager::setLastPlayedTime() { profile.set("lastTimePlayed", game.calendar.now()); }

Date ProfileManager::getLastPlayedTime() const { return profile.get<Date>("lastTimePlayed"); }

void ProfileManager::setLastShownAdsDate() { profile.set("lastShownAds_date", game.calendar.now()); }
Date ProfileManager::getLastShownAdsDate() const { return profile.get<Date>("lastShownAds_date"); }
void ProfileManager::setLastShownRewardedAdsDate() { profile.set("lastShownRewardedAds_date", game.calendar.now()); }
Date ProfileManager::getLastShownRewardedAdsDate() const { return profile.get<Date>("lastShownRewardedAds_date"); }

void ProfileManager::setIsRated(bool flag) { profile.set("isRated", flag); }

bool ProfileManager::getIsRated() const { return profile.get<bool>("isRated"); }

int ProfileManager::getPackageVersion() const { return profile.get<int>("packageVersion"); }

void ProfileManager::setPackagedVersion() {
    if (getPackageVersion() == packageVersion) return;
    profile.set("isRated", false);
    profile.set("packageVersion", packageVersion);
}

bool ProfileManager::getScreenTutorials(const std::string& name) const {
    return profile.get<Value>("screenTutorials")[name] == true;
}

void ProfileManager::setScreenTutorials(const std::string& name, bool value) {
    auto flags = profile.get<Set>("screenTutorials");
    flags[name] = value;
    profile.set("screenTutorials", flags);
    profile.save();
}

bool ProfileManager::getScreenUpdates(const std::string& name) const {
    return profile.get<Value>("screenUpdates")[name] == true;
}

void ProfileManager::setScreenUpdates(const std::string& name, bool flag) {
    auto flags = profile.get<Set>("screenUpdates");
    if (flag) flags[name] = true;
    else flags.erase(name);
    profile.set("screenUpdates", flags);
    profile.save();
}

// Notifications

int ProfileManager::getWeeklyNotificationIndex() const { return profile.get<int>("weeklyNotificationIndex"); }

void ProfileManager::addWeeklyNotificationIndex() {
    profile.set("weeklyNotificationIndex", getWeeklyNotificationIndex() % 5 + 1);
}

NotificationBools ProfileManager::getNotificationBools() const {
    return profile.get<NotificationBools>("notificationBools");
}

void ProfileManager::setNotificationBools(const NotificationBools& bools) { profile.set("notificationBools", bools); }

NotificationBools ProfileManager::getEnableTypes() const { return profile.get<NotificationBools>("enabledTypes"); }

void ProfileManager::setEnableTypes(const NotificationBools& types) { profile.set("enabledTypes", types); }

Value ProfileManager::getNotificationInfo() const { return profile.get<Value>("notificationInfo"); }

void ProfileManager::setNotificationInfo(const Value& info) {
    profile.set("notificationInfo", info);
    profile.save();
}

Value ProfileManager::getNotificationIDs() const { return profile.get<Value>("notificationIDs"); }

void ProfileManager::setNotificationIDs(const Value& ids) {
    profile.set("notificationIDs", ids);
    profile.save();
}
