#include "render/renderer.h"

#include "base/log.h"
#include "display/textures.h"

#include <GLES3/gl3.h>
#include <atomic>
#include <cstddef>
#include <cstring>
#include <stdexcept>
#include <thread>

// Of an extension that desktop and most newer phones have: the shader also says how much of each colour
// beneath is kept, so all ways of blending are one.
constexpr GLenum keptColour = 0x88FA; // GL_ONE_MINUS_SRC1_COLOR_EXT

namespace {

constexpr const char* vertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 part;
layout(location = 3) in vec4 fill;
layout(location = 4) in vec2 fromCentre;
layout(location = 5) in vec3 rounding;
layout(location = 6) in vec3 kind;
uniform vec2 screen;
out vec2 vAt, vFromCentre;
out vec4 vFill;
flat out vec4 vPart;
flat out vec3 vRounding, vKind;

void main() {
    vec2 half_ = 0.5 * screen * place.z;
    gl_Position = vec4((place.x - half_.x) / (0.5 * screen.x), (half_.y - place.y) / (0.5 * screen.y), 0.0, place.z);
    vAt = at;
    vFromCentre = fromCentre;
    vFill = fill;
    vPart = part;
    vRounding = rounding;
    vKind = kind;
}
)";

constexpr const char* fragmentSource = R"(
in vec2 vAt, vFromCentre;
in vec4 vFill;
flat in vec4 vPart;
flat in vec3 vRounding, vKind;
uniform vec2 screen;
const float sharpness = 0.7; // below 1, copies serve that are a little too large, and look crisp
uniform sampler2D surfaces[SURFACES];
#if MASKS
uniform sampler2D masks[MASKS];
uniform mat3 maskPlaces[MASKS];
#endif

// How far it is to the next pixel's place tells which of the smaller copies serves; in a branch nobody could ask.
vec4 look(vec2 at, vec2 right, vec2 down) {
    switch (int(vKind.x)) {
    LOOKS
    }
    return vec4(1.0);
}

void main() {
    vec2 at = vKind.z > 0.0 ? fract(vAt) : vAt;
    vec2 step_ = sharpness * vPart.zw;
    vec4 paint = look(vPart.xy + at * vPart.zw, dFdx(vAt) * step_, dFdy(vAt) * step_) * vFill;
    paint.rgb = min(paint.rgb, paint.a); // no brighter than white, so soft edges show no fringe

    vec2 corner = abs(vFromCentre) - vRounding.xy + vRounding.z;
    float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - vRounding.z;
    float pixel = length(vec2(dFdx(outside), dFdy(outside)));
    if (vRounding.z >= 0.0) paint *= clamp(0.5 - outside / pixel, 0.0, 1.0);

    vec3 here = vec3(gl_FragCoord.x, screen.y - gl_FragCoord.y, 1.0);
#if MASKS > 0
    paint *= texture(masks[0], (maskPlaces[0] * here).xy).r;
#endif
#if MASKS > 1
    paint *= texture(masks[1], (maskPlaces[1] * here).xy).r;
#endif

    // What is added, and how much is taken from what lies beneath.
    vec4 taken = vec4(paint.a);
    if (vKind.y == 1.0) {
        taken = vec4(paint.a - paint.rgb, 0.0);
        paint = vec4(0.0);
    } else if (vKind.y == 2.0) {
        taken.rgb = paint.rgb;
    } else if (vKind.y == 3.0) {
        taken = vec4(0.0);
        paint.a = 0.0;
    }
#ifdef TWO_SOURCES
    added = paint;
    dimmed = taken;
#else
    added = vKind.y == 1.0 ? taken : paint;
#endif
}
)";

unsigned compileShader(GLenum kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* const text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (isGood) return shader;
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("The graphics card refuses a shader: ") + message);
}

} // namespace

