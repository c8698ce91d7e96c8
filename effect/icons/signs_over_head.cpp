// Signs of a status over the owner's head.
#include <algorithm>

#include "effect/icons/icons.h"
#include "render/math3d.h"

namespace {

void LeaveEchoes(CEffectPrim& prim) {
    for (int i = ShapeBlocks::kCount - 1; i > 0; --i) {
        PrimShapeBlock& echo = prim.m_shape[i];
        const PrimShapeBlock& before = prim.m_shape[i - 1];
        if (echo.kind == 0) continue;
        echo.radius = before.radius + 0.5f;
        echo.alpha = std::max(before.alpha - 50, 0);
        echo.arc = before.arc;
        echo.vecA = before.vecA;
        echo.point[8] = before.point[8];
    }
}

void UpdateHeadSign(CEffectPrim& prim) {
    constexpr float kHeight = 6, kBob = 3;
    PrimShapeBlock& sign = prim.m_shape[0];
    if (++sign.counter % 6 == 0) LeaveEchoes(prim);
    Turn(sign.point[8], 5.0f);
    Turn(sign.startAngle, 1);
    sign.vecA = prim.m_pos + Vec3{0, kBob * SinDeg(sign.startAngle) - kHeight, 0};
    if (sign.pointDone[2] == kSquareWhiteLight) Turn(sign.arc, 10);
}
constexpr PrimType kHeadSign{UpdateHeadSign, DrawBlockQuads, true};

}  // namespace

void HeadSign(CVexEffect& fx, const char* texture, const HeadSignLook& look) {
    constexpr float kAside = 10;
    CEffectPrim* prim = LaunchGlow(fx, 0, kHeadSign, {texture});
    if (prim == nullptr) return;
    PrimShapeBlock& sign = prim->m_shape[0];
    sign.kind = 1;
    sign.radius = look.radius;
    sign.alpha = 200;
    sign.startAngle = Random(360);
    sign.arc = 45;
    sign.pointDone[2] = look.colors;
    sign.pointDone[3] = look.rainbow;
    if (look.isAside) sign.point[9] = kAside;
    if (!look.hasEchoes) return;
    for (int i = 1; i < ShapeBlocks::kCount; ++i) prim->m_shape[i].kind = 1;
}

// ---- Glints that rise, fade and begin again

namespace {

void UpdateGlints(CEffectPrim& prim) {
    constexpr int kComes = 10;
    for (PrimShapeBlock& glint : prim.m_shape) {
        if (glint.kind != 1) continue;
        Turn(glint.point[8], 5.0f);
        if (++glint.counter <= kComes) {
            glint.alpha += 25;
            continue;
        }
        glint.alpha -= 5;
        if (glint.alpha < 1) {
            glint.alpha = glint.counter = 0;
            glint.vecA.y = prim.m_pos.y;
        }
        glint.vecA.y -= 0.2f;
    }
}
constexpr PrimType kGlints{UpdateGlints, DrawBlockQuads, true};

}  // namespace

void SafetyGlints(CVexEffect& fx) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kGlints, {"effect\\safeline.bmp"});
    if (prim == nullptr) return;
    for (int i = 0; i < 2; ++i) {
        PrimShapeBlock& glint = prim->m_shape[i];
        glint.kind = 1;
        glint.counter = Random(11);
        glint.radius = static_cast<float>(5 + Random(6));
        glint.vecA = fx.m_pos;
        glint.arc = 45;
        glint.pointDone[2] = kSquareBlueLight;
    }
}

// ---- A twinkle that stays where it began

namespace {

void UpdateTwinkle(CEffectPrim& prim) {
    PrimShapeBlock& twinkle = prim.m_shape[0];
    ++twinkle.counter;
    Turn(twinkle.point[8], 3.0f);
    if (twinkle.counter <= 20) twinkle.alpha += 4;
    if (twinkle.counter > 100) twinkle.alpha = std::max(twinkle.alpha - 1, 0);
}
constexpr PrimType kTwinkle{UpdateTwinkle, DrawBlockQuads};

}  // namespace

void Twinkle(CVexEffect& fx) {
    constexpr float kHeight = 12, kSoundHeight = 150;
    CEffectPrim* prim = LaunchGlow(fx, 0, kTwinkle, {"effect\\pikapika2.bmp"});
    if (prim == nullptr) return;
    EffectSound(fx, 0, "_heal_effect.wav", kSoundHeight);
    PrimShapeBlock& twinkle = prim->m_shape[0];
    twinkle.kind = 1;
    twinkle.radius = 10;
    twinkle.vecA = fx.m_pos - Vec3{0, kHeight, 0};
    twinkle.arc = Random(360);
    twinkle.point[8] = static_cast<float>(Random(360));
    twinkle.pointDone[2] = kSquarePaleBlueLight;
}
