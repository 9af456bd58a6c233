// The programs of the graphics card. Each holds only what its polygons use, since every instruction is paid per pixel.
#pragma once

#include <stdexcept>
#include <vector>

/// There is a screen, but no driver that can draw on it.
struct NoGraphics : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct ShaderNeeds {
    bool hasSurface, isRounded, isBright;
    int maskCount;
    bool operator==(const ShaderNeeds&) const = default;
};

class Shaders {
public:
    static constexpr int firstMaskUnit = 1; ///< The surface is on texture unit 0.
    struct Program {
        ShaderNeeds needs;
        unsigned name;
        int screen, maskPlaces; ///< where it takes these uniforms
    };

    ~Shaders();
    /// Makes it the current program. It is compiled when it is first needed.
    const Program& use(const ShaderNeeds& needs);

private:
    std::vector<Program> programs;
};