Surface::Surface(const Pixels& pixels, Magnify magnify) : isEmpty(pixels.width == 0) {
    create(magnify);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.bytes.data());
    if (magnify == Magnify::nearest || isEmpty) return;
    // Copies of half the size each, for what is drawn much smaller than it was baked.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 2);
    glGenerateMipmap(GL_TEXTURE_2D);
}

Surface::Surface(int side) : isEmpty(false) {
    create(Magnify::linear);
    const std::vector<std::uint8_t> clear(std::size_t(side) * std::size_t(side));
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, side, side, 0, GL_RED, GL_UNSIGNED_BYTE, clear.data());
    for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
        glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
}

void Surface::create(Magnify magnify) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magnify == Magnify::linear ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Surface::write(int x, int y, int width, int height, const std::uint8_t* opacity) {
    glBindTexture(GL_TEXTURE_2D, name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RED, GL_UNSIGNED_BYTE, opacity);
}

void Surface::free() {
    glDeleteTextures(1, &name);
    name = 0;
}

Renderer::Renderer() {
    const auto* const extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    hasTwoSources = extensions && std::strstr(extensions, "GL_EXT_blend_func_extended");

    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    std::size_t offset = 0;
    unsigned attribute = 0;
    for (const int size : {3, 2, 4, 4, 2, 3, 3}) {
        glVertexAttribPointer(attribute, size, GL_FLOAT, GL_FALSE, sizeof(Painter::Vertex),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(attribute++);
        offset += std::size_t(size) * sizeof(float);
    }
    glEnable(GL_BLEND);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

Renderer::~Renderer() {
    for (const Ref<Surface>& surface : surfaces) surface->free();
    for (const Program& program : programs) glDeleteProgram(program.name);
    glDeleteBuffers(2, buffers);
    glDeleteVertexArrays(1, &layout);
}

/// Each holds only what its batches need: some graphics cards look at all surfaces for every pixel.
const Renderer::Program& Renderer::programFor(int leastSurfaces, int maskCount) {
    int surfaceCount = 1;
    while (surfaceCount < leastSurfaces) surfaceCount *= 2;
    surfaceCount = std::min(surfaceCount, Painter::surfaceLimit);
    for (const Program& program : programs) {
        if (program.surfaceCount == surfaceCount && program.maskCount == maskCount) return program;
    }

    std::string head = "#version 300 es\n", looks;
    for (int i = 0; i < surfaceCount; ++i) {
        const std::string number = std::to_string(i);
        looks += "case " + number + ": return textureGrad(surfaces[" + number + "], at, right, down);";
    }
    std::string fragment = head;
    if (hasTwoSources) fragment += "#extension GL_EXT_blend_func_extended : require\n#define TWO_SOURCES\n";
    fragment += "#define SURFACES " + std::to_string(surfaceCount) + "\n#define LOOKS " + looks + "\n#define MASKS " +
                std::to_string(maskCount) + "\nprecision highp float;\n";
    fragment += hasTwoSources ? "layout(location = 0, index = 0) out vec4 added;\n"
                                "layout(location = 0, index = 1) out vec4 dimmed;\n"
                              : "out vec4 added;\n";

    Program program{glCreateProgram(), surfaceCount, maskCount};
    for (const unsigned shader : {compileShader(GL_VERTEX_SHADER, head + vertexSource),
                                  compileShader(GL_FRAGMENT_SHADER, fragment + fragmentSource)}) {
        glAttachShader(program.name, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program.name);
    GLint isGood = 0;
    glGetProgramiv(program.name, GL_LINK_STATUS, &isGood);
    if (!isGood) throw std::runtime_error("The graphics card refuses to link the shaders.");
    glUseProgram(program.name);
    const auto find = [&](const char* name) { return glGetUniformLocation(program.name, name); };
    program.screen = find("screen");
    program.maskPlaces = find("maskPlaces");
    GLint units[Painter::surfaceLimit + Painter::maskLimit];
    for (int i = 0; i < int(std::size(units)); ++i) units[i] = i;
    glUniform1iv(find("surfaces"), surfaceCount, units);
    if (maskCount) glUniform1iv(find("masks"), maskCount, units + Painter::surfaceLimit);
    return programs.emplace_back(program);
}

const Surface* Renderer::surface(const Texture& texture) {
    const Surface* const surface = texture.surface.get();
    if (!surface || !surface->name) {
        if (std::ranges::find(missing, &texture) == missing.end()) missing.push_back(&texture);
        return nullptr;
    }
    return surface->isEmpty ? nullptr : surface;
}

/// Reads all that was asked for in vain, on all cores.
bool Renderer::readMissing() {
    if (missing.empty()) return false;
    std::vector<Pixels> pixels(missing.size());
    std::atomic<std::size_t> next = 0;
    const auto read = [&] {
        for (std::size_t i; (i = next++) < missing.size();) {
            const Texture& texture = *missing[i];
            if (texture.size.width == 0) continue;
            if (auto picture = readPng(texture.read())) pixels[i] = std::move(*picture);
            else logLine(texture.path + " is no picture that can be read");
        }
    };
    {
        std::vector<std::jthread> helpers(std::min<std::size_t>(std::thread::hardware_concurrency(), missing.size()) -
                                          1);
        for (std::jthread& helper : helpers) helper = std::jthread(read);
        read();
    }
    for (std::size_t i = 0; i < missing.size(); ++i) {
        missing[i]->surface = std::make_shared<Surface>(pixels[i], missing[i]->magnify);
        surfaces.push_back(missing[i]->surface);
    }
    missing.clear();
    return true;
}

/// Those that only the renderer holds.
void Renderer::freeUnused() {
    std::erase_if(surfaces, [](const Ref<Surface>& surface) {
        if (surface.use_count() > 1) return false;
        surface->free();
        return true;
    });
}

Renderer::Figures Renderer::draw(const DisplayObject& object, const Transform& toPixels, int width, int height) {
    freeUnused();
    glyphs.tidy();
    do {
        painter.begin(toPixels, width, height);
        painter.draw(object);
    } while (readMissing());
    painter.formBatches();

    glViewport(0, 0, width, height);
    const auto upload = [](GLenum target, const auto& list) {
        glBufferData(target, GLsizeiptr(list.size() * sizeof list[0]), list.data(), GL_STREAM_DRAW);
    };
    upload(GL_ARRAY_BUFFER, painter.vertices);
    upload(GL_ELEMENT_ARRAY_BUFFER, painter.indices);

    for (const Painter::Batch& batch : painter.batches) {
        const auto bind = [](int unit, const Surface* surface) {
            glActiveTexture(GL_TEXTURE0 + unsigned(unit));
            glBindTexture(GL_TEXTURE_2D, surface->name);
        };
        const Painter::MaskSet& masks = painter.maskSets[std::size_t(batch.masks)];
        const Program& program = programFor(batch.surfaceCount, masks.count);
        glUseProgram(program.name);
        glUniform2f(program.screen, float(width), float(height));
        for (int i = 0; i < batch.surfaceCount; ++i) bind(i, batch.surfaces[std::size_t(i)]);
        float places[Painter::maskLimit][9];
        for (int i = 0; i < masks.count; ++i) {
            const auto& [surface, t] = masks.masks[std::size_t(i)];
            bind(Painter::surfaceLimit + i, surface);
            const double place[]{t.a, t.b, 0, t.c, t.d, 0, t.left, t.top, 1};
            std::copy(std::begin(place), std::end(place), places[i]);
        }
        if (masks.count) glUniformMatrix3fv(program.maskPlaces, masks.count, GL_FALSE, places[0]);

        if (hasTwoSources) glBlendFunc(GL_ONE, keptColour);
        else if (batch.mix == Painter::Mix::multiply) glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_COLOR);
        else if (batch.mix == Painter::Mix::screen) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
        else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }
    return {int(painter.batches.size()), int(painter.indices.size() / 3)};
}
