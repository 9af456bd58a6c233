/*
 * Lays out the counters that the level's mode needs and then lets events from the bus change them.
 * The constructor picks one layout and registers listeners for that layout alone, so the pointers
 * of the other kinds of value stay null. Slots only switch between an empty and a full picture,
 * while values keep a running number. `initialize` fills in what was known before the run: keys
 * found earlier, and the points for coins and diamonds.
 */
#include "controls/counters.h"

#include "controls/hudEvents.h"
#include "core/game.h"
#include "scene/gameManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double slotScale = 0.8;
constexpr int chestCount = 3;
constexpr int keyCount = 4;
constexpr double gap = 6; // units

} // namespace

Counters::Counters(Scene& scene, double left, double right, double y)
    : scene(scene),
      listeners(scene.game.bus),
      sheet(scene.game.spriteLoader->get(sprites::gameInterface)),
      countsKeys(scene.levelData.properties.mode == Mode::artifact) {
    scene.viewManager->insertObject(view, ViewLayer::HUD_LOOK);
    const Mode mode = scene.levelData.properties.mode;
    const double slotWidth = slotScale * sheet.newSprite("chestFull")->drawnWidth();

    if (countsKeys) {
        const Box& visible = scene.game.screen.visible;
        // The keys ignore `left` and `right` and stand in the middle of the screen. With 800
        // visible units and slots of 60, the row begins at 280 and ends at 520.
        addSlots(keyCount, (visible.left + visible.right - keyCount * slotWidth) / 2, y);
        listeners.listen<ChangeKeyCount_Hud>([this](const ChangeKeyCount_Hud& event) {
            // A key that is given back still looks full if an earlier run had found it. A restart
            // is skipped here, because `initialize` draws the keys anew.
            if (!event.restart) showSlot(event.number, event.ammount == 1 || wasFound(event.number));
        });
        return;
    }
    if (mode == Mode::coin) {
        const double middle = (left + right) / 2;
        coins = newValue(sheet.newImage("coinIcon"), left, middle, y, 42);
        diamonds = newValue(sheet.newImage("diamondIcon"), middle, right, y, 42);
        listenTo<ChangeCoinCount_Hud>(coins);
        listenTo<ChangeDiamondCount_Hud>(diamonds);
        return;
    }
    addSlots(chestCount, right - chestCount * slotWidth, y);
    listeners.listen<ChangeChestCount_Hud>([this](const ChangeChestCount_Hud& event) {
        if (!event.restart) return showSlot(event.number, event.ammount == 1);
        for (int i = 1; i <= chestCount; ++i) showSlot(i, false);
    });
    // These modes show chests alone. In the modes that go on, the gold gets the room left of the
    // chests.
    if (mode == Mode::time || mode == Mode::dig) return;
    gold = newValue(scene.game.spriteLoader->get(sprites::gameIcons).newImage("goldIcon", 0.85), left,
                    right - chestCount * slotWidth, y, 56);
    listeners.listen<ChangeGoldCount_Hud>([this](const ChangeGoldCount_Hud& event) {
        gold->current = event.restart ? 0 : gold->current + event.ammount;
        gold->show(std::to_string(gold->current));
    });
}

std::unique_ptr<Counters::Value> Counters::newValue(const Ref<DisplayObject>& icon, double left, double right, double y,
                                                    double fontSize) {
    const double width = icon->drawnWidth();
    icon->x = left + width / 2;
    icon->y = y;
    view->insert(icon);
    // The room leaves a gap on both sides of the number. Between 0 and 200 with an icon of 40, the
    // number starts at 46 and may take 148, up to 194.
    std::unique_ptr<Value> value(new Value{.icon = icon,
                                           .text = {scene.game, "0", {.fontSize = fontSize, .align = Align::left}},
                                           .room = right - left - width - 2 * gap});
    value->text.setAnchor(0, 0.5);
    value->text.view->x = left + width + gap;
    value->text.view->y = y;
    view->insert(value->text.view);
    return value;
}

void Counters::Value::show(const std::string& number) {
    text.setText(number);
    // A number 185 wide in a room of 148 is drawn at 0.8; a short one is never enlarged.
    text.view->xScale = text.view->yScale = std::min(1.0, room / text.textObject->width());
}

void Counters::Value::showOfTotal() { show(std::to_string(current) + "/" + std::to_string(total)); }

template <class Event> void Counters::listenTo(std::unique_ptr<Value>& value) {
    // The handler holds a reference to the pointer itself, so it must be given a member that lives
    // as long as the listeners, not a local variable.
    listeners.listen<Event>([&value](const Event& event) {
        // A restart goes back to `start`, not to zero. Otherwise an amount of 2 with a quality of
        // 5 adds 10.
        value->current = event.restart ? value->start : value->current + event.ammount * event.quality;
        value->showOfTotal();
    });
}

void Counters::addSlots(int count, double left, double y) {
    for (int i = 0; i < count; ++i) {
        const Ref<Sprite> slot = sheet.newSprite(countsKeys ? "keyEmpty" : "chestEmpty");
        slot->xScale *= slotScale;
        slot->yScale *= slotScale;
        // The slot is scaled before its width is read, so that the slots touch: from 280 with a
        // width of 60 the centres are 310, 370, 430 and 490.
        slot->x = left + (i + 0.5) * slot->drawnWidth();
        slot->y = y;
        view->insert(slot);
        slots.push_back(slot);
    }
}

void Counters::showSlot(int number, bool isFull) {
    if (number < 1 || number > int(slots.size())) return;
    slots[std::size_t(number - 1)]->setSequence(isFull ? (countsKeys ? "keyFull" : "chestFull")
                                                       : (countsKeys ? "keyEmpty" : "chestEmpty"));
}

bool Counters::wasFound(int key) const {
    const std::vector<bool>& found = scene.currentProgress.keysFound;
    // The list may be shorter than the row of keys; a key beyond its end counts as not found.
    return key <= int(found.size()) && found[std::size_t(key - 1)];
}

void Counters::initialize() {
    for (int key = 1; countsKeys && key <= keyCount; ++key) showSlot(key, wasFound(key));
    for (const auto& [value, kind] :
         {std::pair(coins.get(), ScoreType::coin), std::pair(diamonds.get(), ScoreType::diamond)}) {
        if (!value) continue;
        const GameManager::Points points = scene.gameManager->getPoints(kind);
        // Both are set, so that a later restart event returns to the points of this moment.
        value->start = value->current = points.collected;
        value->total = points.total;
        value->showOfTotal();
    }
}
