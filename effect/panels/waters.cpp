/*
 * Builds two water scenes from textured quads: a pond and a torrent. The Show functions test the
 * effect's frame and launch prims only at chosen frames. After that a prim carries its own state,
 * a LightPanel or a WaterSheet, and the two functions in its PrimType step and draw it. The
 * animation therefore follows the prim's own count of ticks, not the function that launched it.
 * Negative y is up.
 */
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "render/math3d.h"
#include "world/space/directions.h"

// ---- A pond

namespace {

// Slides the texture by a tenth per frame and starts over after ten: at m_frame 13, vTop is 3 / 10
// = 0.3. The cast comes before the division, which would otherwise give 0.
void UpdateRunningWater(CEffectPrim& prim) {
    constexpr int kSteps = 10;
    UpdatePanel(prim);
    prim.GetState<LightPanel>().vTop = static_cast<float>(prim.m_frame % kSteps) / kSteps;
}
constexpr PrimType kRunningWater{UpdateRunningWater, DrawPanel};

// Eight panels in a circle.
struct Rim {
    const char* texture;
    int duration;
    float radius, lift;
    float width, height;
    float alpha;
    bool isFlat = false;
};

void LaunchRim(CVexEffect& fx, const Rim& rim) {
    constexpr int kPanels = 8;
    for (int i = 0; i < kPanels; ++i) {
        // The panels are 45 degrees apart, at 22, 67 and so on up to 337.
        const int angle = i * 360 / kPanels + 22;
        CEffectPrim& panel = LaunchPrim(fx, rim.isFlat ? kLightPanel : kRunningWater);
        panel.m_duration = rim.duration;
        panel.m_dirMatrix.MakeRotateY(DegToRad(angle));
        panel.SetOffsetInDirection({0, 0, rim.radius});
        panel.m_offset.y -= rim.lift;
        panel.m_yaw = static_cast<float>(angle + 90);
        panel.GetState<LightPanel>() = {.width = {rim.width}, .height = {rim.height}};
        panel.m_alpha = rim.alpha;
        // Flat panels are glints on the water, which fade out.
        if (rim.isFlat) {
            panel.m_spin = 90;
            panel.FadeOut(rim.duration);
        }
        panel.SetTexture(rim.texture);
    }
}

}  // namespace

void ShowPond(CVexEffect& fx) {
    if (IsAtFrame(fx, 0)) LaunchRim(fx, {"effect\\pond_water.bmp", fx.GetDuration(), 12.2f, 2, 5, 2.7f, 120});
    if (IsFrameMultipleOf(fx, 10))
        LaunchRim(fx, {"effect\\alpha_down.tga", 30, 13.8f, 0, 5.5f, 1, 100, true});
    if (!IsFrameMultipleOf(fx, 20)) return;
    constexpr int kSpreads = 25;
    // The radius starts at 13 and grows by 0.25 per tick at first. The speed drops by 0.25 / 25 =
    // 0.01 per tick, so growth stops after 25 ticks, about 3 units further out.
    CEffectPrim& ripple =
        LaunchFlatDisc(fx, "effect\\alpha_center.tga", kSpreads,
                       {.radius = {13, 0.25f, -0.25f / kSpreads}, .width = 1.25f, .segmentStep = 10});
    ripple.m_alpha = 100;
    ripple.FadeOut(kSpreads);
}

// ---- A torrent: a basin, two sheets of falling water, one above the other, and bubbles in front of them.
// All of them are animated.

namespace {

struct WaterSheet {
    int age = 0;
    Vec3 corner[4];
};

void UpdateWaterSheet(CEffectPrim& prim) { ++prim.GetState<WaterSheet>().age; }

void DrawWaterSheet(CEffectPrim& prim, const Matrix& view) {
    constexpr int kAlpha = 230;
    const auto& [age, corner] = prim.GetState<WaterSheet>();
    // The maximum keeps the modulo from dividing by zero if there are no textures. With 30
    // textures, age 31 shows number 1.
    AddQuad(prim,
            {.corner = {corner[0], corner[1], corner[2], corner[3]},
             .alpha = kAlpha,
             .color = {},
             .blend = kCover,
             .texture = age % std::max(prim.GetTextureCount(), 1)},
            view);
}

constexpr PrimType kWaterSheet{UpdateWaterSheet, DrawWaterSheet};

// A part of the torrent. All sizes and positions are multiples of the torrent's size.
struct TorrentSheet {
    const char* textures;
    int first, last;
    float halfWidth;
    // How far back the lower edge of the sheet (`bottomDepth`) and its upper edge (`topDepth`) are. These
    // differ only for the basin, because it is flat.
    float bottomDepth, topDepth;
    float bottom, top;
};
// The bubbles must stay last, because ShowWaterTorrent recognises them by their position in the
// table. The two falling sheets meet at height 1, and the basin lies flat at height 2.
constexpr TorrentSheet kTorrent[] = {
    {"effect\\W_A_water_%02d.tga", 0, 29, 0.5f, 0, 1, 2, 2},
    {"effect\\W_C_water_%02d.tga", 0, 29, 0.5f, 0, 0, 0, 1},
    {"effect\\W_B_water_%02d.tga", 0, 29, 0.5f, 0, 0, 1, 2},
    {"effect\\W_bubble%02d.tga", 1, 27, 0.47f, 0, 0, 0, 0.6f},
};

}  // namespace

void ShowWaterTorrent(CVexEffect& fx) {
    constexpr float kLeastSize = 20, kUsualSize = 40;
    // A size below 20 is not raised to 20 but replaced by 40.
    const float size = fx.m_params[0] >= kLeastSize ? fx.m_params[0] : kUsualSize;
    const int angle = fx.m_params[1] < 360 ? static_cast<int>(WrapAngle(fx.m_params[1])) : 0;
    const Vec3 along{CosDeg(angle), 0, SinDeg(angle)}, across{-SinDeg(angle), 0, CosDeg(angle)};
    for (const TorrentSheet& sheet : kTorrent) {
        CEffectPrim* film = LaunchOnOwnerAtFrame(fx, 0, kWaterSheet, {});
        if (film == nullptr) return;
        film->SetTextureSeries(sheet.textures, sheet.first, sheet.last);
        const bool isBubbles = &sheet == std::end(kTorrent) - 1;
        // Turns multiples into a position: with size 40 and angle 0, side 0.5, far 1 and height 2
        // give (20, -80, 40). Bubbles are moved one unit forward, because they would otherwise lie
        // in the same plane as the lower sheet.
        const auto place = [&](float side, float far, float height) {
            const Vec3 before = isBubbles ? across * -1.0f : Vec3{};
            return along * (side * size) + across * (far * size) + before - Vec3{0, height * size, 0};
        };
        // The corners run around the outline: along the lower edge, then back along the upper one.
        // Swapping two of them would twist the quad.
        film->GetState<WaterSheet>() = {0,
                                        {place(-sheet.halfWidth, sheet.bottomDepth, sheet.bottom),
                                         place(sheet.halfWidth, sheet.bottomDepth, sheet.bottom),
                                         place(sheet.halfWidth, sheet.topDepth, sheet.top),
                                         place(-sheet.halfWidth, sheet.topDepth, sheet.top)}};
    }
}
