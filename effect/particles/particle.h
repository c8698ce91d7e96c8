// The base class of particle effects. They are drawn as glowing quads that turn with the camera. Positions
// are relative to the effect, and y grows downwards.
#pragma once

#include "effect/effect_prim.h"
#include "effect/interpolated_quads.h"
#include "world/effects/effect_mgr.h"

// The corners are in the order of a triangle strip. The first two are at the upper edge of the texture.
struct ParticleQuad {
    Vec3 corner[4] = {{-1, 1, 1}, {1, 1, 1}, {-1, -1, 1}, {1, -1, 1}};
    float uLeft = 0, uRight = 1;
};

struct ParticleLook {
    CTexture* texture = nullptr;
    RgbColor color{};
    int alpha = 255;
};

// A particle effect that is drawn interpolated between two ticks. Derived classes call `DrawParticle` in
// their `Draw`.
class CParticleEffect : public CEffect {
public:
    void Render() final;

protected:
    virtual void Draw() = 0;
    // Rotates the quad by `turn`, then with the camera, and moves it by `way` from the effect.
    void DrawParticle(const ParticleQuad& quad, const Matrix& turn, const ParticleLook& look,
                      const Vec3& way = {});

private:
    InterpolatedQuads m_quads;
};

// Returns a random number from `from` to `to`, in steps of a tenth. `to` should be the larger number:
// `RandomRange(2, -1)` returns a number from 2 to 5, not from -1 to 2.
float RandomRange(float from, float to);
