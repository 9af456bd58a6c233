// What the panels of the store tell the HUD states that hold them.
#pragma once

#include "base/names.h"

enum class PurchasePhase { start, success, fail, timeout };
constexpr Names<4> namesOf(PurchasePhase) { return {"start", "success", "fail", "timeout"}; }

/// A purchase with money has begun or ended.
struct Purchase {
    PurchasePhase phase;
    std::string_view productID;
    static constexpr std::string_view name = "purchase";
    static void fields(auto& self, auto&& each) { each("phase", self.phase), each("productID", self.productID); }
};

/// The claim overlay opens for a pack.
struct PurchaseComplete {
    int value; ///< its diamonds, or its gold before doubling
    static constexpr std::string_view name = "purchaseComplete";
    static void fields(auto& self, auto&& each) { each("value", self.value); }
};

struct PurchaseClaimed {
    static constexpr std::string_view name = "purchaseClaimed";
    static void fields(auto&, auto&&) {}
};

/// The player wants all lives back and has the diamonds. The state takes them.
struct EnergyRefill {
    int cost;
    static constexpr std::string_view name = "EnergyRefill";
    static void fields(auto& self, auto&& each) { each("cost", self.cost); }
};
