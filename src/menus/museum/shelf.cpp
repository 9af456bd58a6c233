/*
 * Builds a museum shelf from a pack's data: the board with its dividers, the artifacts found so
 * far, a bar with the rate per minute and a plaque with the name. The constructor decides from the
 * pack's state what has to stay hidden, either the name or a golden plaque over the plain one, and
 * lays out sparks for that moment. revealName() and turnGolden() later play the change, and
 * lightUp() takes the grey from unclaimed artifacts. These methods work on the images kept during
 * construction, so they have nothing to show for a pack that was not waiting.
 */
#include "museum/shelf.h"

#include "base/centre.h"
#include "core/game.h"
#include "hud/slicedImage.h"
#include "profile/language.h"
#include "profile/profileManager.h"

namespace {

constexpr double boardEnd = 40; // the width of "shelfSlice_side"
constexpr double plaqueHeight = 80;
constexpr double plaqueCorner = 36; // The golden corners reach further out, for their moustache tips.
constexpr double fadeTime = 400;    // ms
constexpr int sparkCount = 11;

} // namespace

class ShelfPlaque {
public:
    ShelfPlaque(Game& game, const MuseumArt& art, const std::string& text, double width, bool isGolden)
        : name(game, text, {.fontSize = 38, .color = isGolden ? rgb(255, 226, 90) : rgb(226, 226, 226)}) {
        view->y = Shelf::plaqueY;
        name.view->y = -2;
        const NineSlice::Art frames{art.parts, art.stretchParts, isGolden ? "placaGoldenSlice" : "placaSlice"};
        // The corners are taken off both dimensions. A height of 80 leaves 80 - 72 = 8 for the
        // part between them.
        view->insert(NineSlice(frames, {width - 2 * plaqueCorner, plaqueHeight - 2 * plaqueCorner}).view);
        view->insert(name.view);
    }

    const View view;
    DropShadowText name;
};

// A screen 640 wide gives a board of 640 - 80 - 40 = 520. With an end of 40 on either side it
// fills 600 and leaves 20 free at each edge.
Shelf::Shelf(Game& game, const MuseumArt& art, const PackData& pack)
    : width(std::ceil(game.screen.visible.width() - 2 * boardEnd - 40)),
      bar(art, {.frames = "shelfBar", .gap = width + 30, .colour = rgb(244, 229, 124), .shade = rgb(224, 189, 74)}),
      rateLabel(game, "", {.fontSize = 32, .color = rateColour}),
      game(game),
      dividerX(game.screen.visible.width() < 650 ? 85 : 95),
      timers(game.timeline) {
    addBoard(art);
    bar.view->y = barY;
    rateLabel.view->y = barY - 2;
    view->insert(bar.view);
    view->insert(rateLabel.view);
    showRate(pack.rate);
    for (int slot = 1; slot <= artifactData::slotCount; ++slot) {
        // Slots count from 1, the pack's arrays from 0.
        if (pack.found[slot - 1]) addArtifact(art, pack, slot);
    }
    // This must follow the artifacts, because it asks whether there are any.
    addPlaques(art, pack);
}

// Defined here, where ShelfPlaque is complete, since the owning pointers need the full type to
// delete it.
Shelf::~Shelf() = default;

void Shelf::addBoard(const MuseumArt& art) {
    constexpr double boardY = 30, dividerY = 48; // of their frames' centres
    art.addSlice(*view, "shelfSlice_base", width, boardY);
    art.addEnds(*view, "shelfSlice_side", width, boardY);
    for (const int side : {-1, 1}) {
        const Ref<Image> divider = art.parts.newImage("shelfSlice_bump");
        divider->x = side * dividerX;
        divider->y = dividerY;
        // The picture is used as it is on the left and mirrored on the right.
        divider->xScale = -side;
        view->insert(divider);
    }
}

