/*
 * Draws a display object with a single shader program that handles every kind of polygon. The
 * painter fills lists of vertices, indices and batches, and `draw` uploads them and issues one
 * call per batch. A batch can bind several surfaces at once, and each vertex says which one it
 * reads and how it blends. Pictures are read when they are first asked for, and freed at the start
 * of a frame when nothing else holds them.
 */
#include "engine/renderer.h"

#include "engine/log.h"
#include "engine/textures.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <cstring>
#include <stdexcept>

// Of an extension that desktop and most newer phones have: the shader also says how much of each colour
// beneath is kept, so all ways of blending are one.
constexpr GLenum keptColour = 0x88FA; // GL_ONE_MINUS_SRC1_COLOR_EXT

namespace {

// `part`, `rounding` and `kind` pass flat, without mixing between corners, since they describe the
// whole polygon. As place.z becomes the fourth coordinate, place.x and place.y are expected
// multiplied by it.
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

// `kind.x` picks the surface, `kind.y` the blending and `kind.z` whether the picture repeats
// within its part. The switch is there because GLSL ES 3.00 lets sampler arrays be indexed only by
// constants. Any other index gives plain white. A negative radius turns rounding off, but the
// derivatives are taken before that test, as they are undefined inside a branch that differs
// between pixels. For multiply, `taken` is alpha minus colour: 0.25 with alpha 0.5 takes 0.25 of
// what lies beneath, so 0.8 becomes 0.6.
constexpr const char* fragmentSource = R"(
precision highp float;
in vec2 vAt, vFromCentre;
in vec4 vFill;
flat in vec4 vPart;
flat in vec3 vRounding, vKind;
uniform vec2 screen;
uniform sampler2D surfaces[14];
uniform sampler2D masks[2];
uniform mat3 maskPlaces[2];
uniform int maskCount;

vec4 look(vec2 at) {
    switch (int(vKind.x)) {
    case 0: return texture(surfaces[0], at);
    case 1: return texture(surfaces[1], at);
    case 2: return texture(surfaces[2], at);
    case 3: return texture(surfaces[3], at);
    case 4: return texture(surfaces[4], at);
    case 5: return texture(surfaces[5], at);
    case 6: return texture(surfaces[6], at);
    case 7: return texture(surfaces[7], at);
    case 8: return texture(surfaces[8], at);
    case 9: return texture(surfaces[9], at);
    case 10: return texture(surfaces[10], at);
    case 11: return texture(surfaces[11], at);
    case 12: return texture(surfaces[12], at);
    case 13: return texture(surfaces[13], at);
    }
    return vec4(1.0);
}

void main() {
    vec2 at = vKind.z > 0.0 ? fract(vAt) : vAt;
    vec4 paint = look(vPart.xy + at * vPart.zw) * vFill;
    paint.rgb = min(paint.rgb, paint.a); // no brighter than white, so soft edges show no fringe

    vec2 corner = abs(vFromCentre) - vRounding.xy + vRounding.z;
    float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - vRounding.z;
    float pixel = length(vec2(dFdx(outside), dFdy(outside)));
    if (vRounding.z >= 0.0) paint *= clamp(0.5 - outside / pixel, 0.0, 1.0);

    vec3 here = vec3(gl_FragCoord.x, screen.y - gl_FragCoord.y, 1.0);
    if (maskCount > 0) paint *= texture(masks[0], (maskPlaces[0] * here).xy).r;
    if (maskCount > 1) paint *= texture(masks[1], (maskPlaces[1] * here).xy).r;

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

// Returns a shader that the caller must attach and delete. The card's message is cut to fit the
// buffer.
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

// An empty picture gets a texture name too. That name marks it as already read, while `isEmpty`
// keeps it from being drawn.
Surface::Surface(const Pixels& pixels, Magnify magnify) : isEmpty(pixels.width == 0) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.bytes.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER,
                    magnify == Magnify::linear ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

// The name 0 tells `Renderer::surface` to read the picture again if its Texture still holds this
// surface.
void Surface::free() {
    glDeleteTextures(1, &name);
    name = 0;
}

Renderer::Renderer() {
    // The result is null if OpenGL can't answer, and `strstr` mustn't be given that.
    const auto* const extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    hasTwoSources = extensions && std::strstr(extensions, "GL_EXT_blend_func_extended");

    std::string head = "#version 300 es\n";
    std::string outputs = "precision highp float;\nout vec4 added;\n";
    // An #extension line must stand before any other statement, even the precision. So the outputs
    // are replaced as a whole rather than added to.
    if (hasTwoSources) {
        outputs =
            "#extension GL_EXT_blend_func_extended : require\n#define TWO_SOURCES\nprecision highp float;\n"
            "layout(location = 0, index = 0) out vec4 added;\nlayout(location = 0, index = 1) out vec4 "
            "dimmed;\n";
    }
    program = glCreateProgram();
    // Both shaders are compiled before the loop attaches the first.
    for (const unsigned shader : {compileShader(GL_VERTEX_SHADER, head + vertexSource),
                                  compileShader(GL_FRAGMENT_SHADER, head + outputs + fragmentSource)}) {
        glAttachShader(program, shader);
        // The program keeps an attached shader alive, so this only marks it for deletion.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint isGood = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isGood);
    if (!isGood) throw std::runtime_error("The graphics card refuses to link the shaders.");
    // The program stays current from here on: `draw` sets its uniforms without choosing it again.
    glUseProgram(program);
    const auto find = [&](const char* name) { return glGetUniformLocation(program, name); };
    screenPlace = find("screen");
    maskCount = find("maskCount");
    maskPlaces = find("maskPlaces");
    // Units are numbered straight through, first those of the surfaces, then those of the masks.
    // `draw` binds by the same numbering.
    GLint units[Painter::surfaceLimit + Painter::maskLimit];
    for (int i = 0; i < int(std::size(units)); ++i) units[i] = i;
    glUniform1iv(find("surfaces"), Painter::surfaceLimit, units);
    glUniform1iv(find("masks"), Painter::maskLimit, units + Painter::surfaceLimit);

    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    std::size_t offset = 0;
    unsigned attribute = 0;
    // The sizes follow the shader's locations 0 to 6, 21 floats in all. `Painter::Vertex` must
    // hold them in this order without gaps, since each offset is the sum of the sizes before it.
    for (const int size : {3, 2, 4, 4, 2, 3, 3}) {
        glVertexAttribPointer(attribute, size, GL_FLOAT, GL_FALSE, sizeof(Painter::Vertex),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(attribute++);
        offset += std::size_t(size) * sizeof(float);
    }
    // Blending is never turned off. Opaque paint passes through it as well.
    glEnable(GL_BLEND);
}

Renderer::~Renderer() {
    // Textures may still hold these surfaces after the renderer is gone, and their names must not
    // point to deleted textures.
    for (const Ref<Surface>& surface : surfaces) surface->free();
    glDeleteProgram(program);
    glDeleteBuffers(2, buffers);
    glDeleteVertexArrays(1, &layout);
}

const Surface* Renderer::surface(const Texture& texture) {
    // A surface without a name was freed, so it is replaced like one that never existed.
    if (!texture.surface || !texture.surface->name) {
        std::optional<Pixels> pixels;
        // A texture without width isn't read or logged, but still gets an empty surface. So does
        // one that fails to decode, which is why the message appears once and not in every frame.
        if (texture.size.width > 0) {
            pixels = readPng(texture.read());
            if (!pixels) logLine(texture.path + " is no picture that can be read");
        }
        texture.surface = std::make_shared<Surface>(pixels.value_or(Pixels{}), texture.magnify);
        surfaces.push_back(texture.surface);
    }
    return texture.surface->isEmpty ? nullptr : texture.surface.get();
}

/// Those that only the renderer holds.
void Renderer::freeUnused() {
    // A count of 1 means that no Texture refers to the surface any more, so no later request can
    // reach it.
    std::erase_if(surfaces, [](const Ref<Surface>& surface) {
        if (surface.use_count() > 1) return false;
        surface->free();
        return true;
    });
}

Renderer::Figures Renderer::draw(const DisplayObject& object, const Transform& toPixels, int width,
                                 int height) {
    // This comes before the painting because the batches refer to surfaces by plain pointers,
    // which don't keep them alive.
    freeUnused();
    painter.begin(toPixels, width, height);
    painter.draw(object);

    glViewport(0, 0, width, height);
    glUniform2f(screenPlace, float(width), float(height));
    const auto upload = [](GLenum target, const auto& list) {
        glBufferData(target, GLsizeiptr(list.size() * sizeof list[0]), list.data(), GL_STREAM_DRAW);
    };
    // All batches share these two buffers, and each draws its own range of the indices.
    upload(GL_ARRAY_BUFFER, painter.vertices);
    upload(GL_ELEMENT_ARRAY_BUFFER, painter.indices);

    for (const Painter::Batch& batch : painter.batches) {
        const auto bind = [](int unit, const Surface* surface) {
            glActiveTexture(GL_TEXTURE0 + unsigned(unit));
            glBindTexture(GL_TEXTURE_2D, surface->name);
        };
        for (int i = 0; i < batch.surfaceCount; ++i) bind(i, batch.surfaces[std::size_t(i)]);
        float places[Painter::maskLimit][9];
        for (int i = 0; i < batch.maskCount; ++i) {
            const auto& [surface, t] = batch.masks[std::size_t(i)];
            // The masks come after all the units kept for surfaces, even if the batch uses fewer,
            // as the samplers were set so once in the constructor.
            bind(Painter::surfaceLimit + i, surface);
            // The matrix is laid out column by column, as OpenGL reads it: x becomes a × x + c × y
            // + left, and y becomes b × x + d × y + top.
            const double place[]{t.a, t.b, 0, t.c, t.d, 0, t.left, t.top, 1};
            std::copy(std::begin(place), std::end(place), places[i]);
        }
        glUniform1i(maskCount, batch.maskCount);
        if (batch.maskCount) glUniformMatrix3fv(maskPlaces, batch.maskCount, GL_FALSE, places[0]);

        // With two outputs, one setting serves every kind: the paint is added, and what lies
        // beneath is multiplied by 1 - `dimmed`. With one output, the batch's mix must choose.
        // Multiply then sends the share to take away instead of a colour, so nothing is added.
        // Normal and add share the last setting, because the shader sets alpha to 0 for add and
        // nothing beneath is taken away.
        if (hasTwoSources) glBlendFunc(GL_ONE, keptColour);
        else if (batch.mix == Painter::Mix::multiply) glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_COLOR);
        else if (batch.mix == Painter::Mix::screen) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
        else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // The offset is in bytes: a batch that starts at index 300 begins at byte 1200.
        glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(std::size_t(batch.firstIndex) * sizeof(std::uint32_t)));
    }
    return {int(painter.batches.size()), int(painter.indices.size() / 3)};
}
