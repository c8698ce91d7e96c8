// Particle effects around characters of a high level: rings that turn around the feet, and orbs that rise
// from the ground.
#include <algorithm>
#include <cmath>

#include "core/text_utils.h"
#include "effect/catalogue.h"
#include "effect/effect_helpers.h"
#include "effect/particles/particle.h"
#include "render/math3d.h"
#include "session/skills/effect_ids.h"
#include "world/view/view.h"

namespace {

constexpr int kSegments = 21;  // The number of segments in a ring.

// Returns the camera's latitude in radians.
float GetCameraTilt() {
    const CView* view = GetView();
    // Without a view the tilt is 0, so callers need no check of their own.
    return view != nullptr ? view->m_latitude * kPi / 180 : 0;
}

// A band around the feet that leans outwards.
struct Ring {
    float radius = 0;
    float height = 0;
    int lean = 0;            // In degrees. 90 is upright.
    int from = 0, step = 0;  // The angle of the first segment, and the angle that each segment covers.
    // If true, the band rises from nothing at its ends to its full height in the middle. If false, it is
    // level and only bulges in the middle.
    bool isArch = false;
    float foot = 0;  // The y of the lower edge.

    // Segment i lies between edges i and i + 1, so neighbours share their corners and leave no
    // seam. For i from 0 to kSegments - 1, u runs from 0 to 1, which stretches the texture once
    // along the band.
    ParticleQuad GetSegment(int i) const {
        ParticleQuad quad;
        GetEdge(i, quad.corner[0], quad.corner[2]);
        GetEdge(i + 1, quad.corner[1], quad.corner[3]);
        quad.uLeft = static_cast<float>(i) / kSegments;
        quad.uRight = static_cast<float>(i + 1) / kSegments;
        return quad;
    }

private:
    void GetEdge(int i, Vec3& upper, Vec3& lower) const {
        constexpr float kBulge = 0.15f;
        const int angle = (from + i * step) % 360;
        // With 9 degrees per edge the sine makes one hump along the band: 0 at edge 0, 1 at edge
        // 10 and 0 again at edge 20.
        const float middle = SinDeg(9 * i);
        const float tall = isArch ? height * middle : height;
        // For an arch with radius 3.9, height 15 and lean 55, edge 10 reaches out to 3.9 + 0.57 *
        // 15 = 12.5, and its upper corner is at y -12.3.
        const float far = radius + CosDeg(lean) * (isArch ? tall : height * (1 + kBulge * middle));
        upper = {far * CosDeg(angle), foot - SinDeg(lean) * tall, far * SinDeg(angle)};
        lower = {radius * CosDeg(angle), foot, radius * SinDeg(angle)};
    }
};

// ---- Level 99

class CTurningRings : public CParticleEffect {
public:
    CTurningRings() {
        for (int ring = 0; ring < kRings; ++ring) {
            const auto n = static_cast<float>(ring);
            // From ring to ring the band starts wider, gets lower and leans further out: radius
            // 3.9, 4.1, 4.3, height 15, 13, 11, lean 55, 50, 45. Its 21 segments of 15 degrees
            // cover 315 degrees and leave a gap of 45. The corners never change, so they are
            // computed once and Draw only turns them.
            const Ring band{3.9f + 0.2f * n, 15 - 2 * n, 55 - 5 * ring, 90 * ring, 15, true};
            for (int i = 0; i < kSegments; ++i) m_segments[ring][i] = band.GetSegment(i);
        }
    }
    void Update() override { ++m_age; }
    void Draw() override {
        constexpr float kGlowSize = 9;
        // Draws two pulsing glows on the ground.
        for (int i = 0; i < 2; ++i) {
            // The size swings between 9 and 10.8, once in 120 ticks. The 180 degrees put the two
            // glows in opposite phases, so one grows while the other shrinks.
            const float size = kGlowSize * (1.1f + 0.1f * SinDeg(180 * i + 3 * m_age));
            Matrix flat;
            flat.MakeScale(size, size, 1);
            // Turns the glow in its own plane before it is laid flat. In the reverse order this
            // turn would tilt it out of the ground.
            flat.RotateZ(DegToRad(22 * i));
            flat.RotateX(kPi / 2);
            DrawParticle({}, flat, {.texture = m_glow.get(), .alpha = 200});
        }
        for (int ring = 0; ring < kRings; ++ring) {
            Matrix turn;
            // The rings turn by 3, 4 and 5 degrees per tick, so their positions relative to each
            // other keep changing.
            turn.MakeRotateY(DegToRad((90 * ring + (3 + ring) * m_age) % 360));
            for (const ParticleQuad& segment : m_segments[ring])
                DrawParticle(segment, turn, {m_band.get(), {100, 100, 255}, 120});
        }
    }

private:
    static constexpr int kRings = 3;
    MapTexture m_glow = LoadMapTexture("effect\\pikapika2.bmp");
    MapTexture m_band = LoadMapTexture("effect\\ring_blue.tga");
    ParticleQuad m_segments[kRings][kSegments];
    int m_age = 0;
};

// ---- Orbs

struct OrbLook {
    const char* texture;
    float size;
    RgbColor color;
    bool isUpsideDown;
};
constexpr OrbLook kPaleOrbs{"effect\\whitelight.tga", 1.8f, {80, 80, 255}, false};
constexpr OrbLook kFrostOrbs{"effect\\freezing_circle.bmp", 0.55f, {}, true};

class CRisingOrbs : public CParticleEffect {
public:
    explicit CRisingOrbs(const OrbLook& look) : m_look(look), m_texture(LoadMapTexture(look.texture)) {
        for (Orb& orb : m_orbs) Respawn(orb);
    }
    // An orb starts 0 to 99 units deep with alpha 0 and rises unseen, so the orbs come out at
    // different times, the deepest after about 99 / 0.15 = 660 ticks. Above the ground it also
    // swings sideways, and beyond a height of 30 it starts again.
    void Update() override {
        constexpr float kSpeed = 0.15f, kPale = -20, kGone = -30;
        for (Orb& orb : m_orbs) {
            if (orb.place.y < kGone) {
                Respawn(orb);
            } else if (orb.place.y < 0) {
                UpdateSwing(orb.angleX, orb.targetX);
                UpdateSwing(orb.angleZ, orb.targetZ);
                orb.place.x += SinDeg(orb.angleX) * kSpeed;
                orb.place.z += SinDeg(orb.angleZ) * kSpeed;
                // Above a height of 20 the alpha falls by 4 per tick. That takes 64 ticks, in
                // which the orb rises 9.6 units, so it is gone just before it starts again at 30.
                orb.alpha = orb.place.y >= kPale ? 255 : std::max(orb.alpha - 4, 0);
            }
            orb.place.y -= kSpeed;
        }
    }
    void Draw() override {
        constexpr int kBrightness = 2;
        for (const Orb& orb : m_orbs) {
            Matrix turn;
            turn.MakeScale(m_look.size, m_look.size, 1);
            if (m_look.isUpsideDown) turn.RotateX(kPi);
            turn.RotateX(GetCameraTilt());
            // The translation comes last, so that the orb's place is neither scaled nor tilted.
            turn.Translate(orb.place);
            for (int i = 0; i < kBrightness; ++i)
                DrawParticle({}, turn, {m_texture.get(), m_look.color, orb.alpha});
        }
    }

private:
    struct Orb {
        Vec3 place;  // Relative to the effect. Negative y: the orb has come out of the ground.
        int alpha = 0;
        int angleX = 0, targetX = 0, angleZ = 0, targetZ = 0;
    };
    static void Respawn(Orb& orb) {
        orb = {
            {0, static_cast<float>(Random(100)), 0}, 0, Random(360), Random(360), Random(360), Random(360)};
    }
    // Moves the angle towards its target, by 3 upwards or by 2 downwards, but not below 0. Close
    // to the target it picks a new one, usually on the other side, so the orb sways back and
    // forth. For example, 100 with target 102 becomes 103 and then heads for 0 to 99, while 100
    // with target 99 becomes 98 and heads for 260 to 359.
    static void UpdateSwing(int& angle, int& target) {
        constexpr int kNear = 3;
        const int way = target - angle, random = angle > 0 ? Random(angle) : 0;
        angle = std::max(angle + (way >= 1 ? 3 : -2), 0);
        if (std::abs(way) < kNear) target = way < 1 ? 359 - random : random;
    }

