/*
 * Lets snow fall around the player by launching two flakes per frame, each at a random place above
 * the ground.
 */
#include "core/attr_res.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "world/map/world.h"
#include "world/objects/player.h"

// Around the player, whoever it belongs to. The weather ends it by its duration; then no more flakes come.
void Snowfall(CVexEffect& fx) {
    constexpr int kFlakes = 2, kLastFlakes = 160, kFar = 300;
    const CWorld* world = GetWorld();
    if (world->GetPlayer() != nullptr) fx.m_pos = world->GetPlayer()->m_pos;
    // Flakes need the terrain for their starting height, so without it none are launched.
    if (fx.GetDuration() - fx.GetFrame() <= kLastFlakes || world->GetAttr() == nullptr) return;
    const float ground = world->GetAttr()->GetHeight(fx.m_pos.x, fx.m_pos.z);
    for (int i = 0; i < kFlakes; ++i) {
        CEffectPrim& flake = Launch(fx, kLocalSprite);
        flake.m_duration = 320;
        // This direction only serves to place the flake somewhere around the player. After
        // `StartAlong` it is replaced by one that points along the vertical, in which the flake
        // then moves; the order of these steps matters.
        flake.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
        flake.StartAlong({0, ground - 100, static_cast<float>(Random(kFar) - kFar)});
        flake.m_dirMatrix.MakeRotateX(DegToRad(90));
        flake.m_speed = -0.5f;
        flake.m_size = static_cast<float>(Random(15) + 25) / 50;
        flake.FadeIn(10);
        flake.FadeOut(flake.m_duration / 5);
        flake.SetSprite("이팩트\\ef_snow");
    }
}
