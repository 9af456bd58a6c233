// The first level of an area begins under a scene of its own. This is what the five scenes share; each has its file.
// Places are units of the level: the top of the first row is at y 0, so the scenes lie at negative heights.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"
#include "scene/viewManager.h"
#include "sprites/spriteLoader.h"

class Scene;

class StartArea {
public:
    /// What a scene asks of the camera, the cave and the banners.
    struct Offsets {
        double cameraStart = 490;             ///< the top of the first row on the screen
        double fgStartMove = 0;               ///< the foreground goes with the level until the camera is this far down
        double fgOffsetY = 200;               ///< the top of the side walls
        double bgCeilingOffsetY = 200;        ///< the beams of the backdrop begin this much lower
        double cameraStartsTrackingAtY = 300; ///< below the camera's focus
        double bannerY = -200;                ///< the line between the two names
    };

    virtual ~StartArea() = default;

    const Offsets offsets;

    /// Makes the pieces, on top of the cave's scenery.
    virtual void load() = 0;
    /// When the level begins, and whenever it begins again.
    void initialize();
    /// Makes every piece invisible, and stops all that moves.
    virtual void hide();
    /// Once a frame of play.
    virtual void update() {}

protected:
    StartArea(Scene& scene, const sprites::Definition& sheet, const Offsets& offsets);

    /// Puts back what moves and sets it going. No earlier timer or tween runs any more.
    virtual void start() {}

    /// Answers the piece.
    template <class Piece> Ref<Piece> add(const Ref<Piece>& piece, ViewLayer layer, Point place) {
        insert(piece, layer, place);
        return piece;
    }
    /// A frame of the scene's sheet; the place is that of the middle of its cell.
    Ref<Image> add(std::string_view frame, ViewLayer layer, Point place);
    /// A rectangle across the whole screen.
    Ref<Rectangle> addBand(ViewLayer layer, double top, double height, const Gradient& gradient);
    /// The roof of the area's caves along the top of the screen, fading into darkness.
    void addRoof();
    /// The light of the area's exits, playing. It shines to the right.
    Ref<Sprite> newGlow() const;

    static constexpr double centre = 320; ///< of the screen

    Scene& scene;
    const SpriteData art;
    Timers timers;

private:
    void insert(const Ref<DisplayObject>& piece, ViewLayer layer, Point place);

    std::vector<Ref<DisplayObject>> allPieces;
};

/// The scene of the level's area, not yet loaded. Null for an area that has none.
std::unique_ptr<StartArea> makeStartArea(Scene& scene);

// One a file.
std::unique_ptr<StartArea> makeOldMine(Scene& scene);
std::unique_ptr<StartArea> makeSunkenRuins(Scene& scene);
std::unique_ptr<StartArea> makeGreenDeep(Scene& scene);
std::unique_ptr<StartArea> makeStormTemple(Scene& scene);
std::unique_ptr<StartArea> makeSnowyNorth(Scene& scene);
