// Flames and snow that monsters breathe at the effect's target.
#include <algorithm>
#include <cmath>

#include "effect/billboards.h"
#include "effect/lights/glints.h"
#include "effect/projectiles/projectiles.h"
#include "render/math3d.h"

namespace {

constexpr float kMouth = -12;

// Shared by the flames, which have one for the whole primitive, and by the snowflakes, which have
// one each. The alpha starts at 0, so both fade in.
struct Breath {
    int age = 0, alpha = 0;
    int heading = 0;
    float distance = 0;  // To the target.
};

// Stores the direction and the distance on the ground, without the difference in height. It is
// called only at launch, so the breath does not follow a target that moves later.
void AimBreath(CVexEffect& fx, Breath& breath) {
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    breath.heading = VectorToAngle(way.x, way.z);
    breath.distance = std::hypot(way.x, way.z);
}

// The point is relative to the effect and stays at the height of the mouth. With `far` equal to
// the breath's distance it is above or below the target, as exactly as a heading in whole degrees
// allows.
Vec3 GetPointAlongBreath(const Breath& breath, float far) {
    return {CosDeg(breath.heading) * far, kMouth, SinDeg(breath.heading) * far};
}

// ---- Flames, which begin at a third of the way and get larger with the distance

void UpdateFlames(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 30, kFadeOutStart = 80;
    auto& flames = prim.GetState<Breath>();
    const int age = ++flames.age;
    // The alpha gains 10 per tick and is full at age 26. It stays so up to age 80, then loses 3
    // per tick and is 0 at age 165.
    flames.alpha = std::clamp(flames.alpha + (age < kFadeInEnd ? 10 : age > kFadeOutStart ? -3 : 0), 0, 255);
}

void DrawFlames(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 4, kLast = 17, kOfPicture = 4;
    constexpr float kSize = 12;
    const auto& flames = prim.GetState<Breath>();
    // Flame i is at i twelfths of the distance: 4 at a third of the way, 12 at the target, 17
    // beyond it.
    for (int i = kFirst; i <= kLast; ++i) {
        const auto number = static_cast<float>(i);
        // The size grows faster than the distance, from about 3.4 for flame 4 to about 18.4 for
        // flame 17. Adding i to the picture number lets neighboring flames show different
        // pictures, and the lower limit of 1 avoids a division by zero when there are no textures.
        AddGlint(prim,
                 {.place = GetPointAlongBreath(flames, flames.distance / 12 * number),
                  .size = number * kSize / 14 * (number + 46) / 50,
                  .alpha = flames.alpha,
                  .color = {255, 150, 150},
                  .texture = (flames.age / kOfPicture + i) % std::max(prim.GetTextureCount(), 1)},
                 view);
    }
}

constexpr PrimType kFlames{UpdateFlames, DrawFlames};

// ---- Snowflakes, which fly on beyond the target

struct Flake : Breath {
    int getsThereAt = 0;  // The age at which the flake reaches the target, in ticks.
    float radius = 0;     // Half of the diagonal.
    int turn = 0;
};

void UpdateFlakes(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 40;
    for (Flake& flake : prim.Parts<Flake>()) {
        const int age = ++flake.age;
        Turn(flake.turn, 1);
        // Nine steps of 25 bring the alpha to 225. It stays there through age 40 and is 0 again at
        // age 85.
        flake.alpha = std::clamp(flake.alpha + (age < kFadeInEnd      ? 25
                                                : age > kFadeOutStart ? -5
                                                                      : 0),
                                 0, 255);
    }
}

void DrawFlakes(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[] = {{55, 55, 255}, {105, 105, 255}, {75, 75, 255}, {85, 85, 255}};
    constexpr int kCopies = 5;  // The flake itself and the copies of its trail.
    // The index picks both the color and the texture, so there must be no more flakes than entries
    // in kColors.
    for (int i = 0; const Flake& flake : prim.Parts<Flake>()) {
        // Not limited to the distance: a flake with getsThereAt = 50 is halfway at age 25 and half
        // as far again beyond the target at age 75. getsThereAt must not be 0.
        const float far =
            flake.distance * static_cast<float>(flake.age) / static_cast<float>(flake.getsThereAt);
        for (int copy = 0; copy < kCopies; ++copy) {
            // Each copy is 2 units behind the one before, but not behind the mouth. At alpha 225
            // the copies have 105, 85, 65 and 45.
            AddGlint(prim,
                     {.place = GetPointAlongBreath(flake, std::max(far - static_cast<float>(2 * copy), 0.0f)),
                      .size = flake.radius,
                      .alpha = flake.alpha - (copy > 0 ? 100 + 20 * copy : 0),
                      .color = kColors[i],
                      .angle = flake.turn,
                      .texture = i},
                     view);
        }
        ++i;
    }
}

constexpr PrimType kFlakes{UpdateFlakes, DrawFlakes};

}  // namespace

void ShowFlameBreath(CVexEffect& fx) {
    CEffectPrim* flames = LaunchOnOwnerAtFrame(fx, 0, kFlames, {});
    // Null means that nothing was launched in this call, so there is no state to fill.
    if (flames == nullptr) return;
    flames->SetTextureSeries("effect\\torch_red%02d.bmp", 1, 13);
    AimBreath(fx, flames->GetState<Breath>());
}

void ShowSnowBreath(CVexEffect& fx) {
    constexpr int kPuffs = 3, kAside = 20;
    for (int i = 0; i < kPuffs; ++i) {
        CEffectPrim* flakes = LaunchOnOwnerAtFrame(fx, 0, kFlakes,
                                                   {"effect\\E9_snow.tga", "effect\\E9_snow01.tga",
                                                    "effect\\E9_snow02.tga", "effect\\E9_snow03.tga"});
        if (flakes == nullptr) return;
        for (Flake& flake : flakes->Parts<Flake>()) {
            AimBreath(fx, flake);
            // Has to follow AimBreath, which overwrites the heading. Each flake gets its own
            // deviation, which spreads the puff into a cone.
            Turn(flake.heading, Random(2 * kAside + 1) - kAside);
            flake.radius = RandomBetween(2.5f, 4.1f);
            flake.turn = Random(360);
            flake.getsThereAt = 60 - Random(21);
        }
    }
}
