// A request that the server hasn't answered yet. Similar requests have to wait for the response, but only
// until a timeout, because some responses never arrive.
#pragma once

#include <cstdint>
#include <optional>
#include <utility>

#include "platform/clock.h"
#include "session/higher_layers.h"

// Whether the client may repeat a request when the timeout has passed without a response. The first request
// may just be delayed, and then the server executes both requests.
// - `IsFree`: The client may repeat the request after the timeout, because that does no harm.
// - `CostsPlayer`: The request buys, gives or uses up something, and the player would lose it twice. So the
//   client also requests the server's time, and waits for that response. The server handles requests in their
//   order, so after that it won't answer the first request any more.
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
    // Returns whether there has been no response yet. Unlike `IsWaiting`, this ignores the timeout.
    bool IsUnanswered() const { return m_since.has_value(); }
    bool HasTimedOut() const { return m_since && !IsWaiting(); }
    // Ends the request if its timeout has passed. Returns whether it has.
    bool EndIfTimedOut() { return HasTimedOut() && End(); }

private:
    std::uint32_t m_patience = kTimeout;
    std::optional<std::uint32_t> m_since;
};
