// Invented people, in place of a list from the social network.
#pragma once

#include <string_view>

namespace older {

struct Friend {
    std::string_view id; ///< digits
    std::string_view name;
    int score;
    bool me = false; ///< the player's own entry
};

inline constexpr Friend testFriends[] = {
    {"7001", "Tilda Trowel", 5120},     {"7002", "Barnaby Flint", 8740}, {"7003", "Olga Ochre", 2210},
    {"7004", "Jasper Quartz", 9630},    {"7005", "Mabel Marl", 640},     {"7006", "Caio Cascalho", 7480},
    {"7007", "Kovalt", 4350, true},     {"7008", "Wilma Winch", 3980},   {"7009", "Edgar Ember", 1175},
    {"7010", "Pia Pedregulho", 6890},   {"7011", "Hugo Hollow", 305},    {"7012", "Agatha Amber", 5565},
    {"7013", "Rufus Rubble", 2875},     {"7014", "Greta Gravel", 8105},  {"7015", "Lionel Lantern", 1630},
    {"7016", "Dolores Dolomite", 6240}, {"7017", "Silas Slate", 3410},   {"7018", "Nina Nugget", 90},
};

} // namespace older