void Shelf::addArtifact(const MuseumArt& art, const PackData& pack, int slot) {
    const double x = placeOf(slot).x;
    const Ref<Image> shadow = game.newImage("images/shadow.png", Size{200, 25});
    shadow->x = x + 4;
    shadow->y = -2;
    shadow->alpha = 0.65;
    view->insert(shadow);

    // Artifacts lie differently in their cells, so each is stood on the board by the bounds of its ink.
    const Ref<Image> image = art.artifacts.newImage("artifact_" + std::string(pack.names[slot - 1]), 0.9);
    image->x = x - centreOf(image->bounds()).x;
    // The ink's lower edge comes to y 3. If it lies 40 below the image's origin, the image is
    // placed at -37.
    image->y = 3 - image->bounds().bottom;
    // An unclaimed artifact stays grey until lightUp().
    if (!pack.claimed[slot - 1]) image->fill = {0.5, 0.5, 0.5};
    view->insert(image);
    artifacts.push_back(image);
}

void Shelf::addPlaques(const MuseumArt& art, const PackData& pack) {
    const std::string name = game.profileManager->getText({"artifactPacks", pack.title});
    const double plaqueWidth = width + 20;
    plaque = std::make_unique<ShelfPlaque>(game, art, name, plaqueWidth, pack.hasCollected());
    view->insert(plaque->view);

    // Something has been found but the pack is not active yet, so the name is kept transparent for
    // revealName().
    const bool awaitsFirst = !pack.isPackActive() && !artifacts.empty();
    const bool awaitsLast = pack.isAllFound() && !pack.hasCollected();
    if (awaitsFirst) plaque->name.view->alpha = 0;
    if (awaitsLast) {
        // The golden plaque lies invisible over the plain one, with the same name and width, so
        // turnGolden() merely has to fade it in.
        goldenPlaque = std::make_unique<ShelfPlaque>(game, art, name, plaqueWidth, true);
        goldenPlaque->view->alpha = 0;
        view->insert(goldenPlaque->view);
    }
    if (!awaitsFirst && !awaitsLast) return;
    for (int i = 0; i < sparkCount; ++i) {
        const Ref<Sprite> spark = art.newSpark();
        spark->alpha = 0.9;
        // The sparks are spread evenly from end to end. For a plaque of 540 they run from -270 to
        // 270 in steps of 54, while their height is random within the middle two thirds.
        spark->x = plaqueWidth * (double(i) / (sparkCount - 1) - 0.5);
        spark->y = plaqueY + game.looks.whole(-plaqueHeight / 3, plaqueHeight / 3);
        view->insert(spark);
        sparks.push_back(spark);
    }
}

void Shelf::showRate(double rate) { rateLabel.setText(formatNumber(*game.profileManager, rate) + " / min"); }

// Slot 2 is the middle. With dividerX at 85, slots 1 and 3 lie at -170 and 170, so the dividers
// stand halfway between neighbours.
Point Shelf::placeOf(int slot) const { return {(slot - 2) * 2 * dividerX, -70}; }

void Shelf::lightUp() {
    for (const Ref<Image>& image : artifacts) image->fill = {};
}

// The sparks flash from left to right, 80 ms apart, so the last of the eleven starts after 800 ms.
// Without sparks nothing happens.
void Shelf::sparkle() {
    double delay = 0;
    for (const Ref<Sprite>& spark : sparks) {
        timers.newTimer(delay, [this, spark] { flash(game, timers, spark, 1.1); });
        delay += 80;
    }
}

void Shelf::revealName() {
    sparkle();
    timers.newTransition(plaque->name.view, {.time = fadeTime, .alpha = 1});
}

void Shelf::turnGolden() {
    // The golden plaque exists just for a pack that is all found but not yet collected, so for
    // others the call has no effect.
    if (!goldenPlaque) return;
    sparkle();
    // The plain plaque stays until the golden one is opaque. Hidden earlier, it would let the
    // board show through during the fade.
    timers.newTransition(goldenPlaque->view,
                         {.time = fadeTime, .alpha = 1, .onEnd = [this] { plaque->view->isVisible = false; }});
}
