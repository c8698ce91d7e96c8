// An effect that belongs to a map, such as the smoke of a chimney.
#pragma once

#include "core/world_res.h"
#include "world/objects/able_to_make_effect.h"

// Invisible. Launches its effect again and again while the player is near.
class CEffectMaker : public CAbleToMakeEffect {
public:
    explicit CEffectMaker(const RswEffect& source);

    bool OnProcess() override;
    void Render(const Matrix&) override {}

private:
    int m_effectId;
    std::array<float, 4> m_emitParams;
    int m_emitPeriod;  // In ticks.
    int m_emitCounter;
};
