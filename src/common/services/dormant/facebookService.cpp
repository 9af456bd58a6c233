/*
 * Talks to the social network as a chain of requests, in which the handler of one answer sends the
 * next request. After a login the chain runs from the user's id to the scores, friends, requests
 * and campaign, and `endUpdate` sends the event. `isUpdating` carries the chain past the friends
 * and the requests; without it, a single getter stops there and no event goes out. An answer with
 * an error calls no handler, so the chain ends there without an event. `news` and `friends` gather
 * the results on the way.
 */
#include "services/dormant/facebookService.h"

#include "core/game.h"
#include "core/timeStampUtility.h"

namespace {

constexpr double fullUpdateGap = 15 * 86'400; // seconds
constexpr double campaignLength = 3 * 86'400; // seconds

// The message is all that tells `onRequests` the kind of a request. Whatever `requestEnergy` sends
// must therefore stay in `askTexts`, and `sendEnergy` must use `giftText` unchanged.
constexpr std::string_view askText = "give me an energy, please!", giftText = "here is your energy";
constexpr std::string_view askTexts[] = {"give me an energy", "give me an energy!", askText};
constexpr std::string_view digits = "0123456789";

/// A user's id names the file of the picture, so nothing but digits is accepted.
bool isUserId(std::string_view id) { return !id.empty() && id.find_first_not_of(digits) == id.npos; }

// The ids "12" and "34" give "12,34", and an empty list gives an empty text.
std::string joinedByCommas(const std::vector<std::string>& ids) {
    std::string text;
    for (const std::string& id : ids) text += (text.empty() ? "" : ",") + id;
    return text;
}

/// Returns the digits after "post_id=", or an empty text.
std::string postIdIn(const std::string& response) {
    constexpr std::string_view label = "post_id=";
    const std::size_t place = response.find(label);
    if (place == response.npos) return {};
    const std::string rest = response.substr(place + label.size());
    // From "post_id=123&a=b" this keeps "123". If digits fill the rest, the search returns `npos`
    // and `substr` takes it whole.
    return rest.substr(0, rest.find_first_not_of(digits));
}

} // namespace

SocialPort::Answer FacebookService::answerWith(Handler handler) {
    return lifeline.guard([this, handler](const Value& response) {
        // A null handler belongs to a request whose answer is not used.
        if (handler && response) (this->*handler)(response);
    });
}

void FacebookService::request(SocialRequest request, Handler handler) {
    // The token is added here for every request, so the callers need not handle it. It is empty
    // until `onLogin` has run.
    request.accessToken = accessToken;
    game.ports.social->request(request, answerWith(handler));
}

void FacebookService::showDialog(std::string_view name, const Value::Record& params, Handler handler) {
    game.ports.social->showDialog(name, params, answerWith(handler));
}

// Updates

void FacebookService::facebookLogin() {
    game.ports.social->login(
        {"public_profile", "user_friends", "email", "publish_actions", "user_games_activity", "user_posts"},
        answerWith(&FacebookService::onLogin));
}

void FacebookService::onLogin(const Value& token) {
    accessToken = token.as<std::string>();
    // The saved friends are the base into which the scores and friends of this update are merged.
    friends = records.getFacebookUserList();
    getUserID();
}

void FacebookService::getUserID() { request({.path = "me", .params = {{"fields", "id"}}}, &FacebookService::onUserID); }

void FacebookService::onUserID(const Value& response) {
    userID = response["id"].as<std::string>();
    // The update starts only now because `onScores` compares each id with `userID` to find the
    // player's own entry.
    initializationUpdate();
}

void FacebookService::initializationUpdate() {
    // After more than 15 days, which is 1,296,000 seconds, the update is a full one. The time is
    // saved at the start, so an update that breaks off counts as well.
    if (getDifferenceInSeconds(records.getFacebookLastTimeChecked(), game.calendar.time) > fullUpdateGap) {
        isFullUpdate = true;
        records.setFacebookLastTimeChecked();
    }
    isUpdating = true;
    getScores();
}

void FacebookService::updateRequestsAndCampaigns() {
    isUpdating = true;
    getRequests();
}

void FacebookService::getScores() {
    request({.path = getSetting(game, "social/applicationId") + "/scores"}, &FacebookService::onScores);
}

void FacebookService::onScores(const Value& response) {
    for (const Value& entry : response["data"].list()) {
        const Value& user = entry["user"];
        const auto id = user["id"].as<std::string>();
        // The id goes on to become the name of a file in `loadPicture`, so an entry with another
        // kind of id is left out.
        if (!isUserId(id)) continue;
        // Finds the saved friend or makes a new one, so what the answer does not mention is kept.
        Friend& known = friends[id];
        read(user, known); // its id and name, and its picture if it has one
        known.score = entry["score"].as<double>();
        known.me = id == userID;
    }
    getFriendsListWithPhotos();
}

void FacebookService::getFriendsListWithPhotos() { request({.path = "me/friends"}, &FacebookService::onFriends); }

void FacebookService::onFriends(const Value& response) {
    for (const Value& entry : response["data"].list()) {
        const auto id = entry["id"].as<std::string>();
        if (!isUserId(id)) continue;
        friends[id].id = id;
        friends[id].name = entry["name"].as<std::string>();
        loadPicture(id);
    }
    // A picture that arrives after this point is in `friends`, but not in the saved list until the
    // next save.
    records.setFacebookUserList(friends);
    if (isUpdating) getRequests();
}

void FacebookService::loadPicture(const std::string& id) {
    // The answer may come much later, so the callback holds a copy of the id and looks the friend
    // up again. A reference could dangle, since `onLogin` replaces the whole table.
    game.ports.social->loadPicture(id, id + ".png", lifeline.guard([this, id](const Value& path) {
        if (path) friends[id].displayPicture = path.as<std::string>();
    }));
}

