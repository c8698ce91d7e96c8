// The circles that casters stand in: bands that swell outwards while they tip over, round after round.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kLastRounds = 30;  // ticks before its end in which no new round begins
constexpr int kShort = 60;       // ticks; the bands of shorter ones begin one after the other

void SwellCircle(const CEffectPrim& prim, PrimShapeBlock& block, int number) {
    const bool isLow = block.mode == kLowCircle;
    SwellBand(block,
              {.grows = 0.07f, .fullRadius = 4, .startRadius = 3.37f, .appears = isLow ? 5 : 10, .fades = 3},
              isLow ? 64 : 74, block.counter >= prim.m_duration - kLastRounds);
    RippleBand(block, BandPhase(block, number), 0.3f);
}

void UpdateCircle(CEffectPrim& prim) {
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        if (CountBlock(prim.m_shape[i])) SwellCircle(prim, prim.m_shape[i], i);
}

void UpdateBlinkingCircle(CEffectPrim& prim) {
    constexpr int kChanges = 25;
    constexpr RingPreset kColors[] = {kRingBlueLight, kRingRedLight, kRingGreenLight, kRingYellowLight};
    for (const PrimShapeBlock& block : prim.m_shape) {
        const int next = block.counter + 1;
        if (next >= 0 && next % kChanges == 0)
            prim.m_size = static_cast<float>(kColors[next / kChanges % std::size(kColors)]);
    }
    UpdateCircle(prim);
}

constexpr PrimType kCircle{UpdateCircle, DrawRings, true};
constexpr PrimType kBlinkingCircle{UpdateBlinkingCircle, DrawRings, true};

void LaunchCircle(CVexEffect& fx, const PrimType& type, int alpha, const char* texture, RingPreset color,
                  CircleKind kind) {
    constexpr int kLeastDuration = 56;
    constexpr float kRadius = 4.1f;
    constexpr int kTilt = 80;
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    const float height = kind == kHighCircle ? 25 : kind == kLowCircle ? 15 : 20;
    CEffectPrim& ring = LaunchRing(fx, type, texture, color,
                                   {{height, 180, kRadius, kTilt, alpha + 135},
                                    {height - 1, 270, kRadius, kTilt, alpha + 90},
                                    {height - 2, 0, kRadius, kTilt, alpha + 45},
                                    {height - 3, 90, kRadius, kTilt, alpha}});
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        ring.m_shape[i].mode = kind;
        if (fx.GetDuration() > kShort) continue;
        ring.m_shape[i].alpha = 0;
        ring.m_shape[i].counter = -5 * i;
    }
}

constexpr int kBright = 45, kPale = 25;

}  // namespace

void CastingCircle(CVexEffect& fx, const char* texture, RingPreset color, CircleKind kind) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchCircle(fx, kCircle, kBright, texture, color, kind);
    LaunchCircle(fx, kCircle, kPale, texture, color, kind);
}

void TwoColoredCircle(CVexEffect& fx, const char* texture, const char* paleTexture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchCircle(fx, kCircle, kBright, texture, kRingWhiteLight, kLowCircle);
    LaunchCircle(fx, kCircle, kPale, paleTexture, kRingWhiteLight, kLowCircle);
}

void BlinkingCircle(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (const int alpha : {kPale, kBright})
        LaunchCircle(fx, kBlinkingCircle, alpha, texture, kRingBlueLight, kUsualCircle);
}
