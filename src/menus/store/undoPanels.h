// The two panels of play that sell undos: one for a video, three for gold, and all for diamonds.
#pragma once

#include "hud/panelBoard.h"

/// The three rows, and what their buttons do.
class UndoOffers : public PanelBoard {
protected:
    using PanelBoard::PanelBoard;

    /// Returns the button of the video.
    SlicedButton& addOffers(double top, double lastRowHeight);
    /// Runs when the undos are in the profile.
    virtual void leaveWithUndos() = 0;

private:
    void addRow(double y, double height, const char* textKey);
    void watchVideo();
    void buyThree();
    void buyUnlimited();
};

/// Opens when the undo button is pressed without a token. What is bought here starts the undo at once.
class GetUndoPanel final : public UndoOffers {
public:
    GetUndoPanel(GameHud& hud, Size size);

private:
    void leaveWithUndos() override;
};

/// Tells where the player is. It has no offers for a player who owns unlimited undo.
class PausePanel final : public UndoOffers {
public:
    PausePanel(GameHud& hud, Size size, bool hasOffers);

private:
    void leaveWithUndos() override;
};
