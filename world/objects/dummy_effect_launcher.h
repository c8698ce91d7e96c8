// An invisible object for an effect that plays at a position instead of on an actor.
#pragma once

#include "world/objects/able_to_make_effect.h"

class CDummyEffectLauncher : public CAbleToMakeEffect {
public:
    // `life` is in units of 24 ms. 0 stands for 300 units, which are about 7 seconds.
    CDummyEffectLauncher(const Vec3& position, int life);

    bool OnProcess() override { return GetMotionTime() <= static_cast<float>(m_lifeTicks); }
    void Render(const Matrix&) override {}

private:
    int m_lifeTicks;
};
