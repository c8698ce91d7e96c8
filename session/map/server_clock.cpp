#include "session/map/server_clock.h"

#include <numeric>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "session/higher_layers.h"

namespace {

constexpr std::uint32_t kAssumedLatency = 72;  // The time that a packet is assumed to take, in milliseconds.
constexpr std::int32_t kTolerance = 2 * kAssumedLatency;
constexpr int kLateTicks = 4;
constexpr std::size_t kResponseTimeCount = 3;
// If the server hasn't responded for this time, in milliseconds, older requests count as lost. A connection
// that only stalls recovers earlier.
constexpr int kLostAfterSilence = 10000;

}  // namespace

void ServerClock::Set(std::uint32_t serverTick) {
    m_start = GetSessionGame().GetGameTime() - serverTick;
    m_lateTicks = 0;
}

std::uint32_t ServerClock::Now() const { return GetSessionGame().GetGameTime() - m_start - kAssumedLatency; }

void ServerClock::Sync(std::uint32_t serverTick) {
    // The two clocks wrap around at different times, so only their difference shows which one is ahead.
    const int behind = MillisecondsBetween(serverTick, GetSessionGame().GetGameTime() - m_start);
    if (behind < 0) {
        Set(serverTick);
    } else if (behind <= kTolerance) {
        m_lateTicks = 0;
    } else if (++m_lateTicks == kLateTicks) {
        // A single packet may only have been delayed. But if several in a row arrive late, the estimated time
        // is too far ahead, so it is set back a little.
        m_start += kTolerance;
        m_lateTicks = 0;
    }
}

int ServerClock::GetSendAheadTime() const { return static_cast<int>(kAssumedLatency + m_meanResponseTime); }

void ServerClock::AddResponseTime(std::uint32_t milliseconds) {
    if (m_responseTimes.size() == kResponseTimeCount) m_responseTimes.erase(m_responseTimes.begin());
    m_responseTimes.push_back(milliseconds);
    const auto sum = std::accumulate(m_responseTimes.begin(), m_responseTimes.end(), std::uint64_t{0});
    m_meanResponseTime = static_cast<std::uint32_t>(sum / m_responseTimes.size());
}

// Does nothing if a request is planned already, because its response is enough for this caller, too.
void ServerClock::ScheduleRequest(std::uint32_t milliseconds) {
    if (!m_nextRequest) m_nextRequest = timeGetTime() + milliseconds;
}

bool ServerClock::IsRequestDue() const {
    return m_nextRequest && MillisecondsBetween(*m_nextRequest, timeGetTime()) > 0;
}

void ServerClock::OnRequestSent() {
    DropLostRequests();
    m_sentRequests.push_back(timeGetTime());
    if (IsRequestDue()) m_nextRequest.reset();
}

void ServerClock::OnResponse() {
    m_lastResponse = timeGetTime();
    if (m_sentRequests.empty()) return;
    // Some requests are never answered, so nobody knows to which request this response belongs.
    // - The response time is measured from the latest request. Measured from a lost one, it would be much too
    //   long.
    // - Only the oldest request counts as answered, because only this one has certainly arrived.
    AddResponseTime(*m_lastResponse - m_sentRequests.back());
    m_lastAnsweredRequest = m_sentRequests.front();
    m_sentRequests.erase(m_sentRequests.begin());
}

// Removes requests that the server will never answer, so that later responses aren't matched with them. All
// requests count as lost if the last response arrived after the latest request was sent, and more than 10
// seconds have passed since that response.
void ServerClock::DropLostRequests() {
    if (m_sentRequests.empty() || !m_lastResponse) return;
    const bool isAnswered = MillisecondsBetween(m_sentRequests.back(), *m_lastResponse) > 0;
    if (isAnswered && MillisecondsBetween(*m_lastResponse, timeGetTime()) > kLostAfterSilence)
        m_sentRequests.clear();
}

bool ServerClock::HasAnsweredSince(std::uint32_t time) const {
    return m_lastAnsweredRequest && MillisecondsBetween(time, *m_lastAnsweredRequest) > 0;
}

void ServerClock::ClearSentRequests() {
    m_sentRequests.clear();
    m_lastAnsweredRequest.reset();
    m_lastResponse.reset();
}
