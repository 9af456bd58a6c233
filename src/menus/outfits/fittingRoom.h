// The scenery of the outfit shop: the closet below, and above it the stage with its curtains and the digger.
// All places count from the middle of the screen.
#pragma once

#include "display/picture.h"
#include "sprites/spriteLoader.h"

#include <array>

class Game;
class SpineHelper;

class FittingRoom {
public:
    /// The curtains are closed, and the digger wears the profile's outfit.
    FittingRoom(Game& game, const SpriteData& sheet);
    ~FittingRoom();

    static constexpr double wallX = 285;     ///< where the front walls begin, on either side
    static constexpr double edgeTop = -97.5; ///< of the floor's front edge

    const View closet; ///< goes behind the hangers
    const View stage;  ///< goes before them

    void openCurtains();
    void closeCurtains();
    /// Builds him anew in the profile's outfit.
    void createDigger();

private:
    void createCloset();
    void createFloor();
    void createWalls();
    void createSideWall(double side);
    void createBeams();
    void createLights();
    void createCurtain();
    void playCurtains(std::string_view animation);
    Ref<Rectangle> addPanel(Group& group, const Box& box, std::string_view pattern = {});
    Ref<Image> addStretched(Group& group, std::string_view frame, const Box& box);

    Game& game;
    const SpriteData sheet;
    const Box screen;
    const Ref<Group> diggerGroup = std::make_shared<Group>();
    std::array<Ref<SpineHelper>, 2> curtains;
};
