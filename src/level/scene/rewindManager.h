// Taking moves back. A keyframe is opened before every move; undo steps from one to the next, either way. A step
// restores the whole level at once, then shows how it went.
#pragma once

#include "base/events.h"
#include "base/random.h"
#include "display/timeline.h"

#include <vector>

class Occupant;
class Rewindable;
class Scene;

/// Opens a keyframe, unless nothing has changed since the last one.
struct CreateNewKeyframe {
    static constexpr std::string_view name = "createNewKeyframe_event";
    static void fields(auto&, auto&&) {}
};

/// Sent when a step of undo begins.
struct RewindStep {
    int direction;   ///< -1 back, 1 forward
    double span;     ///< ms of play between the two keyframes
    double duration; ///< ms in which it is shown; all rests a moment later
};

class RewindManager {
public:
    explicit RewindManager(Scene& scene);
    ~RewindManager();

    /// Adds something to undo that is not an occupant. Occupants take part by themselves.
    void join(Rewindable& member) { members.push_back(&member); }

    /// Records the look of an occupant that begins to move, until it rests again.
    void watch(Occupant& occupant);
    /// Once a frame of play.
    void update();

    /// Keeps the level as it stands for `restart`, and forgets all moves.
    void startHistory();
    /// Keeps the first moment of play. A death before the first move is taken back to it.
    void keepStartOfPlay();
    /// Back to the level as `startHistory` found it, at rest.
    void restart();

    /// Whether a step back would change anything. Until the first move, it would lead to the beginning of play.
    bool canStepBack() const;
    /// Play stands still from here to `resumeUndo`. After a death, no step leads forward to the death again.
    void openUndo(bool isDeathRewind = false);
    bool checkPossibleRewind(int direction) const;  ///< -1 back, 1 forward again
    RewindStep rewindToKeyframe(int direction);     ///< so many keyframes back or forward
    bool hasStepped() const { return hasMadeStep; } ///< since `openUndo`
    /// Play goes on from the keyframe that is shown. The later ones are dropped, and so is that of `openUndo`.
    void resumeUndo();

    int count() const { return int(keyframes.size()); }

private:
    struct Keyframe {
        double playTime;
        double filmTime;
        Random random;
    };
    static constexpr int startOfPlay = 1, firstMove = 2; ///< keyframes

    Keyframe present() const;
    bool hasMoved() const { return count() > firstMove; }
    bool hasChanged() const; ///< since the last keyframe
    bool hasDiggerChanged() const;
    bool haveOthersChanged() const;
    void createNewKeyframe();
    void recordNewest();
    void restoreAll(int keyframe);
    void showReplays();
    void settle();
    template <class Call> void forEachMember(Call&& call);

    Scene& scene;
    Listeners listeners;
    Timers timers; ///< go on while play stands still
    std::vector<Rewindable*> members;
    std::vector<Occupant*> watched;
    std::vector<Keyframe> keyframes; ///< the first is the level as it was built
    int cursor = 0;                  ///< the keyframe that is shown
    int oldest = 0, newest = 0;      ///< those that a step may reach
    int movesEnd = 0;                ///< the number of keyframes before `openUndo`
    bool hasMadeStep = false;
    /// Before the second move: something other than the digger has changed since the last keyframe. A mole that comes
    /// round to where it stood doesn't take it back, or the undo button would blink.
    bool hasNews = false;
    bool isReplaying = false;
    double filmTime = 0; ///< ms in which something moved; a step of undo shows no waiting
    double shownTime = 0;
};
