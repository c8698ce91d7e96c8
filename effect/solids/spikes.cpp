// Spikes of stone and ice that shoot up from the ground.
#include <algorithm>
#include <iterator>

#include "effect/solids/solids.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"

namespace {

// ---- Movement and drawing

struct Spike {
    // `DrawSpike` reads these two; the fields below steer `UpdateSpike`.
    float halfBase = 0, height = 0;
    int stops = 0;          // The tick in which the spike has risen and stops.
    bool sinks = false;     // The spike sinks before its end, instead of fading out.
    bool flickers = false;  // Flickers in blue.
};

void UpdateSpike(CEffectPrim& prim) {
    constexpr int kSinkTicks = 30;
    constexpr float kSinkSpeed = -1, kSinkAccel = -0.01f;
    const auto& spike = prim.GetState<Spike>();
    prim.FollowMaster();
    prim.StepSpeed();
    prim.MoveAhead(prim.m_speed);
    // Comes after the move, so the spike still moves in the tick `stops` and rests from the next
    // one. The sinking below sets a new speed later.
    if (prim.m_frame == spike.stops) prim.m_speed = prim.m_accel = 0;
    if (spike.flickers) prim.SetColor({40 + Random(11), 40 + Random(11), 255});
    // A sinking spike skips `UpdateAlpha`, so the fade that `LaunchSpike` prepares isn't carried
    // out for it. The negative speed pulls it back along the line on which it rose.
    if (!spike.sinks) {
        prim.UpdateAlpha();
    } else if (prim.m_frame == prim.m_duration - kSinkTicks) {
        prim.m_speed = kSinkSpeed;
        prim.m_accel = kSinkAccel;
    }
}

// Draws a pyramid. Each side shows another fifth of the texture.
void DrawSpike(CEffectPrim& prim, const Matrix& view) {
    constexpr float kSideU = 0.2f;
    // The base lies around the origin and the tip on the z axis. `m_dirMatrix` then turns z into
    // the direction in which the spike moves.
    constexpr Vec3 kBase[] = {{-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}};
    const auto place = [&](const Vec3& corner) {
        Vec3 point;
        point.Transform(corner, prim.m_dirMatrix);
        return point + prim.m_pos;
    };
    const auto& spike = prim.GetState<Spike>();
    const Vec3 top = place({0, 0, spike.height});
    for (int side = 0; side < 4; ++side) {
        const float u = kSideU * static_cast<float>(side);
        // The tip is given twice, which makes the quad a triangle. The `% 4` joins the last side
        // to the first corner; that side uses u from 0.6 to 0.8.
        AddPlainQuad(prim,
                     {{place(kBase[side] * spike.halfBase), u, 1},
                      {place(kBase[(side + 1) % 4] * spike.halfBase), u + kSideU, 1},
                      {top, u, 0},
                      {top, u, 0}},
                     prim.m_argb, prim.GetTexture(0), view);
    }
}

constexpr PrimType kSpike{UpdateSpike, DrawSpike};

// The spike trembles up and down, then sinks back.
void UpdateTremblingSpike(CEffectPrim& prim) {
    constexpr int kTrembles = 550, kRhythm = 6;
    constexpr float kPush = 1.18f, kPushAccel = 0.01f, kSlip = -1.2f;
    prim.FollowMaster();
    const int beat = prim.m_frame % kRhythm;
    // Frame 550 needs its own test, because 550 % 6 is 4 and the slip would otherwise not be set
    // there.
    if (prim.m_frame == kTrembles || (prim.m_frame < kTrembles && beat == 2)) {
        prim.m_speed = kSlip;
        prim.m_accel = 0;
    } else if (prim.m_frame < kTrembles && beat == 5) {
        prim.m_speed = kPush;
        prim.m_accel = kPushAccel;
    }
    prim.StepSpeed();
    prim.MoveAhead(prim.m_speed);
    prim.UpdateAlpha();
}

constexpr PrimType kTremblingSpike{UpdateTremblingSpike, DrawSpike};

// ---- Launching

struct SpikeLook {
    int ticks;
    Vec3 start;  // Below the ground.
    float halfBase, height;
    int yaw, pitch;
    float speed, accel;
    int stops;  // The spike stops after this many ticks.
    float alpha = 254;
};

// Leaves `sinks` and `flickers` false; callers that want them set them on the returned primitive.
CEffectPrim& LaunchSpike(CVexEffect& fx, const char* texture, const SpikeLook& look,
                         const PrimType& type = kSpike) {
    CEffectPrim& spike = LaunchPrim(fx, type);
    spike.m_duration = look.ticks;
    spike.GetState<Spike>() = {look.halfBase, look.height, look.stops};
    spike.m_offset = look.start;
    spike.m_yaw = static_cast<float>(look.yaw);
    spike.m_pitch = static_cast<float>(look.pitch);
    // Must follow yaw and pitch, since the spike is drawn with the direction computed here.
    spike.UpdateDirectionPitchFirst();
    spike.m_speed = look.speed;
    spike.m_accel = look.accel;
    spike.m_alpha = look.alpha;
    spike.FadeOut(10);
    spike.SetTexture(texture);
    return spike;
}

// The point lies exactly on the circle, not inside it. Positive y is down, so `depth` puts it
// below the ground: angle 0 gives {0, depth, -radius}.
Vec3 GetRandomPointAround(float radius, float depth) {
    const int angle = Random(360);
    return {radius * SinDeg(angle), depth, -radius * CosDeg(angle)};
}

// With this speed and acceleration, a spike shoots up, slows down, and comes to rest after half of
// `kRiseTicks`.
constexpr int kRiseTicks = 40;
// 3 / 40 * -2 is -0.15 per tick, so the speed reaches 0 after 20 ticks and about 28.5 units. That
// is why many callers start 30 deep and pass 20 for `stops`: with a later stop the speed would
// turn negative and the spike would go back down.
constexpr float kRiseSpeed = 3, kRiseAccel = kRiseSpeed / kRiseTicks * -2;

void ShakeCameraBriefly() { Ask(kModeShakeCamera, kShortShake); }

}  // namespace

