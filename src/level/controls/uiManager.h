// What the player touches and reads during play: command buttons, counters, pause and undo.
#pragma once

#include "base/events.h"
#include "controls/feedback.h"
#include "core/namedButton.h"

#include <functional>
#include <memory>

class CommandButtons;
class Counters;
class DigCounter;
class InvalidMarker;
class LevelTimer;
class LifeShield;
class LookAhead;
class PushButton;
class TouchControl;
class UndoButton;
enum class Button;

class UiManager {
public:
    explicit UiManager(Scene& scene);
    ~UiManager();

    /// A new run of the level.
    void initialize();
    void update();

    std::function<void()> pressPause{}; ///< the play scene's answer to the pause button

    void collectFeedback(const CollectFeedback& params);
    void resetFeedback();
    void updateUndoButton();
    void cancelLookAhead();
    Point placeOf(Button button) const; ///< on the screen
    double timeToLeap() const;          ///< in ms, in which a second tap can still make a leap of the step
    void logLevelTimer();               ///< tells the tally how long a won time level took
    int getCheckpoint() const;          ///< lines of a dig level that the digger has reached
    /// Until it is told otherwise, no command is taken.
    void lockControls(bool areLocked);
    /// The dog's own lock, from the moment he is reached until his lesson is over. A pause does not lift it.
    void lockForLesson(bool areLocked);
    bool isLockedForLesson() const;
    /// The undo button answers only between `openUndo(true)` and its next use, or `openUndo(false)`.
    void openUndo(bool isOpen);
    /// Fades the HUD in, unless the player is looking ahead or the digger is dead.
    void showHud();

private:
    void placeUpperEdge();
    void setupButtons(std::string_view type);

    Scene& scene;
    Listeners listeners;
    const std::unique_ptr<PushButton> pauseButton;
    const NamedButton pauseName;
    const std::unique_ptr<UndoButton> undoButton;
    const std::unique_ptr<InvalidMarker> invalidMarker;
    const std::unique_ptr<CommandButtons> commandButtons;
    const std::unique_ptr<LookAhead> lookAhead;
    const std::unique_ptr<TouchControl> touchControl;
    std::unique_ptr<LifeShield> lifeShield;
    std::unique_ptr<Counters> counters;
    std::unique_ptr<LevelTimer> levelTimer; ///< in time levels
    std::unique_ptr<DigCounter> digCounter; ///< in dig levels
    Feedback feedback;
};
