// One small program for each combination of stages that is drawn with. Only platform/ includes it.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "platform/graphics.h"

namespace platform {

struct ShaderVariant {
    StageState stage[2];  // a stage whose colour is disabled ends the row
    bool alphaTest = false;
    bool fog = false;
    bool colorKey = false;  // leaves out magenta texels
    bool isMesh = false;    // its vertices still have to be brought to the screen
    std::uint64_t Key() const;
};

class Shaders {
public:
    Shaders(int width, int height) : m_width(width), m_height(height) {}

    // Makes the variant's program current, with these values.
    void Use(const ShaderVariant& variant, int alphaReference, std::uint32_t fogColor);

    // Of the meshes that are drawn with the current program.
    void SetPlace(const MeshPlace& place);
    void SetLayers(std::uint32_t first, std::uint32_t second);  // of their textures
    void Forget() { m_current = nullptr; }  // others may have made another program current

    // The places of the vertex fields.
    enum Attribute : std::uint32_t { kPosition, kDiffuse, kSpecular, kCoordinates };

private:
    struct Program {
        std::uint32_t name = 0;
        std::int32_t alphaReferencePlace = -1, fogColorPlace = -1;
        int alphaReference = -1;
        std::uint32_t fogColor = 0;
        std::uint32_t layers = 0;
        std::int32_t toScreenPlace = -1, tintPlace = -1, fogPlace = -1, layersPlace = -1;  // of meshes
    };
    Program Build(const ShaderVariant& variant) const;

    int m_width, m_height;
    std::unordered_map<std::uint64_t, Program> m_programs;
    Program* m_current = nullptr;
    const MeshPlace* m_place = nullptr;  // that the current program knows
};

}  // namespace platform
