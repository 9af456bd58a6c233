/*
 * Builds the bottom bar from tinted pieces, a masked animated digger and one button per name, and
 * leaves it at the hidden end of its slides. Pieces are stored with their height above the
 * screen's bottom edge, and `resize` turns these heights into y. The constructor depends on its
 * order: pieces and buttons first, then `changeSkin`, which makes the digger, then `resize`, which
 * places him and works out the slide of the wallet. Whoever animates the bar reads the `Positions`
 * kept here and moves the groups.
 */
#include "hud/lowerHudBar.h"

#include "core/spineHelper.h"
#include "hud/portraitAnimations.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/hudSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/outfits.h"
#include "sprites/spriteLoader.h"

namespace {

// Heights count up from the bottom edge of the screen.
constexpr double barHeight = 108, barMiddle = 29, barTop = barMiddle + barHeight / 2;
constexpr double footHeight = 15;
constexpr double ringMiddle = barMiddle + 120, ringRadius = 73;
constexpr double frameWidth = 102, frameHeight = 104; // of half the arch, above the ring's middle and below it
// 29 + 120 + 102 = 251. The header's size is used for hit tests, so a change to the ring or the
// arch must stop the build until both agree.
static_assert(LowerHudBar::diggerSize.height == ringMiddle + frameWidth);
constexpr double diggerScale = 0.65;
constexpr double seam = 1; // by which pieces overlap

constexpr double slotWidth = 100, margin = 16;
constexpr double lowButton = 72, highButton = 100, mainWidth = 2 * frameWidth - 10;
constexpr double buttonDrop = 200;
constexpr double lowLabelDrop = 4; // keeps the large letters of a low button clear of its upper edge

constexpr Colour red = rgb(185, 76, 76), violet = rgb(171, 117, 255), orange = rgb(255, 168, 74);
constexpr Colour mint = rgb(89, 255, 125), yellow = rgb(249, 255, 52), green = rgb(31, 255, 79);
constexpr Colour blue = rgb(68, 165, 255);

constexpr int mainSlot = 0; // under the portrait
struct LayoutRow {
    RootState root;
    BarSlot place;
};
// Rows may share a slot, as `back` and `settings` do in the main menu. Both buttons are then built
// at the same place, and both start below the screen.
constexpr LayoutRow layouts[] = {
    {RootState::mainMenu, {BarButton::shop, mainSlot, green}},
    {RootState::mainMenu, {BarButton::back, 1, red}},
    {RootState::mainMenu, {BarButton::settings, 1, violet}},
    {RootState::mainMenu, {BarButton::polaroid, 2, orange}},
    {RootState::mainMenu, {BarButton::museum, 3, mint}},
    {RootState::pauseMenu, {BarButton::resume, mainSlot, hudColors::purchase}},
    {RootState::pauseMenu, {BarButton::back, 1, red}},
    {RootState::pauseMenu, {BarButton::exitGame, 1, red}},
    {RootState::pauseMenu, {BarButton::gameSettings, 2, violet}},
    {RootState::pauseMenu, {BarButton::retry, 4, yellow}},
    {RootState::victoryMenu, {BarButton::ok, mainSlot, hudColors::purchase}},
    {RootState::victoryMenu, {BarButton::retry, 1, yellow}},
    {RootState::game_buyEnergy, {BarButton::ok, mainSlot, hudColors::purchase}},
    {RootState::game_buyEnergy, {BarButton::back, 1, red}},
    {RootState::game_buyEnergy, {BarButton::exitGame, 1, red}},
    {RootState::game_buyUndo, {BarButton::ok, mainSlot, hudColors::purchase}},
    {RootState::game_buyUndo, {BarButton::back, 1, red}},
};

/// The piece for the left half when `side` is -1, and its mirror image when it is 1.
Ref<Image> newHalf(const SpriteData& sheet, std::string_view frame, double side, Point anchor) {
    const Ref<Image> half = newPiece(sheet, frame);
    half->anchorX = anchor.x;
    half->anchorY = anchor.y;
    // The piece flips about its anchor. Two halves with an anchor x of 1 and the same x therefore
    // meet there, one reaching left and the other right.
    half->xScale = -side;
    return half;
}

SlicedButtonOptions priceButton(const SpriteData& icons, std::string_view icon, double width) {
    return {.sizeX = width,
            .sizeY = highButton,
            .tint = green,
            .text = "500",
            .textSize = 40,
            .textOffsetX = -22,
            .iconSheet = &icons,
            .icon = icon,
            .iconScale = 0.8,
            .iconOffsetX = 56};
}

} // namespace

