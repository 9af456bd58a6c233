// Ad bridges that do as they are told, and tell the bus of every call. They are a record of bridges by name; other
// bridges are missing. A bridge may be told:
//
//     reports   [{"on": operation, "call": 2, "after": ms, "to": operation, "with": report}, …]
//               A report follows each call of the operation `on`, or only the call of that number. Without `on` nobody
//               has asked for it, and it counts from the start. It goes to the listener that `to` has registered.
//               An operation that no report follows stays silent.
//     answers   {"operation": [first answer, second, …]} that are given at once; the last one stays
//     lacks     [operation, …] that it does not offer
//     makes     what each bridge is told that this one makes on "new"
#pragma once

#include "ports/adsPort.h"

#include <memory>

class Engine;

std::unique_ptr<AdsPort> newScriptedAds(Engine& engine, const Value& bridges);
