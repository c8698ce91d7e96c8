// Particle effects: the smoke of chimneys, and the clouds of smoke that maps contain.
#include <algorithm>

#include "core/act_res.h"
#include "core/argb.h"
#include "core/spr_res.h"
#include "effect/catalogue.h"
#include "effect/effect_helpers.h"
#include "effect/moving_sprite.h"
#include "effect/particles/particle.h"
#include "render/math3d.h"
#include "world/view/view.h"

namespace {

// Up to four puffs of smoke. Each time a puff starts again, a new random number of puffs is visible.
class CSmokeEffect : public CParticleEffect {
public:
    // All puffs start at age 0 and live equally long, so they also start again in the same tick.
    // Of the values that m_shown gets in that tick, the last one counts.
    CSmokeEffect() {
        m_sprite.LoadSprite("이팩트\\굴뚝연기");
        for (Puff& puff : m_puffs) Respawn(puff);
    }

    // From age 35 to 49 a puff loses 15 * 15 = 225 of its alpha, so it still has 30 when it starts
    // again. A puff that has just restarted skips the movement and stays at its origin for this
    // tick.
    void Update() override {
        constexpr int kLife = 49, kFades = 35;
        for (Puff& puff : m_puffs) {
            if (++puff.age > kLife) {
                Respawn(puff);
                // Draw uses this as the limit of its index into m_puffs, so it must not exceed
                // kPuffs.
                m_shown = static_cast<int>(RandomRange(1, kPuffs));
                continue;
            }
            puff.offset += puff.velocity;
            puff.angle += 0.75f;
            if (puff.age >= kFades) puff.alpha = std::max(puff.alpha - 15, 0);
        }
    }
    void Draw() override {
        constexpr float kSize = 1.5f, kChimney = 9;
        const CView* view = GetView();
        const CActRes* act = m_sprite.GetActRes();
        const CSprRes* spr = m_sprite.GetSprRes();
        if (view == nullptr || act == nullptr || spr == nullptr) return;
        for (int i = 0; i < m_shown; ++i) {
            Puff& puff = m_puffs[i];
            // Negative y is up, so the smoke starts 9 units above the effect's position.
            const Vec3 pos = GetPos() + puff.drawnOffset.Interpolate(puff.offset) + Vec3{0, -kChimney, 0};
            const ProjectedSprite place = ProjectSprite(pos, view->m_viewMatrix, kSize);
            for (const CSprClip& clip : act->GetMotion(0, 0).clips) {
                SpriteQuad quad;
                if (!MakeClipQuad(*spr, clip, place, puff.angle, quad)) continue;
                quad.color = Argb(puff.alpha, 255, 255, 255);
                CRenderObject::RenderSprClip(quad, spr->GetPalette().data(), kRenderBlended);
            }
        }
    }

private:
    static constexpr int kPuffs = 4;
    struct Puff {
        int age = 0, alpha = 255;
        float angle = 0;
        Vec3 offset{}, velocity{};
        Interpolated<Vec3> drawnOffset{};
    };
    static void Respawn(Puff& puff) {
        puff = {};
        Matrix way;
        // A tilt of 75 to 104 degrees makes the forward vector almost vertical, at most 15 degrees
        // off. The turn around y then sends each puff a different way, at 0.3 to 0.5 units per
        // tick.
        way.MakeRotateX(DegToRad(Random(30) + 75));
        way.RotateY(DegToRad(Random(360)));
        puff.velocity.Transform({0, 0, RandomTenths(3, 3)}, way);
    }

    CRenderObject m_sprite;
    Puff m_puffs[kPuffs];
    int m_shown = 1;
};

// Smoke of up to 40 clouds. 20 to 100 new clouds appear per second, unless all 40 are in use.
class CEmitterEffect : public CParticleEffect {
public:
    // A cloud is free when its age has reached its life. Both start at 0, so all 40 are free at
    // first. Velocity and wind are per second, hence the division by kTicks.
    void Update() override {
        constexpr int kFades = 60;
        constexpr Vec3 kWind{0.7f, -2, 1};
        for (Cloud& cloud : m_clouds) {
            if (cloud.age >= cloud.life) continue;
            ++cloud.age;
            // The alpha needs 255 / 5 = 51 ticks to reach 0, so a cloud is fully transparent
            // before its last 60 ticks are over.
            cloud.alpha = cloud.life - cloud.age < kFades ? std::max(cloud.alpha - 5, 0) : 255;
            cloud.offset += cloud.velocity * (1.0f / kTicks);
            cloud.velocity += kWind * (1.0f / kTicks);
        }
        // A random rate of 50 adds 50 / 60 = 0.83 of a cloud. After two such ticks 1.67 are due:
        // one cloud starts and 0.67 is carried over.
        m_due += static_cast<float>(static_cast<int>(RandomRange(20, 100))) / kTicks;
        for (; m_due >= 1; --m_due) {
            // If no cloud is free, the one that is due is dropped, because m_due goes down either
            // way. No backlog builds up that would burst out later.
            const auto free = std::ranges::find_if(m_clouds, [](const Cloud& c) { return c.age >= c.life; });
            if (free != std::end(m_clouds)) Respawn(*free);
        }
    }
    void Draw() override {
        const CView* view = GetView();
        if (view == nullptr) return;
        // Free clouds are drawn too but stay invisible, since their alpha is 0 both before their
        // first use and after their fade.
        for (const Cloud& cloud : m_clouds) {
            Matrix turn;
            turn.MakeScale(cloud.size, cloud.size, 1);
            turn.RotateX(view->m_latitude * kPi / 180);
            DrawParticle({}, turn, {.texture = m_texture.get(), .alpha = cloud.alpha}, cloud.offset);
        }
    }

private:
    static constexpr int kTicks = 60;  // Per second.
    struct Cloud {
        int age = 0, life = 0;  // In ticks.
        int alpha = 0;
        float size = 0;
        Vec3 offset{}, velocity{};
    };
    static void Respawn(Cloud& cloud) {
        // The life is 300 to 600 ticks, well above the 60 that the fade in Update takes.
        cloud = {
            .life = static_cast<int>(RandomRange(5, 10) * kTicks), .alpha = 255, .size = RandomRange(3, 8)};
        cloud.velocity = {RandomRange(-2, 2), RandomRange(2, -1), RandomRange(-2, 2)};
        cloud.offset = {RandomRange(1, -1), RandomRange(-2, 2) - 10, RandomRange(1, -1)};
    }

    MapTexture m_texture = LoadMapTexture("smoke2.bmp");
    Cloud m_clouds[40];
    float m_due = 0;  // The fraction of a cloud that is already due. It is carried over to the next tick.
};

}  // namespace

void RegisterSmokeEffects() {
    g_effectMgr.Register(44, [] { return std::make_unique<CSmokeEffect>(); });
    g_effectMgr.Register(974, [] { return std::make_unique<CEmitterEffect>(); });
}
