#include "core/callback_scheduler.h"

#include <cstdlib>

CCallbackScheduler g_callbackScheduler;

static int RandomInterval() {
    constexpr int kShortest = 30, kRange = 300, kLargestRandom = 0x7fff;
    return std::rand() % (kLargestRandom + 1) * kRange / kLargestRandom + kShortest;
}

void CCallbackScheduler::Clear() {
    m_entries.clear();
    m_isPaused = false;
}

bool CCallbackScheduler::Add(int interval, Kind kind, Callback callback, std::int64_t now) {
    m_entries.insert({now + interval, {interval, kind, callback}});
    return true;
}

void CCallbackScheduler::RunDue(std::int64_t now) {
    if (m_isPaused || m_entries.empty() || m_entries.begin()->first >= now) return;
    const Entry entry = m_entries.extract(m_entries.begin()).mapped();
    // Add the next run before this one begins. If the callback clears the scheduler, the next run must
    // disappear, too.
    if (entry.kind == kRepeat) Add(entry.interval, entry.kind, entry.callback, now);
    if (entry.kind == kRepeatRandomly) Add(RandomInterval(), entry.kind, entry.callback, now);
    entry.callback();
}
