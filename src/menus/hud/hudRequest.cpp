/*
 * Turns a state's name and a script's fields into a request by comparing the name with each listed
 * record in turn, and gives nothing when none matches.
 */
#include "hud/hudRequest.h"

namespace {

template <class Record, class... Others> std::optional<HudRequest> find(std::string_view name, const Value& fields) {
    if (name == Record::name) {
        Record record;
        // A record that fails this test ignores `fields` and keeps its defaults.
        if constexpr (NamesFields<Record>) read(fields, record);
        return record;
    }
    // Decided at compile time, because `find` can't be instantiated with an empty list.
    if constexpr (sizeof...(Others) > 0) return find<Others...>(name, fields);
    return {};
}

} // namespace

std::optional<HudRequest> HudRequest::named(std::string_view name, const Value& fields) {
    using namespace hudState;
    return find<Offscreen, NonInteractive, MainMenu, SimpleMenu, JustSettings, Tutorial, ForceButton, VictoryMenu,
                PauseMenu, GameBuyEnergy, GameBuyUndo, BuyGoldMenu, BuyDiamondMenu, BuyEnergyMenu, SpecialOffer,
                OutfitShop, MuseumMenu, CollectMuseumProfit, PolaroidMenu, RankUp, Unlock, UseEnergy, GetEnergy,
                SettingsMenu, GameSettings>(name, fields);
}
