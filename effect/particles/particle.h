// What particle effects are drawn of: quads of light that face the camera. They stand in a space of their
// own, 2 by 2 around the effect, y downwards.
#pragma once

#include "effect/effect_prim.h"
#include "effect/interpolated_quads.h"
#include "world/effects/effect_mgr.h"

// The corners in the order of a strip: the upper edge of the picture first.
struct ParticleQuad {
    Vec3 corner[4] = {{-1, 1, 1}, {1, 1, 1}, {-1, -1, 1}, {1, -1, 1}};
    float uLeft = 0, uRight = 1;
};

struct ParticleLook {
    CTexture* texture = nullptr;
    RgbColor color{};
    int alpha = 255;
};

// Draws them on their way from tick to tick.
class CLastingEffect : public CEffect {
public:
    void Render() final;

protected:
    virtual void Draw() = 0;
    // `turn` comes first, then the way that the camera faces, then the way from the effect.
    void DrawParticle(const ParticleQuad& quad, const Matrix& turn, const ParticleLook& look,
                      const Vec3& way = {});

private:
    InterpolatedQuads m_quads;
};

// From the first to the second in steps of a tenth. Where the second is the smaller one, upwards from the
// first.
float RandomRange(float from, float to);
