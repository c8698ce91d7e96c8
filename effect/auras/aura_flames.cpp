// Flames that flare up all around the owner. What a block means here: four flames, each with its
//   point[4 * i]        age in ticks
//   point[4 * i + 1]    brightness
//   point[4 * i + 2]    picture
//   point[4 * i + 3]    direction from the middle
#include <utility>

#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

namespace {

constexpr int kPictures = 5;

struct Flame {
    float &age, &brightness, &picture, &direction;
};
Flame FlameOf(PrimShapeBlock& block, int i) {
    float* const values = &block.point[4 * i];
    return {values[0], values[1], values[2], values[3]};
}

void UpdateFlames(CEffectPrim& prim) {
    constexpr float kFlares = 10, kBrighter = 25, kPaler = 12;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        ++block.counter;
        for (int i = 0; i < kMotes; ++i) {
            const Flame flame = FlameOf(block, i);
            if (++flame.age < kFlares) {
                flame.brightness += kBrighter;
            } else if ((flame.brightness -= kPaler) < kPaler) {
                flame.age = flame.brightness = 0;
                flame.direction = static_cast<float>(Random(360));
                flame.picture = static_cast<float>(Random(kPictures));
                MotePlace(block, i).y = static_cast<float>(-Random(8) - 3);
            }
        }
    }
}

// ---- Drawing

struct FlameLayer {
    float size;
    RgbColor color;
};
constexpr FlameLayer kLayers[][3] = {
    // by `FlameColor`; those of the small ones glow in three
    {{1, {100, 100, 255}}, {1.2f, {0, 0, 120}}, {2, {0, 0, 120}}},
    {{1, {90, 90, 80}}, {1.2f, {60, 60, 50}}, {2, {30, 30, 20}}},
    {{1, {255, 100, 100}}, {1.2f, {120, 0, 0}}, {2, {120, 0, 0}}},
};
constexpr FlameLayer kLargeLayers[] = {{1, {100, 100, 255}}, {1, {90, 90, 80}}, {1, {255, 20, 20}}};

// They lean towards the middle: the pictures are drawn for one side.
bool IsMirrored(const Flame& flame, int yaw) {
    constexpr int kLeft = -80, kRight = 70, kRound = 270;
    const int way = static_cast<int>(flame.direction) - yaw;
    const bool isInFront = (way > kLeft && way < kRight) || way < -kRound || way > kRound;
    const bool isDrawnForRight = flame.picture == 0 || flame.picture == 2;
    return isInFront != isDrawnForRight;
}

void AddFlames(const CEffectPrim& prim, PrimShapeBlock& block, const FlameLayer& layer, int mostAlpha,
               const Matrix& view) {
    constexpr float kAway = 4;
    const MoteSquare square(prim, view, block.radius * layer.size);
    const int yaw = GetCameraAngles().yaw;
    for (int i = 0; i < kMotes; ++i) {
        const Flame flame = FlameOf(block, i);
        const int direction = static_cast<int>(flame.direction);
        const Vec3 place{kAway * CosDeg(direction), MotePlace(block, i).y, kAway * SinDeg(direction)};
        square.Add(place, std::min(static_cast<int>(flame.brightness), mostAlpha), layer.color,
                   static_cast<int>(flame.picture), IsMirrored(flame, yaw));
    }
}

void DrawLargeFlames(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFull = 255;
    for (PrimShapeBlock& block : prim.m_shape)
        if (block.kind == 1) AddFlames(prim, block, kLargeLayers[block.mode], kFull, view);
}
void DrawSmallFlames(CEffectPrim& prim, const Matrix& view) {
    for (PrimShapeBlock& block : prim.m_shape)
        for (const FlameLayer& layer : kLayers[block.mode])
            if (block.kind == 1) AddFlames(prim, block, layer, block.counter, view);
}
constexpr PrimType kLargeFlames{UpdateFlames, DrawLargeFlames, true};
constexpr PrimType kSmallFlames{UpdateFlames, DrawSmallFlames, true};

void LaunchFlames(CVexEffect& fx, const PrimType& type, int blocks, FlameColor color, float radius,
                  float firstBrightness, float brighter) {
    CEffectPrim* prim = LaunchGlow(fx, 0, type, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries("effect\\super%d.bmp", 1, kPictures);
    for (int i = 0; i < blocks; ++i) {
        PrimShapeBlock& block = prim->m_shape[i];
        block.kind = 1;
        block.radius = radius;
        block.mode = color;
        for (int j = 0; j < kMotes; ++j) {
            const Flame flame = FlameOf(block, j);
            flame.age = 10;
            flame.brightness = firstBrightness + static_cast<float>(j) * brighter;
            flame.picture = static_cast<float>(Random(kPictures));
            flame.direction = static_cast<float>(Random(360));
            MotePlace(block, j).y = static_cast<float>(-Random(10));
        }
    }
}

}  // namespace

void AuraFlames(CVexEffect& fx, int blocks, FlameColor color) {
    LaunchFlames(fx, kLargeFlames, blocks, color, 3.5f, 70, 60);
}
void SmallAuraFlames(CVexEffect& fx, int blocks, FlameColor color) {
    LaunchFlames(fx, kSmallFlames, blocks, color, 2, 40, 40);
}
