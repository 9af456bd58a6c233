// One of everything that the engine draws, moves and plays, all at once. The benchmark measures it.
#pragma once

#include "core/spineHelper.h"

class Parade final : public Screen {
public:
    explicit Parade(Game& game);
    void didShow() override;
    void willHide() override;

private:
    void addGround();
    void addFlower();
    void addMixtures();
    void addDiggers();
    void addTexts();
    void move();
    bool dropCoin(const Touch& touch);
    template <class T> Ref<T> add(Group& group, const Ref<T>& object, double x, double y);

    Game& game;
    Timers timers;
    Listeners listeners;
    const Box screen;
    bool isMoving = false;

    const Ref<Group> flower = std::make_shared<Group>();
    std::vector<Ref<DisplayObject>> lights;
    Ref<Rectangle> ground;
    Ref<Image> flag;
};
