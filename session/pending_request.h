// A request that the server hasn't answered yet. Similar requests have to wait for the response, but only
// until a timeout, because some responses never arrive.
#pragma once

#include <cstdint>
#include <optional>
#include <utility>

#include "platform/clock.h"
#include "session/higher_layers.h"

// Whether a repeated request costs the player something. While the connection stalls, the server may still
// receive the first request, and then it executes both. If the request buys, gives or uses up something, the
// player loses it twice. So with `CostsPlayer`, a response counts as missing only after the server has
// answered a later request. Other packets from the server prove nothing, because it may have sent them before
// it received the request.
enum class Repeat { CostsPlayer, IsFree };

template <Repeat repeat>
class PendingRequest {
public:
    static constexpr std::uint32_t kTimeout = 5000;  // In milliseconds.

    PendingRequest() = default;
    explicit PendingRequest(std::uint32_t patience) : m_patience(patience) {}

    void Begin() {
        m_since = timeGetTime();
        if (repeat == Repeat::CostsPlayer) GetSessionGame().ScheduleServerTimeRequest(m_patience);
    }
    bool IsWaiting() const {
        if (!m_since) return false;
        if (timeGetTime() - *m_since <= m_patience) return true;
        return repeat == Repeat::CostsPlayer && !GetSessionGame().HasServerAnsweredSince(*m_since);
    }
    // Call this when the response has arrived or isn't needed any more. Returns false if there was no
    // request.
    bool End() { return std::exchange(m_since, {}).has_value(); }
    // Returns whether there has been no response yet, even after the timeout.
    bool IsUnanswered() const { return m_since.has_value(); }
    bool HasTimedOut() const { return m_since && !IsWaiting(); }
    // Ends the request after its timeout, and returns true then.
    bool TakeTimeout() { return HasTimedOut() && End(); }

private:
    std::uint32_t m_patience = kTimeout;
    std::optional<std::uint32_t> m_since;
};
