// Which analytics event goes out for each type and sub-type of record, and which counters the record changes.
#pragma once

#include "profile/analyticsEvent.h"

class Game;

struct OutgoingEvent {
    std::string name;
    Value params;
};

/// Updates the counters and returns the event. An unknown type or sub-type gives no event.
std::optional<OutgoingEvent> handleRecord(Game& game, const AnalyticsEvent& record);

/// Adds the player's outfits and spent money to the parameters. No type of record uses it.
void checkFirstThirtyDays(const Game& game, Value& params);

/// Puts a "/" before each name and joins them. A single text counts as a list of one.
std::string concatArrayString(const Value& names);

/// Returns a text as it is, and anything else as JSON writes it: 3 is "3", and true is "true".
std::string textOf(const Value& value);
