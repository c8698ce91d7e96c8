#include "effect/panels/panels.h"
#include "effect/screen_picture.h"
#include "render/math3d.h"

void LensBurst(CVexEffect& fx, int frame, bool isBlue) {
    constexpr int kRays = 8;
    ProjectOwner(fx);
    if (fx.GetFrame() != frame) return;
    EffectSound(fx, frame, "effect\\EF_hit2.wav");
    for (int i = 0; i < kRays; ++i) {
        const int angle = i * 360 / kRays;
        CEffectPrim& ray = Launch(fx, kScreenPicture);
        ray.m_flags = kScreenStands;
        ray.m_duration = Random(20) + 10;
        const auto life = static_cast<float>(ray.m_duration);
        ray.m_spin = ray.m_yaw = static_cast<float>(angle - 15 + Random(30));
        ray.m_speed = static_cast<float>(Random(45) + 5) / 10;
        ray.m_accel = ray.m_speed / life * -0.5f;
        ray.m_width = static_cast<float>(Random(15) + 5);
        ray.m_height = static_cast<float>(Random(20) + 20);
        ray.m_widthSpeed = -ray.m_width / life;
        ray.m_heightSpeed = 1.5f;
        ray.m_heightAccel = 0.25f;
        const auto far = static_cast<float>(Random(5));
        ray.m_offset = {SinDeg(angle) * far, -CosDeg(angle) * far - 20, 0};
        if (isBlue) ray.SetColor({120, 120, 255});
        ray.FadeIn(8);
        ray.SetTexture(i % 2 == 0 ? "effect\\lens1.tga" : "effect\\lens2.tga");
    }
}
