// Water and light that run down or up a wall.
#include <algorithm>
#include <cmath>
#include <utility>

#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

// ---- The water

namespace {

struct Fall {
    int alpha = 0;
    // If true, the wall runs from north to south. If false, it runs from west to east.
    bool isAcross = false;
    float height = 1;  // 1 is the usual height, 0.5 is half of it.
    struct Sheet {
        float width = 0, depth = 0;  // `depth` is the distance behind the fall's centre.
        // The ticks in which a texture moves by its own height. 0: it doesn't move.
        int ticks = 0;
    } sheets[4];
};

struct FallLook {
    bool runsUp;
    QuadBlend blend;
    RgbColor color;
};

struct FallPart {
    float lower, upper;  // Heights above `CEffectPrim::m_pos`.
    float vLower, vUpper;
    int texture;
};

void AddFallPart(const CEffectPrim& prim, const Fall& fall, const Fall::Sheet& sheet, const FallPart& part,
                 const FallLook& look, const Matrix& view) {
    const float side = sheet.width / 2;
    PrimQuad quad{.corner = {{-side, -part.upper, sheet.depth},
                             {side, -part.upper, sheet.depth},
                             {side, -part.lower, sheet.depth},
                             {-side, -part.lower, sheet.depth}},
                  .alpha = fall.alpha,
                  .color = look.color,
                  .blend = look.blend,
                  .texture = part.texture,
                  .vTop = part.vUpper,
                  .vBottom = part.vLower};
    for (Vec3& corner : quad.corner) {
        corner.y *= fall.height;
        if (fall.isAcross) std::swap(corner.x, corner.z);
    }
    AddQuad(prim, quad, view);
}

// Draws five textures, one above the other. The lowest and the highest are cut off at the ends of the fall.
template <const FallLook& kLook>
void DrawFall(CEffectPrim& prim, const Matrix& view) {
    constexpr int kPictures = 3, kParts = 5;
    constexpr float kPartHeight = 40;
    const auto& fall = prim.GetState<Fall>();
    for (const Fall::Sheet& sheet : fall.sheets) {
        const int ticks = sheet.ticks;
        if (ticks == 0) {
            AddFallPart(prim, fall, sheet, {0, kPartHeight, 0, 1, 0}, kLook, view);
            continue;
        }
        const int moved = prim.m_frame / ticks % kPictures;
        const float fallen = static_cast<float>(prim.m_frame % ticks) / static_cast<float>(ticks);
        const float cut = kLook.runsUp ? 1 - fallen : fallen;
        for (int i = 0; i < kParts; ++i) {
            const float vLower = i == 0 ? cut : 0, vUpper = i == kParts - 1 ? cut : 1;
            const float bottom = static_cast<float>(i) - cut;
            const int texture = kLook.runsUp ? i - moved + kPictures : i + moved;
            AddFallPart(prim, fall, sheet,
                        {kPartHeight * (bottom + vLower), kPartHeight * (bottom + vUpper), vLower, vUpper,
                         texture % kPictures},
                        kLook, view);
        }
    }
}

constexpr FallLook kWater{false, kCover, {}}, kBlueLight{true, kAddLight, {55, 55, 255}},
    kPinkLight{true, kAddLight, {255, 55, 255}};
constexpr PrimType kWaterfall{nullptr, DrawFall<kWater>};
constexpr PrimType kBlueCurtain{nullptr, DrawFall<kBlueLight>};
constexpr PrimType kPinkCurtain{nullptr, DrawFall<kPinkLight>};

struct FallSize {
    int alpha;
    float width, distance;  // `distance` is from one sheet to the next.
    // `ticks` is the time in which the texture of the first sheet moves by its own height. Each further sheet
    // takes `faster` ticks less.
    int ticks, faster;
};

CEffectPrim* LaunchFall(CVexEffect& fx, const PrimType& type, const char* pictures, const FallSize& size,
                        bool isAcross) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {});
    if (prim == nullptr) return nullptr;
    prim->SetTextureSeries(pictures, 1, 3);
    auto& fall = prim->GetState<Fall>();
    fall.alpha = size.alpha;
    fall.isAcross = isAcross;
    for (int i = 0; Fall::Sheet & sheet : fall.sheets) {
        const auto number = static_cast<float>(i);
        sheet.width = size.width + number;
        sheet.depth = size.distance * number - 1;
        sheet.ticks = size.ticks - size.faster * i++;
    }
    return prim;
}

}  // namespace