void FacebookService::getRequests() {
    request({.path = "me/apprequests", .params = {{"fields", "id, message, from{id}"}}}, &FacebookService::onRequests);
}

void FacebookService::onRequests(const Value& response) {
    // The saved tables hold the requests seen before, by id, while `news` is emptied to hold only
    // those that are new in this answer.
    EnergyRequests asks = records.getRequestAskEnergyTable(), gifts = records.getRequestGiveEnergyTable();
    news.askEnergyRequests.clear();
    news.giveEnergyRequests.clear();
    for (const Value& entry : response["data"].list()) {
        const auto id = entry["id"].as<std::string>();
        const EnergyRequest found{entry["message"].as<std::string>(), entry["from"]["id"].as<std::string>()};
        if (std::ranges::count(askTexts, found.message) > 0) {
            // `emplace` inserts nothing if the id is known, so a request that the network lists
            // again is not reported twice.
            if (asks.emplace(id, found).second) news.askEnergyRequests[id] = found;
        } else if (found.message == giftText) {
            if (gifts.emplace(id, found).second) news.giveEnergyRequests[id] = found;
        }
    }
    records.setRequestAskEnergyTable(asks);
    records.setRequestGiveEnergyTable(gifts);
    if (isUpdating) getCampaignData();
}

void FacebookService::getCampaignData() {
    if (const auto campaign = records.getCurrentFacebookCampaign()) {
        // A campaign that started a day ago has 259,200 - 86,400 = 172,800 seconds left and is
        // active. After three days the number is 0 or negative and the campaign is over. Without a
        // saved campaign, `news` keeps its former status.
        const double timeLeft = campaignLength - getRealDifferenceInSeconds(game.calendar.time, campaign->startedDate);
        news.currentCampaign = {
            .postID = campaign->postID, .likes = likes, .timeLeft = timeLeft, .isCampaignActive = timeLeft > 0};
    }
    endUpdate();
}

void FacebookService::endUpdate() {
    // `getCampaignData` and `onPostLikes` also come here outside an update, and then no event may
    // go out.
    if (!std::exchange(isUpdating, false)) return;
    if (!std::exchange(isFullUpdate, false)) return game.bus.send(UpdateRequestsAndCampaigns{news});
    // The friends go into a copy. In `news` itself they would stay and be sent with later, smaller
    // updates too.
    SocialNews all = news;
    all.facebookTableForFriendsWithPhotos = friends;
    game.bus.send(UpdateAllFacebookInfo{all});
}

// Scores, energy and stories

void FacebookService::getScore() { request({.path = "me/scores"}); }

void FacebookService::setScore() { request({.path = "me/scores", .method = "POST", .params = {{"score", "11"}}}); }

void FacebookService::getFriendsList() { request({.path = "me/friends"}); }

void FacebookService::requestEnergy(const std::vector<std::string>& ids) {
    showDialog("apprequests", {{"message", askText}, {"to", joinedByCommas(ids)}, {"title", "Request an Energy"}});
}

void FacebookService::sendEnergy(const std::vector<std::string>& ids) {
    showDialog("apprequests", {{"message", giftText}, {"to", joinedByCommas(ids)}, {"title", "Send an Energy"}});
}

void FacebookService::inviteFriends() { showDialog("apprequests", {{"message", "test"}}); }

void FacebookService::createEnergy() {
    const Value::Record sample{{"type", "kovalt_test:energy"}, {"title", "Energy"}};
    request({.path = "me/objects/kovalt_test:energy", .method = "POST", .params = {{"object", sample}}});
}

// `giveEnergyStory` passes "give" and "energy": the action becomes part of the path, and the
// object the name of the parameter that holds its id.
void FacebookService::postStory(const std::string& action, const std::string& object, Setting objectId) {
    request({.path = "me/kovalt:" + action, .method = "POST", .params = {{object, getSetting(game, objectId)}}});
}

void FacebookService::earnOutfitStory() {
    showDialog("share_open_graph",
               {{"action_type", "kovalt:earn"}, {"outfit", getSetting(game, "social/outfitObjectId")}});
}

// The campaign

void FacebookService::startCampaign() {
    // The status turns active before the dialog is answered. The start date is saved only when the
    // answer holds a post id.
    news.currentCampaign.isCampaignActive = true;
    showDialog("share", {{"link", getSetting(game, "social/campaignLink")}}, &FacebookService::onCampaignShared);
}

void FacebookService::onCampaignShared(const Value& response) {
    const std::string postID = postIdIn(response.as<std::string>());
    if (postID.empty()) return;
    // The record must be written first, because `getCampaignData` reads the campaign back from it.
    setCampaignData(postID);
    getCampaignData();
}

void FacebookService::setCampaignData(const std::string& postID) {
    // The old number belonged to the former post.
    likes = 0;
    records.setCurrentFacebookCampaign({.postID = postID, .startedDate = game.calendar.now()});
}

void FacebookService::getPostLikes(const std::string& postID) {
    // The network names a post by user and post id, as in "12_34", so `userID` must be known by
    // now. The summary carries the total, so one listed like is enough.
    request({.path = userID + "_" + postID, .params = {{"fields", "likes.limit(1).summary(true)"}}},
            &FacebookService::onPostLikes);
}

void FacebookService::onPostLikes(const Value& response) {
    // The number is also kept in `likes`, from which `getCampaignData` builds the status anew.
    news.currentCampaign.likes = likes = response["likes"]["summary"]["total_count"].as<int>();
    endUpdate();
}
