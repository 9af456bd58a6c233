// The programs of the graphics card. Each holds only what its polygons use, since every instruction is paid per pixel.
#pragma once

#include <vector>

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
