// ProfileManager: the boxes and their defaults, the options, dates and flags.
#include "profile/profileManager.h"

#include "base/log.h"
#include "core/game.h"
#include "profile/analyticsManager.h"
#include "profile/controlToggle.h"
#include "profile/playerRankManager.h"
#include "profile/skinShopData.h"
#include "sound/audioManager.h"

#include <algorithm>

namespace {

// Only the start of the device's language counts, in either case: "PT-PT" gives "pt_br", and an
// empty or other language gives "en_us".
std::string preferredLanguage(std::string device) {
    // The `unsigned char` is needed because `std::tolower` is undefined for negative values.
    std::ranges::transform(device, device.begin(), [](unsigned char c) { return std::tolower(c); });
    return device.starts_with("pt") ? "pt_br" : "en_us";
}

} // namespace

// `PlayerRankManager` only stores the reference to this object, so it can be made before the rest
// is ready.
ProfileManager::ProfileManager(Game& game)
    : analyticsManager(std::make_unique<AnalyticsManager>(game)),
      playerRankManager(std::make_unique<PlayerRankManager>(*this)),
      game(game),
      settings(game.boxes.box("settings")),
      profile(game.boxes.box("profile")),
      progress(game.boxes.box("progress")),
      criticalSave(game.boxes.box("criticalSave")),
      purchases(game.boxes.box("purchases")) {
    // Comes before the defaults and the experience, so that both work on what it leaves in the
    // boxes.
    criticalSave.box.carryOutNote();
    // The profile and progress boxes get no automatic saving here. The setters for tutorials and
    // screen updates therefore save the profile themselves, while those for the date, the rating
    // and the version leave it to the caller.
    settings.box.autoSave();
    purchases.autoSave();
    criticalSave.box.autoSave();
    layDownDefaults();
    loadExperience();
}

// Defined here because deleting the two managers needs their complete types, which this file
// includes.
ProfileManager::~ProfileManager() = default;

void ProfileManager::layDownDefaults() {
    settings.layDownDefaults(game.calendar);
    // This default depends on the device, so it is set separately. An existing choice is kept.
    settings.setIfAbsent("language", preferredLanguage(game.ports.device->facts.language));
    criticalSave.layDownDefaults(game.calendar);
    profile.layDownDefaults(game.calendar);
    progress.layDownDefaults(game.calendar);
}

void ProfileManager::saveData(SaveBox which) {
    // `SaveBox::all` matches each box asked for below.
    const auto wanted = [which](SaveBox box) { return which == box || which == SaveBox::all; };
    if (wanted(SaveBox::profile)) profile.save();
    if (wanted(SaveBox::progress)) progress.save();
    if (which == SaveBox::all) settings.save(); // with the defaults of the first start
    if (wanted(SaveBox::analytics)) analyticsManager->saveData();
}

void ProfileManager::printContent() const { logLine(profile.box.dump()); }

// Options

Options ProfileManager::getOptions() const {
    return {.sound = settings.get<bool>("sound"),
            .music = settings.get<bool>("music"),
            .language = getLanguage(),
            .controls = getInputType()};
}

// Changes only the options that are given, and leaves the others as stored.
void ProfileManager::setOptions(const OptionsChange& options) {
    if (options.sound) settings.set("sound", *options.sound);
    if (options.music) settings.set("music", *options.music);
    if (options.language) setLanguage(*options.language);
    if (options.controls) {
        settings.set("controls", *options.controls);
        // Sent after the new value is stored, so a listener that reads the options finds it there.
        game.bus.send(ControlToggle{.type = *options.controls});
    }
    // Runs once after both values are stored, because `applyAudioOptions` reads them back from the
    // settings.
    if (options.sound || options.music) applyAudioOptions();
}

void ProfileManager::applyAudioOptions() const {
    const Options options = getOptions();
    game.audioManager->toggleAudio({.sound = options.sound, .music = options.music});
}

std::string ProfileManager::getInputType() const {
    // Any stored value other than "touch" counts as "oneHanded", so callers meet only these two.
    return settings.get<std::string>("controls") == "touch" ? "touch" : "oneHanded";
}

// Dates, ratings, flags

void ProfileManager::setLastPlayedTime() { profile.set("lastTimePlayed", game.calendar.now()); }

Date ProfileManager::getLastPlayedTime() const { return profile.get<Date>("lastTimePlayed"); }

void ProfileManager::setIsRated(bool flag) { profile.set("isRated", flag); }

bool ProfileManager::getIsRated() const { return profile.get<bool>("isRated"); }

int ProfileManager::getPackageVersion() const { return profile.get<int>("packageVersion"); }

void ProfileManager::setPackagedVersion() {
    // With the same version the rating stays; a different one, older or newer, clears it.
    if (getPackageVersion() == savedKeys::packageVersion) return;
    profile.set("isRated", false);
    profile.set("packageVersion", savedKeys::packageVersion);
}

bool ProfileManager::getScreenTutorials(const std::string& name) const {
    // A name that was never set reads as false.
    return profile.get<Table>("screenTutorials")[name] == true;
}

void ProfileManager::setScreenTutorials(const std::string& name, bool value) {
    // The table is read as a whole, changed and written back, so the other flags in it are kept.
    auto flags = profile.get<Table>("screenTutorials");
    flags[name] = value;
    profile.set("screenTutorials", flags);
    profile.save();
}

bool ProfileManager::getScreenUpdates(const std::string& name) const {
    return profile.get<Table>("screenUpdates")[name] == true;
}

void ProfileManager::setScreenUpdates(const std::string& name, bool flag) {
    auto flags = profile.get<Table>("screenUpdates");
    if (flag) flags[name] = true;
    else flags.erase(name);
    profile.set("screenUpdates", flags);
    profile.save();
}
