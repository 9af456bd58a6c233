/*
 * Turns plain structs of figures into analytics events, each with a type, mostly a subtype, and a
 * list of named details. The functions only build and return the event; sending it is left to the
 * caller. Details keep the order in which they are written here, and the two `detailsOf` overloads
 * give related events the same keys.
 */
#include "profile/analyticsRecords.h"

namespace analytics {

namespace {

Value::Record detailsOf(const PackPurchase& purchase) {
    return {{"buyPath", purchase.buyPath}, {"buyValue", purchase.buyValue}, {"buyRank", purchase.buyRank}};
}

Value::Record detailsOf(const Spending& spending) {
    return {{"spendPath", spending.spendPath}, {"spendValue", spending.spendValue}, {"spendRank", spending.spendRank}};
}

} // namespace

std::string stageName(const CurrentPosition& place) { return std::to_string(place.area) + "-" + place.level; }

AnalyticsEvent victory(const Victory& win) {
    Value::Record details{{"stage", stageName(win.place)}, {"stageType", nameOf(win.stageType)}};
    // The mode's figures follow the two entries above. Nothing checks for equal keys, so a figure
    // named "stage" would stand in the record twice.
    details.insert(details.end(), win.analyticsParams.begin(), win.analyticsParams.end());
    return {"stage", win.wasPassed ? "victoryAlreadyBeat" : "victory", details};
}

AnalyticsEvent passedFirstTime(const FirstWin& win) {
    // The event also fits a win after several tries: with 3 tries this flag is false and
    // "firstStageTries" is 3.
    const Value::Record details{{"passedFirstTime", win.firstStageTries == 1},
                                {"chests", win.chests},
                                {"startedSessionTimeStamp", valueOf(win.startedSessionTimeStamp)},
                                {"firstStageTries", win.firstStageTries}};
    return {"firstInteraction", "passedFirstTime", details};
}

AnalyticsEvent videosWatched(bool newGame, bool title) {
    // Both flags travel in one text under one key, so its spacing is part of what is sent.
    const std::string text = "NewGame: " + encode(newGame) + " , Title: " + encode(title);
    return {"firstInteraction", "videosWatched", {{"videosWatched", text}}};
}

AnalyticsEvent endedPolaroid(int area) { return {"lives", "endedPolaroid", {{"number", area}}}; }

AnalyticsEvent buy(const Buy& purchase) {
    const Value::Record details{{"buyPath", purchase.buyPath}, {"moneySpent", purchase.moneySpent}};
    // The subtype is the purchase's number as text, so number 7 gives "7".
    return {"buy", std::to_string(purchase.number), details};
}

AnalyticsEvent diamondPurchase(const PackPurchase& purchase) {
    // Naming the members leaves `subType` at its empty default. A plain list would put the details
    // in its place.
    return {.type = "diamondPurchase", .details = detailsOf(purchase)};
}

AnalyticsEvent goldPurchase(const PackPurchase& purchase) {
    return {.type = "goldPurchase", .details = detailsOf(purchase)};
}

AnalyticsEvent diamondSink(const Spending& spending) { return {.type = "diamondSink", .details = detailsOf(spending)}; }

AnalyticsEvent goldSink(SpendType spendType, const Spending& spending) {
    Value::Record details = detailsOf(spending);
    // `detailsOf` returned a new record, so this entry is added to this event alone and comes
    // after the three shared ones.
    details.emplace_back("spendType", nameOf(spendType));
    return {.type = "goldSink", .details = details};
}

AnalyticsEvent collectedAmmount(const MuseumCollect& collect) {
    // The key itself tells whether the value was doubled, so a record has just one of the two. A
    // doubled 120 goes out as "valueCollectedWhenDoubled" with 120.
    const char* valueKey = collect.isDoubled ? "valueCollectedWhenDoubled" : "valueCollected";
    const Value::Record details{{"collectedWhenFull", collect.collectedWhenFull}, {valueKey, collect.value}};
    return {"museum", "collectedAmmount", details};
}

} // namespace analytics
