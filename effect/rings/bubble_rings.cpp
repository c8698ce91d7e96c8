// Rings whose picture is a film: bubbles that rise from the ground, drift away or burn.
#include <utility>

#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kSteps = 20;
constexpr const char* kBubbles = "effect\\W_bubble%02d.tga";
constexpr int kLastBubble = 27;

int FilmPicture(const CEffectPrim& prim, int tick) { return tick % std::max(prim.TextureCount(), 1); }

// ---- Columns

constexpr Swelling kColumn{.grows = 0.07f, .fullRadius = 4, .startRadius = 3.37f, .appears = 10, .fades = 3};
constexpr Swelling kLowColumn{
    .grows = 0.07f, .fullRadius = 3.5f, .startRadius = 2.87f, .appears = 10, .fades = 3};

void UpdateColumn(CEffectPrim& prim) {
    constexpr int kLastRounds = 30;  // ticks before its end in which no new round begins
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        if (!CountBlock(block)) continue;
        SwellBand(block, kColumn, 74, block.counter >= prim.m_duration - kLastRounds);
        RippleBand(block, BandPhase(block, i), 0.3f);
    }
}

void UpdateLowColumn(CEffectPrim& prim) {
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        ++block.counter;
        SwellBand(block, kLowColumn);
        RippleBand(block, BandPhase(block, i), 0.15f);
    }
}

template <int kLift>
void DrawColumn(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.counter <= 0) continue;
        const int picture = FilmPicture(prim, block.counter);
        WalkBand(block, kSteps, kLift, [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, block.alpha, corners, view, picture);
        });
    }
}

constexpr PrimType kBubbleColumn{UpdateColumn, DrawColumn<0>, true};
constexpr PrimType kLowBubbleColumn{UpdateLowColumn, DrawColumn<-5>, true};

void LaunchBubbles(CVexEffect& fx, const PrimType& type, RingPreset color, int alpha, float radius) {
    constexpr int kTilt = 80;
    CEffectPrim& ring = LaunchRing(fx, type, nullptr, color,
                                   {{30, 180, radius, kTilt, alpha + 135},
                                    {29, 270, radius, kTilt, alpha + 90},
                                    {28, 0, radius, kTilt, alpha + 45},
                                    {27, 90, radius, kTilt, alpha}});
    ring.SetTextureSeries(kBubbles, 1, kLastBubble);
}

constexpr int kBright = 45, kPale = 25;

}  // namespace

void BubbleColumn(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchBubbles(fx, kBubbleColumn, kRingBlueLight, kBright, 4.1f);
    LaunchBubbles(fx, kBubbleColumn, kRingWhite, kPale, 4.1f);
}

void BubblesAtFeet(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (const int alpha : {kBright, kPale}) LaunchBubbles(fx, kLowBubbleColumn, kRingBlueLight, alpha, 3.5f);
}

// ---- Bubbles that drift towards the target of the effect: `vecB` is how far

namespace {

// How high the band is at its points, open at one side.
float ArcShape(int point) {
    const int fromEnd = std::min(point, 20 - point);
    return fromEnd <= 5 ? 0.4f + 0.1f * static_cast<float>(fromEnd) : 1;
}

void BeginNextRound(PrimShapeBlock& block) {
    constexpr int kLeastTilt = 41;
    block.tilt -= 20;
    block.radius -= 0.4f;
    block.alpha = block.counter = 0;
    if (block.tilt < kLeastTilt) block.kind = 0;
}

void UpdateDrifting(CEffectPrim& prim) {
    constexpr int kComes = 10, kBrightest = 250, kGrows = 16;
    bool isOver = true;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        isOver = false;
        if (!CountBlock(block)) continue;
        const int heading = block.startAngle - 15;
        block.vecB += {CosDeg(heading), 0, SinDeg(heading)};
        if (block.counter < kComes)
            block.alpha = std::min(block.alpha + 25, kBrightest);
        else if ((block.alpha -= 10) < 0)
            BeginNextRound(block);
        const float growth = block.counter < kGrows ? SinDeg(6 * block.counter) : 1;
        for (int i = 0; i <= kSteps; ++i) block.point[i] = ArcShape(i) * block.height * growth;
    }
    if (isOver) prim.End();
}

