/*
 * Turns a display object into batches of triangles and draws them with OpenGL. `gather` paints the
 * object into the draw list, again if pictures had to be read first, then makes smaller copies and
 * frees old pictures. `draw` sends that list to the card, part by part, so it needs a gathering
 * before it. The frame counter ties the two kinds of upkeep together: each surface notes when it
 * was last asked for, and the budget spares those of the present frame.
 */
#include "render/renderer.h"

#include "base/log.h"
#include "base/threads.h"

#include <GLES3/gl3.h>
#include <atomic>
#include <utility>

namespace {

constexpr double fineScreen = 1.5; // pixels per unit from which most sheets are never drawn from a smaller copy

/// All colours are multiplied by their alpha.
void blendBy(Blend blend) {
    // For multiply, a colour of 0.25 with alpha 0.5 over 0.8 gives 0.25 × 0.8 + 0.8 × 0.5 = 0.6.
    // Multiply and add leave the alpha beneath as it is.
    switch (blend) {
    case Blend::normal:
        return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case Blend::multiply:
        return glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    case Blend::screen:
        return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
    case Blend::add:
        return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    }
}

// An empty list is allowed: `sizeof` doesn't evaluate `list[0]`.
void upload(GLenum target, const auto& list) {
    glBufferData(target, GLsizeiptr(list.size() * sizeof list[0]), list.data(), GL_STREAM_DRAW);
}

} // namespace

