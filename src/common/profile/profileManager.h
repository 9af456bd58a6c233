// Everything that the game knows about the player between runs: options, place on the map, levels, energy,
// wallet, outfits. Options, gold, diamonds, energy and purchases are saved before a call returns. Everything else is
// saved by the next `saveData`, or by a call that is marked "saves".
//
// The functions are defined in one file for each subject: texts.cpp, progress.cpp, handOver.cpp, energy.cpp,
// experience.cpp and wallet.cpp. The rest is in profileManager.cpp.
#pragma once

#include "base/boxes.h"
#include "base/calendar.h"
#include "base/log.h"
#include "profile/records.h"
#include "profile/savedKeys.h"

#include <initializer_list>
#include <memory>

class AnalyticsManager;
class Game;
class PlayerRankManager;

/// The boxes that `saveData` can write.
enum class SaveBox { all, profile, progress, analytics };

/// The films of the first start.
enum class Video { newGame, title };

class ProfileManager {
public:
    explicit ProfileManager(Game& game);
    ~ProfileManager();

    const std::unique_ptr<AnalyticsManager> analyticsManager;
    const std::unique_ptr<PlayerRankManager> playerRankManager;

    void saveData(SaveBox which = SaveBox::all);
    void printContent() const;

    // Paying. Any calls may stand in `changes` or `giveGoods`, also those that save and those that write to other
    // boxes. After a kill at any moment, the next start finds all of their changes or none.
    /// Returns whether the changes are on the device. After a refusal they stay in memory and go with the next save.
    bool saveTogether(const std::function<void()>& changes);
    /// Takes the price and gives the goods in one save. Returns false, and does nothing, if the wallet is short.
    bool pay(const Price& price, const std::function<void()>& giveGoods);
    /// For events: runs the action when the running payment has been saved, or at once if there is none.
    void afterSaving(std::function<void()> action);
    /// The store's transactions whose goods have been given, by the store's own id.
    bool isTransactionPaid(const std::string& id) const;
    void setTransactionPaid(const std::string& id);

    // Texts. A path is a row of keys into the language file, such as {"areaNames", "1-2"}. Lists count from 1.
    void loadLanguage();
    void setLanguage(const std::string& code); ///< "en_us" or "pt_br"
    std::string getLanguage() const;
    std::string getText(std::initializer_list<Key> path) const;
    /// Returns a whole section of the language file, or a list of texts.
    const Value& getTexts(std::initializer_list<Key> path) const;
    /// Null for a text that doesn't exist. Unlike the two above, it logs nothing.
    const Value* findTexts(std::initializer_list<Key> path) const;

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
    void setProgress(const CurrentPosition& place, const LevelProgress& record); ///< saves
    static std::string progressKey(const CurrentPosition& place);                ///< "1-2-7a"
    void clearProgress();
    struct Total {
        int won = 0, possible = 0;
    };
    /// Totals count the numbered levels of one area, or of all areas if none is given.
    Total getStarsTotal(std::optional<int> area = {}) const;
    Total getCrownsTotal(std::optional<int> area = {}) const;
    Total getArtifactsByArea(std::optional<int> area = {}) const; ///< without one, of the area that the player is in
    Total getArtifactsTotal() const;
    bool getArtifactProgress(const CurrentPosition& place) const;
    /// Marks the level's artifact found. The last one of a pack is also recorded in the statistics.
    void collectArtifact(const CurrentPosition& place);

    // A won level is paid at once; the map later shows what it changed.
    void passLevel(LevelResult result, Mode gameMode); ///< saves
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
    void setVideoWatchedTrue(Video video = Video::newGame); ///< saves
    bool getVideoWatched(Video video = Video::newGame) const;

    // Energy is the player's lives. While the shield lasts, a retry costs no life.
    EnergyStatus getEnergyPointsAndTimer();
    void setEnergyPointsAndTimer(int change); ///< -1 for a lost life
    int getPlayerEnergy() const;
    int getEnergyPointsCapValue() const;
    void setEnergyPointsCapValue(int value);
    void giveEnergyShield(const std::string& type); ///< "startLevel" or "lifeLost"
    std::optional<int> checkForEnergyShield();      ///< the seconds left, if there is a shield

    // Experience and rank are kept in memory. `saveExp` and `saveLevel` put them into the box without saving it.
    int getPlayerCurrentRank() const { return playerLevel; }
    int getPlayerExperience() const { return playerExperience; }
    void setPlayerExperience(int amount); ///< adds the amount
    bool hasLevelUpBeenClaimed() const;
    void claimRankUp(); ///< saves
    void completeXPforLevel2();
    void saveExp();
    void saveLevel();

    // Gold and diamonds.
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
    void applyAudioOptions() const;   ///< tells the audio manager whether sound and music are on
    std::string getInputType() const; ///< "oneHanded" or "touch"

    void setLastPlayedTime();
    Date getLastPlayedTime() const;
    bool hasCloudSave() const { return false; }
    void setIsRated(bool flag);
    bool getIsRated() const;
    int getPackageVersion() const;
    void setPackagedVersion();

    // Which tutorials have been shown, and which menus have something new.
    bool getScreenTutorials(const std::string& name) const;
    void setScreenTutorials(const std::string& name, bool value); ///< saves
    bool getScreenUpdates(const std::string& name) const;
    void setScreenUpdates(const std::string& name, bool flag); ///< saves

    /// Every second offer of a run is shown, beginning with the second.
    void offeredSpecial() { specialOffers = (specialOffers + 1) % 2; }
    bool shouldOfferSpecial() const { return specialOffers == 0; }

private:
    /// Returns the whole seconds since a stored date. A date in the future (the clock was set back) is reset to now.
    int secondsSince(KeyOf<savedKeys::profile, Date> key);
    void changePurse(KeyOf<savedKeys::criticalSave, double> key, const PurseChange& change);
    void layDownDefaults();
    void recordWin(LevelResult result, Mode gameMode);
    void loadExperience();
    void countLostLife();
    Total sumUp(std::optional<int> area, int mostPerLevel, int (*wonIn)(const LevelProgress&)) const;

    Game& game;
    KeyedBox<savedKeys::settings> settings;
    KeyedBox<savedKeys::profile> profile;
    KeyedBox<savedKeys::progress> progress;
    KeyedBox<savedKeys::criticalSave> criticalSave;
    SavedBox& purchases;                ///< the store's record of each purchase, by product id
    std::map<std::string, Value> texts; ///< by language
    int playerExperience = 0, playerLevel = 1;
    int specialOffers = 0;
    std::optional<std::vector<std::function<void()>>> waitingActions; ///< only while a payment runs
    Complaints complaints;
};
