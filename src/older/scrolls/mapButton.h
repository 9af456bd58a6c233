// A level, or a gate, on the older treasure map: its badge, its name, three stars, and a crown or the icon of its type.
#pragma once

#include "art/borrowedSprite.h"
#include "art/shapes.h"
#include "core/namedButton.h"
#include "display/timeline.h"
#include "profile/levelGraph.h"

namespace older {

/// Sent for each star that fills. Nobody listens.
struct AddMapStats {
    std::string_view type;
    int area;
    static constexpr std::string_view name = "addMapStats";
    static void fields(auto& self, auto&& each) { each("type", self.type), each("area", self.area); }
};

/// Sent for each crown that is won. Nobody listens.
struct AddCrownCount {
    int area;
    static constexpr std::string_view name = "addCrownCount";
    static void fields(auto& self, auto&& each) { each("area", self.area); }
};

/// The map, as its buttons see it.
class MapButtonHost {
public:
    /// Calls `resetSize` of every button.
    virtual void resetButtonSizes() = 0;
    virtual void enterLevel(const std::string& name) = 0;

    bool isUpdating = false; ///< No button answers meanwhile. A tap sets it, and only the map clears it.

protected:
    ~MapButtonHost() = default;
};

enum class ButtonType { button, x };
constexpr Names<2> namesOf(ButtonType) { return {"button", "x"}; }

struct MapButtonOptions {
    std::string name; ///< of a level in the area that the player is in
    ButtonType buttonType = ButtonType::button;
    LevelType levelType = LevelType::normal;
};

class MapButton {
public:
    static constexpr double offsetY = -30; ///< what the map adds to the y of a button's place

    /// One of the two set-ups must follow.
    MapButton(Game& game, MapButtonHost& map, const MapButtonOptions& options);

    /// Shows the level's stored progress, and listens to touches.
    void setupButton();
    /// A gate is locked and deaf.
    void setupGate();

    // These show the state at once.
    void setUnlocked() { setOpen(LevelState::unlocked); }
    void setCleared() { setOpen(LevelState::cleared); }

    void unlockButton();
    /// Also stores the level as unlocked.
    void clearButton();
    void updateButton() { clearButton(); }
    /// Fills those of the first `count` stars that are empty, one after the other.
    void awardStars(int count);
    /// Does nothing if the crown is there already.
    void awardCrown();

    /// Takes back the growth of a press, unless it is locked.
    void resetSize();

    const std::string name;
    const View view;
    LevelState state = LevelState::locked;
    int numStars = 0; ///< that were last awarded
    const Ref<BorrowedSprite> graphic, levelTypeIcon, crown;
    std::array<Ref<BorrowedSprite>, 3> stars;

private:
    void onPress(const Touch& event);
    void startLevel();
    void setOpen(LevelState newState);
    void showState();
    void placeIcon();
    void showIcon();
    std::string sequenceOf(std::string_view ending) const;
    CurrentPosition place() const;

    Game& game;
    MapButtonHost& map;
    const ButtonType buttonType;
    const LevelType levelType;
    Label number;
    const Ref<Rectangle> touch;
    std::optional<NamedButton> scriptName;
    Timers timers;
    Handle crownArrival;
};

} // namespace older
