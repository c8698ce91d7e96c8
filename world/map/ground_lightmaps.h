// The light maps of a ground: 8 x 8 texels for each surface, all on one texture.
#pragma once

#include <memory>
#include <vector>

#include "world/map/light.h"

class CGndRes;
class CTexture;

// One texture coordinate a corner: south-west, south-east, north-west, north-east.
struct CornerTexels {
    float u[4], v[4];
};

// A texel: the ground's colour times its brightness, and a colour on top.
struct LightTexel {
    std::uint8_t brightness = 255;
    LightColor color;
};

class GroundLightmaps {
public:
    explicit GroundLightmaps(const CGndRes& source);
    ~GroundLightmaps();

    // These take any number: what is not there lights nothing and darkens nothing.
    CornerTexels TexelsOf(int lightmap) const;
    LightTexel CentreOf(int lightmap) const;
    // Of one of its quarters, 0 or 1 each way.
    LightTexel QuarterOf(int lightmap, int east, int north) const;

    CTexture* GetTexture() const { return m_texture.get(); }

private:
    struct Samples {
        LightTexel centre;
        LightTexel quarters[4];
    };
    const Samples& SamplesOf(int lightmap) const;

    std::vector<Samples> m_samples;  // the first is the neutral one
    int m_side;                      // of the texture
    std::unique_ptr<CTexture> m_texture;
};
