// Runs functions after a number of whole seconds.
#pragma once

#include <cstdint>
#include <map>

#include "platform/clock.h"

class CCallbackScheduler {
public:
    using Callback = void (*)();
    enum Kind {
        kOnce,
        kRepeat,          // Repeats at the same interval.
        kRepeatRandomly,  // Repeats after 30 to 330 seconds each time.
    };

    void Clear();
    bool Add(int interval, Kind kind, Callback callback, std::int64_t now = platform::SecondsSince1970());
    // Call this in every frame. It runs at most one callback, the one that has been due for the longest time;
    // others that are due follow in the next frames.
    void RunDue(std::int64_t now = platform::SecondsSince1970());

    bool m_isPaused = false;

private:
    struct Entry {
        int interval;
        Kind kind;
        Callback callback;
    };
    std::multimap<std::int64_t, Entry> m_entries;  // Sorted by the second in which they are due.
};
extern CCallbackScheduler g_callbackScheduler;
