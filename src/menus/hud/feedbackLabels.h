// The "+XP" labels of the map. Experience is credited when its label lands in the bar, so a label that is still in
// flight when the map is left pays nothing.
#pragma once

#include "display/text.h"
#include "display/timeline.h"

#include <array>

class Game;

/// Asks for a label.
struct CreateFeedback {
    Ref<Group> group{}; ///< in which the label rises; without one it rises on the screen
    double x = 0, y = 0;
    int ammount = 1;

    static constexpr std::string_view name = "createFeedback";
    static void fields(auto& self, auto&& each) { each("x", self.x), each("y", self.y), each("ammount", self.ammount); }
};

inline constexpr Colour experienceGreen = rgb(160, 255, 153);

class FeedbackLabels {
public:
    /// The labels fly to `target`.
    FeedbackLabels(Game& game, Ref<DisplayObject> target);
    ~FeedbackLabels();

    void createFeedback(const CreateFeedback& request);

private:
    void fly(const Ref<Text>& label, Point goal, int ammount);

    Game& game;
    const Ref<DisplayObject> target;
    const View view;
    std::array<Ref<Text>, 10> feedbackPool;
    std::size_t feedbackIndex = 0;
    Timers timers;
};
