// The number with its icon, or the star, that rises for a moment from where something was collected.
#pragma once

#include "core/dropShadowText.h"
#include "display/timeline.h"
#include "sprites/spriteLoader.h"

#include <array>
#include <optional>

class Scene;

struct CollectFeedback {
    std::string text;
    std::string_view type;         ///< of its icon: "gold", "diamond" or "star"; any other shows only the text
    double x, y;                   ///< units of the play field
    std::optional<Colour> color{}; ///< of the text; without one the popup keeps the last that it had
    double delay = 100;            ///< ms until it rises
    double stay = 300;             ///< ms from its rise until it blinks away
};

class Feedback {
public:
    explicit Feedback(Scene& scene);

    void collectFeedback(const CollectFeedback& params);
    void resetFeedback();

private:
    struct Popup {
        View view;
        Ref<Text> text;
        Ref<Sprite> icon;
        std::unique_ptr<Timers> timers;
    };
    std::array<Popup, 10> popups; ///< used in turn
    std::size_t next = 0;
    double iconScale = 1;
};
