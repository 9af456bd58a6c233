#include "render/renderer.h"

#include "base/log.h"

#include <GLES3/gl3.h>
#include <atomic>
#include <thread>
#include <utility>

namespace {

constexpr double fineScreen = 1.5; // pixels per unit from which most sheets are never drawn from a smaller copy

/// All colours are multiplied by their alpha.
void blendBy(Blend blend) {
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

} // namespace

Renderer::Renderer() {
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    std::size_t offset = 0;
    unsigned attribute = 0;
    for (const int size : {3, 2, 4, 2, 3}) {
        glVertexAttribPointer(attribute, size, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(attribute++);
        offset += std::size_t(size) * sizeof(float);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);

    // The painter chooses the copy once for a whole picture, so that the card needn't for every pixel.
    for (int level = 1; level <= Surface::lastLevel; ++level) {
        glGenSamplers(1, &samplers[level]);
        glSamplerParameteri(samplers[level], GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        for (const GLenum end : {GL_TEXTURE_MIN_LOD, GL_TEXTURE_MAX_LOD})
            glSamplerParameteri(samplers[level], end, level);
        for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(samplers[level], axis, GL_CLAMP_TO_EDGE);
    }
}

Renderer::~Renderer() {
    for (const Ref<Surface>& surface : surfaces) surface->free();
    glDeleteSamplers(std::size(samplers), samplers);
    glDeleteBuffers(2, buffers);
    glDeleteVertexArrays(1, &layout);
}

const Surface* Renderer::surface(const Texture& texture) {
    Surface* const surface = texture.surface.get();
    if (!surface || !surface->name) {
        if (std::ranges::find(missing, &texture) == missing.end()) missing.push_back(&texture);
        return nullptr;
    }
    surface->lastFrame = frame;
    return surface->size.width == 0 ? nullptr : surface;
}

const Surface& Renderer::surface(Ref<Surface>& kept, const Pixels& pixels, bool hasChanged) {
    const bool isMissing = !kept || !kept->name;
    if (isMissing) kept = surfaces.emplace_back(std::make_shared<Surface>());
    if (isMissing || hasChanged) kept->write(pixels);
    kept->lastFrame = frame;
    return *kept;
}

/// Decodes, on all cores, the pictures that the frame needs and the card lacks. Returns whether there were any.
bool Renderer::readMissing() {
    if (missing.empty()) return false;
    std::vector<Pixels> pixels(missing.size());
    std::vector<Coverage> coverages(missing.size());
    std::atomic<std::size_t> next = 0;
    const auto read = [&] {
        for (std::size_t i; (i = next++) < missing.size();) {
            const Texture& texture = *missing[i];
            if (texture.size.width == 0) continue;
            if (auto picture = readPng(texture.read())) pixels[i] = std::move(*picture);
            else logLine(texture.path + " is no picture that can be read");
            coverages[i] = Coverage(pixels[i]);
        }
    };
    {
        const std::size_t cores = std::max(1U, std::thread::hardware_concurrency()); // It answers 0 if it can't tell.
        std::vector<std::jthread> helpers(std::min(cores, missing.size()) - 1);
        for (std::jthread& helper : helpers) helper = std::jthread(read);
        read();
    }
    for (std::size_t i = 0; i < missing.size(); ++i) {
        missing[i]->surface = std::make_shared<Surface>(pixels[i], missing[i]->magnify, std::move(coverages[i]));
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
        if (painter.pixelsPerUnit < fineScreen || std::ranges::any_of(now.list.batches, shrinksIt))
            surface->makeCopies();
    }
}

/// Frees the surfaces that only the renderer still holds.
void Renderer::freeUnused() {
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
        if ((*oldest)->lastFrame == frame) return;
        (*oldest)->free();
        surfaces.erase(oldest);
    }
}

double Renderer::bytes() const {
    double sum = 0;
    for (const Ref<Surface>& surface : surfaces) sum += surface->bytes();
    return sum;
}

bool Renderer::gather(const DisplayObject& object, const Transform& toPixels, int width, int height) {
    ++frame;
    freeUnused();
    bool hasChanged = glyphs.tidy();
    do {
        painter.begin(toPixels, width, height);
        painter.draw(object);
    } while (readMissing());

    std::swap(now, before);
    now.width = width;
    now.height = height;
    now.maskSets = painter.maskSets;
    paintings = painter.batcher.finish(now.list);
    makeCopies();
    keepToBudget();
    for (const Ref<Surface>& surface : surfaces) hasChanged |= std::exchange(surface->isChanged, false);
    return hasChanged || now != before;
}

void Renderer::draw() {
    glViewport(0, 0, now.width, now.height);
    const auto upload = [](GLenum target, const auto& list) {
        glBufferData(target, GLsizeiptr(list.size() * sizeof list[0]), list.data(), GL_STREAM_DRAW);
    };
    upload(GL_ARRAY_BUFFER, now.list.vertices);
    upload(GL_ELEMENT_ARRAY_BUFFER, now.list.indices);
    for (const DrawList::Batch& batch : now.list.batches) {
        use(batch.brush);
        glDrawElements(GL_TRIANGLES, GLsizei(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }
}

void Renderer::use(const Brush& brush) {
    const Painter::MaskSet& masks = now.maskSets[std::size_t(brush.masks)];
    const Shaders::Program& program = shaders.use({.hasSurface = brush.surface != nullptr,
                                                   .isRounded = brush.isRounded,
                                                   .isBright = brush.isBright,
                                                   .maskCount = masks.count});
    glUniform2f(program.screen, float(now.width), float(now.height));

    std::array<float, 9> places[Painter::maskLimit];
    for (int i = 0; i < masks.count; ++i) {
        const Painter::Mask& mask = masks.masks[std::size_t(i)];
        glActiveTexture(GL_TEXTURE0 + unsigned(Shaders::firstMaskUnit + i));
        glBindTexture(GL_TEXTURE_2D, mask.surface->name);
        places[i] = mask.fromPixels;
    }
    if (masks.count) glUniformMatrix3fv(program.maskPlaces, masks.count, GL_FALSE, places[0].data());
    glActiveTexture(GL_TEXTURE0);
    if (brush.surface) {
        glBindTexture(GL_TEXTURE_2D, brush.surface->name);
        glBindSampler(0, samplers[brush.level]);
    }

    if (brush.isOpaque) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    blendBy(brush.blend);
}

Renderer::Figures Renderer::figures() const {
    return {int(now.list.batches.size()), int(now.list.indices.size() / 3), paintings, bytes() / 1e6};
}
