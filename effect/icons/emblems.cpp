// Emblems: images at the owner that always face the camera, such as cards, status signs, glows around the
// body and animated flames.
#include <algorithm>
#include <span>

#include "effect/icons/icons.h"
#include "render/math3d.h"

namespace {

// State of both emblems and flames, so that `DrawPlate` can draw either; `picture` changes only
// for flames.
struct Plate {
    EmblemLook look;  // `look.alpha` is the highest alpha.
    int age = 0, alpha = 0;
    int angle = 0;
    float radius = 0, pulse = 0;  // `pulse` is the phase of the swelling and shrinking, in degrees.
    int picture = 0;
};

// ---- Drawing

void SetPlateCorners(Vec3 (&corners)[4], const Plate& plate) {
    const float radius = plate.radius * (1 + 0.05f * SinDeg(static_cast<int>(plate.pulse)));
    for (int i = 0; i < 4; ++i) {
        // Adding 360 first keeps the remainder from going negative: angle 135 minus corner 180
        // becomes 315, not -45.
        const int angle = (plate.angle + 360 - plate.look.shape.corners[i]) % 360;
        corners[i] = {CosDeg(angle) * radius, 0, SinDeg(angle) * radius};
    }
}

std::span<const RgbColor> GetLightColors(int count) {
    static constexpr RgbColor kLights[] = {{130, 130, 250}, {255, 255, 255}, {125, 255, 125},
                                           {150, 150, 150}, {50, 50, 50},    {51, 153, 153}};
    static constexpr RgbColor kPicture[1];
    // Takes the colours from the end of the table, so one light is the last entry alone, and the
    // count must not pass 6. For 0, a single entry still makes `DrawPlate` add the quad once.
    return count > 0 ? std::span(kLights).last(count) : std::span(kPicture);
}

void DrawPlate(CEffectPrim& prim, const Matrix& view) {
    const auto& plate = prim.GetState<Plate>();
    const PlateSide side = plate.look.side;
    if (plate.alpha <= 0) return;
    PrimQuad quad{.alpha = plate.alpha, .color = {}, .texture = plate.picture, .isAbsolute = true};
    SetPlateCorners(quad.corner, plate);
    // This shift comes before the camera rotation, so that the image stays on the same side of the
    // owner as seen on the screen.
    if (side == kPlateAside)
        for (Vec3& corner : quad.corner) corner += Vec3{3.1f, 0, 6};
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    for (Vec3& corner : quad.corner) corner += prim.m_pos - Vec3{0, plate.look.height, 0};
    if (side == kPlateMirrored) {
        std::swap(quad.corner[0], quad.corner[1]);
        std::swap(quad.corner[2], quad.corner[3]);
    }
    quad.blend = plate.look.lights > 0 ? kAddLight : kCover;
    for (const RgbColor& light : GetLightColors(plate.look.lights)) {
        quad.color = light;
        AddQuad(prim, quad, view);
    }
}

// ---- Emblems

void FadeEmblem(Plate& emblem) {
    constexpr int kPasses = 200, kFlares = 40, kFadeOutStart = 62, kOld = 300;
    const int age = emblem.age, most = emblem.look.alpha;
    switch (emblem.look.fade) {
        case kEmblemStays: emblem.alpha = most; break;
        case kEmblemFadesIn: emblem.alpha = std::min(emblem.alpha + 10, most); break;
        case kEmblemFadesInAndOut:
            // With a highest alpha of 220, the image is full at age 22, begins to fade at age 200
            // and is gone at age 243.
            emblem.alpha = age < kPasses ? std::min(emblem.alpha + 10, most) : emblem.alpha - 5;
            break;
        case kEmblemFadesInSlowly:
            // Ignores `most`: the clamp below holds alpha at 255 from age 255 until 300, then it
            // falls to 0 at age 555.
            if (age != kOld) emblem.alpha += age < kOld ? 1 : -1;
            break;
        case kEmblemFlaresUp:
            if (age <= kFlares) break;
            // Ages 41 to 61 add 21 times 8, which is 168; the fall from age 62 uses it up at age
            // 82. The radius grows only while alpha is above 0, by about 29 in all.
            emblem.alpha += age < kFadeOutStart ? 8 : -8;
            if (emblem.alpha > 0) emblem.radius += 0.7f;
    }
    emblem.alpha = std::clamp(emblem.alpha, 0, 255);
}

void UpdateEmblem(CEffectPrim& prim) {
    auto& emblem = prim.GetState<Plate>();
    ++emblem.age;
    FadeEmblem(emblem);
    if (emblem.age % 2 == 0) Turn(emblem.angle, emblem.look.turn);
    Turn(emblem.pulse, 2.0f);
}
constexpr PrimType kEmblem{UpdateEmblem, DrawPlate, true};

}  // namespace

void ShowEmblemImage(CVexEffect& fx, const char* texture, const EmblemLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kEmblem, {texture});
    if (prim == nullptr) return;
    const bool isSized = look.scale > 0 && fx.m_params[0] > 0;
    auto& emblem = prim->GetState<Plate>();
    emblem.look = look;
    emblem.radius = isSized ? look.scale * fx.m_params[0] : look.radius;
    emblem.angle = look.angle >= 0 ? look.angle : Random(360);
}

// ---- Flames

namespace {

void UpdateFlame(CEffectPrim& prim) {
    auto& flame = prim.GetState<Plate>();
    // The remainder wraps the series: with 3 textures the pictures run 0, 1, 2, 0.
    // `m_texFrameTicks` must not be 0, or the division fails.
    if (++flame.age % prim.m_texFrameTicks == 0) flame.picture = (flame.picture + 1) % prim.GetTextureCount();
}
constexpr PrimType kFlame{UpdateFlame, DrawPlate, true};

}  // namespace

void ShowFlameColumn(CVexEffect& fx, const FlameAnimation& film) {
    constexpr float kHeight = 10, kRadius = 20;
    constexpr int kLights = 5;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kFlame, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries(film.pictures, 1, film.count);
    prim->m_texFrameTicks = film.ticks;
    // `UpdateFlame` leaves alpha and angle alone, so the values set here hold for the whole life
    // of the flame.
    prim->GetState<Plate>() = {.look = {.height = kHeight, .lights = kLights},
                               .alpha = film.alpha,
                               .angle = 135,
                               .radius = fx.m_params[0] > 0 ? fx.m_params[0] : kRadius};
}
