/*
 * Builds the contents of the two settings panels and ties their buttons to the profile or to the
 * owner's callbacks. `OptionsBoard` stacks its rows downwards from one `y`, each drawn by
 * `addBox()` and then given its buttons. The sound toggles and the controls switch save straight
 * to the profile, while opening the languages and restoring are left to `Actions`. `LanguageBoard`
 * saves nothing itself and passes the chosen code to `choose`. The saved options are read while a
 * board is built, so a board has to be made after the profile holds what it should show.
 */
#include "panels/settingsBoards.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "sprites/settingsSheet.h"

namespace {

constexpr double titleRoom = 70; // from the card's top to the first hole
constexpr double footRoom = 24;  // below the last hole; on a low screen it is taken from the title's room
constexpr double gap = 8;        // between two rows, and between two toggles
constexpr double boxGap = 6;     // between two boxes of a row
constexpr double ribbonWidth = 340;
constexpr double soundHeight = 180, storeHeight = 240, controlsHeight = 236;
constexpr double smallButtonY = 118, largeButtonY = 162; // below a hole's top
constexpr Colour chosenBlue = rgb(51, 86, 129), otherBrown = rgb(63, 52, 49), offLilac = rgb(217, 198, 214);

} // namespace

OptionsBoard::OptionsBoard(GameHud& hud, Size size, const Style& style, const Actions& actions)
    : PanelBoard(hud, size),
      style(style),
      icons(game.spriteLoader->get(sprites::settingsIcons)),
      boxWidth(std::round(contentWidth / 2) - boxGap) {
    addTitle(text({"settings"}), ribbonWidth);
    // Puts the boxes of a row on both sides of the middle. A content width of 500 gives boxes of
    // 244 at -125 and 125: they run from -247 to 247 with 6 between them, as wide as the single
    // box of the controls.
    const double side = (contentWidth - boxWidth - boxGap) / 2;
    const double rowsHeight = soundHeight + gap + (style.hasStore ? storeHeight + gap : 0) + controlsHeight;
    // The rows take 424 without the store and 672 with it. On a card from -250 to 250 the 424
    // don't fit below the full title room, so they start at -198 instead of -180 and the title
    // keeps 52.
    double y = std::min(card.top + titleRoom, card.bottom - footRoom - rowsHeight);

    addSound({-side, y});
    addLanguage({side, y}, actions.openLanguages);
    y += soundHeight + gap;
    if (style.hasStore) {
        addStoreBox("restore", "restoreButton", {-side, y}, style.titleColour).onRelease(actions.restore);
        // No action belongs to this box, so its button is deactivated as soon as it is made.
        addStoreBox("cloud", "cloudSync", {side, y}, offLilac).deactivate();
        y += storeHeight + gap;
    }
    addControls({0, y});
}

void OptionsBoard::addBox(const char* titleKey, Point top, Size holeSize, const Colour& titleColour) {
    constexpr double widestTitle = 200;
    // The exact comparison holds because the store boxes pass this very constant. Another box of
    // the same height would get the two-line title too.
    const bool hasTwoLines = holeSize.height == storeHeight;
    // A hole is placed by its middle, but `top` is its upper edge.
    addHole({top.x, top.y + holeSize.height / 2}, holeSize);
    std::string title = text({titleKey});
    // Breaks the title at its first space only. A title without one stays on a single line, yet at
    // the lower place for two.
    if (const std::size_t space = title.find(' '); hasTwoLines && space != std::string::npos) title[space] = '\n';
    addLabel(title, {top.x, top.y + (hasTwoLines ? 54 : 38)}, {.room = widestTitle, .colour = titleColour});
}

