// The clock of the zone server, as far as the client can tell.
#include "platform/clock.h"
#include "session/session.h"

namespace {

constexpr std::uint32_t kTravelTime = 72;  // milliseconds that a packet is thought to take
constexpr std::uint32_t kTolerance = 2 * kTravelTime;
constexpr int kLateTicks = 4;

}  // namespace

void CSession::SetServerTick(std::uint32_t serverTick) {
    m_serverTickBase = timeGetTime() - serverTick;
    m_lateTickCount = 0;
}

std::uint32_t CSession::GetServerTick() const { return timeGetTime() - m_serverTickBase - kTravelTime; }

void CSession::SyncServerTick(std::uint32_t serverTick) {
    const std::uint32_t elapsed = timeGetTime() - m_serverTickBase;
    if (elapsed < serverTick) {
        SetServerTick(serverTick);
    } else if (elapsed <= serverTick + kTolerance) {
        m_lateTickCount = 0;
    } else if (++m_lateTickCount == kLateTicks) {
        // One late packet says little about the clock, several in a row do.
        m_serverTickBase += kTolerance;
        m_lateTickCount = 0;
    }
}
