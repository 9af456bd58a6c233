// What was taken so far, along the upper edge: gold and chests, keys, or coins and diamonds, as the mode has it.
#pragma once

#include "base/events.h"
#include "core/dropShadowText.h"
#include "sprites/spriteLoader.h"

class Scene;

class Counters {
public:
    /// Lays the counters out between `left` and `right`, in units of the screen.
    Counters(Scene& scene, double left, double right, double y);

    /// A new run of the level.
    void initialize();

private:
    /// An icon and the number beside it.
    struct Value {
        Ref<DisplayObject> icon;
        DropShadowText text;
        double room; ///< the width that the number may take; a longer one is scaled down
        int start = 0, current = 0, total = 0;
        void show(const std::string& number);
        void showOfTotal();
    };
    std::unique_ptr<Value> newValue(const Ref<DisplayObject>& icon, double left, double right, double y,
                                    double fontSize);
    void addSlots(int count, double left, double y);
    void showSlot(int number, bool isFull); ///< from 1
    bool wasFound(int key) const;           ///< in an earlier run
    template <class Event> void listenTo(std::unique_ptr<Value>& value);

    Scene& scene;
    Listeners listeners;
    const SpriteData sheet;
    const View view;
    std::unique_ptr<Value> gold, coins, diamonds;
    std::vector<Ref<Sprite>> slots;
    const bool countsKeys; ///< whether the slots are for keys, or else for chests
};