// ---- Bursts

void ShowSpikeBurst(CVexEffect& fx, const char* texture) {
    constexpr int kTicks = 240, kFullTurn = 360;
    if (!IsAtFrame(fx, 0)) return;
    ShakeCameraBriefly();
    CEffectPrim& middle = LaunchSpike(
        fx, texture,
        {kTicks, {0, 10, 0}, RandomHundredths(300, 50), 18, Random(360), 80 + Random(20), 1, 0.01f, 15, 250});
    middle.m_later = {12, -1.2f};
    for (int turn = 60; turn <= kFullTurn; turn += 60) {
        const int yaw = std::min(Random(turn) + turn - 60, kFullTurn);
        // Six spikes around the middle one. They are 20 high and start 20 deep, so their tips
        // begin about level with the ground and a few quick ticks push them out.
        LaunchSpike(fx, texture,
                    {kTicks, GetRandomPointAround(3.5f, 20), RandomHundredths(400, 100), 20, yaw, 100, 1.5f,
                     0, 2, 250});
    }
}

void ShowSpikeField(CVexEffect& fx) {
    constexpr float kSteps[] = {-10, -5, 0, 5, 10};
    // Before the frame test, so the field stays with its owner on every tick.
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\wizard_earthspike.wav");
    ShakeCameraAtFrame(fx, 0);
    // Must come before the launches, which read the duration. The 250 from row 142 becomes 300,
    // and the spikes last between 290 and 319 ticks, so they don't all sink at once.
    fx.SetDuration(fx.GetDuration() + 50);
    for (const float z : kSteps) {
        for (const float x : kSteps) {
            CEffectPrim& spike = LaunchSpike(fx, kStone,
                                             {fx.GetDuration() - 10 + Random(30),
                                              {x, 10, z},
                                              RandomHundredths(300, 50),
                                              9 + RandomTenths(1, 60),
                                              Random(360),
                                              80 + Random(20),
                                              1,
                                              0.01f,
                                              14});
            // `SpikeLook` has no field for this, so it is set after the launch.
            spike.GetState<Spike>().sinks = true;
            spike.m_later = {11, -1.2f};
        }
    }
}

void ShowTremblingSpikes(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    ShakeCameraBriefly();
    // All four start at the same point; only their random size, yaw and pitch set them apart. They
    // last as long as the effect, which must run past frame 550 for them to sink.
    for (const char* texture : {kStone, kStone, kIce, kIce})
        LaunchSpike(fx, texture,
                    {fx.GetDuration(),
                     {0, 10, 0},
                     RandomHundredths(300, 50),
                     18,
                     Random(360),
                     60 + Random(40),
                     1,
                     0.01f,
                     15,
                     20},
                    kTremblingSpike);
}

void ShowFrostBurst(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_FrostDiver2.wav");
    for (int i = 0; i < 8; ++i)
        LaunchSpike(fx, kIce,
                    {kRiseTicks, GetRandomPointAround(RandomTenths(1, 4), 30), RandomHundredths(100, 250),
                     RandomTenths(200, 100), Random(360), 80 + Random(20), kRiseSpeed, kRiseAccel, 20, 200});
}

void ShowStormShards(CVexEffect& fx) {
    // Within these frames, the multiples of 29 are 58, 87, 116 and 145, so eight shards appear in
    // all.
    if (g_session.m_options.isMinEffect || !IsWithinFrames(fx, 31, 150) || !IsFrameMultipleOf(fx, 29)) return;
    // The later a shard starts, the shorter it lasts: 157 ticks from frame 58, 70 from frame 145.
    // So all end around frame 215.
    for (int i = 0; i < 2; ++i)
        LaunchSpike(fx, kIce,
                    {215 - fx.GetFrame(), GetRandomPointAround(static_cast<float>(3 + Random(25)), 20),
                     RandomHundredths(400, 100), 20, Random(360), 100, 1.5f, 0, 3, 250});
}

// ---- Walls