    // This is a reference, so the look must outlive the effect, as the two constants above do.
    const OrbLook& m_look;
    MapTexture m_texture;
    Orb m_orbs[16];
};

// ---- Level 150

class CBubblingRings : public CParticleEffect {
public:
    CBubblingRings() {
        for (int i = 0; i < kPictures; ++i)
            m_bubbles[i] = LoadMapTexture(FormatString("effect\\W_bubble%02d.tga", i + 1).c_str());
        for (int i = 0; i < kRings; ++i) {
            const int n = i % 4;
            Swell& ring = m_rings[i];
            // The first four rings start with alpha 180, 135, 90 and 45, the other four with 160,
            // 115, 70 and 25. They fade at the same rate, so the paler ones begin their next cycle
            // earlier.
            ring.alpha = (i < 4 ? 45 : 25) + 135 - 45 * n;
            // 21 segments of 18 degrees make 378, so the last one overlaps the first and the ring
            // is closed. A foot of 5 puts the lower edge below the ground.
            const Ring band{3.5f, 30 - static_cast<float>(n), 80, (180 + 90 * n) % 360, 18, false, 5};
            for (int j = 0; j < kSegments; ++j) ring.segments[j] = band.GetSegment(j);
        }
    }
    void Update() override {
        ++m_age;
        for (Swell& ring : m_rings) ring.Step();
    }
    void Draw() override {
        DrawDiscs(m_shock.get(), 11, {105, 105, 255});
        DrawDiscs(m_circle.get(), 18, {35, 35, 255});
        CTexture* bubble = m_bubbles[m_age % kPictures].get();
        for (const Swell& ring : m_rings) {
            Matrix grow;
            // The phase counts down from 74 or 80, so its sine lowers the ring while the growing
            // size widens it.
            grow.MakeScale(ring.size / 2, SinDeg(ring.phase), ring.size / 2);
            for (const ParticleQuad& segment : ring.segments)
                DrawParticle(segment, grow, {bubble, {100, 100, 255}, ring.alpha});
        }
    }

private:
    static constexpr int kRings = 8, kPictures = 27;
    // A ring that widens and sinks again and again.
    struct Swell {
        ParticleQuad segments[kSegments];
        float size = 3.5f;
        int phase = 80, alpha = 0;
        // Moves the cycle on by one tick. While the size grows from 2.87 to 3.5, in about 9 ticks,
        // the alpha rises by 10 per tick; after that it falls by 3 per tick. Once it is used up,
        // the ring jumps back to its narrow, tall shape, which is not seen because the alpha is 0
        // then.
        void Step() {
            constexpr float kWidest = 3.5f, kNarrowest = 2.87f;
            if (phase >= 11) {
                --phase;
            } else {
                phase = 10;
                alpha = 0;
            }
            size += 0.07f;
            if (size < kWidest) {
                alpha = std::min(alpha + 10, 255);
            } else if (alpha >= 4) {
                alpha -= 3;
            } else {
                alpha = 0;
                phase = 74;
                size = kNarrowest;
            }
        }
    };
    // Draws two pulsing discs on the ground, which don't turn with the camera.
    void DrawDiscs(CTexture* texture, float size, const RgbColor& color) {
        const CView* view = GetView();
        for (int i = 0; i < 2 && view != nullptr; ++i) {
            // For size 11 this swings between 1 + 11 * 0.7 = 8.7 and 1 + 11 * 0.9 = 10.9.
            const float now = 1 + size * (0.8f + 0.1f * SinDeg(180 * i + 3 * m_age));
            Matrix flat;
            flat.MakeScale(now, now, 1);
            flat.RotateX(kPi / 2);
            flat.RotateY((static_cast<float>(23 * i - 160) - view->m_longitude) * kPi / 180);
            DrawParticle({}, flat, {texture, color, 200});
        }
    }

