// Signs of a status over the owner's head.
#include <algorithm>

#include "effect/icons/icons.h"
#include "render/math3d.h"

namespace {

// Of the four parts, the first is the sign itself and the others are its echoes.
struct Sign : Billboard {
    int age = 0;
    int bob = 0;  // The phase of the movement up and down, in degrees.
};

void LeaveEchoes(std::array<Sign, 4>& signs) {
    // Goes from the last echo to the first, so that each takes the state its neighbour had before
    // this call. In the other direction the sign's own state would run through all the echoes at
    // once.
    for (std::size_t i = signs.size() - 1; i > 0; --i) {
        Sign& echo = signs[i];
        const Sign& before = signs[i - 1];
        echo.radius = before.radius + 0.5f;
        // A sign with an alpha of 200 leaves echoes of 150, 100 and 50.
        echo.alpha = std::max(before.alpha - 50, 0);
        echo.turn = before.turn;
        echo.place = before.place;
        echo.pulse = before.pulse;
    }
}

void UpdateHeadSign(CEffectPrim& prim) {
    constexpr float kHeight = 6, kBob = 3;
    auto& signs = prim.Parts<Sign>();
    Sign& sign = signs[0];
    // The echoes move up every 6 ticks and are taken before the sign moves on this tick.
    if (++sign.age % 6 == 0) LeaveEchoes(signs);
    Turn(sign.pulse, 5.0f);
    Turn(sign.bob, 1);
    // The place is worked out afresh from the prim's position, so no error builds up. The sign
    // floats 3 to 9 above it, in a cycle of 360 ticks.
    sign.place = prim.m_pos + Vec3{0, kBob * SinDeg(sign.bob) - kHeight, 0};
    // The colour set doubles as the mark of a spinning sign, so any sign given kSquareWhiteLight
    // makes a full turn every 36 ticks.
    if (sign.colors == kSquareWhiteLight) Turn(sign.turn, 10);
}
constexpr PrimType kHeadSign{UpdateHeadSign, DrawFacingSquares<Sign>, true};

}  // namespace

void ShowSignOverHead(CVexEffect& fx, const char* texture, const HeadSignLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kHeadSign, {texture});
    if (prim == nullptr) return;
    // The loop also covers the sign itself, which is therefore switched on again below.
    for (Sign& echo : prim->Parts<Sign>()) echo.isOn = look.hasEchoes;
    Sign& sign = prim->Parts<Sign>()[0];
    sign.isOn = true;
    sign.radius = look.radius;
    sign.alpha = 200;
    sign.bob = Random(360);
    sign.turn = 45;
    sign.colors = look.colors;
    sign.rainbow = look.rainbow;
    sign.isAside = look.isAside;
}

// ---- Glints that rise, fade and begin again

namespace {

struct Glint : Billboard {
    int age = 0;
};

void UpdateGlints(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    for (Glint& glint : prim.Parts<Glint>()) {
        Turn(glint.pulse, 5.0f);
        // Ten ticks of 25 bring the alpha to 250, and fifty ticks of -5 take it back to 0. The
        // glint rises only while it fades, by about 10, and then returns to the prim's height for
        // the next round.
        if (++glint.age <= kFadeInEnd) {
            glint.alpha += 25;
            continue;
        }
        glint.alpha -= 5;
        if (glint.alpha < 1) {
            glint.alpha = glint.age = 0;
            glint.place.y = prim.m_pos.y;
        }
        glint.place.y -= 0.2f;
    }
}
constexpr PrimType kGlints{UpdateGlints, DrawFacingSquares<Glint>, true};

}  // namespace

void ShowSafetyGlints(CVexEffect& fx) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kGlints, {"effect\\safeline.bmp"});
    if (prim == nullptr) return;
    for (int i = 0; i < 2; ++i) {
        Glint& glint = prim->Parts<Glint>()[i];
        glint.isOn = true;
        // Random ages keep the two glints from moving in step.
        glint.age = Random(11);
        glint.radius = static_cast<float>(5 + Random(6));
        glint.place = fx.m_pos;
        glint.turn = 45;
        glint.colors = kSquareBlueLight;
    }
}

// ---- A twinkle that stays where it began

namespace {

void UpdateTwinkle(CEffectPrim& prim) {
    Glint& twinkle = prim.Parts<Glint>()[0];
    ++twinkle.age;
    Turn(twinkle.pulse, 3.0f);
    // Adds 80 to the alpha in 20 ticks. It holds until tick 100 and loses those 80 again by tick
    // 180, well within the 299 ticks of the row.
    if (twinkle.age <= 20) twinkle.alpha += 4;
    if (twinkle.age > 100) twinkle.alpha = std::max(twinkle.alpha - 1, 0);
}
constexpr PrimType kTwinkle{UpdateTwinkle, DrawFacingSquares<Glint>};

}  // namespace

void ShowTwinkle(CVexEffect& fx) {
    constexpr float kHeight = 12, kSoundHeight = 150;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kTwinkle, {"effect\\pikapika2.bmp"});
    if (prim == nullptr) return;
    PlaySoundAtEffect(fx, 0, "_heal_effect.wav", kSoundHeight);
    Glint& twinkle = prim->Parts<Glint>()[0];
    twinkle.isOn = true;
    twinkle.radius = 10;
    twinkle.place = fx.m_pos - Vec3{0, kHeight, 0};
    twinkle.turn = Random(360);
    twinkle.pulse = static_cast<float>(Random(360));
    twinkle.colors = kSquarePaleBlueLight;
}