LowerHudBar::LowerHudBar(HudHost& host)
    : host(host),
      visible(host.game.screen.visible),
      centreLine(visible.right - diggerSize.width + frameWidth),
      listeners(host.game.bus) {
    // Later groups are drawn in front, so the portrait covers the bar and the buttons cover both.
    for (const Ref<Group>& group : {barGroup, portrait, buttonGroup}) view->insert(group);
    createPortraitFrame();
    createBar();
    createPortrait();
    createButtons();
    // Under other root menus `find` gives null for the buttons of the shop and the polaroids.
    if (host.rootState == RootState::mainMenu) {
        createOutfitShopButtons();
        createPolaroidButtons();
    }
    // Comes after the buttons, since `writeLabels` passes over those that don't exist. `listeners`
    // is the last member and so is destroyed first, before the buttons that this callback writes
    // to.
    keepTranslated(listeners, [this] { writeLabels(); });
    // Must run before `resize`, which sets the y of `diggerPortrait`; that pointer is null until
    // the first skin is made.
    changeSkin();
    resize();

    diggerPortrait->isVisible = false;
    // Needs the `museumBarY` that `resize` has just filled.
    museumBarGroup->y = museumBarY.offScreen;
    portrait->y = portraitFrame->y = shortY;
    view->y = viewY.offScreen;
}

LowerHudBar::~LowerHudBar() = default;

bool LowerHudBar::isBehindDigger(const Box& screen, Point place) {
    const double x = place.x - (screen.right - diggerSize.width + frameWidth);
    const double y = screen.bottom - place.y - ringMiddle;
    // Below the ring's middle y counts as 0, so the shape is an upright strip with a half circle
    // on top. With the screen's right at 1000 and its bottom at 600, the ring's middle is (880,
    // 451): the place (940, 371) is 60 across and 80 up, a distance of 100, and is covered; (940,
    // 361) is about 108 away and is not.
    return std::hypot(x, std::max(0.0, y)) < frameWidth;
}

void LowerHudBar::add(Group& group, const Ref<Picture>& part, double x, double height) {
    part->x = x;
    group.insert(part);
    // The y stays unset here; `resize` derives it from this height.
    parts.push_back({part, height});
    // Parts of the portrait keep their own colours, apart from `backFill`, which `changeSkin`
    // fills separately.
    if (&group != portrait.get()) tinted.push_back(part);
}

void LowerHudBar::createPortraitFrame() {
    const SpriteData corners = host.game.spriteLoader->get(sprites::gameHud);
    const SpriteData edges = host.game.spriteLoader->get(sprites::gameHudStretch);
    // Goes in before the bar, which then hides the arch's lower end: the fill spans the heights 44
    // to 150, and the bar reaches up to 29 + 54 = 83.
    barGroup->insert(portraitFrame);
    constexpr double insideInk = 14;
    add(*portraitFrame, std::make_shared<Rectangle>(2 * (frameWidth - insideInk), frameHeight + 2 * seam), centreLine,
        ringMiddle - frameHeight / 2);
    for (const double side : {-1, 1}) {
        const Ref<Image> stroke = newHalf(edges, "portraitFrame_stroke", side, {0, 0});
        stroke->imageHeight = frameHeight + seam;
        add(*portraitFrame, stroke, centreLine + side * frameWidth, ringMiddle + seam);
        // Each half crosses the centre line by a quarter of a unit, so that no gap shows between
        // them.
        add(*portraitFrame, newHalf(corners, "portraitFrame_corner", side, {1, 1}), centreLine - side * seam / 4,
            ringMiddle);
    }
}

