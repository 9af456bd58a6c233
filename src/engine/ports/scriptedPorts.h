// Ports that answer as they are told, a frame later, and tell the bus of every call. What they may be told:
//
//     products      [{"productIdentifier": …}, …] that the store has
//     purchase      how each purchase ends; "purchased" unless told, and "none" never answers
//     purchaseDelay ms until that answer
//     owned         ids that a restore brings back
//     unfinished    transactions that come again at the start
//     ads           {"bridge": what it does, …}, as scriptedAds.h tells
//     push          [{"after": ms, "message": …, "data": …}, …] that arrive once the game has registered
//     analytics     {"after": ms, "phase": …} of the service's first call; "init" at once unless told
//     signedIn      to the game service
//     achievements  [{"id": …, "isCompleted": …}, …] that the game service holds
//     social        {"login": token, "path of a request": response, "name of a dialog": response}; others fail
//     cloudAccount  its status; "noAccount" unless told
//     web           {"address": "body"}; other addresses fail
//     online        whether a test of the network succeeds; the game makes none unless told
//     networkChanges  [ms, …] at which `online` turns over, for those who watch the network
#pragma once

#include "ports/storePort.h"

#include <memory>

class Engine;

struct PortCall {
    std::string_view call;
    Value value;
    std::optional<std::string_view> bridge{}; ///< of a call to an ad bridge
    Value ids{};                              ///< those of its arguments that are never printed

    static constexpr std::string_view name = "port";
    static void fields(auto& self, auto&& each) {
        each("bridge", self.bridge), each("call", self.call), each("value", self.value);
    }
};

/// What the scripted store remembers of the player. A test hands it from one game to the next.
struct StoreAccount {
    std::vector<Transaction> unfinished;
    int transactions = 0; ///< so far; they give the ids
};

/// The device keeps its facts.
void useScriptedPorts(Engine& engine, const Value& answers, std::shared_ptr<StoreAccount> account = {});
