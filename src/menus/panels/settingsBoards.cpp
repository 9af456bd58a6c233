#include "panels/settingsBoards.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "sprites/settingsSheet.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double titleRoom = 70; // from the card's top to the first hole
constexpr double gap = 8;        // between two holes, and between two toggles
constexpr double soundHeight = 180, storeHeight = 240, controlsHeight = 236;
constexpr double smallButtonY = 118, largeButtonY = 162; // below a hole's top
constexpr Colour chosenBlue = rgb(51, 86, 129), otherBrown = rgb(63, 52, 49);

} // namespace

OptionsBoard::OptionsBoard(GameHud& hud, Size size, const Actions& actions) : PanelBoard(hud, size) {
    addTitle(text({"settings"}));
    const double half = std::round(contentWidth / 2), side = half / 2 + 1;
    double y = card.top + titleRoom;

    addSound(addBox("soundButton", {-side, y}, {half - gap, soundHeight}));
    addBox("languageButton", {side, y}, {half - gap, soundHeight});
    addButton({.name = "language",
               .sizeX = 200,
               .sizeY = 70,
               .tint = hudColors::valid,
               .text = text({"languages", profile.getLanguage()}),
               .textSize = 30},
              {side, y + smallButtonY})
        .onRelease(actions.openLanguages);
    y += soundHeight + gap;

    if (actions.restore) {
        const Point restoreTop = addBox("restoreButton", {-side, y}, {half - gap, storeHeight});
        const Point cloudTop = addBox("cloudSync", {side, y}, {half - gap, storeHeight});
        addStore(restoreTop, cloudTop, actions.restore);
        y += storeHeight + gap;
    }
    addControls(addBox("controls", {0, y}, {contentWidth - gap + 2, controlsHeight}));
}

Point OptionsBoard::addBox(const char* titleKey, Point top, Size holeSize) {
    constexpr double widestTitle = 210;
    const bool hasTwoLines = holeSize.height == storeHeight;
    addHole({top.x, top.y + holeSize.height / 2}, holeSize);
    addLabel(text({titleKey}), {top.x, top.y + (hasTwoLines ? 54 : 38)},
             {.room = widestTitle, .mayBreak = hasTwoLines});
    return top;
}

void OptionsBoard::addSound(Point top) {
    constexpr double width = 100;
    const SpriteData icons = game.spriteLoader->get(sprites::settingsIcons);
    const auto addToggle = [&](const char* name, const char* icon, const char* iconOff, int side, bool isOn,
                               std::optional<bool> OptionsChange::*option) {
        SlicedButton& toggle = addButton({.name = name,
                                          .sizeX = width,
                                          .sizeY = 70,
                                          .tint = hudColors::valid,
                                          .tintOff = hudColors::validOff,
                                          .iconSheet = &icons,
                                          .icon = icon,
                                          .iconOff = iconOff},
                                         {top.x + side * (width + gap) / 2, top.y + smallButtonY});
        toggle.setToggleState(isOn ? 0 : 1);
        toggle.onRelease([this, &toggle, option] {
            toggle.toggleButton();
            OptionsChange change;
            change.*option = toggle.state == 0;
            profile.setOptions(change);
        });
    };
    const Options options = profile.getOptions();
    addToggle("sound", "soundIcon_on", "soundIcon_off", -1, options.sound, &OptionsChange::sound);
    addToggle("music", "musicIcon_on", "musicIcon_off", 1, options.music, &OptionsChange::music);
}

void OptionsBoard::addStore(Point restoreTop, Point cloudTop, const std::function<void()>& restore) {
    const SpriteData icons = game.spriteLoader->get(sprites::settingsIcons);
    const auto addLarge = [&](const char* name, Point top) -> SlicedButton& {
        return addButton({.name = name,
                          .sizeX = 200,
                          .sizeY = 120,
                          .tint = hudColors::valid,
                          .iconSheet = &icons,
                          .icon = name,
                          .iconOff = name},
                         {top.x, top.y + largeButtonY});
    };
    addLarge("restore", restoreTop).onRelease(restore);
    addLarge("cloud", cloudTop).deactivate();
}

void OptionsBoard::addControls(Point top) {
    const SpriteData icons = game.spriteLoader->get(sprites::settingsIcons);
    const auto addStyle = [&](const std::string& frame, const char* captionKey, double x) {
        constexpr double captionRoom = 130;
        const Point picture{x, top.y + 104}, caption{x, top.y + 203};
        const std::string words = text({captionKey});
        return Style{add(icons.newImage(frame + "_on"), picture), add(icons.newImage(frame + "_off"), picture),
                     addLabel(words, caption, {.size = 40, .room = captionRoom, .onPaper = chosenBlue}),
                     addLabel(words, caption, {.size = 36, .room = 0.9 * captionRoom, .onPaper = otherBrown})};
    };
    const double side = contentWidth / 2 - 84;
    touch = addStyle("controlsTouch", "controls_touch", -side);
    buttons = addStyle("controlsButton", "controls_button", side);

    SlicedButton& slider = addButton({.name = "controls",
                                      .sizeX = 100,
                                      .sizeY = 70,
                                      .tint = hudColors::valid,
                                      .isSwitch = SwitchDirection::horizontal},
                                     {top.x, top.y + smallButtonY});
    const bool isTouch = profile.getOptions().controls == "touch";
    slider.setSwitchState(isTouch ? 0 : 1);
    showControls(isTouch);
    slider.onRelease([this, &slider] {
        slider.toggleSwitch();
        showControls(slider.state == 0);
        profile.setOptions({.controls = slider.state == 0 ? "touch" : "oneHanded"});
    });
}

void OptionsBoard::showControls(bool isTouch) {
    touch.show(isTouch);
    buttons.show(!isTouch);
}

void OptionsBoard::Style::show(bool isChosen) const {
    pictureOn->isVisible = captionOn->isVisible = isChosen;
    pictureOff->isVisible = captionOff->isVisible = !isChosen;
}

LanguageBoard::LanguageBoard(GameHud& hud, Size size, const std::function<void(const std::string&)>& choose)
    : PanelBoard(hud, size) {
    constexpr double step = 108, holeY = -28;
    addTitle(text({"languageButton"}));
    addHole({0, holeY}, {contentWidth, size.height - 160});
    double y = holeY - step / 2;
    for (const std::string code : {"en_us", "pt_br"}) {
        SlicedButton& button = addButton({.name = code,
                                          .sizeX = 300,
                                          .sizeY = 70,
                                          .tint = hudColors::unselected,
                                          .tintOff = hudColors::selected,
                                          .text = text({"languages", code}),
                                          .textSize = 30,
                                          .textOff = text({"languages", code}),
                                          .textOffSize = 30,
                                          .toggleFixed = true},
                                         {0, y});
        button.setToggleState(code == profile.getLanguage() ? 1 : 0);
        button.onRelease([choose, code] { choose(code); });
        y += step;
    }
}
