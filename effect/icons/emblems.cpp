// Emblems: one picture at the owner that always faces the camera. Cards, statuses, glows around a body, and
// films of flames.
#include <algorithm>
#include <span>

#include "effect/icons/icons.h"
#include "render/math3d.h"

// ---- Drawing. Of a block: `arc` and `radius`, `vecA` (its middle), `point[8]` (the phase of its pulse),
// `mode` (a `PlateStyle`) and `tilt` (a `PlateShape`).

namespace {

void MakePlate(Vec3 (&corners)[4], const PrimShapeBlock& block) {
    constexpr int kSteps[][4] = {{0, 90, 180, 270}, {0, 60, 180, 240}, {0, 130, 180, 310}};
    const float radius = block.radius * (1 + 0.05f * SinDeg(static_cast<int>(block.point[8])));
    for (int i = 0; i < 4; ++i) {
        const int angle = (block.arc + 360 - kSteps[block.tilt][i]) % 360;
        corners[i] = {CosDeg(angle) * radius, 0, SinDeg(angle) * radius};
    }
}

std::span<const RgbColor> GetLights(int style) {
    static constexpr RgbColor kLights[kBrightestPlate] = {{130, 130, 250}, {255, 255, 255}, {125, 255, 125},
                                                          {150, 150, 150}, {50, 50, 50},    {51, 153, 153}};
    static constexpr RgbColor kPicture[1];
    return style <= kBrightestPlate ? std::span(kLights).last(style) : std::span(kPicture);
}

void DrawPlate(CEffectPrim& prim, const Matrix& view) {
    const PrimShapeBlock& block = std::as_const(prim.m_shape)[0];
    if (block.alpha <= 0) return;
    PrimQuad quad{.alpha = block.alpha, .color = {}, .texture = block.pointDone[0], .isAbsolute = true};
    MakePlate(quad.corner, block);
    if (block.mode == kPlateAside)
        for (Vec3& corner : quad.corner) corner += Vec3{3.1f, 0, 6};
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    for (Vec3& corner : quad.corner) corner += block.vecA;
    if (block.mode != kPlatePicture && block.mode != kPlateAside) {
        std::swap(quad.corner[0], quad.corner[1]);
        std::swap(quad.corner[2], quad.corner[3]);
    }
    quad.blend = block.mode <= kBrightestPlate ? kAddLight : kCover;
    for (const RgbColor& light : GetLights(block.mode)) {
        quad.color = light;
        AddQuad(prim, quad, view);
    }
}

PrimShapeBlock& BeginPlate(CEffectPrim& prim, float height) {
    PrimShapeBlock& plate = prim.m_shape[0];
    plate.kind = 1;
    plate.vecC.y = -height;
    return plate;
}

}  // namespace

// ---- Emblems: `startAngle` is an `EmblemFade`, `pointDone[1]` its alpha, `pointDone[2]` its turn

namespace {

void FadeEmblem(PrimShapeBlock& emblem) {
    constexpr int kPasses = 200, kFlares = 40, kGoes = 62, kOld = 300;
    const int age = emblem.counter, most = emblem.pointDone[1];
    switch (emblem.startAngle) {
        case kEmblemComes: emblem.alpha = std::min(emblem.alpha + 10, most); break;
        case kEmblemPasses:
            emblem.alpha = age < kPasses ? std::min(emblem.alpha + 10, most) : emblem.alpha - 5;
            break;
        case kEmblemDawns:
            if (age != kOld) emblem.alpha += age < kOld ? 1 : -1;
            break;
        case kEmblemBursts:
            if (age <= kFlares) break;
            emblem.alpha += age < kGoes ? 8 : -8;
            if (emblem.alpha > 0) emblem.radius += 0.7f;
            break;
        default: emblem.alpha = most;
    }
    emblem.alpha = std::clamp(emblem.alpha, 0, 255);
}

void UpdateEmblem(CEffectPrim& prim) {
    PrimShapeBlock& emblem = prim.m_shape[0];
    ++emblem.counter;
    FadeEmblem(emblem);
    if (emblem.counter % 2 == 0) Turn(emblem.arc, emblem.pointDone[2]);
    Turn(emblem.point[8], 2.0f);
    emblem.vecA = prim.m_pos + emblem.vecC;
}
constexpr PrimType kEmblem{UpdateEmblem, DrawPlate, true};

}  // namespace

void Emblem(CVexEffect& fx, const char* texture, const EmblemLook& look) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kEmblem, {texture});
    if (prim == nullptr) return;
    PrimShapeBlock& emblem = BeginPlate(*prim, look.height);
    const bool isSized = look.scale > 0 && fx.m_params[0] > 0;
    emblem.radius = isSized ? look.scale * fx.m_params[0] : look.radius;
    emblem.arc = look.angle >= 0 ? look.angle : Random(360);
    emblem.mode = look.style;
    emblem.tilt = look.shape;
    emblem.startAngle = look.fade;
    emblem.pointDone[1] = look.alpha;
    emblem.pointDone[2] = look.turn;
}

// ---- Flames

namespace {

void UpdateFlame(CEffectPrim& prim) {
    PrimShapeBlock& flame = prim.m_shape[0];
    if (++flame.counter % prim.m_texFrameTicks == 0)
        flame.pointDone[0] = (flame.pointDone[0] + 1) % prim.TextureCount();
    flame.vecA = prim.m_pos + flame.vecC;
}
constexpr PrimType kFlame{UpdateFlame, DrawPlate, true};

}  // namespace

void FlameColumn(CVexEffect& fx, const FlameFilm& film) {
    constexpr float kHeight = 10, kRadius = 20;
    constexpr int kBright = 5;
    CEffectPrim* prim = LaunchGlow(fx, 0, kFlame, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries(film.pictures, 1, film.count);
    prim->m_texFrameTicks = film.ticks;
    PrimShapeBlock& flame = BeginPlate(*prim, kHeight);
    flame.radius = fx.m_params[0] > 0 ? fx.m_params[0] : kRadius;
    flame.alpha = film.alpha;
    flame.arc = 135;
    flame.mode = kBright;
}