Renderer::Renderer() {
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    std::size_t offset = 0;
    unsigned attribute = 0;
    // These are the floats of Vertex in their order: place with depth, u and v, colour, centre,
    // then half sizes with radius. They must match both that struct and the locations 0 to 4 in
    // the vertex shader.
    for (const int size : {3, 2, 4, 2, 3}) {
        glVertexAttribPointer(attribute, size, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(attribute++);
        offset += std::size_t(size) * sizeof(float);
    }
    // Rows of one-byte opacity may have any width, but OpenGL expects rows to start at multiples
    // of 4 bytes unless told otherwise.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);

    // The painter chooses the copy once for a whole picture, so that the card needn't for every pixel.
    for (int level = 1; level <= Surface::lastLevel; ++level) {
        glGenSamplers(1, &samplers[level]);
        glSamplerParameteri(samplers[level], GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        // With the least and the greatest level equal, the card has no choice left and reads just
        // this copy.
        for (const GLenum end : {GL_TEXTURE_MIN_LOD, GL_TEXTURE_MAX_LOD})
            glSamplerParameteri(samplers[level], end, level);
        for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(samplers[level], axis, GL_CLAMP_TO_EDGE);
    }
}

Renderer::~Renderer() {
    // A Texture may outlive the renderer and still hold its surface. Freeing sets the name to 0,
    // which marks the picture as one to be read again.
    for (const Ref<Surface>& surface : surfaces) surface->free();
    glDeleteSamplers(std::size(samplers), samplers);
    glDeleteBuffers(2, buffers);
    glDeleteVertexArrays(1, &layout);
}

const Surface* Renderer::surface(const Texture& texture) {
    Surface* const surface = texture.surface.get();
    if (!surface || !surface->name) {
        // A picture drawn many times is listed once, or it would be decoded and uploaded for every
        // use.
        if (std::ranges::find(missing, &texture) == missing.end()) missing.push_back(&texture);
        return nullptr;
    }
    surface->lastFrame = frame;
    // A damaged picture has a surface of size 0 × 0. It counts as read, so it isn't tried again in
    // each frame, yet the caller gets null.
    return surface->size.width == 0 ? nullptr : surface;
}

const Surface& Renderer::surface(Ref<Surface>& kept, const Pixels& pixels, bool hasChanged) {
    // A surface freed for the budget is still held by its owner, so the name has to be tested as
    // well as the pointer.
    const bool isMissing = !kept || !kept->name;
    if (isMissing) kept = surfaces.emplace_back(std::make_shared<Surface>());
    if (isMissing || hasChanged) {
        kept->write(pixels);
        kept->changeFrame = frame;
    }
    kept->lastFrame = frame;
    return *kept;
}

/// Decodes, on all cores, the pictures that the frame needs and the card lacks. Returns whether there were any.
bool Renderer::readMissing() {
    if (missing.empty()) return false;
    std::vector<Pixels> pixels(missing.size());
    std::vector<Coverage> coverages(missing.size());
    std::atomic<std::size_t> next = 0;
    const auto read = [&](std::size_t) {
        // The threads share one counter, and each index goes to a single thread. So they write to
        // different elements of the two lists and need no lock.
        for (std::size_t i; (i = next++) < missing.size();) {
            const Texture& texture = *missing[i];
            // The pixels stay empty here, as they do after a failed read, and so lead to a surface
            // of size 0 × 0.
            if (texture.size.width == 0) continue;
            if (auto picture = readPng(texture.read())) pixels[i] = std::move(*picture);
            else logLine(texture.path + " is no picture that can be read");
            coverages[i] = Coverage(pixels[i]);
        }
    };
    const std::size_t cores = std::max(1U, std::thread::hardware_concurrency()); // It answers 0 if it can't tell.
    onThreads(std::min(cores, missing.size()), read);
    // Surfaces are made after the decoding and on the calling thread, because OpenGL calls work
    // only where the context is current.
    for (std::size_t i = 0; i < missing.size(); ++i) {
        missing[i]->surface = std::make_shared<Surface>(pixels[i], missing[i]->magnify, std::move(coverages[i]));
        missing[i]->surface->changeFrame = frame;
        surfaces.push_back(missing[i]->surface);
    }
    missing.clear();
    return true;
}

/// On a fine screen a picture gets its smaller copies when it first shrinks. On a coarse one nearly all need them, so
/// they are made while the scene loads.
void Renderer::makeCopies() {
    for (const Ref<Surface>& surface : surfaces) {
        const auto shrinksIt = [&](const DrawList::Batch& batch) {
            return batch.brush.surface == surface.get() && batch.brush.level > 0;
        };
        if (painter.pixelsPerUnit < fineScreen || std::ranges::any_of(list.batches, shrinksIt)) surface->makeCopies();
    }
}

/// Frees the surfaces that only the renderer still holds.
void Renderer::freeUnused() {
    // A count of 1 is the reference in this list itself.
    std::erase_if(surfaces, [](const Ref<Surface>& surface) {
        if (surface.use_count() > 1) return false;
        surface->free();
        return true;
    });
}

/// The picture that has rested longest goes first. It is read again when it is next drawn.
void Renderer::keepToBudget() {
    while (bytes() > budget * 1e6) {
        const auto oldest = std::ranges::min_element(surfaces, {}, &Surface::lastFrame);
        // No surface is newer than the present frame, so if the oldest was asked for in it, all
        // were. Then the budget is exceeded rather than a picture lost that is about to be drawn.
        if ((*oldest)->lastFrame == frame) return;
        (*oldest)->free();
        // The Texture may still hold the surface, but its name is now 0, so the next request puts
        // it on the missing list.
        surfaces.erase(oldest);
    }
}

double Renderer::bytes() const {
    double sum = 0;
    for (const Ref<Surface>& surface : surfaces) sum += surface->bytes();
    return sum;
}

const FrameSums& Renderer::gather(const DisplayObject& object, const Transform& toPixels, int newWidth, int newHeight) {
    width = newWidth, height = newHeight;
    ++frame;
    freeUnused();
    glyphs.tidy(frame);
    // The first pass may find pictures missing, and what it painted lacks them. Once they are
    // read, the whole painting starts over. Every missing picture gets a surface, even an
    // unreadable one, so the same picture can't keep the loop going.
    do {
        painter.begin(toPixels, width, height);
        painter.draw(object);
    } while (readMissing());

    paintings = painter.batcher.finish(list);
    list.maskSets = painter.maskSets;
    // The copies are chosen from the finished list, and they add to the bytes that the budget
    // counts, so both steps must keep this order.
    makeCopies();
    keepToBudget();
    sums.take(list, width, height);
    return sums;
}

// `frame` is a box here and hides the counter of the same name. The vertices are uploaded once for
// all parts, the indices anew for each.
void Renderer::draw(std::span<const Box> parts, const Box& frame, float ground) {
    glViewport(0, 0, width, height);
    upload(GL_ARRAY_BUFFER, list.vertices);
    glClearColor(0, 0, 0, ground);
    glEnable(GL_SCISSOR_TEST);
    const auto keepTo = [&](const Box& box) {
        // OpenGL counts from the bottom: with a height of 600, a box that ends at 200 from the top
        // starts at 400. Where part and frame don't meet, the width or height would be negative,
        // which OpenGL refuses, so it becomes 0.
        glScissor(int(box.left), height - int(box.bottom), std::max(0, int(box.width())),
                  std::max(0, int(box.height())));
    };
    const Box whole{0, 0, double(width), double(height)};
    for (const Box& part : parts) {
        keepTo(part);
        // Of the whole screen a clear is quick, of a part it is dear.
        if (part == whole || !painter.batcher.covers(part)) glClear(GL_COLOR_BUFFER_BIT);
        keepTo({std::max(part.left, frame.left), std::max(part.top, frame.top), std::min(part.right, frame.right),
                std::min(part.bottom, frame.bottom)});
        drawPart(part);
    }
    glDisable(GL_SCISSOR_TEST);
}

// Keeps the triangles whose bounding box overlaps the part, in their old order, because later ones
// are painted over earlier ones. Batches left without triangles cost no draw call.
void Renderer::drawPart(const Box& part) {
    std::vector<std::uint32_t> indices;
    std::vector<DrawList::Batch> batches;
    for (const DrawList::Batch& batch : list.batches) {
        const std::size_t first = indices.size();
        for (std::size_t i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; i += 3) {
            const Box box = list.boundsOf(i);
            // Boxes that merely touch the part share no pixel with it.
            if (box.left >= part.right || box.right <= part.left || box.top >= part.bottom || box.bottom <= part.top)
                continue;
            indices.insert(indices.end(), {list.indices[i], list.indices[i + 1], list.indices[i + 2]});
        }
        if (indices.size() > first) batches.push_back({batch.brush, first, indices.size() - first});
    }
    upload(GL_ELEMENT_ARRAY_BUFFER, indices);
    for (const DrawList::Batch& batch : batches) {
        use(batch.brush);
        // With an index buffer bound, the last argument is an offset in bytes, not a pointer.
        glDrawElements(GL_TRIANGLES, GLsizei(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }
}

void Renderer::use(const Brush& brush) {
    const MaskSet& masks = list.maskSets[std::size_t(brush.masks)];
    const Shaders::Program& program = shaders.use({.hasSurface = brush.surface != nullptr,
                                                   .isRounded = brush.isRounded,
                                                   .isBright = brush.isBright,
                                                   .maskCount = masks.count});
    glUniform2f(program.screen, float(width), float(height));

    std::array<float, 9> places[MaskSet::limit];
    for (int i = 0; i < masks.count; ++i) {
        const MaskSet::Mask& mask = masks.masks[std::size_t(i)];
        // Masks start at unit 1, so that unit 0 stays with the surface. It is made active again
        // below.
        glActiveTexture(GL_TEXTURE0 + unsigned(Shaders::firstMaskUnit + i));
        glBindTexture(GL_TEXTURE_2D, mask.surface->name);
        places[i] = mask.fromPixels;
    }
    if (masks.count) glUniformMatrix3fv(program.maskPlaces, masks.count, GL_FALSE, places[0].data());
    glActiveTexture(GL_TEXTURE0);
    if (brush.surface) {
        glBindTexture(GL_TEXTURE_2D, brush.surface->name);
        // For level 0 this binds sampler 0, which means none, so the texture's own filters apply.
        // It must be set each time, or the sampler of an earlier brush would stay.
        glBindSampler(0, samplers[brush.level]);
    }

    if (brush.isOpaque) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    blendBy(brush.blend);
}

Renderer::Figures Renderer::figures() const {
    return {int(list.batches.size()), int(list.indices.size() / 3), paintings, bytes() / 1e6};
}
