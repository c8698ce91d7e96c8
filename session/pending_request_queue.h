// Requests whose responses don't contain what was requested. The server answers them in the order in which
// they were sent.
#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <utility>

#include "platform/clock.h"

template <typename Request>
class PendingRequestQueue {
public:
    void Add(Request request) { m_waiting.push_back({std::move(request), timeGetTime()}); }

    // Call this when a response has arrived. Returns the request to which it belongs, or nothing if there is
    // none.
    std::optional<Request> TakeFirst() {
        // Some requests are never answered. They are dropped after this time, so that a later response isn't
        // matched with the wrong request. In milliseconds.
        constexpr std::uint32_t kMaxWaitTime = 15000;
        while (!m_waiting.empty() && timeGetTime() - m_waiting.front().time > kMaxWaitTime)
            m_waiting.pop_front();
        if (m_waiting.empty()) return {};
        Request request = std::move(m_waiting.front().request);
        m_waiting.pop_front();
        return request;
    }

private:
    struct Entry {
        Request request;
        std::uint32_t time;
    };
    std::deque<Entry> m_waiting;
};
