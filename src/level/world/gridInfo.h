// The properties that an occupant gives its cell. A cell's own are those of all its occupants merged. Every rule of
// walking, digging, pushing and falling reads these.
#pragma once

/// 0 to 255 a channel; 0 is none given.
struct Tint {
    int red = 0, green = 0, blue = 0;
    bool operator==(const Tint&) const = default;
    /// For those that show it: white where none is given.
    Tint orWhite() const { return {red ? red : 255, green ? green : 255, blue ? blue : 255}; }
};

struct GridInfo {
    bool isClosedTop = false; ///< things rest on it
    bool isClosedLeft = false;
    bool isClosedRight = false;
    bool isDiggable = false;
    bool isStepTrigger = false; ///< is told when something comes to rest on it or leaves it
    bool isUnstable = false;    ///< dynamite that a blast may set off
    bool showInvalid = false;   ///< looks solid, yet nothing can be done to it
    bool isWater = false;
    bool isSliding = false;
    bool isDeadly = false;
    bool isDeadly_burn = false;
    bool isTrapped = false; ///< a trap waits on it
    bool isRisky = false;   ///< may not carry for long who steps on it: a mushroom, a plank or dynamite
    bool isPushable = false;
    bool isStaticPushable = false; ///< takes a push and stays
    bool isEatable = false;
    bool isPassableThrown = false; ///< lets a thrown mover of the same bounceOrder through
    bool isSlideOpen = false;      ///< lets a sliding mover of the same slideOrder through
    bool isBumpableLeft = false;
    bool isBumpableRight = false;

    // A mover with a higher order than the cell's may enter it although it is closed. 0 means none.
    int moveOrder = 0;
    int slideOrder = 0;
    int bounceOrder = 0;

    Tint fxTint{};      ///< of its debris, dust and trail
    Tint surfaceTint{}; ///< of the dust that a landing raises

    /// Whether it is closed to a mover that comes from the side; a direction of 1 goes right.
    bool isClosedTo(int direction) const { return direction > 0 ? isClosedLeft : isClosedRight; }
    /// A cell has a flag when any of its occupants has it, and the largest of each number.
    void merge(const GridInfo& other);
    bool operator==(const GridInfo&) const = default;

    /// All but the tints.
    static void fields(auto& self, auto&& each) {
        each("isClosedTop", self.isClosedTop), each("isClosedLeft", self.isClosedLeft);
        each("isClosedRight", self.isClosedRight), each("isDiggable", self.isDiggable);
        each("isStepTrigger", self.isStepTrigger), each("isUnstable", self.isUnstable);
        each("showInvalid", self.showInvalid), each("isWater", self.isWater);
        each("isSliding", self.isSliding), each("isDeadly", self.isDeadly);
        each("isDeadly_burn", self.isDeadly_burn), each("isTrapped", self.isTrapped);
        each("isRisky", self.isRisky), each("isPushable", self.isPushable);
        each("isStaticPushable", self.isStaticPushable), each("isEatable", self.isEatable);
        each("isPassableThrown", self.isPassableThrown), each("isSlideOpen", self.isSlideOpen);
        each("isBumpableLeft", self.isBumpableLeft), each("isBumpableRight", self.isBumpableRight);
        each("moveOrder", self.moveOrder), each("slideOrder", self.slideOrder);
        each("bounceOrder", self.bounceOrder);
    }
};

/// What no shovel gets through: stone, ornaments and the falling wall.
inline constexpr GridInfo solidRock{
    .isClosedTop = true,
    .isClosedLeft = true,
    .isClosedRight = true,
    .showInvalid = true,
    .fxTint = {59, 69, 74},
    .surfaceTint = {190, 193, 195},
};
