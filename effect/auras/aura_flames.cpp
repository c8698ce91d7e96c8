// Flames that flare up all around the owner.
#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

namespace {

constexpr int kPictures = 5;

struct Flame {
    int age = 10;  // ticks; it flares up in its first ones
    int brightness = 0;
    int picture = 0;
    int direction = 0;  // from the middle
    float y = 0;        // from the element
};
struct Fire {
    FlameColor color = kBlueFlames;
    float size = 0;  // half the diagonal of a flame
    std::vector<std::array<Flame, 4>> flames;
};

void UpdateFlames(CEffectPrim& prim) {
    constexpr int kFlares = 10, kBrighter = 25, kPaler = 12;
    for (Flame& flame : prim.State<Fire>().flames | std::views::join) {
        if (++flame.age < kFlares) {
            flame.brightness += kBrighter;
        } else if ((flame.brightness -= kPaler) < kPaler) {
            flame.age = flame.brightness = 0;
            flame.direction = Random(360);
            flame.picture = Random(kPictures);
            flame.y = static_cast<float>(-Random(8) - 3);
        }
    }
}

// ---- Drawing

struct FlameLayer {
    float larger;
    RgbColor color;
};
constexpr FlameLayer kLayers[][3] = {
    // by `FlameColor`; those of the small ones glow in three
    {{1, {100, 100, 255}}, {1.2f, {0, 0, 120}}, {2, {0, 0, 120}}},
    {{1, {90, 90, 80}}, {1.2f, {60, 60, 50}}, {2, {30, 30, 20}}},
    {{1, {255, 100, 100}}, {1.2f, {120, 0, 0}}, {2, {120, 0, 0}}},
};
constexpr RgbColor kLargeColors[] = {{100, 100, 255}, {90, 90, 80}, {255, 20, 20}};

// They lean towards the middle: the pictures are drawn for one side.
bool IsMirrored(const Flame& flame, int yaw) {
    constexpr int kLeft = -80, kRight = 70, kRound = 270;
    const int way = flame.direction - yaw;
    const bool isInFront = (way > kLeft && way < kRight) || way < -kRound || way > kRound;
    const bool isDrawnForRight = flame.picture == 0 || flame.picture == 2;
    return isInFront != isDrawnForRight;
}

void AddFlames(const CEffectPrim& prim, const std::array<Flame, 4>& flames, float size, const RgbColor& color,
               int mostAlpha, const Matrix& view) {
    constexpr float kAway = 4;
    const MoteSquare square(prim, view, size);
    const int yaw = GetCameraAngles().yaw;
    for (const Flame& flame : flames) {
        const Vec3 place{kAway * CosDeg(flame.direction), flame.y, kAway * SinDeg(flame.direction)};
        square.Add(place, std::min(flame.brightness, mostAlpha), color, flame.picture,
                   IsMirrored(flame, yaw));
    }
}

void DrawLargeFlames(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFull = 255;
    const auto& fire = prim.State<Fire>();
    for (const auto& four : fire.flames)
        AddFlames(prim, four, fire.size, kLargeColors[fire.color], kFull, view);
}
void DrawSmallFlames(CEffectPrim& prim, const Matrix& view) {
    const auto& fire = prim.State<Fire>();
    for (const auto& four : fire.flames)
        for (const auto& [larger, color] : kLayers[fire.color])
            AddFlames(prim, four, fire.size * larger, color, prim.m_frame, view);
}
constexpr PrimType kLargeFlames{UpdateFlames, DrawLargeFlames, true};
constexpr PrimType kSmallFlames{UpdateFlames, DrawSmallFlames, true};

void LaunchFlames(CVexEffect& fx, const PrimType& type, int fours, FlameColor color, float size,
                  int firstBrightness, int brighter) {
    CEffectPrim* prim = LaunchGlow(fx, 0, type, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries("effect\\super%d.bmp", 1, kPictures);
    auto& fire = prim->State<Fire>();
    fire.color = color;
    fire.size = size;
    fire.flames.resize(fours);
    for (auto& four : fire.flames) {
        for (int brightness = firstBrightness; Flame & flame : four) {
            flame.brightness = brightness;
            brightness += brighter;
            flame.picture = Random(kPictures);
            flame.direction = Random(360);
            flame.y = static_cast<float>(-Random(10));
        }
    }
}

}  // namespace

void AuraFlames(CVexEffect& fx, int fours, FlameColor color) {
    LaunchFlames(fx, kLargeFlames, fours, color, 3.5f, 70, 60);
}
void SmallAuraFlames(CVexEffect& fx, int fours, FlameColor color) {
    LaunchFlames(fx, kSmallFlames, fours, color, 2, 40, 40);
}
