#include "services/dormant/socialRecords.h"

#include "core/game.h"

SocialRecords::SocialRecords(Game& game) : calendar(game.calendar), profile(game.boxes.box("profile")) {
    for (const char* key : {"facebookUserList", "requestAskEnergyTable", "requestGiveEnergyTable"}) {
        profile.setIfAbsent(key, Value::Record());
    }
    profile.setIfAbsent("facebookLastTimeChecked", calendar.now());
}

Friends SocialRecords::getFacebookUserList() const { return profile.get<Friends>("facebookUserList"); }

void SocialRecords::setFacebookUserList(const Friends& friends) { save("facebookUserList", valueOf(friends)); }

EnergyRequests SocialRecords::getRequestAskEnergyTable() const {
    return profile.get<EnergyRequests>("requestAskEnergyTable");
}

void SocialRecords::setRequestAskEnergyTable(const EnergyRequests& requests) {
    save("requestAskEnergyTable", valueOf(requests));
}

EnergyRequests SocialRecords::getRequestGiveEnergyTable() const {
    return profile.get<EnergyRequests>("requestGiveEnergyTable");
}

void SocialRecords::setRequestGiveEnergyTable(const EnergyRequests& requests) {
    save("requestGiveEnergyTable", valueOf(requests));
}

Date SocialRecords::getFacebookLastTimeChecked() const { return profile.get<Date>("facebookLastTimeChecked"); }

void SocialRecords::setFacebookLastTimeChecked() { save("facebookLastTimeChecked", valueOf(calendar.now())); }

std::optional<Campaign> SocialRecords::getCurrentFacebookCampaign() const {
    return profile.get<std::optional<Campaign>>("currentFacebookCampaign");
}

void SocialRecords::setCurrentFacebookCampaign(const Campaign& campaign) {
    save("currentFacebookCampaign", valueOf(campaign));
}

void SocialRecords::save(const char* key, const Value& value) {
    profile.set(key, value);
    profile.save();
}
