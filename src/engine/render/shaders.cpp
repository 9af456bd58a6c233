/*
 * Builds small shader programs from two shared sources, one for each combination of needs. `use`
 * looks for a program with the same needs, links one if there is none, and makes it current.
 * Preprocessor definitions put ahead of the sources decide which steps a program contains. A
 * failure to compile or link is thrown as NoGraphics.
 */
#include "render/shaders.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <stdexcept>
#include <string>

namespace {

// The depth becomes the fourth coordinate, by which the card divides, so that leaning pictures
// keep their perspective. With a screen 800 wide and depth 1, x = 600 gives (600 - 400) / 400 =
// 0.5. The y axis is turned round, as OpenGL's points up.
constexpr const char* vertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 fill;
layout(location = 3) in vec2 fromCentre;
layout(location = 4) in vec3 rounding;
uniform vec2 screen;
out vec2 vAt, vFromCentre;
out vec4 vFill;
flat out vec3 vRounding;

void main() {
    vec2 middle = 0.5 * screen * place.z;
    gl_Position = vec4((place.x - middle.x) / (0.5 * screen.x), (middle.y - place.y) / (0.5 * screen.y), 0.0, place.z);
    vAt = at;
    vFromCentre = fromCentre;
    vFill = fill;
    vRounding = rounding;
}
)";

// `outside` is the distance to the rounded edge, negative within. For half sizes 50 and 20 and
// radius 10, the point (50, 0) has the corner (10, -10), so 10 + 0 - 10 = 0, and half the paint
// stays. The edge thus fades over one pixel, whatever the scale. A mask counts by its red channel,
// looked up by pixels from the top left.
constexpr const char* fragmentSource = R"(
precision highp float;
in vec2 vAt, vFromCentre;
in vec4 vFill;
flat in vec3 vRounding;
uniform vec2 screen;
uniform sampler2D surface, masks[2];
uniform mat3 maskPlaces[2];
out vec4 paint;

void main() {
    paint = vFill;
#if SURFACE
    paint *= texture(surface, vAt);
#endif
#if BRIGHT
    paint.rgb = min(paint.rgb, paint.a); // No brighter than white, so that soft edges show no fringe.
#endif
#if ROUNDED
    vec2 corner = abs(vFromCentre) - vRounding.xy + vRounding.z;
    float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - vRounding.z;
    float pixel = length(vec2(dFdx(outside), dFdy(outside)));
    paint *= clamp(0.5 - outside / pixel, 0.0, 1.0);
#endif
#if MASKS > 0
    vec3 here = vec3(gl_FragCoord.x, screen.y - gl_FragCoord.y, 1.0);
    paint *= texture(masks[0], (maskPlaces[0] * here).xy).r;
#endif
#if MASKS > 1
    paint *= texture(masks[1], (maskPlaces[1] * here).xy).r;
#endif
}
)";

void attachShader(unsigned program, GLenum kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* const text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood) {
        char message[1000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        throw NoGraphics(std::string("The graphics card refuses a shader: ") + message);
    }
    glAttachShader(program, shader);
    // An attached shader is only marked by this. It goes when the program is deleted.
    glDeleteShader(shader);
}

Shaders::Program link(const ShaderNeeds& needs) {
    const auto define = [](const std::string& name, int value) {
        return "#define " + name + ' ' + std::to_string(value) + '\n';
    };
    // The version must be the first line of the source, so the definitions follow it.
    const std::string head = "#version 300 es\n" + define("SURFACE", needs.hasSurface) +
                             define("ROUNDED", needs.isRounded) + define("BRIGHT", needs.isBright) +
                             define("MASKS", needs.maskCount);
    const unsigned name = glCreateProgram();
    attachShader(name, GL_VERTEX_SHADER, head + vertexSource);
    attachShader(name, GL_FRAGMENT_SHADER, head + fragmentSource);
    glLinkProgram(name);
    GLint isGood = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &isGood);
    if (!isGood) throw NoGraphics("The graphics card refuses to link the shaders.");

    // Uniforms are set on the current program, so this has to come before the mask units. The
    // surface needs no such call: samplers start at unit 0.
    glUseProgram(name);
    const GLint maskUnits[]{Shaders::firstMaskUnit, Shaders::firstMaskUnit + 1};
    if (needs.maskCount) glUniform1iv(glGetUniformLocation(name, "masks"), needs.maskCount, maskUnits);
    // A program without masks gets -1 for their places, which OpenGL ignores.
    return {needs, name, glGetUniformLocation(name, "screen"), glGetUniformLocation(name, "maskPlaces")};
}

} // namespace

Shaders::~Shaders() {
    for (const Program& program : programs) glDeleteProgram(program.name);
}

const Shaders::Program& Shaders::use(const ShaderNeeds& needs) {
    const auto found = std::ranges::find(programs, needs, &Program::needs);
    // A new program may move the others in memory, so the returned reference holds only until the
    // next call.
    const Program& program = found != programs.end() ? *found : programs.emplace_back(link(needs));
    glUseProgram(program.name);
    return program;
}
