// The keys, ids and hosts of the outside services. They stand in data/settings.json, empty where this build has none.
#pragma once

#include "base/tableRow.h"
#include "engine/engine.h"

/// A text of the file, by the keys that lead to it. An entry that has no row here is logged.
struct SettingRow {
    std::string_view key;
};

// clang-format off
inline constexpr SettingRow settingTable[] = {
    {"reachabilityHost"},
    {"analytics/key"}, {"analytics/basicKey"},
    {"push/serviceName"}, {"push/applicationId"}, {"push/senderNumber"},
    {"ads/iosConfiguration"}, {"ads/androidConfiguration"}, {"ads/appstoreID"}, {"ads/androidBundle"},
    {"ads/publisherSite"},
    {"admob/adUnitId"}, {"vungle/applicationId"}, {"fuse/gameId"},
    {"social/applicationId"}, {"social/campaignLink"}, {"social/pictureAddress"}, {"social/energyObjectId"},
    {"social/levelObjectId"}, {"social/artifactObjectId"}, {"social/outfitObjectId"},
};
// clang-format on

using Setting = TableRow<settingTable>;

/// The text may be empty.
std::string getSetting(const Engine& engine, Setting setting);
/// The id of an achievement at Google's game service, which stands under "googleCodeName".
std::string getGoogleCodeName(const Engine& engine, std::string_view codeName);

/// Logs each entry that is no setting, or no text.
void checkSettings(const Value& settings, const std::string& source);
