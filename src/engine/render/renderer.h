// The part of drawing that speaks to the graphics card, in OpenGL ES 3. It needs a current context.
#pragma once

#include "display/textures.h"
#include "render/glyphs.h"
#include "render/painter.h"
#include "render/pixels.h"

#include <memory>
#include <string>

/// One picture on the graphics card.
class Surface {
public:
    Surface(const Pixels& pixels, Magnify magnify);
    Surface(const Surface&) = delete;
    /// A clear square for what has no colour of its own. Drawn, it is white.
    explicit Surface(int side);
    void write(int x, int y, int width, int height, const std::uint8_t* opacity);
    void free();

    unsigned name = 0; ///< 0 once it is freed, as when the context is lost
    const bool isEmpty;

private:
    void create(Magnify magnify);
};

class Renderer {
public:
    struct Figures {
        int drawCalls = 0;
        int triangles = 0;
    };

    Renderer();
    ~Renderer();

    /// The object as its parent shows it, onto what the context draws on.
    Figures draw(const DisplayObject& object, const Transform& toPixels, int width, int height);

    /// What is kept of a picture. Null if it is missing or damaged, or not read yet: then the drawing begins
    /// again.
    const Surface* surface(const Texture& texture);
    /// Whether all blend modes go into one batch.
    bool mixesAtOnce() const { return hasTwoSources; }

    Glyphs glyphs;

private:
    struct Program {
        unsigned name;
        int surfaceCount, maskCount;
        int screen = -1, maskPlaces = -1; ///< where it takes them
    };
    const Program& programFor(int surfaceCount, int maskCount);
    bool readMissing();
    void freeUnused();

    Painter painter{*this};
    std::vector<Ref<Surface>> surfaces;
    std::vector<const Texture*> missing; ///< that the present picture needs
    bool hasTwoSources = false;
    std::vector<Program> programs;
    unsigned buffers[2]{}, layout = 0;
};
