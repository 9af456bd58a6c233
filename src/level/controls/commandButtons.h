// The three buttons that steer the digger. Each shows what it would do now. Held down, it does so again and again.
#pragma once

#include "digger/digger.h"
#include "display/sheet.h"
#include "sprites/spriteLoader.h"

#include <array>
#include <optional>

enum class ButtonState { Invalid, Valid, ValidPress, InvalidPress, Combo };

class InvalidMarker;

class CommandButtons {
public:
    CommandButtons(Scene& scene, InvalidMarker& invalid);

    /// Shows them in their places, and takes touches there.
    void toggle(bool isShown);
    void update();

    bool isLocked = false;          ///< no command is taken
    bool isLockedForLesson = false; ///< the same; the dog sets it, and no overlay clears it
    bool offersCombos = true;       ///< a second press during a walk or dig
    Point placeOf(Button button) const { return buttons[std::size_t(button)].graphic->toContent({}); }
    bool isHeld() const { return held; }
    /// In ms, how long a second tap can still make a leap of the step that the last one has begun.
    double timeToLeap() const;

    /// The command that a press would give now, or null.
    const State<Digger>* actionOf(Button button) const;
    /// Gives the button's command now, or marks the cell that is in the way. A press that comes a moment before the
    /// digger is ready waits for him; the last one counts, but two quick ones to the same side are a leap.
    void command(Button button);
    /// The same for a swipe, which never walks: where the way is open, he leaps. It marks nothing.
    void swipe(Button side);
    void forgetPress();
    /// Repeats the button's command whenever the digger is ready, until it is released.
    void hold(Button button);
    void release();

private:
    struct CommandButton {
        Button button;
        Ref<Group> graphic = std::make_shared<Group>();
        Ref<Sprite> face{};
        Ref<Image> greyFace{};      ///< fades in over the face
        Ref<Rectangle> catchArea{}; ///< larger than the picture
        ButtonState buttonState = ButtonState::Invalid;
        bool isInUse = false;
        double invalidSince = 0; ///< ms of play
    };
    enum class Gesture { press, quickPress, swipe };
    struct Press {
        Button button;
        Gesture gesture;
    };
    bool canWait() const;
    bool isQuick(Button button) const;
    double longestPause() const; ///< in ms, from the last press to a second one that makes a leap
    bool give(const Press& press);
    void giveWaiting();
    void place(CommandButton& button);
    void changeState(CommandButton& button, ButtonState state);
    void fadeToGrey(CommandButton& button) const;
    bool buttonPress(CommandButton& button, const Touch& touch);

    Scene& scene;
    InvalidMarker& invalid;
    const SpriteData sheet;
    std::array<CommandButton, 3> buttons;
    bool held = false;
    bool hasFollowed = false; ///< the digger has taken the press that is held
    std::optional<Press> waiting;
    bool hasWaited = false; ///< the press that began the step under way
    Button lastButton{};
    double lastTime = -1000; ///< ms of play, of the last press
};
