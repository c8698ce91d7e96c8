/*
 * Draws a textured ring or disc that lies flat and can change its radius over time.
 * `LaunchFlatDisc` stores the caller's `Disc` as the element's state. The update then steps the
 * radius there, and the draw builds the quads from the current value.
 */
#include "effect/flat_disc.h"

#include "effect/effect_helpers.h"
#include "render/math3d.h"

namespace {

void UpdateFlatDisc(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_pos = prim.m_origin;
    prim.GetState<Disc>().radius.Step(prim.m_frame);
    prim.UpdateAlpha();
}

void DrawFlatDisc(CEffectPrim& prim, const Matrix& view) {
    const auto& disc = prim.GetState<Disc>();
    // The width is capped at the outer radius, so a ring of width 5 is a full disc until its
    // radius passes 5.
    const float outer = disc.radius.now, inner = disc.InnerRadius(outer);
    const auto place = [&](float radius, float angle) {
        const int degrees = static_cast<int>(angle);
        Vec3 point;
        point.Transform({CosDeg(degrees) * radius, SinDeg(degrees) * radius, 0}, prim.m_dirMatrix);
        return point + prim.m_pos;
    };
    ForEachSegment(disc.segmentStep, [&](float from, float to, float uFrom, float uTo) {
        AddPlainQuad(prim,
                     {{place(inner, from), uFrom, 1},
                      {place(inner, to), uTo, 1},
                      {place(outer, to), uTo, 0},
                      {place(outer, from), uFrom, 0}},
                     prim.m_argb, prim.GetTexture(0), view);
    });
}

constexpr PrimType kFlatDisc{UpdateFlatDisc, DrawFlatDisc};

}  // namespace

CEffectPrim& LaunchFlatDisc(CVexEffect& fx, const char* texture, int ticks, const Disc& disc) {
    constexpr int kFlat = 90;
    CEffectPrim& prim = LaunchPrim(fx, kFlatDisc);
    prim.m_duration = ticks;
    prim.m_offset.y = -1;  // Slightly above the ground, so that the ground doesn't hide it.
    // Points are built in the XY plane; this quarter turn lays them on the ground.
    prim.m_dirMatrix.MakeRotateX(DegToRad(kFlat));
    prim.GetState<Disc>() = disc;
    prim.SetTexture(texture);
    return prim;
}
