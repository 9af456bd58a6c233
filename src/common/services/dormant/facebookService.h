// A wrapper of the social network: friends and their scores, energy between friends, stories and a sharing campaign.
// No screen uses it.
//
// An update reads, one after the other, the scores, the friends, the requests and the campaign. It ends with one of
// the two events below.
#pragma once

#include "core/settings.h"
#include "ports/socialPort.h"
#include "services/dormant/lifeline.h"
#include "services/dormant/socialRecords.h"

struct CampaignStatus {
    std::string postID{};
    int likes = 0;
    double timeLeft = 0; ///< seconds
    bool isCampaignActive = false;
    static void fields(auto& self, auto&& each) {
        each("postID", self.postID), each("likes", self.likes), each("timeLeft", self.timeLeft);
        each("isCampaignActive", self.isCampaignActive);
    }
};

struct SocialNews {
    std::optional<Friends> facebookTableForFriendsWithPhotos{}; ///< only after a full update
    EnergyRequests askEnergyRequests{}, giveEnergyRequests{};   ///< only the new ones
    CampaignStatus currentCampaign{};
    static void fields(auto& self, auto&& each) {
        each("facebookTableForFriendsWithPhotos", self.facebookTableForFriendsWithPhotos);
        each("askEnergyRequests", self.askEnergyRequests), each("giveEnergyRequests", self.giveEnergyRequests);
        each("currentCampaign", self.currentCampaign);
    }
};

struct UpdateAllFacebookInfo {
    SocialNews target;
    static constexpr std::string_view name = "updateAllFacebookInfo";
    static void fields(auto& self, auto&& each) { each("target", self.target); }
};

struct UpdateRequestsAndCampaigns {
    SocialNews target;
    static constexpr std::string_view name = "updateRequestsAndCampaigns";
    static void fields(auto& self, auto&& each) { each("target", self.target); }
};

class FacebookService {
public:
    explicit FacebookService(Game& game) : game(game), records(game) {}

    // Updates. A login starts one.
    void facebookLogin();
    void getUserID();
    void initializationUpdate();
    void updateRequestsAndCampaigns();
    void getScores();
    void getFriendsListWithPhotos();
    void getRequests();
    void getCampaignData();

    // The answers to these are not used.
    void getScore();
    void setScore();
    void getFriendsList();
    void requestEnergy(const std::vector<std::string>& ids);
    void sendEnergy(const std::vector<std::string>& ids);
    void inviteFriends();
    void createEnergy();
    void giveEnergyStory() { postStory("give", "energy", "social/energyObjectId"); }
    void earnEnergyStory() { postStory("earn", "energy", "social/energyObjectId"); }
    void earnLevelStory() { postStory("earn", "level", "social/levelObjectId"); }
    void findArtifactStory() { postStory("find", "artifact", "social/artifactObjectId"); }
    void earnOutfitStory();
    void feedMessage() {}

    // The campaign.
    void startCampaign();
    void setCampaignData(const std::string& postID); ///< The campaign starts now.
    void getPostLikes(const std::string& postID);

private:
    using Handler = void (FacebookService::*)(const Value& response);

    /// The answer calls the handler, unless it reports an error.
    SocialPort::Answer answerWith(Handler handler);
    void request(SocialRequest request, Handler handler = nullptr);
    void showDialog(std::string_view name, const Value::Record& params, Handler handler = nullptr);
    void postStory(const std::string& action, const std::string& object, Setting objectId);

    void onLogin(const Value& token);
    void onUserID(const Value& response);
    void onScores(const Value& response);
    void onFriends(const Value& response);
    void onRequests(const Value& response);
    void onCampaignShared(const Value& response);
    void onPostLikes(const Value& response);
    void loadPicture(const std::string& id);
    void endUpdate();

    Game& game;
    SocialRecords records;
    std::string accessToken; ///< a secret, which goes only to the port
    std::string userID;
    Friends friends;
    SocialNews news;
    int likes = 0;
    bool isUpdating = false, isFullUpdate = false;
    Lifeline lifeline;
};
