// Bands around a body: ivy, rings that appear step by step, a rainbow, a glow.
#include <algorithm>

#include "effect/billboards.h"
#include "effect/ring_bands.h"
#include "effect/solids/solids.h"

// ---- Ivy

namespace {

struct Ivy : RingBand {
    float y = 0;    // Relative to the owner's position.
    int turns = 0;  // In degrees per tick.
};

// Only turns the ivy: alpha, tilt and radius stay as launched, so `ShowIvyRing` has to start with
// a visible alpha.
void UpdateIvy(CEffectPrim& prim) {
    for (Ivy& ivy : prim.Parts<Ivy>()) Turn(ivy.startAngle, ivy.turns);
}

void UpdateTumblingIvy(CEffectPrim& prim) {
    constexpr int kAppears = 25, kFades = 70;
    for (Ivy& ivy : prim.Parts<Ivy>()) {
        // Bands start with an age of zero or less, so they don't all appear at once. A band that
        // is still waiting is left alone.
        if (!AdvanceAge(ivy.age)) continue;
        // The alpha climbs to about 50 by age 25, holds until 70 and is back at 0 some 25 ticks
        // later.
        if (ivy.age <= kAppears) ivy.alpha += 2;
        if (ivy.age > kFades) ivy.alpha = std::max(ivy.alpha - 2, 0);
        Turn(ivy.tilt, 1 + Random(2));
        // One percent a tick doubles the radius in about 70 ticks: from 5 to 10 when the fading
        // begins.
        ivy.radius *= 1.01f;
        Turn(ivy.startAngle, ivy.turns);
    }
}

// The ring is tilted about the z axis. The band stands at a right angle to the plane of the ring.
void DrawIvy(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 20;
    for (const Ivy& ivy : prim.Parts<Ivy>()) {
        const int step = ivy.arc / kSteps;
        // A step of 0 would also keep the loop below from ever ending.
        if (step <= 0 || ivy.alpha <= 0) continue;
        const float cosine = CosDeg(ivy.tilt), sine = SinDeg(ivy.tilt);
        // Half of the band's width, at a right angle to the tilted plane. The corners lie at plus
        // and minus this vector, so the band is twice `height` wide. At a tilt of 0 it points
        // straight up.
        const Vec3 half{ivy.height * sine, -ivy.height * cosine, 0};
        const auto middle = [&](int i) {
            const int angle = ivy.startAngle + i * step;
            const float x = ivy.radius * CosDeg(angle);
            return Vec3{x * cosine, x * sine + ivy.y, ivy.radius * SinDeg(angle)};
        };
        Vec3 from = middle(0);
        // The step is rounded down, so there can be more than 20 segments: an arc of 190 has steps
        // of 9 degrees and 21 segments. `std::min` makes the surplus ones repeat the last piece of
        // the texture, number 19.
        for (int i = 1; i * step <= ivy.arc; ++i) {
            const Vec3 to = middle(i);
            AddRingSegment(prim, std::min(i, kSteps) - 1, ivy.alpha,
                           {from - half, to - half, to + half, from + half}, view);
            from = to;
        }
    }
}

constexpr PrimType kIvy{UpdateIvy, DrawIvy, true};
constexpr PrimType kTumblingIvy{UpdateTumblingIvy, DrawIvy, true};

struct IvyLook {
    float least, radius, y;
    int alpha, latest;
};

// Launches 20 bands with different tilts: four in each of five `CEffectPrim` objects.
void LaunchIvy(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
               const IvyLook& look) {
    for (int lean = 0; lean < 45; lean += 9) {
        CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {texture});
        if (prim == nullptr) return;
        prim->m_ringColor = color;
        // `lean` runs from 0 to 36 in steps of 9 and `aside` from 0 to 135 in steps of 45, so the
        // tilts are spread evenly over 0 to 171 degrees, with none used twice.
        for (int aside = 0; Ivy & ivy : prim->Parts<Ivy>()) {
            ivy = {{.height = look.least + 0.2f * static_cast<float>(Random(11)),
                    .startAngle = Random(360),
                    .radius = look.radius,
                    .tilt = lean + aside,
                    .alpha = look.alpha,
                    .arc = 180 + Random(91),
                    .age = -Random(look.latest)},
                   look.y,
                   3 + Random(4)};
            aside += 45;
        }
    }
}

}  // namespace

