// The part of drawing that speaks to the graphics card, in OpenGL ES 3. It needs a current context.
#pragma once

#include "render/frameSums.h"
#include "render/glyphs.h"
#include "render/painter.h"
#include "render/shaders.h"
#include "render/surface.h"

class Renderer {
public:
    /// What a frame costs.
    struct Figures {
        int drawCalls = 0;
        int triangles = 0;
        double paintings = 0; ///< how often a pixel of the screen is painted, on average
        double megabytes = 0; ///< of pictures on the card, glyphs apart
    };

    Renderer();
    ~Renderer();

    /// Gathers the object as its parent shows it. The sums tell what has changed since an earlier gathering.
    const FrameSums& gather(const DisplayObject& object, const Transform& toPixels, int width, int height);
    /// Draws what was gathered, onto what the context draws on: in these parts of it, which are in pixels, on a ground
    /// of black with this alpha. Outside the frame it stays black.
    void draw(std::span<const Box> parts, const Box& frame, float ground);
    Figures figures() const;

    /// What is kept of a picture. Null if it is missing or damaged, or not read yet: then the gathering begins
    /// again.
    const Surface* surface(const Texture& texture);
    const Surface& surface(Ref<Surface>& kept, const Pixels& pixels, bool hasChanged);

    Glyphs glyphs;
    /// While the card holds more megabytes of pictures, those that no object has asked for in this frame are freed.
    static constexpr double budget = 160;

private:
    void use(const Brush& brush);
    bool readMissing();
    void makeCopies();
    void freeUnused();
    void keepToBudget();
    double bytes() const;
    void drawPart(const Box& part);

    Painter painter{*this};
    Shaders shaders;
    int width = 0, height = 0;
    DrawList list;
    FrameSums sums;
    long frame = 0; ///< counts the gatherings
    double paintings = 0;
    std::vector<Ref<Surface>> surfaces;
    std::vector<const Texture*> missing; ///< that the present frame needs
    unsigned buffers[2]{}, layout = 0;
    unsigned samplers[Surface::lastLevel + 1]{}; ///< one for each smaller copy; 0, the surface's own, for the full size
};
