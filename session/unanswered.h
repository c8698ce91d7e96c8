// Requests whose answers don't tell what was asked. The server answers in the order in which they were sent.
#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <utility>

#include "platform/clock.h"

template <typename Request>
class Unanswered {
public:
    void Add(Request request) { m_waiting.push_back({std::move(request), timeGetTime()}); }

    // The one whose answer has come; none: nothing was asked.
    std::optional<Request> TakeFirst() {
        // What never got an answer must not take that of a later request.
        constexpr std::uint32_t kLongest = 15000;  // milliseconds
        while (!m_waiting.empty() && timeGetTime() - m_waiting.front().time > kLongest) m_waiting.pop_front();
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