/// The bar reaches far beyond both sides, since it slides with the portrait.
void LowerHudBar::createBar() {
    const SpriteData edges = host.game.spriteLoader->get(sprites::gameHudStretch);
    for (const double side : {-1, 1}) {
        const Ref<Image> stroke = newHalf(edges, "botHud_stroke", side, {1, 1});
        stroke->imageWidth = 2 * visible.width();
        constexpr double archInk = 7;
        // The line starts 95 from the centre, 7 inside the arch's edge, and runs outwards only, so
        // it leaves the arch's opening free.
        add(*barGroup, stroke, centreLine + side * (frameWidth - archInk), barTop - 2);
    }
    // Inserted before `bar`, so that the bar covers the wallet's lower part and the whole of it
    // can slide out from behind.
    createMuseumFrame();

    const double middle = (visible.left + visible.right) / 2;
    bar = std::make_shared<Rectangle>(2 * visible.width(), barHeight);
    add(*barGroup, bar, middle, barMiddle);
    foot = std::make_shared<Rectangle>(2 * visible.width(), barHeight / 2);
    // Hangs from its upper edge, 15 above the screen's bottom. The other 39 of its 54 units lie
    // below the screen.
    foot->anchorY = 0;
    add(*barGroup, foot, middle, footHeight);
}

void LowerHudBar::createMuseumFrame() {
    constexpr Size inside{268, 150};
    constexpr Point corner{inside.width / 2 + 9, -inside.height / 2 - 9};
    const SpriteData corners = host.game.spriteLoader->get(sprites::gameHud);
    const SpriteData edges = host.game.spriteLoader->get(sprites::gameHudStretch);
    // Places are relative to the middle of `museumBarGroup`. The parts stay out of `parts`,
    // because `resize` would move them as if their y were the screen's.
    const auto place = [this](const Ref<Picture>& part, Point at) {
        part->x = at.x;
        part->y = at.y;
        museumBarGroup->insert(part);
        tinted.push_back(part);
    };
    place(std::make_shared<Rectangle>(inside.width, inside.height), {});
    const Ref<Image> top = newHalf(edges, "claimFrame_up", -1, {0.5, 0});
    // Leaves room for the corner pieces, less one seam of overlap. If the strip were 20 high, it
    // would be 2 * (143 - 20 + 1) = 248 wide, with 19 free at each end.
    top->imageWidth = 2 * (corner.x - top->imageHeight + seam);
    place(top, {0, corner.y});
    for (const double side : {-1, 1}) {
        const Ref<Image> edge = newHalf(edges, "claimFrame_left", side, {0, 0});
        edge->imageHeight = inside.height;
        place(edge, {side * corner.x, corner.y + top->imageHeight - seam});
        place(newHalf(corners, "claimFrame_corner", side, {0, 0}), {side * corner.x, corner.y});
    }
    // The `museumCollect` button takes the same slot, so it stands in line with the wallet.
    museumBarGroup->x = slotX(3);
    barGroup->insert(museumBarGroup);
}

/// The ring is in two layers, so that the digger stands in front of its upper part and behind its lower part.
void LowerHudBar::createPortrait() {
    const SpriteData corners = host.game.spriteLoader->get(sprites::gameHud);
    // The height where the back rims end and the front rims begin: the former are anchored at
    // their lower edge, the latter at their upper one. The piece made here is only measured. If it
    // were 80 high, the rims would meet at 149 - 40 + 10 = 119.
    const double rimsMeet = ringMiddle - newPiece(corners, "portrait_rim_front")->imageHeight / 2 + 10;
    backFill = std::make_shared<Circle>(ringRadius);
    add(*portrait, backFill, centreLine, ringMiddle);
    for (const double side : {-1, 1})
        add(*portrait, newHalf(corners, "portrait_rim_back", side, {1, 1}), centreLine, rimsMeet);

    portraitMasked = std::make_shared<MaskedGroup>(host.game.textures.get("assets/images/fe/hudPortraitMask.png"));
    portraitMasked->maskScaleX = portraitMasked->maskScaleY = 4.0 / 3;
    portraitMasked->maskX = centreLine;
    portrait->insert(portraitMasked);
    for (const double side : {-1, 1})
        add(*portrait, newHalf(corners, "portrait_rim_front", side, {1, 0}), centreLine, rimsMeet);
}

