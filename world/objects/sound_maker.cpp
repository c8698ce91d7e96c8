#include "world/objects/sound_maker.h"

#include <algorithm>
#include <cmath>

#include "core/res_mgr.h"
#include "core/wave.h"
#include "core/world_res.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Limits a value, because a file may contain any number.
float ClampTo(float value, float largest) { return std::min(std::max(0.0f, value), largest); }

std::uint32_t GetRepeatInterval(const RswSound& source) {
    const auto cycle = static_cast<std::uint32_t>(ClampTo(source.cycle, 1e6f) * 1000);
    if (cycle > 0) return cycle;
    // The map file doesn't say how often the sound is repeated, so it is repeated as soon as it has ended. If
    // the sound is missing, `kSilent` is the time until the next attempt, in milliseconds.
    constexpr std::uint32_t kSilent = 4000;
    const auto* wave = GetResMgr()->GetIfExists<CWave>(source.waveFile.c_str());
    return wave == nullptr ? kSilent : std::max(wave->Sound().Duration(), 1u);
}

}  // namespace

CSoundMaker::CSoundMaker(const RswSound& source)
    : m_waveName(source.waveFile),
      m_pos(source.position),
      m_volume(source.volume),
      m_halfWidth(ClampTo(static_cast<float>(source.width) / 2, 1e4f)),
      m_halfHeight(ClampTo(static_cast<float>(source.height) / 2, 1e4f)),
      m_range(ClampTo(source.range, 1e4f)),
      m_cycle(GetRepeatInterval(source)),
      m_lastPlayTime(timeGetTime() - m_cycle) {}

Vec3 CSoundMaker::FindNearestPoint(const Vec3& listener) const {
    const Vec3 way = listener - m_pos;
    const float byWidth = way.x != 0 ? m_halfWidth / std::fabs(way.x) : INFINITY;
    const float byHeight = way.z != 0 ? m_halfHeight / std::fabs(way.z) : INFINITY;
    // Inside its area, the sound comes from the listener's position.
    return m_pos + way * std::min({byWidth, byHeight, 1.0f});
}

bool CSoundMaker::OnProcess() {
    constexpr float kAudible = 75;
    const CPlayer* player = GetWorld()->GetPlayer();
    if (player == nullptr || m_waveName.empty() || timeGetTime() - m_lastPlayTime < m_cycle) return true;
    const Vec3 way = FindNearestPoint(player->m_pos) - player->m_pos;
    if (std::hypot(way.x, way.z) - m_range > kAudible) return true;
    m_lastPlayTime = timeGetTime();
    const int range = static_cast<int>(m_range);
    PlayWave(m_waveName.c_str(), way.x, 0, way.z, range, range / 6, m_volume);
    return true;
}