void ShowIvyRing(CVexEffect& fx, const char* texture, RingPreset color) {
    LaunchIvy(fx, kIvy, texture, color, {4, 14, -14, 100, 1});
}
void ShowTumblingIvy(CVexEffect& fx, const char* texture) {
    // The alpha starts at 0 here because `UpdateTumblingIvy` raises it itself.
    LaunchIvy(fx, kTumblingIvy, texture, kRingPinkLight, {2, 5, -10, 0, 20});
}

// ---- Rings that appear one after the other, each wider and flatter

namespace {

void UpdateFlashBands(CEffectPrim& prim) {
    constexpr int kFades = 8;
    // The second band is the faint one: it gains 5 a tick up to 40, the first gains 10 up to 80.
    // From 0, both are full after eight ticks, just when the fading starts. At 30 a tick, the
    // first is gone after three more ticks and the second after two.
    for (bool isFaint = false; AnimatedBand & band : prim.Parts<AnimatedBand, 2>()) {
        if (band.age++ >= kFades)
            band.alpha = std::max(band.alpha - 30, 0);
        else
            band.alpha = std::min(band.alpha + (isFaint ? 5 : 10), isFaint ? 40 : 80);
        isFaint = true;
    }
}

void DrawFlashBands(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLift = 3;
    constexpr int kSteps = 20;
    for (const AnimatedBand& band : prim.Parts<AnimatedBand, 2>()) {
        if (band.alpha <= 0) continue;
        ForEachBandSegment(band, kSteps, kLift, [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, band.alpha, corners, view);
        });
    }
}

constexpr PrimType kFlashBands{UpdateFlashBands, DrawFlashBands, true};

}  // namespace

void ShowSteppingRings(CVexEffect& fx, const char* texture) {
    constexpr int kStarts = 25, kEnds = 55;
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 20, "permeter_attack.wav");
    PlaySoundAtEffect(fx, 30, "effect\\EF_MagnumBreak.wav");
    // Ten rings, at frames 27, 30 and so on up to 54.
    if (!IsWithinFrames(fx, kStarts, kEnds) || !IsFrameMultipleOf(fx, 3)) return;
    const int age = fx.GetFrame() - kStarts;
    CEffectPrim& ring = LaunchRing(fx, kFlashBands, texture, kRingWhiteLight);
    for (int i = 0; AnimatedBand & band : ring.Parts<AnimatedBand, 2>()) {
        // At frame 27 the age is 2: height 18.6, radius 5.4, tilts 66 and 58. At frame 51 it is
        // 26: height 1.8, radius 10.2, tilts 18 and 10. Each new ring also starts 18 degrees
        // further round.
        SetBand(band, {.height = 20 - 0.7f * static_cast<float>(age),
                       .startAngle = 6 * fx.GetFrame() + 9 * i - 150,
                       .radius = 5 + 0.2f * static_cast<float>(age),
                       .tilt = std::max(70 - 2 * age - 8 * i, 0)});
        // Has to follow `SetBand`, since it copies the height that was set there.
        band.heights.fill(band.height);
        ++i;
    }
}

// ---- A rainbow

