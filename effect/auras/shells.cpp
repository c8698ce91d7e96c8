// Shells of light in front of the owner. They turn with the owner.
#include <algorithm>

#include "effect/auras/auras.h"
#include "effect/billboards.h"
#include "render/math3d.h"

// Builds see-through shells in front of an effect's owner out of flat quads. The Show functions
// launch a primitive and set what it starts with; after that its update step changes heading and
// alpha in the primitive's state, and its draw step reads them to place the quads. The heading
// found here steers them all: the owner's rotation plus 270 degrees, so 0 gives 270 and 90 gives
// 0, or plain 0 without an owner. The y axis points down, so heights are subtracted.
int GetOwnerHeading(const CEffectPrim& prim) {
    constexpr int kFromFacing = 270;
    const CAbleToMakeEffect* owner = prim.m_master->m_owner;
    return owner != nullptr ? (static_cast<int>(owner->m_rotation) + kFromFacing) % 360 : 0;
}

namespace {

Vec3 GetHeadingVector(int heading) { return {CosDeg(heading), 0, SinDeg(heading)}; }

// ---- A guard of three by five tiles, in three layers

struct Guard {
    float radius = 0;  // Also the height of the guard's centre.
    bool turns = false;
    int heading = 0;
    int alpha = 0;
    float lift = 0;  // How far the outer layer has moved away from the others.
};

void UpdateGuard(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 9, kFadeOutStart = 26, kBright = 100, kTurn = 10;
    auto& guard = prim.GetState<Guard>();
    // A turning guard takes the owner's heading in frame 0 only and then spins by itself. Any
    // other guard follows the owner in every update.
    if (!guard.turns || prim.m_frame == 0)
        guard.heading = GetOwnerHeading(prim);
    else
        Turn(guard.heading, kTurn);
    if (prim.m_frame < kFadeInEnd) guard.alpha = std::min(guard.alpha + 20, kBright);
    if (prim.m_frame < kFadeOutStart) return;
    guard.lift += 0.1f;
    // From frame 26 on, alpha falls by 6 per update, so a full 100 is used up after 17 updates.
    guard.alpha = std::max(guard.alpha - 6, 0);
}

struct GuardLayer {
    float away, higher;
    RgbColor color;
    QuadBlend blend;
    int texture;
};

// Adds one tile of the guard. The tiles lie on an imaginary sphere around the owner, this one at the given
// longitude and latitude.
void AddTile(const CEffectPrim& prim, const Guard& guard, int longitude, int latitude,
             const GuardLayer& layer, const Matrix& view) {
    // The upper and lower rows run round a smaller circle than the middle one (cosine of 45
    // degrees, about 0.7), so their tiles are smaller too.
    const float halfSize = latitude == 0 ? 3 : 2;
    const Vec3 out = GetHeadingVector(longitude) * CosDeg(latitude) + Vec3{0, SinDeg(latitude), 0};
    // `out`, `side` and `up` are at right angles to each other, so the tile touches the sphere
    // with its middle.
    const Vec3 side = Vec3{SinDeg(longitude), 0, -CosDeg(longitude)} * halfSize;
    const Vec3 up =
        (GetHeadingVector(longitude) * -SinDeg(latitude) + Vec3{0, CosDeg(latitude), 0}) * halfSize;
    const Vec3 middle = out * (guard.radius + layer.away) - Vec3{0, guard.radius + layer.higher, 0};
    // A green below 255 marks the orange guard, see ShowGuardShell, and overrides the colour of
    // every layer.
    AddQuad(prim,
            {.corner = {middle + side + up, middle - side + up, middle - side - up, middle + side - up},
             .alpha = guard.alpha,
             .color = prim.m_green < 255 ? RgbColor{255, 155, 0} : layer.color,
             .blend = layer.blend,
             .texture = layer.texture},
            view);
}

void DrawGuard(CEffectPrim& prim, const Matrix& view) {
    const auto& guard = prim.GetState<Guard>();
    if (guard.alpha <= 0) return;
    // Only the last layer contains `lift`, so the guard comes apart while it fades. Fifteen tiles
    // in three layers make 45 quads.
    const GuardLayer kLayers[] = {{0, 2, {205, 255, 205}, kAddLight, 0},
                                  {0.2f, 0, {155, 255, 155}, kAddLight, 0},
                                  {0.4f + guard.lift, 0, {225, 255, 225}, kCover, 1}};
    for (int latitude = -45; latitude <= 45; latitude += 45)
        for (int way = -90; way <= 90; way += 45)
            for (const GuardLayer& layer : kLayers)
                AddTile(prim, guard, guard.heading + way, latitude, layer, view);
}
constexpr PrimType kGuard{UpdateGuard, DrawGuard, true};

}  // namespace

