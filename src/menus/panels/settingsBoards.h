// The two faces of the settings: the board with the options, and the list of languages. Each reads its texts once.
#pragma once

#include "hud/panelBoard.h"

class OptionsBoard final : public PanelBoard {
public:
    struct Actions {
        std::function<void()> openLanguages;
        std::function<void()> restore; ///< Without it the board has neither the restore box nor the cloud box.
    };
    OptionsBoard(GameHud& hud, Size size, const Actions& actions);

private:
    /// Adds a hole with its title, and answers the middle of its upper edge.
    Point addBox(const char* titleKey, Point top, Size holeSize);
    void addSound(Point top);
    void addStore(Point restoreTop, Point cloudTop, const std::function<void()>& restore);
    void addControls(Point top);
    void showControls(bool isTouch);

    /// How one style of controls shows when it is chosen, and when it isn't.
    struct Style {
        Ref<DisplayObject> pictureOn, pictureOff, captionOn, captionOff;
        void show(bool isChosen) const;
    };
    Style touch, buttons;
};

class LanguageBoard final : public PanelBoard {
public:
    LanguageBoard(GameHud& hud, Size size, const std::function<void(const std::string& code)>& choose);
};
