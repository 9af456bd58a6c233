/*
 * Gives typed access to the friends, energy requests, last check and campaign kept in the box
 * "profile": a getter reads its value out of the box, and a setter goes through `save`, which sets
 * the key and saves the box at once.
 */
#include "services/dormant/socialRecords.h"

#include "core/game.h"

SocialRecords::SocialRecords(Game& game) : calendar(game.calendar), profile(game.boxes.box("profile")) {
    // The calendar is needed because `facebookLastTimeChecked` starts as the current moment.
    profile.layDownDefaults(calendar);
}

Friends SocialRecords::getFacebookUserList() const { return profile.get<Friends>("facebookUserList"); }

void SocialRecords::setFacebookUserList(const Friends& friends) { save("facebookUserList", friends); }

EnergyRequests SocialRecords::getRequestAskEnergyTable() const {
    return profile.get<EnergyRequests>("requestAskEnergyTable");
}

void SocialRecords::setRequestAskEnergyTable(const EnergyRequests& requests) {
    save("requestAskEnergyTable", requests);
}

EnergyRequests SocialRecords::getRequestGiveEnergyTable() const {
    return profile.get<EnergyRequests>("requestGiveEnergyTable");
}

void SocialRecords::setRequestGiveEnergyTable(const EnergyRequests& requests) {
    save("requestGiveEnergyTable", requests);
}

Date SocialRecords::getFacebookLastTimeChecked() const { return profile.get<Date>("facebookLastTimeChecked"); }

void SocialRecords::setFacebookLastTimeChecked() { save("facebookLastTimeChecked", calendar.now()); }

// Empty until a first campaign has been set. The setter takes a whole campaign, so it cannot empty
// the key again.
std::optional<Campaign> SocialRecords::getCurrentFacebookCampaign() const {
    return profile.get<std::optional<Campaign>>("currentFacebookCampaign");
}

void SocialRecords::setCurrentFacebookCampaign(const Campaign& campaign) { save("currentFacebookCampaign", campaign); }
