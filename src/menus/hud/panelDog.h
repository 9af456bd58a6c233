// The dog who pops up behind the top left corner of a panel's card, barks, and pants while his bubble bobs.
#pragma once

#include "hud/speechBubble.h"

class SpineHelper;

/// The offsets count from where the card's top edge would be if the card stood in the middle of the panel's view.
/// Most cards stand 60 higher, and the defaults are for those.
struct PanelDogOptions {
    std::string text;
    double frameWidth, frameHeight;            ///< of the card
    double startOffset = -20, endOffset = -30; ///< his y before and after he has risen
    double bubbleOffset = 100;                 ///< how far above his start the bubble stands
};

class PanelDog {
public:
    /// He is hidden until `dogAppear`.
    PanelDog(Game& game, const PanelDogOptions& options);
    ~PanelDog();

    const View back;  ///< his head, which goes behind the card
    const View front; ///< his paws and his bubble, which go over everything

    /// May be called again when the panel comes back.
    void dogAppear();
    /// He finishes his move and stays as he is.
    void stop() { timers.cancelAll(); }

private:
    Ref<SpineHelper> addSkeleton(Game& game, Group& group, Point place);
    void play(const std::string& animation);
    void dogIdleLoop();

    const double endY;
    const Ref<SpineHelper> head, paws;
    SpeechBubble bubble;
    Timers timers;
};