void DrawDrifting(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLags = 0.75f;  // the lower edge
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.kind != 1 || block.counter <= 0) continue;
        const int picture = FilmPicture(prim, block.counter);
        const Vec3 &drift = block.vecB, lower = drift * kLags;
        WalkBand(block, kSteps, 0, [&](int segment, const Vec3(&way)[4]) {
            AddRingSegment(prim, segment, block.alpha,
                           {way[0] - lower, way[1] - lower, way[2] - drift, way[3] - drift}, view, picture);
        });
    }
}

constexpr PrimType kDriftingBubbles{UpdateDrifting, DrawDrifting, true};

}  // namespace

void DriftingBubbles(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    FollowOwner(fx);
    const int angle = (AngleToTarget(fx) + 195) % 360;
    CEffectPrim& ring = LaunchRing(fx, kDriftingBubbles, nullptr, kRingRoseLight);
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        SetBand(ring.m_shape[i], {.height = 30,
                                  .startAngle = angle,
                                  .radius = 3 - 0.1f * static_cast<float>(i),
                                  .tilt = 70 - 5 * i,
                                  .arc = 315,
                                  .counter = -8 * i});
    ring.SetTextureSeries(kBubbles, 2, 26, 2);
}

// ---- Rings in two colours: a pale one below the other, which is so many times as bright

namespace {

void UpdateColoured(CEffectPrim& prim) {
    constexpr int kComes = 30, kGoes = 46, kBrightest = 100;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        ++block.counter;
        Turn(block.startAngle, 3);
        if (block.counter < kComes) block.alpha = std::min(block.alpha + 3, kBrightest);
        if (block.counter > prim.m_duration - kGoes) block.alpha = std::max(block.alpha - 2, 0);
        RippleBand(block, BandPhase(block, i), 0.3f);
    }
}

void DrawColoured(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFireTicks = 3;
    const auto color = static_cast<RingPreset>(prim.m_subCounter);
    const bool isFire = color == kRingRedLight;
    const int brighter = isFire || color == kRingPureBlueLight || color == kRingPureRedLight ? 3 : 2;
    for (const PrimShapeBlock& shape : std::as_const(prim.m_shape)) {
        PrimShapeBlock block = shape;
        block.radius += SinDeg(block.startAngle);
        const int picture = FilmPicture(prim, isFire ? block.counter / kFireTicks : block.counter);
        WalkBand(block, kSteps, 0, [&](int segment, const Vec3(&corners)[4]) {
            prim.m_size = kRingWhite;
            if (!isFire) AddRingSegment(prim, segment, block.alpha, corners, view, picture);
            prim.m_size = static_cast<float>(color);
            AddRingSegment(prim, segment, brighter * block.alpha, corners, view, picture);
        });
    }
}

constexpr PrimType kColouredBubbles{UpdateColoured, DrawColoured, true};

}  // namespace

void ColouredBubbles(CVexEffect& fx, RingPreset color) {
    constexpr int kLeastDuration = 120;
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav", -100);
    if (!IsAt(fx, 0)) return;
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    CEffectPrim& ring =
        LaunchRing(fx, kColouredBubbles, nullptr, kRingWhite,
                   {{23, 180, 4.3f, 75}, {23, 270, 4.3f, 63}, {23, 0, 4.3f, 52}, {23, 90, 4.3f, 40}});
    ring.m_subCounter = color;
    if (color == kRingRedLight)
        ring.SetTextureSeries("effect\\YBfire_%02d.bmp", 1, 4);
    else
        ring.SetTextureSeries(kBubbles, 1, kLastBubble);
}