// If the effect's first parameter is above 10, the waterfall is lower than usual: 20 gives half the height,
// 40 a quarter.
void ShowWaterfall(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater) {
    constexpr float kFullHeight = 10;
    const FallSize size{
        .alpha = 80, .width = isNarrow ? 18.0f : 36.0f, .distance = 1, .ticks = 80, .faster = 13};
    CEffectPrim* prim =
        LaunchFall(fx, kWaterfall, isOtherWater ? "effect\\waterfall3%d.tga" : "effect\\waterfall1%d.tga",
                   size, isAcross);
    const float parameter = std::trunc(fx.m_params[0]);
    if (prim != nullptr && parameter > kFullHeight) prim->GetState<Fall>().height = kFullHeight / parameter;
}

void ShowLightCurtain(CVexEffect& fx, bool isAcross, bool isFast) {
    LaunchFall(
        fx, kBlueCurtain, "effect\\waterfall1%d.tga",
        {.alpha = 120, .width = 36, .distance = 0.25f, .ticks = isFast ? 30 : 80, .faster = isFast ? 6 : 13},
        isAcross);
}

void ShowStandingCurtain(CVexEffect& fx) {
    LaunchFall(fx, kPinkCurtain, "effect\\alpha_down.tga",
               {.alpha = 70, .width = 36, .distance = 0.25f, .ticks = 0, .faster = 0}, false);
}

// ---- The spray at the foot of a waterfall

namespace {

struct Spray : Swarm<Mote> {
    int width = 0;
    bool isAcross = false;

    void Place(Mote& drop) const {
        drop.place = {static_cast<float>(Random(width) - width / 2), static_cast<float>(Random(30)),
                      static_cast<float>(Random(11) - 5)};
        if (isAcross) std::swap(drop.place.x, drop.place.z);
    }
};

void UpdateSpray(CEffectPrim& prim) {
    constexpr float kDrift = 0.01f, kRise = 0.05f, kHeight = 8;
    auto& spray = prim.GetState<Spray>();
    const auto step = [&](Mote& drop, const Vec3& drift) {
        if (drop.place.y < 0) drop.place += drift * kDrift;
        if (drop.place.y < -kHeight) spray.Place(drop);
        drop.place.y -= kRise;
    };
    MoveMotes(spray, step, 1, 1);
}

void DrawSpray(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 50, kFadesFrom = 4;
    DrawMotes(prim, prim.GetState<Spray>(), view, [](const Mote&, float y) {
        return std::min({kBright, (kFadesFrom + y) * 15 + kBright, -100 * y});
    });
}
constexpr PrimType kSpray{UpdateSpray, DrawSpray};

}  // namespace

void ShowWaterSpray(CVexEffect& fx, bool isAcross, bool isNarrow) {
    const bool isDrop = Random(10) == 0;
    CEffectPrim* prim =
        LaunchOnOwnerAtFrame(fx, 0, kSpray, {isDrop ? "effect\\waterp1.tga" : "effect\\freeze_a_small.bmp"});
    if (prim == nullptr) return;
    prim->SetColor({70, 120, 100});
    auto& spray = prim->GetState<Spray>();
    spray.size = isDrop ? 7 : 4.5f;
    spray.width = isNarrow ? 23 : 45;
    spray.isAcross = isAcross;
    for (auto& four : spray.motes) {
        SetRandomAngles(four);
        for (Mote& drop : four) spray.Place(drop);
    }
}
