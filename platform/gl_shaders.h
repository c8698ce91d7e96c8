// Creates a small shader program for each combination of texture stages that is used. Only platform/ includes
// this file.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "platform/graphics.h"

namespace platform {

struct ShaderVariant {
    StageState stage[2];  // The first stage whose `colorOp` is `Disable` ends the list.
    bool alphaTest = false;
    bool fog = false;
    bool colorKey = false;  // Leaves out magenta texels.
    bool isMesh = false;    // The vertex shader has to transform the vertices to the screen.
    std::uint64_t Key() const;
};

class Shaders {
public:
    Shaders(int width, int height) : m_width(width), m_height(height) {}

    // Selects the program of this variant, which is created if needed, and sets these values.
    void Use(const ShaderVariant& variant, int alphaReference, std::uint32_t fogColor);

    // Sets the position and the light of the meshes that are drawn next with the current program.
    void SetMeshUniforms(const MeshUniforms& place);
    // Sets the texture layers for the meshes that are drawn next.
    void SetTextureLayers(std::uint32_t first, std::uint32_t second);
    void Invalidate() { m_current = nullptr; }  // Call this if other code may have selected another program.

    // The locations of the vertex attributes in the shaders.
    enum Attribute : std::uint32_t { kPosition, kDiffuse, kSpecular, kCoordinates };

private:
    struct Program {
        std::uint32_t name = 0;
        std::int32_t alphaReferencePlace = -1, fogColorPlace = -1;
        int alphaReference = -1;
        std::uint32_t fogColor = 0;
        std::uint32_t layers = 0;
        // Used only by shader programs for meshes.
        std::int32_t toScreenPlace = -1, tintPlace = -1, fogPlace = -1, layersPlace = -1;
    };
    Program Build(const ShaderVariant& variant) const;

    int m_width, m_height;
    std::unordered_map<std::uint64_t, Program> m_programs;
    Program* m_current = nullptr;
    const MeshUniforms* m_meshUniforms = nullptr;  // What was last set for the current program.
};

}  // namespace platform