void LowerHudBar::resize() {
    for (const auto& [part, height] : parts) part->y = visible.bottom - height;
    const double ringY = visible.bottom - ringMiddle;
    portraitMasked->maskY = ringY - frameHeight + 20;
    diggerPortrait->y = ringY + 2 * frameHeight - 28;
    // The group's middle rests 15 below the bar's upper edge. Half of the inside is 75 high, so 75
    // - 15 = 60 units show above the bar.
    const double walletY = visible.bottom - barTop + 15;
    museumBarY = {walletY, walletY + 310};
}

void LowerHudBar::changeSkin() {
    // Held until the new digger is in the mask, since his y is taken over from the old one. On the
    // first call there is none, and the constructor's `resize` sets it. Pointers to the digger
    // taken earlier must be fetched again after this.
    const Ref<SpineHelper> before = diggerPortrait;
    diggerPortrait =
        std::make_shared<SpineHelper>(host.game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                             .spriteData = sprites::outfit(host.spineSkin),
                                                             .skin = host.spineSkin,
                                                             .animationName = portrait::idle.name});
    diggerPortrait->xScale = diggerPortrait->yScale = diggerScale;
    diggerPortrait->x = centreLine;
    portraitMasked->insert(diggerPortrait);
    if (before) {
        diggerPortrait->y = before->y;
        before->removeSelf();
    }

    const Colour& bar = host.skinColors.bar;
    for (const Ref<Picture>& part : tinted) part->fill = bar;
    constexpr Colour shade = rgb(232, 201, 160);
    // Multiplied channel by channel, so the foot follows the outfit's colour in a warmer, darker
    // tone: red loses least and blue most.
    foot->fill = {bar.red * shade.red, bar.green * shade.green, bar.blue * shade.blue};
    backFill->fill = host.skinColors.circle;
}

Point LowerHudBar::portraitCentre() const {
    // Converted through `portraitFrame`, so the result follows the slides: while the frame is at
    // `shortY`, the point lies 70 lower than at `tallY`.
    return portraitFrame->toContent({centreLine, visible.bottom - ringMiddle});
}

double LowerHudBar::slotX(int slot) const {
    const double first = visible.left + margin + slotWidth / 2;
    // What is left once four slots and a margin stand before the arch. From the middle of slot 1
    // to the far edge of slot 4 are 3.5 widths.
    const double free = centreLine - frameWidth - first - 3.5 * slotWidth - margin;
    double gap = std::max(0.0, std::floor(free / 3));
    // With room to spare, a second margin is kept before the arch. From 0 to 1000 the centre line
    // is 880 and `free` is 346, so the gap falls from 115 to 110; slot 4 then ends at 746, 32
    // before the arch at 778. From 0 to 640 `free` is -14, the gap is 0 and the slots touch.
    if (gap > margin) gap = std::floor((free - margin) / 3);
    return first + (slot - 1) * (slotWidth + gap);
}

void LowerHudBar::writeLabels() {
    const ProfileManager& profile = *host.game.profileManager;
    const auto write = [&](BarButton name, std::string_view key, std::string_view offKey = {}) {
        // The list below names buttons of several root menus, so a missing one is normal and is
        // passed over.
        if (SlicedButton* button = find(name)) {
            button->setText({.textOn = profile.getText({key}),
                             .textOff = offKey.empty() ? std::nullopt : std::optional(profile.getText({offKey}))});
        }
    };
    using enum BarButton;
    // The key is made from the button's name, so `resume` reads `hud_resume`. A new button for
    // slot 0 needs a text under such a key; those in slots 1 to 4 have only icons.
    if (mainButton) write(*mainButton, "hud_" + std::string(nameOf(*mainButton)));
    write(museumCollect, "hud_collect");
    write(equip, "equip", "equipped");
    write(polaroidPlay, "hud_play");
    write(comingSoon, "comingSoon");
    if (polaroidBuyNow) polaroidBuyNow->setText(profile.getText({"unlockNow"}));
}

SlicedButton& LowerHudBar::addButton(BarButton name, double x, SlicedButtonOptions options) {
    options.name = nameOf(name);
    // One entry per enum value, so adding the same name twice replaces the earlier button.
    Slot& slot = buttons[std::size_t(name)];
    slot.button = std::make_unique<SlicedButton>(host, options);
    const View& button = slot.button->view;
    const double y = visible.bottom - button->height() / 2 - 2;
    // A view 72 high rests with its middle 38 above the screen's bottom, and hides 200 lower, at
    // 162 below it.
    slot.y = {y, y + buttonDrop};
    button->x = x;
    button->y = slot.y.offScreen;
    buttonGroup->insert(button);
    return *slot.button;
}

