// Water and light that run down or up a wall. What a block means here:
//   radius, vecA.z   how wide it is, and how far behind the middle
//   height           ticks until a picture has moved by its own height; 0: it stands
#include <algorithm>
#include <cmath>
#include <utility>

#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

// ---- The water

namespace {

constexpr int kAcross = 1;  // `mode`: it stands north to south

struct FallLook {
    bool runsUp;
    QuadBlend blend;
    RgbColor color;
};

struct FallPart {
    float lower, upper;  // on the screen
    float vLower, vUpper;
    int texture;
};

void AddFallPart(const CEffectPrim& prim, const PrimShapeBlock& block, const FallPart& part,
                 const FallLook& look, const Matrix& view) {
    const float side = block.radius / 2, depth = block.vecA.z;
    PrimQuad quad{.corner = {{-side, -part.upper, depth},
                             {side, -part.upper, depth},
                             {side, -part.lower, depth},
                             {-side, -part.lower, depth}},
                  .alpha = block.alpha,
                  .color = look.color,
                  .blend = look.blend,
                  .texture = part.texture,
                  .vTop = part.vUpper,
                  .vBottom = part.vLower};
    for (Vec3& corner : quad.corner) {
        corner.y *= prim.m_height;
        if (block.mode == kAcross) std::swap(corner.x, corner.z);
    }
    AddQuad(prim, quad, view);
}

// Five pictures one above the other, of which the lowest and the highest are cut off where the fall ends.
template <const FallLook& kLook>
void DrawFall(CEffectPrim& prim, const Matrix& view) {
    constexpr int kPictures = 3, kParts = 5;
    constexpr float kPartHeight = 40;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        const int ticks = static_cast<int>(block.height);
        if (ticks == 0) {
            AddFallPart(prim, block, {0, kPartHeight, 0, 1, 0}, kLook, view);
            continue;
        }
        const int moved = block.counter / ticks % kPictures;
        const float fallen = static_cast<float>(block.counter % ticks) / static_cast<float>(ticks);
        const float cut = kLook.runsUp ? 1 - fallen : fallen;
        for (int i = 0; i < kParts; ++i) {
            const float vLower = i == 0 ? cut : 0, vUpper = i == kParts - 1 ? cut : 1;
            const float bottom = static_cast<float>(i) - cut;
            const int texture = kLook.runsUp ? i - moved + kPictures : i + moved;
            AddFallPart(prim, block,
                        {kPartHeight * (bottom + vLower), kPartHeight * (bottom + vUpper), vLower, vUpper,
                         texture % kPictures},
                        kLook, view);
        }
    }
}

void UpdateFall(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) ++block.counter;
}

constexpr FallLook kWater{false, kCover, {}}, kBlueLight{true, kAddLight, {55, 55, 255}},
    kPinkLight{true, kAddLight, {255, 55, 255}};
constexpr PrimType kWaterfall{UpdateFall, DrawFall<kWater>};
constexpr PrimType kBlueCurtain{UpdateFall, DrawFall<kBlueLight>};
constexpr PrimType kPinkCurtain{UpdateFall, DrawFall<kPinkLight>};

struct FallSize {
    int alpha;
    float width, distance;  // from one block to the next
    float ticks, faster;    // each block runs faster than the one before
};

CEffectPrim* LaunchFall(CVexEffect& fx, const PrimType& type, const char* pictures, const FallSize& size,
                        bool isAcross) {
    CEffectPrim* prim = LaunchGlow(fx, 0, type, {});
    if (prim == nullptr) return nullptr;
    prim->SetTextureSeries(pictures, 1, 3);
    prim->m_height = 1;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const auto number = static_cast<float>(i);
        PrimShapeBlock& block = prim->m_shape[i];
        block.alpha = size.alpha;
        block.radius = size.width + number;
        block.height = size.ticks - size.faster * number;
        block.vecA.z = size.distance * number - 1;
        block.mode = isAcross ? kAcross : 0;
    }
    return prim;
}

}  // namespace

// The effect's first parameter makes it lower: 20 halves it.
void Waterfall(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater) {
    constexpr float kFullHeight = 10;
    const FallSize size{
        .alpha = 80, .width = isNarrow ? 18.0f : 36.0f, .distance = 1, .ticks = 80, .faster = 13};
    CEffectPrim* prim =
        LaunchFall(fx, kWaterfall, isOtherWater ? "effect\\waterfall3%d.tga" : "effect\\waterfall1%d.tga",
                   size, isAcross);
    const float parameter = std::trunc(fx.m_params[0]);
    if (prim != nullptr && parameter > kFullHeight) prim->m_height = kFullHeight / parameter;
}

void LightCurtain(CVexEffect& fx, bool isAcross, bool isFast) {
    LaunchFall(fx, kBlueCurtain, "effect\\waterfall1%d.tga",
               {.alpha = 120,
                .width = 36,
                .distance = 0.25f,
                .ticks = isFast ? 30.0f : 80.0f,
                .faster = isFast ? 6.0f : 13.0f},
               isAcross);
}

void StandingCurtain(CVexEffect& fx) {
    LaunchFall(fx, kPinkCurtain, "effect\\alpha_down.tga",
               {.alpha = 70, .width = 36, .distance = 0.25f, .ticks = 0, .faster = 0}, false);
}

// ---- The spray at its foot

namespace {

constexpr float kSprayHeight = 8;

void PlaceDrop(const PrimShapeBlock& block, Vec3& place) {
    const int width = block.arc;
    place = {static_cast<float>(Random(width) - width / 2), static_cast<float>(Random(30)),
             static_cast<float>(Random(11) - 5)};
    if (block.mode == kAcross) std::swap(place.x, place.z);
}

void UpdateSpray(CEffectPrim& prim) {
    constexpr float kDrift = 0.01f, kRise = 0.05f;
    for (PrimShapeBlock& block : prim.m_shape) {
        WanderAll(block, 1, 1);
        for (int i = 0; i < kMotes; ++i) {
            Vec3& place = MotePlace(block, i);
            if (place.y < 0) place += GetOwnDrift(block, i) * kDrift;
            if (place.y < -kSprayHeight) PlaceDrop(block, place);
            place.y -= kRise;
        }
    }
}

void DrawSpray(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 50, kFadesFrom = 4;
    for (PrimShapeBlock& block : prim.m_shape) {
        const MoteSquare square(prim, view, block.radius);
        for (int i = 0; i < kMotes; ++i) {
            const float y = MotePlace(block, i).y + square.LowerEdge();
            const float alpha = std::min({kBright, (kFadesFrom + y) * 15 + kBright, -100 * y});
            square.Add(MotePlace(block, i), static_cast<int>(alpha), {70, 120, 100});
        }
    }
}
constexpr PrimType kSpray{UpdateSpray, DrawSpray};

}  // namespace

void WaterSpray(CVexEffect& fx, bool isAcross, bool isNarrow) {
    const bool isDrop = Random(10) == 0;
    CEffectPrim* prim =
        LaunchGlow(fx, 0, kSpray, {isDrop ? "effect\\waterp1.tga" : "effect\\freeze_a_small.bmp"});
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape) {
        block.radius = isDrop ? 7 : 4.5f;
        block.arc = isNarrow ? 23 : 45;
        block.mode = isAcross ? kAcross : 0;
        SetRandomAngles(block);
        for (int i = 0; i < kMotes; ++i) PlaceDrop(block, MotePlace(block, i));
    }
}
