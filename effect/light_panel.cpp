#include "effect/light_panel.h"

#include <algorithm>

#include "core/attr_res.h"
#include "effect/fx.h"
#include "render/math3d.h"
#include "world/map/world.h"
#include "world/view/view.h"

namespace {

bool Has(const CEffectPrim& prim, PanelFlags flag) { return (prim.m_flags & flag) != 0; }

void Accelerate(CEffectPrim& prim) {
    prim.m_velocity += prim.m_accelVec;
    prim.m_widthSpeed += prim.m_widthAccel;
    prim.m_heightSpeed += prim.m_heightAccel;
    prim.m_yawSpeed += prim.m_yawAccel;
    prim.m_pitchSpeed += prim.m_pitchAccel;
    prim.m_speed += prim.m_accel;
    if (Has(prim, kPanelStopsAtTarget) || !Has(prim, kPanelKeepsVelocity))
        prim.m_velocity.Transform({0, 0, prim.m_speed}, prim.m_dirMatrix);
    prim.m_disp += prim.m_velocity;
}

void MoveAndGrow(CEffectPrim& prim) {
    prim.m_pos = prim.m_origin + prim.m_disp;
    prim.m_width += prim.m_widthSpeed;
    prim.m_height += prim.m_heightSpeed;
    prim.m_yaw += prim.m_yawSpeed;
    prim.m_pitch += prim.m_pitchSpeed;
    if (prim.m_height > prim.m_heightMax) prim.m_heightSpeed = prim.m_heightAccel = 0;
}

void Turn(CEffectPrim& prim) {
    const auto radians = [](float degrees) { return DegToRad(static_cast<int>(degrees)); };
    const CView* view = GetView();
    const float latitude = view != nullptr ? view->m_latitude : 0;
    if (Has(prim, kPanelTiltsBack)) {
        prim.m_spinMatrix.MakeRotateZ(radians(latitude));
        prim.m_spinMatrix.RotateY(radians(prim.m_rotation));
    } else if (Has(prim, kPanelFacesCamera)) {
        prim.m_yaw = (view != nullptr ? view->m_longitude : 0) + 90;
        prim.m_spin = latitude;
        prim.m_spinMatrix.MakeRotateX(radians(prim.m_pitch));
        prim.m_spinMatrix.RotateZ(radians(prim.m_spin));
        prim.m_spinMatrix.RotateY(radians(prim.m_yaw));
    } else {
        prim.m_spinMatrix.MakeRotateZ(radians(prim.m_spin));
        prim.m_spinMatrix.RotateX(radians(prim.m_pitch));
        prim.m_spinMatrix.RotateY(radians(prim.m_yaw));
    }
}

void Scroll(CEffectPrim& prim) {
    constexpr int kSteps = 10;
    prim.m_texV0 = static_cast<float>(prim.m_interval) / kSteps;
    prim.m_texV1 = prim.m_texV0 + 1;
    prim.m_interval = (prim.m_interval + 1) % kSteps;
}

void Land(CEffectPrim& prim) {
    constexpr int kStay = 25;  // ticks
    const CWorld* world = GetWorld();
    if (world == nullptr || world->GetAttr() == nullptr ||
        world->GetAttr()->GetHeight(prim.m_pos.x, prim.m_pos.z) >= prim.m_pos.y)
        return;
    prim.m_flags &= ~kPanelFalls;
    prim.m_speed = 0;
    prim.m_frame = prim.m_duration - kStay;
    prim.m_master->m_state = 1;
}

void StepColors(CEffectPrim& prim) {
    constexpr int kBrightest = 254;
    int* const channels[] = {&prim.m_red, &prim.m_green, &prim.m_blue};
    const int speeds[] = {prim.m_redSpeed, prim.m_greenSpeed, prim.m_blueSpeed};
    const bool cycles = Has(prim, kPanelCyclesColors);
    const auto isBrightest = [](const int* channel) { return *channel == kBrightest; };
    bool isDue = true;
    if (cycles && std::ranges::any_of(channels, isBrightest)) {
        isDue = prim.m_colourEvery != 0 && ++prim.m_colourPhase >= prim.m_colourEvery;
        if (isDue) prim.m_colourPhase = 0;
    }
    for (int i = 0; i < 3; ++i) {
        int& channel = *channels[i];
        if (isDue) channel += speeds[i];
        if (!cycles)
            channel = std::clamp(channel, 0, 255);
        else if (channel > kBrightest)
            channel = 0;
        else if (channel < 0)
            channel = kBrightest;
    }
}

void UpdatePanel(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.TakeAlternates();
    Accelerate(prim);
    if (Has(prim, kPanelStopsAtTarget)) {
        if (prim.HasReachedTarget()) {
            prim.m_arrived = true;
            return;
        }
        prim.m_yaw = prim.m_rotation;
    }
    MoveAndGrow(prim);
    Turn(prim);
    if (Has(prim, kPanelScrolls)) Scroll(prim);
    if (Has(prim, kPanelAimsForIt)) prim.m_master->SetTarget(prim.m_offset + prim.m_disp);
    if (Has(prim, kPanelFalls)) Land(prim);
    if (Has(prim, kPanelPulses) && prim.m_frame % std::max(prim.m_flipEvery, 1) == 0)
        prim.m_heightSpeed = -prim.m_heightSpeed;
    StepColors(prim);
    prim.UpdateAlpha();
    prim.StepTexture();
}

// ---- Drawing

Vec3 Place(const CEffectPrim& prim, const Matrix& turn, const Vec3& corner) {
    Vec3 place;
    place.Transform(corner, turn);
    return place + prim.m_pos;
}

void DrawPanel(CEffectPrim& prim, const Matrix& view) {
    const bool stands = Has(prim, kPanelStands);
    const float top = stands ? -2 * prim.m_height : -prim.m_height;
    const float bottom = stands || Has(prim, kPanelUpperHalf) ? 0 : prim.m_height;
    const float w = prim.m_width;
    const auto place = [&](float y, float z) { return Place(prim, prim.m_spinMatrix, {0, y, z}); };
    AddPlainQuad(prim,
                 {{place(top, w), 0, prim.m_texV0},
                  {place(top, -w), 1, prim.m_texV0},
                  {place(bottom, -w), 1, prim.m_texV1},
                  {place(bottom, w), 0, prim.m_texV1}},
                 prim.m_argb, prim.Texture(prim.m_curMotion), view);
}

void DrawCrossedPanels(CEffectPrim& prim, const Matrix& view) {
    const float h = prim.m_height, w = prim.m_width;
    for (const Vec3& side : {Vec3{h, 0, 0}, Vec3{0, h, 0}}) {
        const auto place = [&](float sign, float z) {
            return Place(prim, prim.m_dirMatrix, side * sign + Vec3{0, 0, z});
        };
        AddPlainQuad(prim,
                     {{place(-1, w), 0, 1}, {place(-1, -w), 1, 1}, {place(1, -w), 1, 0}, {place(1, w), 0, 0}},
                     prim.m_argb, prim.Texture(prim.m_curMotion), view);
    }
}

}  // namespace

constinit const PrimType kLightPanel{UpdatePanel, DrawPanel};
constinit const PrimType kCrossedPanels{UpdatePanel, DrawCrossedPanels};

CEffectPrim& LaunchPillar(CVexEffect& fx, int ticks, int nearest, int spread, PillarWay way) {
    CEffectPrim& pillar = Launch(fx, kCrossedPanels);
    pillar.m_duration = ticks;
    pillar.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    pillar.StartAlong({0, 0, static_cast<float>(nearest + Random(spread))});
    pillar.m_dirMatrix.MakeRotateX(DegToRad(way));
    return pillar;
}
