// The two faces of the settings: the board with the options, and the list of languages. Each reads its texts once.
#pragma once

#include "hud/panelBoard.h"
#include "sprites/spriteLoader.h"

class OptionsBoard final : public PanelBoard {
public:
    struct Style {
        bool hasStore;       ///< the restore box and the cloud box
        Colour titleColour;  ///< of the boxes
        double buttonsScale; ///< of the picture of the button controls
    };
    struct Actions {
        std::function<void()> openLanguages, restore;
    };
    OptionsBoard(GameHud& hud, Size size, const Style& style, const Actions& actions);

private:
    // Each adds a box. `top` is the middle of its upper edge.
    void addBox(const char* titleKey, Point top, Size holeSize, const Colour& titleColour);
    void addSound(Point top);
    void addLanguage(Point top, const std::function<void()>& openLanguages);
    SlicedButton& addStoreBox(const char* name, const char* titleKey, Point top, const Colour& titleColour);
    void addControls(Point top);

    void showControls(bool isTouch);

    /// How one style of controls shows when it is chosen, and when it isn't.
    struct Choice {
        Ref<Sprite> picture;
        int frameOn, frameOff;
        Ref<DisplayObject> captionOn, captionOff;
        void show(bool isChosen) const;
    };

    const Style style;
    const SpriteData icons;
    const double boxWidth; ///< of those that share a row
    Choice touch, buttons;
};

class LanguageBoard final : public PanelBoard {
public:
    LanguageBoard(GameHud& hud, Size size, const std::function<void(const std::string& code)>& choose);
};
