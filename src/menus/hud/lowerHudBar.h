// The bar along the bottom of the menus: the digger in his ring, the buttons of the host's root menu, and the frame of
// the museum's wallet. It never moves by itself; the moves of the HUD slide its parts between the places given here.
#pragma once

#include "hud/slicedButton.h"

#include <array>

class SpineHelper;

enum class BarButton {
    back,
    settings,
    polaroid,
    museum,
    shop,
    exitGame,
    gameSettings,
    retry,
    resume,
    ok,
    museumCollect,
    equip,
    buyOutfitWithGold,
    buyOutfitWithDiamonds,
    polaroidPlay,
    polaroidBuy,
    comingSoon,
    leaderboard,
    inbox,
};
constexpr Names<19> namesOf(BarButton) {
    return {"back",
            "settings",
            "polaroid",
            "museum",
            "shop",
            "exitGame",
            "gameSettings",
            "retry",
            "resume",
            "ok",
            "museumCollect",
            "equip",
            "buyOutfitWithGold",
            "buyOutfitWithDiamonds",
            "polaroidPlay",
            "polaroidBuy",
            "comingSoon",
            "leaderboard",
            "inbox"};
}

/// Where a button stands in the bar.
struct BarSlot {
    BarButton button;
    int slot; ///< 1 to 4 from the left; 0 is under the portrait
    Colour tint;
};

/// The two ends of a slide, on one axis.
struct Positions {
    double onScreen = 0, offScreen = 0;
};

class LowerHudBar {
public:
    /// Everything starts off the screen, and the digger is hidden.
    explicit LowerHudBar(HudHost& host);
    ~LowerHudBar();

    static constexpr double totalHeight = 91; ///< what it takes of the screen
    /// What the tall digger takes of its lower right corner.
    static constexpr Size diggerSize{222, 251};
    /// Whether he covers this place. His frame is round above.
    static bool isBehindDigger(const Box& screen, Point place);
    static constexpr Positions viewY{0, 200};
    /// Of `barGroup` and `portrait`, which leave to the right together.
    static constexpr Positions diggerX{0, 300};
    /// Of `portrait` and `portraitFrame`.
    static constexpr double tallY = 0, shortY = 70;

    const View view;
    const Ref<Group> barGroup = std::make_shared<Group>();      ///< the bar and both frames
    const Ref<Group> portraitFrame = std::make_shared<Group>(); ///< the arch
    const Ref<Group> portrait = std::make_shared<Group>();      ///< the ring and the digger
    Ref<Rectangle> bar;                                         ///< `DiggerSpeech` takes its touches.
    /// The frame of the wallet. The 60 units of it that show above the bar are about (0, -46) in this group.
    const Ref<Group> museumBarGroup = std::make_shared<Group>();
    Positions museumBarY;
    Ref<SpineHelper> diggerPortrait; ///< replaced by `changeSkin`

    /// Null when the host's root menu has no such button.
    SlicedButton* find(BarButton name) const { return buttons[std::size_t(name)].button.get(); }
    /// Of a button that the root menu has.
    SlicedButton& button(BarButton name) const { return *find(name); }
    const Positions& positionsOf(BarButton name) const { return buttons[std::size_t(name)].y; }
    std::vector<BarButton> allButtons() const;

    /// The middle of the ring, in content units.
    Point portraitCentre() const;
    /// Takes the host's outfit and colours again.
    void changeSkin();
    /// Sets all parts on the bottom edge of the screen.
    void resize();

private:
    struct Placed {
        Ref<Picture> part;
        double height; ///< above the bottom edge of the screen
    };
    struct Slot {
        std::unique_ptr<SlicedButton> button;
        Positions y;
    };
    void add(Group& group, const Ref<Picture>& part, double x, double height);
    void createBar();
    void createPortraitFrame();
    void createMuseumFrame();
    void createPortrait();
    void createButtons();
    void createButton(const BarSlot& place);
    void createOutfitShopButtons();
    void createPolaroidButtons();
    SlicedButton& addButton(BarButton name, double x, SlicedButtonOptions options);
    double slotX(int slot) const;
    /// In the player's language.
    void writeLabels();

    HudHost& host;
    const Box visible;
    const double centreLine; ///< x of the portrait
    const Ref<Group> buttonGroup = std::make_shared<Group>();
    Ref<MaskedGroup> portraitMasked;
    Ref<Picture> backFill, foot;
    std::vector<Placed> parts;
    std::vector<Ref<Picture>> tinted; ///< with the outfit's bar colour
    std::array<Slot, namesOf(BarButton{}).size()> buttons;
    std::optional<BarButton> mainButton; ///< in slot 0
    std::optional<DropShadowText> polaroidBuyNow;
    Listeners listeners;
};
