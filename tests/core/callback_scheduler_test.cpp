#include "core/callback_scheduler.h"

#include <gtest/gtest.h>

#include <string>

namespace {

std::string g_ran;

// Runs the scheduler twice per second, from second `from` up to `to`. Returns the letters of the callbacks
// that have run.
std::string RunSeconds(CCallbackScheduler& scheduler, int from, int to) {
    g_ran.clear();
    for (int frame = 2 * from; frame < 2 * to; ++frame) scheduler.RunDue(frame / 2);
    return g_ran;
}

TEST(CallbackSchedulerTest, LongestOverdueCallbackRunsFirst) {
    CCallbackScheduler scheduler;
    scheduler.Add(5, CCallbackScheduler::kRepeat, [] { g_ran += 'r'; }, 0);
    scheduler.Add(11, CCallbackScheduler::kOnce, [] { g_ran += 'a'; }, 0);
    scheduler.Add(11, CCallbackScheduler::kOnce, [] { g_ran += 'b'; }, 0);
    // A callback runs only after its interval has passed completely. So the one with an interval of 5 seconds
    // first runs in second 6.
    EXPECT_EQ(RunSeconds(scheduler, 0, 6), "");
    EXPECT_EQ(RunSeconds(scheduler, 6, 7), "r");
    EXPECT_EQ(RunSeconds(scheduler, 7, 25), "abrr");
    scheduler.m_isPaused = true;
    EXPECT_EQ(RunSeconds(scheduler, 25, 99), "");
    scheduler.Clear();
    EXPECT_EQ(RunSeconds(scheduler, 99, 999), "");
}

TEST(CallbackSchedulerTest, RandomIntervals) {
    CCallbackScheduler scheduler;
    scheduler.Add(0, CCallbackScheduler::kRepeatRandomly, [] { g_ran += 'x'; }, 0);
    int last = 1;
    RunSeconds(scheduler, 0, 2);
    for (int second = 2; second < 20000; ++second) {
        if (RunSeconds(scheduler, second, second + 1).empty()) continue;
        EXPECT_GE(second - last, 31);
        EXPECT_LE(second - last, 331);
        last = second;
    }
    EXPECT_GT(last, 19000);
}

}  // namespace
