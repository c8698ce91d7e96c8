#include "world/objects/effect_maker.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "session/skills/effect_ids.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"

namespace {

int RandomBelow(int limit) { return limit > 0 ? std::rand() % limit : 0; }

}  // namespace

CEffectMaker::CEffectMaker(const RswEffect& source) : m_effectId(source.type), m_emitParams(source.param) {
    // A file may contain any number, even an invalid one.
    constexpr float kMost = 1e6f;
    for (float& param : m_emitParams)
        if (!(std::abs(param) <= kMost)) param = 0;
    m_pos = source.position;
    const int speed = static_cast<int>(std::min(std::max(0.0f, source.emitInterval), kMost));
    // Several makers of this effect on one map must not launch it at the same time.
    const bool isScattered = m_effectId == kDriftingSparkEffect;
    m_emitPeriod = isScattered ? RandomBelow(speed / 10) + speed - speed / 20 : speed;
    m_emitCounter = isScattered ? RandomBelow(speed + 1) : speed - RandomBelow(24);
}

bool CEffectMaker::OnProcess() {
    constexpr float kNear = 130;
    const CPlayer* player = GetWorld()->GetPlayer();
    const bool isDue = m_emitCounter++ >= m_emitPeriod;
    if (!isDue || player == nullptr || GetDistance(player->m_pos.x, player->m_pos.z) >= kNear) return true;
    m_emitCounter = 1;
    // A permanent effect, such as a waterfall, is launched only once.
    const EffectRow* row = FindEffectRow(m_effectId);
    if (row != nullptr && row->IsPermanent() && HasEffect(m_effectId)) return true;
    if (CVexEffect* effect = LaunchEffect(m_effectId)) effect->m_params = m_emitParams;
    return true;
}
