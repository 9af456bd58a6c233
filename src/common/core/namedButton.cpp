/*
 * Finds named buttons by a question over the engine's bus. buttonsInView sends a search that
 * refers to its own list, the NamedButtons in view add their entries, and the list is returned as
 * soon as the send is done.
 */
#include "core/namedButton.h"

#include "engine/engine.h"

namespace {

struct FindButtons {
    std::vector<ButtonInView>& found;
};

/// An invisible touch area counts while the group around it is seen.
bool isInView(const DisplayObject& area) {
    // A touch area without a group around it is not in view.
    const DisplayObject* seen = area.hitTestable == true ? area.parentGroup() : &area;
    constexpr double smallest = 1; // units; a panel shrinks to less
    return seen && seen->isShown() && seen->shownAlpha() > 0 &&
           area.contentTransform()(area.bounds()).width() >= smallest;
}

} // namespace

std::vector<ButtonInView> buttonsInView(Engine& engine) {
    std::vector<ButtonInView> found;
    engine.bus.send(FindButtons{found});
    return found;
}

NamedButton::NamedButton(Engine& engine, std::string name, Ref<DisplayObject> area, std::function<bool()> isOn)
    : name(std::move(name)), listeners(engine.bus) {
    listeners.listen<FindButtons>([this, &engine, area, isOn](const FindButtons& search) {
        if (!isInView(*area)) return;
        const Box box = area->bounds();
        const Point middle = area->toContent({(box.left + box.right) / 2, (box.top + box.bottom) / 2});
        if (!engine.screen.visible.contains(middle)) return;
        // A covered or switched-off button is still listed, with `answers` false.
        const bool answers = (!isOn || isOn()) && engine.touches.topmostAt(middle) == area;
        search.found.push_back({this->name, middle, answers});
    });
}