void ShowGuardShell(CVexEffect& fx, const GuardShellLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kGuard, {look.texture, look.outerTexture});
    if (prim == nullptr) return;
    if (look.isOrange) prim->m_green = 155;
    // Whatever is not named here goes back to its default, so the guard starts with alpha 0 and
    // fades in.
    prim->GetState<Guard>() = {.radius = look.radius, .turns = look.turns};
}

// ---- Half a sphere

namespace {

constexpr float kRadius = 8, kAhead = 5;

struct Shell {
    int heading = 0, alpha = 0;
};

// The template argument is the alpha at which the fade-in stops: 120 is reached after 24 updates,
// 40 after 8.
template <int kBright>
void UpdateShell(CEffectPrim& prim) {
    auto& shell = prim.GetState<Shell>();
    shell.heading = GetOwnerHeading(prim);
    shell.alpha = std::min(shell.alpha + 5, kBright);
}

void DrawSphere(CEffectPrim& prim, const Matrix& view) {
    constexpr int kStep = 18;
    const auto& shell = prim.GetState<Shell>();
    // Latitude 0 is the lowest point, at y = 0, and 180 the top, at y = -16. The radius is 0 at
    // both, so the quads there shrink to triangles.
    const auto place = [&](int longitude, int latitude) {
        return GetHeadingVector(shell.heading) * kAhead +
               GetHeadingVector(longitude) * (kRadius * SinDeg(latitude)) +
               Vec3{0, kRadius * CosDeg(latitude) - kRadius, 0};
    };
    for (int latitude = 0; latitude < 180; latitude += kStep) {
        for (int longitude = shell.heading - 90; longitude < shell.heading + 90; longitude += kStep) {
            AddQuad(
                prim,
                {.corner = {place(longitude, latitude), place(longitude + kStep, latitude),
                            place(longitude + kStep, latitude + kStep), place(longitude, latitude + kStep)},
                 .alpha = shell.alpha,
                 .color = {250, 250, 255},
                 .blend = kCover},
                view);
        }
    }
}
constexpr PrimType kSphere{UpdateShell<120>, DrawSphere, true};

// ---- Cone and clouds, made of bands between two upright circles

struct UprightCircle {
    float radius, ahead;
};

// `turn` is the angle at which the texture begins.
void AddUprightBand(const CEffectPrim& prim, const Shell& shell, int turn, const UprightCircle& inner,
                    const UprightCircle& outer, const Matrix& view) {
    constexpr int kSteps = 20, kStep = 18;
    const Vec3 ahead = GetHeadingVector(shell.heading), aside = GetHeadingVector(shell.heading - 90);
    // Each circle has its centre at y = -8, whatever its radius. Angle 0 is its lowest point.
    const auto place = [&](const UprightCircle& circle, int angle) {
        return ahead * circle.ahead + aside * (circle.radius * SinDeg(angle)) +
               Vec3{0, circle.radius * CosDeg(angle) - kRadius, 0};
    };
    for (int i = 0; i < kSteps; ++i) {
        const int from = turn + kStep * i, to = from + kStep;
        AddRingSegment(prim, i, shell.alpha,
                       {place(inner, from), place(inner, to), place(outer, to), place(outer, from)}, view);
    }
}

// The cone has its narrow end in front of the owner, and opens towards the back.
void DrawCone(CEffectPrim& prim, const Matrix& view) {
    // Two bands turn by one degree per frame and two stand still, so the textures slide across
    // each other.
    for (const int turn : {prim.m_frame % 360, (prim.m_frame + 45) % 360, 90, 135})
        AddUprightBand(prim, prim.GetState<Shell>(), turn, {kRadius, kAhead}, {3 * kRadius, -20 * kAhead},
                       view);
}
constexpr PrimType kCone{UpdateShell<40>, DrawCone, true};

struct Cloud : Shell {
    // In degrees. The cloud moves over half a sphere in front of the owner, from the tip (0) to the rim (90).
    int swept = 0;
};

void UpdateClouds(CEffectPrim& prim) {
    constexpr int kPale = 60, kSwept = 90, kFadeOutStart = 30, kGone = 44;
    for (Cloud& cloud : prim.Parts<Cloud>()) {
        // At 90 the band has no width left, so the cloud begins again at the tip, nearly
        // invisible, and fades in once more.
        const bool beginsAgain = cloud.swept >= kSwept;
        cloud.swept = beginsAgain ? 0 : cloud.swept + 1;
        cloud.alpha = beginsAgain ? 10 : std::min(cloud.alpha + 10, kPale);
        // This limit comes after the fade-in so that it also holds for a cloud that has just begun
        // again. It is 56 in frame 30, 16 in frame 40 and 0 from frame 44 on.
        if (prim.m_frame >= kFadeOutStart)
            cloud.alpha = std::min(cloud.alpha, std::max(4 * (kGone - prim.m_frame), 0));
        cloud.heading = GetOwnerHeading(prim);
    }
}
void DrawClouds(CEffectPrim& prim, const Matrix& view) {
    constexpr int kWidth = 10;
    // Latitude 0 gives a radius of 0 at 11 ahead, 90 gives the full radius of 8 at 3 ahead.
    const auto circle = [](int latitude) {
        return UprightCircle{kRadius * SinDeg(latitude), 3 + kRadius * CosDeg(latitude)};
    };
    for (int turn = prim.m_frame; const Cloud& cloud : prim.Parts<Cloud>()) {
        // Each visible band is drawn twice in the same place, which makes it stronger than its
        // alpha alone would.
        for (int time = 0; time < 2 && cloud.alpha > 0; ++time)
            AddUprightBand(prim, cloud, turn, circle(cloud.swept), circle(std::min(cloud.swept + kWidth, 90)),
                           view);
        turn += 45;
    }
}
constexpr PrimType kClouds{UpdateClouds, DrawClouds, true};

}  // namespace

void ShowSphereInFront(CVexEffect& fx) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kSphere, {"effect\\white02.bmp"});
    if (prim != nullptr) prim->m_renderFlags = kRenderBlended | kRenderOverlay;
}

void ShowConeInFront(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kCone, {texture});
    if (prim == nullptr) return;
    prim->m_ringColor = kRingPaleWhite;
    prim->m_renderFlags = kRenderBlended | kRenderOverlay;
}

void ShowCloudsInFront(CVexEffect& fx, const char* texture) {
    for (const int frame : {0, 4}) {
        CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, frame, kClouds, {texture});
        if (prim == nullptr) continue;
        prim->m_ringColor = kRingBlueLight;
        for (int swept = 0; Cloud & cloud : prim->Parts<Cloud>()) {
            // Staggered starts (0, 22, 44 and so on) keep the clouds of one primitive from
            // sweeping as a single band.
            cloud.swept = swept;
            swept += 22;
        }
    }
}
