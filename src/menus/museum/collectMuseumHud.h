// The popup in which the player takes the museum's earnings.
#pragma once

#include "museum/rewardColumns.h"
#include "store/sparks.h"

class CollectMuseumHud final : public PanelBoard {
public:
    CollectMuseumHud(GameHud& hud, double width, int ammount);

    /// In the map's update sequence a payment lets that sequence go on. Otherwise it leads to the main menu.
    void initialize(bool isUpdateSequence);
    /// Also starts the sparks.
    void dogAppear();
    bool isPaid() const { return columns.isPaid(); }

private:
    void pay(const RewardChoice& choice);
    void leave();

    const int ammount;
    bool isInUpdateSequence = false;
    RewardColumns columns;
    Sparks sparks;
};

/// The popup without its HUD state: narrow, empty and not on the screen.
std::unique_ptr<CollectMuseumHud> createCollectMuseumPanel(GameHud& hud);
inline void closeCollectMuseumPanel(std::unique_ptr<CollectMuseumHud>& panel) { panel.reset(); }
