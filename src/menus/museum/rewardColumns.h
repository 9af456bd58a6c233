// The choice that the museum's earnings and a rank's reward offer on a panel: one chest to claim, or two after a
// video. It plays the payment from the press to the last coin; its owner only stores the gold and says what follows.
#pragma once

#include "hud/coinShower.h"
#include "hud/panelBoard.h"

struct RewardChoice {
    bool isDoubled; ///< by a video
    int gold;       ///< to pay, with all doublings
};

struct RewardOptions {
    int amount;              ///< of gold, before any doubling
    int leastCoins = 0;      ///< in a burst
    double countUpShare = 1; ///< of the bursts' time, in which the top bar counts up
    /// Stores the gold without announcing it. For a doubled reward it is called after the video.
    std::function<void(const RewardChoice&)> pay;
    std::function<void()> onEnd; ///< when the last burst is over
    Ref<Group> coinLayer{};      ///< for coins that must fly over more than the board; in the board's units
};

class RewardColumns {
public:
    static constexpr double height = 342; ///< that the columns take at the bottom of the card

    RewardColumns(GameHud& hud, PanelBoard& board, RewardOptions options);

    /// Arms both buttons. Without a connection the double button is off.
    void initialize();
    bool isPaid() const { return hasPaid; }

    /// For decorations, which then fade and slide with the column. Its origin is the middle of the two chests.
    const Ref<Group> overDoubleChests = std::make_shared<Group>();
    Size chestSize() const;
    std::function<void()> onChestOpens{};

private:
    struct Column {
        Ref<Group> view = std::make_shared<Group>();
        std::vector<Ref<Sprite>> chests;
        Ref<Group> amount;
        std::optional<SlicedButton> button;
    };
    void build(Column& column, int chestCount, SlicedButtonOptions button);
    void showAmount(Column& column, int gold);
    void press(Column& column);
    void watchVideo();
    void payOut(Column& chosen, Column& other);
    void openChest(const Column& column, std::size_t index);

    GameHud& hud;
    Game& game;
    PanelBoard& board;
    const RewardOptions options;
    const double width, top; ///< of a column
    Column claim, doubled;
    Ref<Image> doublerBadge; ///< only while the player owns the starter pack
    bool hasPaid = false;
    CoinShower coinShower;
    Timers timers;
};
