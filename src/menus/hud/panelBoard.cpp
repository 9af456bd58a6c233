/*
 * Sets up the common ground of a HUD panel and fills it. The view holds, from back to front, the
 * board, a group behind the card, and the content group, whose first child is the card itself;
 * labels, holes, ribbons and buttons reach that group through add. The dog is split around it, his
 * back part behind the card and his front part over the content. Shadowed lines and buttons are
 * owned by deques and live as long as the panel.
 */
#include "hud/panelBoard.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double cardInset = 20, holeInset = 56; // from the board's edge
constexpr double lineDistance = 0.9;             // of the font size
constexpr double leastScale = 0.85;              // to which a label shrinks before it is broken in two
constexpr double iconHeight = 48, iconGap = 8;

/// The space nearest to the middle of the text, or npos.
std::size_t breakOf(const std::string& text) {
    // In "Buy more gold", 13 bytes long, the middle is 6 and the spaces are at 3 and 8, so 8 wins.
    // npos is the largest value, so min yields the one space found, or npos if there is none.
    const std::size_t middle = text.size() / 2, before = text.rfind(' ', middle), after = text.find(' ', middle);
    if (before == std::string::npos || after == std::string::npos) return std::min(before, after);
    return middle - before <= after - middle ? before : after;
}

} // namespace

double scaleForHeight(const SpriteData& sheet, std::string_view frame, double height) {
    return height / sheet.newImage(frame)->imageHeight;
}

// With a size of 600 by 400 and a raise of 60, the card runs from -280 to 280 across and from -240
// to 120 down, and contentWidth is 488. The profile is read through the member game, which must
// therefore be declared before it.
PanelBoard::PanelBoard(GameHud& hud, Size size, double raise)
    : size(size),
      card{-size.width / 2 + cardInset, -size.height / 2 + cardInset - raise, size.width / 2 - cardInset,
           size.height / 2 - cardInset - raise},
      contentWidth(size.width - 2 * holeInset),
      hud(hud),
      game(hud.game),
      profile(*game.profileManager) {
    const Ref<Group> board = newSlicedImage(game, PanelFrame::white, size.width, size.height, hud.host.skinColors.bar);
    board->y = -raise;
    view->insert(board);
    view->insert(behindCard);
    view->insert(content);
    add(newSlicedImage(game, PanelFrame::inner, card.width(), card.height()), {0, -raise});
}

void PanelBoard::addDog(const std::string& text, double bubbleOffset, double rise) {
    constexpr double belowEdge = 30; // where he stands when his paws lie on the card's edge
    // PanelDog counts offsets from half a frame height above 0, so that half is added back here.
    // For a card from -240 to 120 this gives -240 + 180 + 30 = -30, and he ends 30 below the
    // card's top edge.
    const double endOffset = card.top + card.height() / 2 + belowEdge;
    dog.emplace(game, PanelDogOptions{.text = text,
                                      .frameWidth = card.width(),
                                      .frameHeight = card.height(),
                                      .startOffset = endOffset + rise,
                                      .endOffset = endOffset,
                                      .bubbleOffset = bubbleOffset});
    behindCard->insert(dog->back);
    view->insert(dog->front);
}

void PanelBoard::dogAppear() {
    if (dog) dog->dogAppear();
}

void PanelBoard::addHole(Point centre, Size holeSize) {
    add(newSlicedImage(game, PanelFrame::hole, holeSize.width, holeSize.height), centre);
}

void PanelBoard::addTitle(const std::string& text, double ribbonWidth) {
    const double y = card.top - cardInset + 27;
    add(newRibbon(game, ribbonWidth), {0, y});
    addLabel(text, {0, y - 2}, {.size = 60, .room = ribbonWidth - 30});
}

Ref<DisplayObject> PanelBoard::newLine(const std::string& text, const LabelStyle& style) {
    if (!style.onPaper)
        return lines.emplace_back(game, text, DropShadowStyle{.fontSize = style.size, .color = style.colour}).view;
    const Ref<Text> line = game.newText(text, {.font = std::string(kv_fonts::title), .size = style.size});
    line->fill = *style.onPaper;
    return line;
}

// The style must give a room: left out, it is 0 and so is the label's scale. In a room of 140 a
// line of 160 shrinks to 0.875, since 160 * 0.85 still fits; one of 170 is broken in two if
// mayBreak is set and it has a space. The final scale then applies to whichever form was chosen
// and never enlarges it.
Ref<Group> PanelBoard::addLabel(const std::string& text, Point centre, const LabelStyle& style) {
    const auto label = std::make_shared<Group>();
    label->insert(newLine(text, style));
    const std::size_t space = breakOf(text);
    if (label->width() * leastScale > style.room && style.mayBreak && space != std::string::npos) {
        label->removeChildren();
        for (const auto& [words, side] : {std::pair(text.substr(0, space), -1), std::pair(text.substr(space + 1), 1)}) {
            const Ref<DisplayObject> line = newLine(words, style);
            line->y = side * lineDistance * style.size / 2;
            label->insert(line);
        }
    }
    label->xScale = label->yScale = std::min(1.0, style.room / label->width());
    return add(label, centre);
}

Ref<Group> PanelBoard::addAmount(const std::string& amount, std::string_view icon, Point centre) {
    constexpr double room = 140;
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    const Ref<Image> image = icons.newImage(icon, scaleForHeight(icons, icon, iconHeight));
    const Ref<Group> number = addLabel(amount, {-(image->imageWidth + iconGap) / 2, 0}, {.room = room});
    // Each part moves aside by half of the other's width plus the gap, which centres the pair: a
    // number 60 wide and an icon 48 wide stand at -28 and 34 and span -58 to 58. The drawn width
    // counts here because addLabel may have shrunk the number.
    image->x = (number->drawnWidth() + iconGap) / 2;
    const auto both = std::make_shared<Group>();
    both->insert(number);
    both->insert(image);
    return add(both, centre);
}

SlicedButton& PanelBoard::addButton(SlicedButtonOptions options, Point centre) {
    options.tint = options.tint.value_or(hudColors::purchase);
    // Adding to the end of a deque moves no element, so references returned earlier stay valid.
    SlicedButton& button = buttons.emplace_back(hud.host, options);
    add(Ref<Group>(button.view), centre);
    return button;
}

SlicedButton& PanelBoard::addPriceButton(const std::string& name, const std::string& price, std::string_view icon,
                                         Point centre, double height) {
    // The options carry the address of this local, which works because SlicedButton reads the
    // sheet only while it is being built. The icon is also passed as iconOff, so it stays in sight
    // when the button is deactivated.
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    return addButton({.name = name,
                      .sizeX = 140,
                      .sizeY = height,
                      .text = price,
                      .textSize = 30,
                      .textOffsetX = -21,
                      .iconSheet = &icons,
                      .icon = icon,
                      .iconScale = scaleForHeight(icons, icon, 45),
                      .iconOffsetX = 35,
                      .iconOff = icon},
                     centre);
}

std::string PanelBoard::text(std::initializer_list<Key> path) const { return profile.getText(path); }
