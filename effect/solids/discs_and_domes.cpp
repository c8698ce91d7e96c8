#include "effect/flat_disc.h"
#include "effect/moving_sprite.h"
#include "effect/solids/solids.h"

void PulsingRing(CVexEffect& fx) {
    if (!IsEvery(fx, 20)) return;
    CEffectPrim& ring = Launch(fx, kFlatDisc);
    ring.m_duration = fx.GetDuration();
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_dist = 2;
    ring.m_segStep = 22.5f;
    ring.m_baseRadius = 10;
    ring.m_pitch = 90;
    ring.m_distSpeed = 1.25f;
    ring.m_distAccel = ring.m_distSpeed / static_cast<float>(ring.m_duration) * -0.5f;
    ring.m_alpha = 200;
    ring.FadeOut(ring.m_duration / 2);
    ring.InitParticles();
    ring.SetTexture("effect\\ring_yellow.tga");

    const bool isWide = Random(200) >= 100;
    CEffectPrim& spark = Launch(fx, kCirclingSprite);
    spark.m_dist = isWide ? 1.7f : 1;
    spark.m_duration = 40;
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_yawSpeed = isWide ? 6 : 3;
    spark.m_lift = static_cast<float>(60 - Random(240)) / 100;
    spark.m_liftAccel = spark.m_lift / static_cast<float>(spark.m_duration) * -0.5f;
    spark.TurnXY();
    spark.StartAlong({0, 0, spark.m_dist});
    spark.m_size = 0.2f;
    spark.FadeOut(spark.m_duration / 3);
    spark.SetSprite("이팩트\\particle1");
}

void PortalDisc(CVexEffect& fx) {
    if (!IsEvery(fx, 14)) return;
    CEffectPrim& disc = Launch(fx, kFlatDisc);
    disc.m_duration = 30;
    disc.m_offset.y = -1;
    disc.m_baseRadius = 8;
    disc.m_pitch = 90;
    disc.m_distSpeed = 1;
    disc.m_distAccel = disc.m_distSpeed / static_cast<float>(disc.m_duration) * -0.5f;
    disc.FadeOut(disc.m_duration / 2);
    disc.InitParticles();
    disc.SetTexture("effect\\ring_blue.tga");
}
