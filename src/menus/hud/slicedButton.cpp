/*
 * Builds a HUD button from nine-sliced layers: a base, an unpressed and a pressed face, and a
 * content group with icons and labels on top. Art works out the sizes first, and the constructor
 * stacks the layers from them. Later changes of state mostly switch visibility, tint and position
 * on these same objects, with an on and an off version of icon and label. A switch also gets a
 * longer base, a knob and an arrow, which setSwitchState moves along the track.
 */
#include "hud/slicedButton.h"

#include "core/game.h"
#include "sound/menuAudio.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double pressHeightOffset = 16;           // how far labels and icons drop
// About -10.7 at rest, so a press brings the content down to about 5.3.
constexpr double restY = -pressHeightOffset / 1.5; // where they are otherwise
constexpr double trackLength = 4;                  // of a switch, in middles of its face
constexpr double textMargin = 16;                  // between a label and the button's edge

} // namespace

/// The sheets, and the size of the stretched middle.
struct SlicedButton::Art {
    Art(Game& game, const SlicedButtonOptions& options)
        : corners(game.spriteLoader->get(sprites::buttonCorners)),
          edges(game.spriteLoader->get(sprites::buttonStretch)) {
        const NineSlice::Art base = layer("buttonBase");
        const Size top = base.sizeOf("topLeft"), bottom = base.sizeOf("botLeft"), smallest = base.sizeOf("mid");
        // The corners keep their size and only the middle stretches. With corners 30 wide, a sizeX
        // of 140 leaves 80; a sizeX of 50 would leave -10, so the art's own middle is used and the
        // button comes out wider than asked.
        middle = {std::max(smallest.width, std::ceil(options.sizeX - 2 * top.width)),
                  std::max(smallest.height, std::ceil(options.sizeY - top.height - bottom.height))};
        track = middle;
        if (options.isSwitch)
            (options.isSwitch == SwitchDirection::vertical ? track.height : track.width) *= trackLength;
    }
    NineSlice::Art layer(std::string_view name) const { return {corners, edges, name}; }

    const SpriteData corners, edges;
    Size middle, track;
};

// Delegates so that the sizes are worked out once, before the initialisers that need them; the
// temporary Art lives until the other constructor has finished.
SlicedButton::SlicedButton(HudHost& host, const SlicedButtonOptions& options)
    : SlicedButton(host, options, Art(host.game, options)) {}

SlicedButton::SlicedButton(HudHost& host, const SlicedButtonOptions& options, const Art& art)
    : HudButton(host, options.name),
      tint(options.tint),
      tintOff(options.tintOff),
      toggleFixed(options.toggleFixed),
      switchTravel{art.track.width - art.middle.width, art.track.height - art.middle.height},
      buttonBase(art.layer("buttonBase"), art.track),
      buttonUnpressed(art.layer("buttonUnpressed"), art.middle),
      buttonPressed(art.layer("buttonPressed"), art.middle) {
    if (options.isSwitch) knob = NineSlice(art.layer("buttonBase"), art.middle).view;
    // This is the drawing order, back to front. The knob is null on a button that is no switch,
    // hence the check.
    for (const Ref<Group>& layer : {buttonBase.view, knob, buttonUnpressed.view, buttonPressed.view}) {
        if (layer) view->insert(layer);
    }
    if (tint) changeColor(*tint);
    addTouchCatch();
    view->insert(content);
    addIcons(options);
    addLabels(options);
    // The arrow starts blank and the knob in the middle of the track; both take their state from
    // setSwitchState, which is not called here.
    if (options.isSwitch) addSwitchArrow(*options.isSwitch);
    showOffContent(false);
    showPressed(false);
}

void SlicedButton::addIcons(const SlicedButtonOptions& options) {
    for (const auto& [frame, icon] : {std::pair(options.icon, &iconOn), std::pair(options.iconOff, &iconOff)}) {
        if (frame.empty()) continue;
        *icon = options.iconSheet->newImage(frame, options.iconScale);
        (*icon)->x = options.iconOffsetX;
        (*icon)->y = options.iconOffsetY;
        content->insert(*icon);
    }
}

