// Stands, unseen, where an effect plays without an actor.
#pragma once

#include "world/objects/able_to_make_effect.h"

class CDummyEffectLauncher : public CAbleToMakeEffect {
public:
    // `life` counts in units of 24 ms; 0 is the usual one.
    CDummyEffectLauncher(const Vec3& position, int life);

    bool OnProcess() override { return GetMotionTime() <= static_cast<float>(m_lifeTicks); }
    void Render(const Matrix&) override {}

private:
    int m_lifeTicks;
};