namespace {

struct Arch {
    int age = 0, alpha = 0;
    int startAngle = 0;
    int yaw = 0;
};

void UpdateRainbow(CEffectPrim& prim) {
    constexpr int kFades = 180, kEnds = 360, kBrightest = 250;
    auto& arch = prim.GetState<Arch>();
    if (++arch.age > kEnds) return;
    // As positive y is down, the arch starts below the ground and turns up by a degree a tick. At
    // tick 180 it stands fully above the ground, which is also when its alpha peaks, at 180. Then
    // it sets on the other side and has faded out at tick 360.
    ++arch.startAngle;
    arch.alpha = std::clamp(arch.alpha + (arch.age <= kFades ? 1 : -1), 0, kBrightest);
}

void DrawRainbow(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kStripes[] = {{255, 0, 0}, {255, 126, 0},  {255, 255, 0}, {0, 255, 0},
                                     {0, 0, 255}, {115, 50, 200}, {255, 0, 255}};
    constexpr float kRadius = 50, kStripe = 0.05f * kRadius, kTall = 2;
    constexpr int kSteps = 20, kStep = 180 / kSteps;
    const auto& arch = prim.GetState<Arch>();
    if (arch.alpha <= 0) return;
    const auto place = [&](float radius, int i) {
        const int angle = arch.startAngle + i * kStep;
        const float flat = radius * CosDeg(angle);
        // An upright half ellipse, twice as tall as its radius: the outer edge is 50 to the side
        // and 100 high. The yaw turns its plane about the vertical axis.
        return Vec3{CosDeg(arch.yaw) * flat, kTall * radius * SinDeg(angle), SinDeg(arch.yaw) * flat};
    };
    float outer = kRadius;
    for (const RgbColor& color : kStripes) {
        // Each stripe is 2.5 wide and begins where the last one ended, so the seven reach from 50
        // in to 32.5 without gaps.
        const float inner = outer - kStripe;
        for (int i = 0; i < kSteps; ++i)
            AddColouredRingSegment(
                prim, i, arch.alpha,
                {place(outer, i), place(inner, i), place(inner, i + 1), place(outer, i + 1)}, view, kAddLight,
                color);
        outer = inner;
    }
}

constexpr PrimType kRainbow{UpdateRainbow, DrawRainbow};

}  // namespace

void ShowRainbow(CVexEffect& fx, const char* texture) {
    // The camera's yaw is read once, at the launch, so the rainbow stays where it is when the
    // camera turns later.
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kRainbow, {texture}))
        prim->GetState<Arch>().yaw = GetCameraAngles().yaw;
}

// ---- A glow that appears late

namespace {

void UpdateGlowBand(CEffectPrim& prim) {
    constexpr int kBrightest = 100;
    int& alpha = prim.GetState<AnimatedBand>().alpha;
    alpha = std::min(alpha + 10, kBrightest);
}

void DrawGlowBand(CEffectPrim& prim, const Matrix& view) {
    // If the segment number is 101, `AddRingSegment` shows the middle of the texture.
    constexpr int kSteps = 20, kMiddleOfPicture = 101;
    const auto& band = prim.GetState<AnimatedBand>();
    ForEachBandSegment(band, kSteps, 0, [&](int, const Vec3(&corners)[4]) {
        AddRingSegment(prim, kMiddleOfPicture, band.alpha, corners, view);
    });
}

constexpr PrimType kGlowBand{UpdateGlowBand, DrawGlowBand, true};

}  // namespace

void ShowLateGlow(CVexEffect& fx, const char* texture) {
    constexpr int kStartFrame = 100;
    constexpr float kRadius = 8, kAboveGround = 10;
    if (!IsAtFrame(fx, kStartFrame)) return;
    FollowOwner(fx);
    auto& glow = LaunchRing(fx, kGlowBand, texture, kRingWhiteLight).GetState<AnimatedBand>();
    SetBand(glow, {.radius = kRadius, .tilt = 0});
    glow.heights.fill(kRadius);
    // Negative y is up. The lift is a subtraction from the current position, so it may run only
    // once, which the test of the frame ensures, and it must come after `FollowOwner`.
    fx.m_pos.y -= kAboveGround;
}