void ShowSpikeWall(CVexEffect& fx, const char* texture) {
    constexpr int kTicks = 9999;
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\wizard_icewall.wav");
    // Replaces the length from the table row, so that the effect lasts as long as its spikes.
    fx.SetDuration(kTicks);
    // The spikes stand in a line along z. The cosine scatters the outer two between -2 and 2,
    // while the middle one stays at 0.
    for (const float place : {-2.0f, 0.0f, 2.0f})
        LaunchSpike(fx, texture,
                    {kTicks,
                     {0, 30, -place * CosDeg(Random(360))},
                     2.5f,
                     RandomTenths(300, 100),
                     Random(360),
                     87 + Random(6),
                     kRiseSpeed,
                     kRiseAccel,
                     20,
                     200});
}

void ShowStoneTriad(CVexEffect& fx) {
    constexpr int kTicks = 1000;
    // Three points around the body, 40 deep. Ten ticks at about 3.5 lift each spike by some 35
    // units along its tilted axis.
    constexpr Vec3 kStarts[] = {{0, 40, -12}, {12, 40, 6}, {-12, 40, 6}};
    if (!IsAtFrame(fx, 0)) return;
    fx.SetDuration(kTicks);
    for (int i = 0; i < static_cast<int>(std::size(kStarts)); ++i)
        LaunchSpike(fx, kStone, {kTicks, kStarts[i], 0.9f, 25, 720 - 120 * i, 75, 3.5f, 0.001f, 10})
            .m_renderFlags |= kRenderOverlay;  // The spikes are drawn over the body that they pierce.
}

// ---- Trails: spikes that run over the ground to the target

namespace {

constexpr float kTrailStep = 2;  // How far the trail gets per tick.

// Kept in the state of the effect, so it lasts from tick to tick. `StartGroundTrail` must fill it
// in frame 0.
struct GroundTrail {
    Vec3 way, step;  // The distance covered so far, and what each tick adds to it.
    bool hasArrived = false;
};

// Leaves out the height, so the trail stays level even if the target stands higher or lower.
Vec3 GetVectorToTarget(const CVexEffect& fx) {
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    return {way.x, 0, way.z};
}

void StartGroundTrail(CVexEffect& fx, float lead) {
    const Vec3 way = GetVectorToTarget(fx);
    const float length = way.Length();
    auto& trail = fx.GetState<GroundTrail>();
    // Scales the way to a length of `kTrailStep`. A target at the same spot gives a zero step
    // instead of a division by zero, and the first check then reports arrival.
    trail.step = length > 0 ? way * (kTrailStep / length) : Vec3{};
    trail.way = trail.step * (lead / kTrailStep);
}

// Compares lengths, so a trail that has run past the target also counts as arrived. The way to the
// target is measured anew at each call.
bool HasTrailReachedTarget(const CVexEffect& fx, const Vec3& way) {
    constexpr float kNear = 2.5f;
    return way.Length() + kNear >= GetVectorToTarget(fx).Length();
}

}  // namespace

void ShowFrostTrail(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 0, "effect\\EF_FrostDiver.wav");
    if (IsAtFrame(fx, 0)) StartGroundTrail(fx, kTrailStep);
    auto& trail = fx.GetState<GroundTrail>();
    if (trail.hasArrived) return;
    if (IsFrameMultipleOf(fx, 3)) {
        // Checked before the launch, so the trail still gets one last spike on arrival. For a
        // target 20 units away, the way is 2, 8, 14 and 20 in frames 0, 3, 6 and 9, and the trail
        // ends in frame 9.
        trail.hasArrived = HasTrailReachedTarget(fx, trail.way);
        LaunchSpike(fx, kStone,
                    {kRiseTicks, trail.way + Vec3{0, 20, 0}, RandomHundredths(60, 40), 10, Random(360),
                     75 + Random(30), kRiseSpeed, kRiseAccel, 6});
    }
    // Runs on every tick, also between launches, so the spikes stand 6 units apart.
    trail.way += trail.step;
}

void ShowIceWalk(CVexEffect& fx, bool isFlickering) {
    constexpr float kLead = 5;
    if (g_session.m_options.isMinEffect) return;
    if (IsAtFrame(fx, 0)) StartGroundTrail(fx, kLead);
    auto& trail = fx.GetState<GroundTrail>();
    if (trail.hasArrived) return;
    // Unlike the frost trail, this one checks and launches on every tick, so its spikes are about
    // 2 units apart, plus the random scatter. With a lead of 5 and a target 20 units away, it
    // arrives at 19, in frame 7.
    trail.hasArrived = HasTrailReachedTarget(fx, trail.way);
    CEffectPrim& spike = LaunchSpike(
        fx, kIce,
        {kRiseTicks, trail.way + GetRandomPointAround(RandomTenths(5, 10), 30), RandomHundredths(60, 40),
         RandomTenths(150, 30), Random(360), 75 + Random(30), kRiseSpeed, kRiseAccel, 20});
    if (isFlickering) {
        spike.GetState<Spike>().flickers = true;
        spike.m_renderFlags |= kRenderOwnBlend;
    }
    trail.way += trail.step;
}