    MapTexture m_bubbles[kPictures];
    MapTexture m_shock = LoadMapTexture("effect\\emp shock.tga");
    MapTexture m_circle = LoadMapTexture("effect\\cir0002.tga");
    Swell m_rings[kRings];
    int m_age = 0;
};

// Waves that spread around the body, one after the other.
class CSpreadingWaves : public CParticleEffect {
public:
    CSpreadingWaves() {
        // The waves start in pairs, at ages 0, -20, -40 and -60. An age below zero is a delay that
        // Update counts up.
        for (int i = 0; i < kWaves; ++i) m_waves[i] = {-20 * (i / 2), Random(360), 200, kSmallest};
    }
    // A wave grows by 2 percent per tick and passes size 20 after 36 ticks. It goes on growing
    // while its alpha falls by 3 per tick, for 66 ticks, and then starts again. It keeps its age,
    // so the delay is not repeated, and since all cycles are equally long, the pairs stay 20 ticks
    // apart.
    void Update() override {
        constexpr float kLargest = 20;
        for (Wave& wave : m_waves) {
            if (++wave.age <= 0) continue;
            wave.size *= 1.02f;
            if (wave.size <= kLargest) continue;
            if (wave.alpha >= 4)
                wave.alpha -= 3;
            else
                wave = {wave.age, Random(360), 200, kSmallest};
        }
    }
    void Draw() override {
        constexpr RgbColor kColors[] = {{105, 105, 255}, {5, 5, 255}, {55, 55, 255}, {155, 155, 255}};
        const CView* view = GetView();
        for (int i = 0; i < kWaves && view != nullptr; ++i) {
            const Wave& wave = m_waves[i];
            Matrix turn;
            turn.MakeScale(wave.size / 2, wave.size / 2, 1);
            turn.RotateY((static_cast<float>(wave.heading) - view->m_longitude) * kPi / 180);
            turn.Translate({0, -kSmallest, 0});
            // Both waves of a pair share a colour, so kColors needs kWaves / 2 entries. Waves that
            // are still waiting get alpha 0.
            DrawParticle({}, turn, {m_texture.get(), kColors[i / 2], wave.age > 0 ? wave.alpha : 0});
        }
    }

private:
    static constexpr int kWaves = 8;
    static constexpr float kSmallest = 10;
    struct Wave {
        int age = 0, heading = 0, alpha = 0;
        float size = 0;
    };
    MapTexture m_texture = LoadMapTexture("effect\\emp shock.tga");
    Wave m_waves[kWaves];
};

}  // namespace

void RegisterLevelAuraEffects() {
    // Each call of a lambda makes a new object, so effects that run at the same time share no
    // ages, orbs or rings.
    g_effectMgr.Register(kAuraRingsEffect, [] { return std::make_unique<CTurningRings>(); });
    g_effectMgr.Register(kPaleOrbsEffect, [] { return std::make_unique<CRisingOrbs>(kPaleOrbs); });
    g_effectMgr.Register(kFrostOrbsEffect, [] { return std::make_unique<CRisingOrbs>(kFrostOrbs); });
    g_effectMgr.Register(kBubblingRingsEffect, [] { return std::make_unique<CBubblingRings>(); });
    g_effectMgr.Register(kSpreadingWavesEffect, [] { return std::make_unique<CSpreadingWaves>(); });
}