void OptionsBoard::addSound(Point top) {
    constexpr double width = 100;
    addBox("soundButton", top, {boxWidth, soundHeight}, style.titleColour);
    // The pointer to a member lets one function serve both toggles. `side` is -1 or 1, which puts
    // the middles at -54 and 54 and leaves the gap of 8 between two widths of 100.
    const auto addToggle = [&](const char* name, const char* icon, const char* iconOff, int side, bool isOn,
                               std::optional<bool> OptionsChange::* option) {
        SlicedButton& toggle = addButton({.name = name,
                                          .sizeX = width,
                                          .sizeY = 70,
                                          .tint = hudColors::valid,
                                          .tintOff = hudColors::validOff,
                                          .iconSheet = &icons,
                                          .icon = icon,
                                          .iconOff = iconOff,
                                          .toggleFixed = true},
                                         {top.x + side * (width + gap) / 2, top.y + smallButtonY});
        // State 0 means on and 1 means off, here and in the handler below.
        toggle.setToggleState(isOn ? 0 : 1);
        // `toggle` is held by reference, as the button belongs to this board, and `option` by
        // value, since it is gone once `addToggle` returns. Only the field it points to is filled,
        // so a tap on the sound doesn't write the music.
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

void OptionsBoard::addLanguage(Point top, const std::function<void()>& openLanguages) {
    addBox("languageButton", top, {boxWidth, soundHeight}, style.titleColour);
    SlicedButton& button = addButton({.name = "language",
                                      .sizeX = 200,
                                      .sizeY = 70,
                                      .tint = hudColors::valid,
                                      .text = text({"languages", profile.getLanguage()}),
                                      .textSize = 30},
                                     {top.x, top.y + smallButtonY});
    button.onRelease(openLanguages);
}

SlicedButton& OptionsBoard::addStoreBox(const char* name, const char* titleKey, Point top, const Colour& titleColour) {
    addBox(titleKey, top, {boxWidth, storeHeight}, titleColour);
    // `name` also picks the icon, the same for both states. The button is returned so that the
    // caller decides what it does.
    return addButton({.name = name,
                      .sizeX = 200,
                      .sizeY = 120,
                      .tint = hudColors::valid,
                      .iconSheet = &icons,
                      .icon = name,
                      .iconOff = name},
                     {top.x, top.y + largeButtonY});
}

void OptionsBoard::addControls(Point top) {
    addBox("controls", top, {contentWidth - boxGap, controlsHeight}, style.titleColour);
    const auto addChoice = [&](const std::string& frame, double scale, const char* captionKey, double x) {
        constexpr double captionRoom = 132;
        const Point picture{x, top.y + 104}, caption{x, top.y + 203};
        const std::string words = text({captionKey});
        // The frame "full" is a placeholder until `showControls()` picks the one for on or off.
        const Ref<Sprite> sprite = add(icons.newSprite("full"), picture);
        // Takes out the scale of the sheet, so that the picture keeps its size in units: 0.95 with
        // a sheet of scale 2 gives 0.475.
        sprite->xScale = sprite->yScale = scale / icons.scale;
        // Both captions are made at the same place and `show()` leaves one of them visible. The
        // unchosen one is a tenth smaller, in its font and in its room.
        return Choice{sprite, icons.getFrameIndex(frame + "_on"), icons.getFrameIndex(frame + "_off"),
                      addLabel(words, caption, {.size = 40, .room = captionRoom, .onPaper = chosenBlue}),
                      addLabel(words, caption, {.size = 36, .room = 0.9 * captionRoom, .onPaper = otherBrown})};
    };
    // With a content width of 500 the pictures stand at -166 and 166, and a caption of the full
    // 132 ends at 232, inside the hole's edge at 247.
    const double side = contentWidth / 2 - 84;
    touch = addChoice("controlsTouch", 1, "controls_touch", -side);
    buttons = addChoice("controlsButton", style.buttonsScale, "controls_button", side);

    SlicedButton& slider = addButton({.name = "controls",
                                      .sizeX = 100,
                                      .sizeY = 70,
                                      .tint = hudColors::valid,
                                      .isSwitch = SwitchDirection::horizontal},
                                     {top.x, top.y + smallButtonY});
    // Any value but "touch" is shown as the buttons.
    const bool isTouch = profile.getOptions().controls == "touch";
    slider.setSwitchState(isTouch ? 0 : 1);
    // Both choices have to be built by now, because their pictures and captions are reached
    // through the pointers in them.
    showControls(isTouch);
    slider.onRelease([this, &slider] {
        // The switch is flipped first; the picture and the saved value both follow from its new
        // state.
        slider.toggleSwitch();
        showControls(slider.state == 0);
        profile.setOptions({.controls = slider.state == 0 ? "touch" : "oneHanded"});
    });
}

void OptionsBoard::showControls(bool isTouch) {
    touch.show(isTouch);
    buttons.show(!isTouch);
}

void OptionsBoard::Choice::show(bool isChosen) const {
    picture->setFrame(isChosen ? frameOn : frameOff);
    captionOn->isVisible = isChosen;
    captionOff->isVisible = !isChosen;
}

LanguageBoard::LanguageBoard(GameHud& hud, Size size, const std::function<void(const std::string&)>& choose)
    : PanelBoard(hud, size) {
    constexpr double step = 108, holeY = -28;
    addTitle(text({"languageButton"}), ribbonWidth);
    addHole({0, holeY}, {contentWidth, size.height - 160});
    // Half a step above the hole's middle, which centres two rows: -82 and 26 around -28. Another
    // language would need a different start.
    double y = holeY - step / 2;
    // The codes are made strings, so that the comparison below is by content and the handler keeps
    // a copy of its own.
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
        // The other way round from the sound toggles: here 1, with the "off" tint and text, marks
        // the language in use.
        button.setToggleState(code == profile.getLanguage() ? 1 : 0);
        // `choose` is copied, because the button is released long after the constructor's argument
        // may have gone.
        button.onRelease([choose, code] { choose(code); });
        y += step;
    }
}
