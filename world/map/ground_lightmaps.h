// The light maps of a ground: 8 x 8 texels for each surface, all on one texture.
#pragma once

#include <memory>
#include <vector>

#include "world/map/light.h"

class CGndRes;
class CTexture;

// The texture coordinates of four corners: south-west, south-east, north-west, north-east.
struct CornerUvs {
    float u[4], v[4];
};

// A texel of a light map. The colour of the ground is multiplied by `brightness`, and then `color` is added.
struct LightTexel {
    std::uint8_t brightness = 255;
    LightColor color;
};

class GroundLightmaps {
public:
    explicit GroundLightmaps(const CGndRes& source);
    ~GroundLightmaps();

    // These functions accept any index. If there is no such light map, they use one that changes nothing.
    CornerUvs GetUvs(int lightmap) const;
    LightTexel GetCentreTexel(int lightmap) const;
    // Returns a texel from one quarter of the light map. `east` and `north` are 0 or 1.
    LightTexel GetQuarterTexel(int lightmap, int east, int north) const;

    CTexture* GetTexture() const { return m_texture.get(); }

private:
    struct Samples {
        LightTexel centre;
        LightTexel quarters[4];
    };
    const Samples& GetSamples(int lightmap) const;

    std::vector<Samples> m_samples;  // The first belongs to the light map that changes nothing.
    int m_side;                      // The edge length of the texture, in texels.
    std::unique_ptr<CTexture> m_texture;
};
