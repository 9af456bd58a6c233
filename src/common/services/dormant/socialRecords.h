// What the wrapper of the social network remembers between runs, in the box "profile".
#pragma once

#include "base/keyedBox.h"

class Game;

struct Friend {
    std::string id{}, name{};
    std::string displayPicture{}; ///< the path of its file, once it has arrived
    double score = 0;
    bool me = false;
    static void fields(auto& self, auto&& each) {
        each("id", self.id), each("name", self.name), each("displayPicture", self.displayPicture);
        each("score", self.score), each("me", self.me);
    }
};
using Friends = std::map<std::string, Friend>; ///< by user id

/// A friend asks for energy, or gives some.
struct EnergyRequest {
    std::string message{};
    std::string from{}; ///< the friend's user id
    static void fields(auto& self, auto&& each) { each("message", self.message), each("from", self.from); }
};
using EnergyRequests = std::map<std::string, EnergyRequest>; ///< by request id

/// A post that the player has shared, which collects likes for three days.
struct Campaign {
    std::string postID{};
    int likes = 0;
    Date startedDate{};
    static void fields(auto& self, auto&& each) {
        each("postID", self.postID), each("likes", self.likes), each("startedDate", self.startedDate);
    }
};

namespace savedKeys {
inline constexpr KeyRow social[] = {
    {.key = "facebookUserList", .initial = fresh<Friends>},
    {.key = "requestAskEnergyTable", .initial = fresh<EnergyRequests>},
    {.key = "requestGiveEnergyTable", .initial = fresh<EnergyRequests>},
    {.key = "facebookLastTimeChecked", .initial = now},
    {.key = "currentFacebookCampaign", .initial = absent<Campaign>},
};
} // namespace savedKeys

/// Every setter saves.
class SocialRecords {
public:
    explicit SocialRecords(Game& game);
    /// The start-up calls this, so that the date of the last check begins as that of the first run.
    static void layDownDefaults(Game& game) { SocialRecords{game}; }

    Friends getFacebookUserList() const;
    void setFacebookUserList(const Friends& friends);
    EnergyRequests getRequestAskEnergyTable() const;
    void setRequestAskEnergyTable(const EnergyRequests& requests);
    EnergyRequests getRequestGiveEnergyTable() const;
    void setRequestGiveEnergyTable(const EnergyRequests& requests);
    Date getFacebookLastTimeChecked() const;
    void setFacebookLastTimeChecked(); ///< to now
    std::optional<Campaign> getCurrentFacebookCampaign() const;
    void setCurrentFacebookCampaign(const Campaign& campaign);

private:
    template <class T> void save(KeyedBox<savedKeys::social>::Key<T> key, const T& value) {
        profile.set(key, value);
        profile.save();
    }

    const Calendar& calendar;
    KeyedBox<savedKeys::social> profile;
};