void LowerHudBar::createButton(const BarSlot& place) {
    const auto& [button, slot, tint] = place;
    const std::string name(nameOf(button));
    if (slot == mainSlot) {
        // Remembered for `writeLabels`, since the main button differs from menu to menu and is
        // built without a text.
        mainButton = button;
        addButton(button, centreLine,
                  {.sizeX = mainWidth,
                   .sizeY = lowButton,
                   .tint = tint,
                   .text = "",
                   .textSize = 55,
                   .textOffsetY = lowLabelDrop});
        return;
    }
    const SpriteData icons = host.game.spriteLoader->get(sprites::buttonIcons);
    const std::string icon = "buttonIcon_" + name;
    addButton(
        button, slotX(slot),
        {.sizeX = slotWidth, .sizeY = lowButton, .tint = tint, .iconSheet = &icons, .icon = icon, .iconOff = icon});
}

void LowerHudBar::createButtons() {
    for (const BarSlot& place : host.barLayout) createButton(place);
    for (const auto& [root, place] : layouts) {
        // A layout from the host replaces the table completely; the two are never mixed.
        if (root == host.rootState && host.barLayout.empty()) createButton(place);
    }
    // Built under every root menu, whatever the layout says.
    addButton(BarButton::museumCollect, slotX(3),
              {.sizeX = 2 * frameWidth + 10,
               .sizeY = lowButton,
               .tint = hudColors::purchase,
               .text = "",
               .textSize = 46,
               .textOffsetY = lowLabelDrop});
}

void LowerHudBar::createOutfitShopButtons() {
    constexpr double width = 200;
    const SpriteData icons = host.game.spriteLoader->get(sprites::gameIcons);
    addButton(BarButton::equip, centreLine,
              {.sizeX = mainWidth,
               .sizeY = highButton,
               .tint = blue,
               .tintOff = blue,
               .text = "",
               .textSize = 45,
               .textOff = "",
               .textOffSize = 30,
               .toggleFixed = true});
    SlicedButtonOptions gold = priceButton(icons, "goldIcon", width);
    gold.tintOff = hudColors::off;
    gold.textOff = "";
    gold.toggleFixed = true;
    // Both are 200 wide, so centres 230 apart leave a gap of 30. The diamond button shares its
    // place with `equip`.
    addButton(BarButton::buyOutfitWithGold, centreLine - width - 30, gold);
    addButton(BarButton::buyOutfitWithDiamonds, centreLine, priceButton(icons, "diamondIcon", width));
}

void LowerHudBar::createPolaroidButtons() {
    const SpriteData icons = host.game.spriteLoader->get(sprites::gameIcons);
    addButton(BarButton::polaroidPlay, centreLine,
              {.sizeX = mainWidth, .sizeY = highButton, .tint = green, .text = "", .textSize = 55});
    SlicedButton& buy = addButton(BarButton::polaroidBuy, centreLine, priceButton(icons, "diamondIcon", mainWidth));
    polaroidBuyNow.emplace(host.game, "", DropShadowStyle{.fontSize = 38, .color = rgb(185, 185, 185)});
    polaroidBuyNow->setAnchor(1, 0.5);
    // Its right end is 97 + 16 = 113 left of the button's middle, one margin outside the button.
    // As a child of the button's view it slides along with it.
    polaroidBuyNow->view->x = -mainWidth / 2 - margin;
    buy.view->insert(polaroidBuyNow->view);
    // 304 wide and moved left by 50, it ends 102 right of the centre line, level with the arch's
    // edge, and takes its extra width on the left.
    addButton(BarButton::comingSoon, centreLine - 50,
              {.sizeX = 2 * frameWidth + 100, .sizeY = highButton, .text = "", .textSize = 45});
}

std::vector<BarButton> LowerHudBar::allButtons() const {
    std::vector<BarButton> all;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // The index is the enum's value, so the result is in the order of `BarButton`, not of the
        // slots.
        if (buttons[i].button) all.push_back(BarButton(i));
    }
    return all;
}
