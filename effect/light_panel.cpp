/*
 * Moves, turns and draws textured rectangles in the world. The update advances position, size,
 * transparency and texture and stores a rotation in the element's `LightPanel` state, from which
 * the draw functions later build their quads. Both panel types share this update, but the crossed
 * pair ignores the stored rotation and takes its own from `m_dirMatrix`. Negative y is up.
 */
#include "effect/light_panel.h"

#include "effect/effect_helpers.h"
#include "render/math3d.h"
#include "world/view/view.h"

namespace {

// Without a view, a panel that faces the camera falls back to its own `m_spin` and `m_yaw`. Angles
// lose their fraction: 30.9 degrees turn the panel by 30.
void TurnPanel(const CEffectPrim& prim, LightPanel& panel) {
    const auto radians = [](float degrees) { return DegToRad(static_cast<int>(degrees)); };
    const CView* view = panel.facesCamera ? GetView() : nullptr;
    panel.turn.MakeRotateZ(radians(view != nullptr ? view->m_latitude : prim.m_spin));
    panel.turn.RotateY(radians(view != nullptr ? view->m_longitude + 90 : prim.m_yaw));
}

// Returns the position in the world of a corner that is given relative to the panel's centre.
Vec3 PlaceCorner(const CEffectPrim& prim, const Matrix& turn, const Vec3& corner) {
    Vec3 place;
    place.Transform(corner, turn);
    return place + prim.m_pos;
}

}  // namespace

void UpdatePanel(CEffectPrim& prim) {
    auto& panel = prim.GetState<LightPanel>();
    // A panel that has arrived freezes completely: its size, alpha and texture stop changing too.
    if (panel.stopsAtTarget && prim.HasReachedTarget()) return;
    prim.FollowMaster();
    prim.StepSpeed();
    prim.MoveAhead(prim.m_speed);
    panel.width.Step(prim.m_frame);
    panel.height.Step(prim.m_frame);
    prim.m_yaw += prim.m_yawSpeed;
    TurnPanel(prim, panel);
    prim.UpdateAlpha();
    prim.StepTexture();
}

void DrawPanel(CEffectPrim& prim, const Matrix& view) {
    const auto& panel = prim.GetState<LightPanel>();
    // A height of 10 spans y from -10 to 10, or from -10 to 0 if only the upper half is shown.
    const float w = panel.width.now, top = -panel.height.now, bottom = panel.isUpperHalf ? 0 : -top;
    const auto place = [&](float y, float z) { return PlaceCorner(prim, panel.turn, {0, y, z}); };
    AddPlainQuad(prim,
                 {{place(top, w), 0, panel.vTop},
                  {place(top, -w), 1, panel.vTop},
                  {place(bottom, -w), 1, panel.vTop + 1},
                  {place(bottom, w), 0, panel.vTop + 1}},
                 prim.m_argb, prim.GetTexture(prim.m_curMotion), view);
}

void DrawCrossedPanels(CEffectPrim& prim, const Matrix& view) {
    const auto& panel = prim.GetState<LightPanel>();
    const float h = panel.height.now, w = panel.width.now;
    for (const Vec3& side : {Vec3{h, 0, 0}, Vec3{0, h, 0}}) {
        const auto place = [&](float sign, float z) {
            return PlaceCorner(prim, prim.m_dirMatrix, side * sign + Vec3{0, 0, z});
        };
        AddPlainQuad(prim,
                     {{place(-1, w), 0, 1}, {place(-1, -w), 1, 1}, {place(1, -w), 1, 0}, {place(1, w), 0, 0}},
                     prim.m_argb, prim.GetTexture(prim.m_curMotion), view);
    }
}

constinit const PrimType kLightPanel{UpdatePanel, DrawPanel};
constinit const PrimType kCrossedPanels{UpdatePanel, DrawCrossedPanels};

CEffectPrim& LaunchPillar(CVexEffect& fx, int ticks, int nearest, int spread, PillarDirection way) {
    CEffectPrim& pillar = LaunchPrim(fx, kCrossedPanels);
    pillar.m_duration = ticks;
    // `m_dirMatrix` serves two purposes here, so the order matters: this random turn picks the
    // side on which the pillar stands, and the rotation about x below replaces it with the flight
    // direction.
    pillar.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    pillar.SetOffsetInDirection({0, 0, static_cast<float>(nearest + Random(spread))});
    pillar.m_dirMatrix.MakeRotateX(DegToRad(way));
    return pillar;
}
