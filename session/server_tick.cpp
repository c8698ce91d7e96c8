// The clock of the zone server, as far as the client can tell.
#include <numeric>

#include "session/neighbours.h"
#include "session/session.h"

namespace {

constexpr std::uint32_t kTravelTime = 72;  // milliseconds that a packet is thought to take
constexpr std::int32_t kTolerance = 2 * kTravelTime;
constexpr int kLateTicks = 4;
constexpr std::size_t kPingSamples = 3;

}  // namespace

void CSession::SetServerTick(std::uint32_t serverTick) {
    m_serverTickBase = GetSessionGame().Now() - serverTick;
    m_lateTickCount = 0;
}

std::uint32_t CSession::GetServerTick() const {
    return GetSessionGame().Now() - m_serverTickBase - kTravelTime;
}

void CSession::SyncServerTick(std::uint32_t serverTick) {
    // Both clocks wrap, and not at once: only the difference tells which is ahead.
    const auto behind = static_cast<std::int32_t>(GetSessionGame().Now() - m_serverTickBase - serverTick);
    if (behind < 0) {
        SetServerTick(serverTick);
    } else if (behind <= kTolerance) {
        m_lateTickCount = 0;
    } else if (++m_lateTickCount == kLateTicks) {
        // One late packet says little about the clock, several in a row do.
        m_serverTickBase += kTolerance;
        m_lateTickCount = 0;
    }
}

void CSession::AddPingSample(std::uint32_t milliseconds) {
    if (m_pingSamples.size() == kPingSamples) m_pingSamples.erase(m_pingSamples.begin());
    m_pingSamples.push_back(milliseconds);
    const auto sum = std::accumulate(m_pingSamples.begin(), m_pingSamples.end(), std::uint64_t{0});
    m_answerTime = static_cast<std::uint32_t>(sum / m_pingSamples.size());
}
