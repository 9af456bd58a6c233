// Everything that the game knows about the player between runs: options, place on the map, levels, energy,
// purse, outfits. Gold and purchases are on the device when a call returns; the rest goes with the next
// `saveData`, or with a call that says that it saves.
#pragma once

#include "base/boxes.h"
#include "base/calendar.h"
#include "profile/records.h"

#include <initializer_list>
#include <set>

class Game;

class ProfileManager {
public:
    explicit ProfileManager(Game& game);

    /// "profile", "progress" or "settings"; all of them unless told otherwise.
    void saveData(std::string_view which = {});
    void printContent() const;

    // Texts. A path leads down the language file: {"areaNames", "1-2"}; lists count from 1.
    void loadLanguage();
    void setLanguage(const std::string& code); ///< "en_us" or "pt_br"
    std::string getLanguage() const;
    std::string getText(std::initializer_list<Key> path) const;
    /// A whole section, or a list to pick from.
    const Value& getTexts(std::initializer_list<Key> path) const;

    // Place on the map.
    CurrentPosition getCurrentPosition() const;
    void changeWorld(int world);
    void changeArea(int area);
    void changeLevel(const std::string& level);
    std::string getLastLevel_byArea(int area) const;
    FurthestLevel getFurthestLevel() const;
    bool getAreaUnlocks(int area) const;
    void setAreaUnlocks(int area, bool state); ///< saves

    // Levels.
    LevelProgress getProgress(const CurrentPosition& place);
    void setProgress(const std::string& key, const LevelProgress& record); ///< saves
    static std::string progressKey(const CurrentPosition& place);          ///< "1-2-7a"
    void clearProgress();
    /// Of the numbered levels of an area or, without one, of all.
    struct Total {
        int won = 0, possible = 0;
    };
    Total getStarsTotal(std::optional<int> area = {}) const;
    Total getCrownsTotal(std::optional<int> area = {}) const;
    bool getArtifactProgress(const CurrentPosition& place) const;
    void collectArtifact(const CurrentPosition& place);

    // A won level is paid at once; the map later shows what it changed.
    void passLevel(LevelResult result, std::string_view gameMode); ///< saves
    std::optional<Updates> checkForUpdates() const;
    void clearUpdates();                         ///< saves
    void setUnlocks(const GameUnlocks& unlocks); ///< saves
    std::optional<GameUnlocks> getUnlocks() const;
    void clearUnlocks(); ///< saves

    // The first run.
    bool getFirstPlay() const;
    void completeFirstPlay(); ///< saves
    void addTry_firstStage(); ///< saves
    int getNumberOfTries_firstStage() const;
    Date getLastTryTimeStamp_firstStage() const;
    void setVideoWatchedTrue(const std::string& name = "newGame"); ///< "newGame" or "title"; saves
    bool getVideoWatched(const std::string& name = "newGame") const;

    // Energy, and the shield that spares a fresh start.
    EnergyStatus getEnergyPointsAndTimer();
    void setEnergyPointsAndTimer(int change); ///< -1 for a lost life
    int getPlayerEnergy() const;
    int getEnergyPointsCapValue() const;
    void setEnergyPointsCapValue(int value);
    void giveEnergyShield(const std::string& type); ///< "startLevel" or "lifeLost"
    std::optional<int> checkForEnergyShield();      ///< s that it has left

    // Purse.
    int getGoldTotal() const;
    void setGoldTotal(const PurseChange& change);
    void cashInGold(int amount);
    int getDiamondTotal() const;
    void setDiamondTotal(const PurseChange& change);

    // Purchases and outfits, by product id.
    void storePurchase(const std::string& productID, const Value& transaction);
    bool getPurchases(const std::string& productID) const;
    std::string getUndoType() const; ///< "gold" when undos are free, else "blue"
    void purchaseOutfit(const std::string& productID, const Value& transaction);
    void purchaseOutfitCurrency(const std::string& productID);
    bool getPurchasedOutfits(const std::string& productID) const;
    int getNumberOfSkinsOwned() const;
    void setSkin(const std::string& file);
    std::string getSkin() const;      ///< the outfit's id, "default" on a new profile
    std::string getSkinSpine() const; ///< its skin on the skeleton

    int getUndoTokens() const;
    void addUndoTokens(int amount);
    void useUndoToken();

    int getLuck() const;
    void addLuck(int amount);
    void resetLuck();

    Options getOptions() const;
    void setOptions(const OptionsChange& options);
    std::string getInputType() const; ///< "oneHanded" or "touch"

    void setLastPlayedTime();
    Date getLastPlayedTime() const;
    void setLastShownAdsDate();
    Date getLastShownAdsDate() const;
    void setLastShownRewardedAdsDate();
    Date getLastShownRewardedAdsDate() const;
    void setIsRated(bool flag);
    bool getIsRated() const;
    int getPackageVersion() const;
    void setPackagedVersion();

    // Tutorials that have played, and menus with news.
    bool getScreenTutorials(const std::string& name) const;
    void setScreenTutorials(const std::string& name, bool value); ///< saves
    bool getScreenUpdates(const std::string& name) const;
    void setScreenUpdates(const std::string& name, bool flag); ///< saves

    // What the notifications remember.
    int getWeeklyNotificationIndex() const;
    void addWeeklyNotificationIndex(); ///< 1 to 5, and round again
    NotificationBools getNotificationBools() const;
    void setNotificationBools(const NotificationBools& bools);
    NotificationBools getEnableTypes() const;
    void setEnableTypes(const NotificationBools& types);
    Value getNotificationInfo() const;
    void setNotificationInfo(const Value& info); ///< saves
    Value getNotificationIDs() const;
    void setNotificationIDs(const Value& ids); ///< saves

    /// Every second offer of a run is shown, beginning with the second.
    void offeredSpecial() { specialOffers = (specialOffers + 1) % 2; }
    bool shouldOfferSpecial() const { return specialOffers == 0; }

private:
    /// Whole seconds since a stored moment. If the clock was set back it becomes now.
    int secondsSince(const char* key);
    void layDownDefaults();
    Total sumUp(std::optional<int> area, int mostPerLevel, int (*wonIn)(const LevelProgress&)) const;

    Game& game;
    SavedBox &settings, &profile, &progress, &purchases, &criticalSave;
    std::map<std::string, Value> texts; ///< by language
    int specialOffers = 0;
};
