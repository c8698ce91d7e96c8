// A request that the server hasn't answered yet. Others like it wait for the answer, but not for ever: some
// answers never come.
#pragma once

#include <cstdint>
#include <optional>
#include <utility>

#include "platform/clock.h"
#include "session/neighbours.h"

// What comes of asking again while the line stalls: the server hears both requests. What he buys, gives or
// uses up then costs the player twice, so the first answer counts as missing only once the server has
// answered something that was asked later. Whatever else it says, it may have said before it had the request.
enum class Repeat { Costs, IsFree };

template <Repeat repeat>
class Awaited {
public:
    static constexpr std::uint32_t kPatience = 5000;  // milliseconds

    Awaited() = default;
    explicit Awaited(std::uint32_t patience) : m_patience(patience) {}

    void Begin() {
        m_since = timeGetTime();
        if (repeat == Repeat::Costs) GetSessionGame().AskClockIn(m_patience);
    }
    bool IsWaiting() const {
        if (!m_since) return false;
        if (timeGetTime() - *m_since <= m_patience) return true;
        return repeat == Repeat::Costs && !GetSessionGame().HasHeardSince(*m_since);
    }
    // The answer has come, or nothing depends on it any more. False: nothing was asked.
    bool End() { return std::exchange(m_since, {}).has_value(); }
    bool IsAsked() const { return m_since.has_value(); }  // until then, however long that takes
    bool IsOverdue() const { return m_since && !IsWaiting(); }
    bool GivesUp() { return IsOverdue() && End(); }  // true once, when the answer is overdue

private:
    std::uint32_t m_patience = kPatience;
    std::optional<std::uint32_t> m_since;
};
