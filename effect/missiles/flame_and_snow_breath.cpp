// What monsters breathe at the effect's target. A block is a flame or a flake: `startAngle` is where it
// flies, `radius` half its diagonal, `height` how far the target is.
#include <algorithm>
#include <cmath>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/lights/glints.h"
#include "effect/missiles/missiles.h"
#include "render/math3d.h"

namespace {

// Breath is aimed once, at launch, and then plays out along that line even if the target moves.
// The flames are a single block drawn as a row of ever larger glints that stand still while their
// pictures change. The snow has a block for each flake, which really travels and draws fainter
// copies behind itself. Places are worked out from the age and the aim on each draw, so the update
// functions only handle age, turning and alpha.
constexpr float kMouth = -12;

void Aim(CVexEffect& fx, PrimShapeBlock& block) {
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    // Only x and z count, so a target higher or lower than the effect is still breathed at on the
    // level.
    block.startAngle = VectorToAngle(way.x, way.z);
    block.height = std::hypot(way.x, way.z);
}

Vec3 PlaceOnWay(const PrimShapeBlock& block, float far) {
    return {CosDeg(block.startAngle) * far, kMouth, SinDeg(block.startAngle) * far};
}

// ---- Flames, ever larger, from a third of the way on

void UpdateFlames(CEffectPrim& prim) {
    constexpr int kComes = 30, kGoes = 80, kOfPicture = 4;
    PrimShapeBlock& block = prim.m_shape[0];
    const int age = ++block.counter;
    block.mode = age / kOfPicture;
    // The alpha is full after 26 ticks, and the fade from there takes 85.
    block.alpha = std::clamp(block.alpha + (age < kComes ? 10 : age > kGoes ? -3 : 0), 0, 255);
}

void DrawFlames(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 4, kLast = 17;
    const PrimShapeBlock& block = std::as_const(prim.m_shape)[0];
    for (int i = kFirst; i <= kLast; ++i) {
        const auto number = static_cast<float>(i);
        // Glint 12 sits on the target and glint 17 lies five twelfths beyond it. With a radius of
        // 12 the sizes grow from about 3.4 to 18.4. Adding `i` to the picture number makes
        // neighbours show different pictures, and the lower bound of 1 avoids a division by zero
        // when there are no textures.
        AddGlint(prim,
                 {.place = PlaceOnWay(block, block.height / 12 * number),
                  .size = number * block.radius / 14 * (number + 46) / 50,
                  .alpha = block.alpha,
                  .color = {255, 150, 150},
                  .texture = (block.mode + i) % std::max(prim.TextureCount(), 1)},
                 view);
    }
}

constexpr PrimType kFlames{UpdateFlames, DrawFlames};

// ---- Flakes. Each gets there after `mode` ticks, and flies on; `arc` is how it is turned.

void UpdateFlakes(CEffectPrim& prim) {
    constexpr int kComes = 10, kGoes = 40;
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        Turn(block.arc, 1);
        block.alpha = std::clamp(block.alpha + (age < kComes ? 25 : age > kGoes ? -5 : 0), 0, 255);
    }
}

void DrawFlakes(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[] = {{55, 55, 255}, {105, 105, 255}, {75, 75, 255}, {85, 85, 255}};
    constexpr int kCopies = 5;  // of where it was
    for (int i = 0; const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        // At `counter` equal to `mode` the flake is at the target. `mode` must not be 0;
        // `SnowBreath` sets it from 40 to 60.
        const float far = block.height * static_cast<float>(block.counter) / static_cast<float>(block.mode);
        for (int copy = 0; copy < kCopies; ++copy) {
            // The copies trail by 2 each, and the bound stops them from appearing behind the
            // mouth. At alpha 225 they have 105, 85, 65 and 45.
            AddGlint(prim,
                     {.place = PlaceOnWay(block, std::max(far - static_cast<float>(2 * copy), 0.0f)),
                      .size = block.radius,
                      .alpha = block.alpha - (copy > 0 ? 100 + 20 * copy : 0),
                      .color = kColors[i],
                      .angle = block.arc,
                      .texture = i},
                     view);
        }
        // `i` picks both colour and picture, so it has to move on once per block and not once per
        // copy.
        ++i;
    }
}

constexpr PrimType kFlakes{UpdateFlakes, DrawFlakes};

}  // namespace

void FlameBreath(CVexEffect& fx) {
    CEffectPrim* flames = LaunchGlow(fx, 0, kFlames, {});
    if (flames == nullptr) return;
    flames->SetTextureSeries("effect\\torch_red%02d.bmp", 1, 13);
    flames->m_shape[0].radius = 12;
    Aim(fx, flames->m_shape[0]);
}

void SnowBreath(CVexEffect& fx) {
    constexpr int kPuffs = 3, kAside = 20;
    for (int i = 0; i < kPuffs; ++i) {
        CEffectPrim* flakes = LaunchGlow(fx, 0, kFlakes,
                                         {"effect\\E9_snow.tga", "effect\\E9_snow01.tga",
                                          "effect\\E9_snow02.tga", "effect\\E9_snow03.tga"});
        if (flakes == nullptr) return;
        for (PrimShapeBlock& block : flakes->m_shape) {
            Aim(fx, block);
            // This must follow `Aim`, which overwrites the angle. The result lies up to 20 degrees
            // to either side.
            Turn(block.startAngle, Random(2 * kAside + 1) - kAside);
            block.radius = RandomBetween(2.5f, 4.1f);
            block.arc = Random(360);
            block.mode = 60 - Random(21);
        }
    }
}