void SlicedButton::addLabels(const SlicedButtonOptions& options) {
    const double halfRoom = buttonUnpressed.view->width() / 2 - textMargin;
    if (options.text) {
        // The label is centred on its offset, so the nearer edge limits it on both sides. On a
        // face 140 wide with an offset of -21, halfRoom is 54 and the room is 2 * (54 - 21) = 66.
        // An icon whose left edge is at 10.5 cuts that to 2 * (10.5 + 21) = 63.
        textRoom = 2 * (halfRoom - std::abs(options.textOffsetX));
        // An icon that stands to the right of the label takes room from it.
        const double iconLeft = iconOn ? iconOn->x + iconOn->bounds().left : 0;
        if (iconOn && iconLeft > options.textOffsetX)
            textRoom = std::min(textRoom, 2 * (iconLeft - options.textOffsetX));
        textOn.emplace(host.game, "", DropShadowStyle{.fontSize = options.textSize, .align = options.textAlign});
        textOn->view->x = options.textOffsetX;
        textOn->view->y = options.textOffsetY;
        content->insert(textOn->view);
    }
    if (options.textOff) {
        textOff.emplace(host.game, "", DropShadowStyle{.fontSize = options.textOffSize, .width = 2 * halfRoom});
        content->insert(textOff->view);
    }
    // The labels were created empty, and setText fills them; it needs textRoom, so it has to come
    // last.
    setText({options.text, options.textOff});
}

void SlicedButton::addSwitchArrow(SwitchDirection direction) {
    switchArrow.emplace(host.game, "", DropShadowStyle{.fontSize = 56});
    switchArrow->view->rotation = direction == SwitchDirection::vertical ? 90 : 0;
    content->insert(switchArrow->view);
}

void SlicedButton::setText(const Texts& texts) {
    if (textOn && texts.textOn) {
        textOn->setText(*texts.textOn);
        // Measured on the inner text, not on the scaled view, so repeated calls do not add up. In
        // a room of 66 a text of 88 is scaled to 0.75, and a shorter one later goes back to 1.
        const double width = textOn->textObject->width();
        textOn->view->xScale = textOn->view->yScale = width > textRoom ? textRoom / width : 1;
    }
    if (textOff && texts.textOff) textOff->setText(*texts.textOff);
}

// Tints the two faces only and does not store the colour, so activate can still return to the tint
// from the options.
void SlicedButton::changeColor(const Colour& color) {
    buttonUnpressed.setTint(color);
    buttonPressed.setTint(color);
}

void SlicedButton::showPressed(bool isPressed) {
    buttonPressed.view->isVisible = isPressed;
    buttonUnpressed.view->isVisible = !isPressed;
    content->y = restY + (isPressed ? pressHeightOffset : 0);
}

void SlicedButton::showOffContent(bool isOff) {
    if (iconOn) iconOn->isVisible = !isOff;
    if (iconOff) iconOff->isVisible = isOff;
    if (textOn) textOn->view->isVisible = !isOff;
    if (textOff) textOff->view->isVisible = isOff;
}

void SlicedButton::deactivate() {
    isButtonOff = true;
    state = 1;
    changeColor(hudColors::off);
    showPressed(true);
    showOffContent(true);
    // Without an off text the normal one stays, so the button keeps its label. Icons have no such
    // fallback: one without an iconOff disappears.
    if (textOn && !textOff) textOn->view->isVisible = true;
}

void SlicedButton::activate() {
    isButtonOff = false;
    state = 0;
    if (tint) changeColor(*tint);
    showPressed(false);
    showOffContent(false);
}

void SlicedButton::setToggleState(int newState) {
    state = newState;
    // Any other number is stored but changes nothing on screen. State 1 is the off look, and the
    // colour follows only if both tints were given.
    if (state != 0 && state != 1) return;
    showOffContent(state == 1);
    if (tint && tintOff) changeColor(state == 1 ? *tintOff : *tint);
    if (toggleFixed) showPressed(state == 1);
}

void SlicedButton::setSwitchState(int newState) {
    state = newState;
    if (!knob || (state != 0 && state != 1)) return;
    // The knob, both faces and the arrow move together, while the other content stays. With a
    // middle of 80 the track is 320 and the travel 240, so the states put them at -120 and 120.
    // The check for a knob also covers the arrow, as both exist only on a switch.
    for (const Ref<Group>& layer : {knob, buttonUnpressed.view, buttonPressed.view, Ref<Group>(switchArrow->view)}) {
        layer->x = (state - 0.5) * switchTravel.x;
        layer->y = (state - 0.5) * switchTravel.y;
    }
    switchArrow->setText(state == 0 ? "<" : ">");
}

void SlicedButton::showRelease() {
    // A fixed toggle keeps the look that setToggleState gave it, so letting go must not raise it.
    if (!toggleFixed) showPressed(false);
}

void SlicedButton::hearCancel() { play(buttons_audioData::buttonRelease); }

void SlicedButton::hearRefusal() { play(buttons_audioData::buttonInvalid); }
