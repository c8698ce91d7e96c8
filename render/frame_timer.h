// Divides time into the logic ticks of the game, which all have the same length. Tells each frame where it
// lies between the results of two ticks.
#pragma once

inline constexpr int kTicksPerSecond = 60;                // The usual argument of `StartFrameTimer`.
inline constexpr int kTickTime = 1000 / kTicksPerSecond;  // The length of a tick: 16 milliseconds.

void ResetFrameTimer();                    // After this call, no tick is due.
void StartFrameTimer(int stepsPerSecond);  // 60 gives ticks of 16 milliseconds.
// Returns how many ticks have begun since the last call. The last of them computes a state slightly in the
// future, so the frame always lies between two known states.
int GetFrameTicks();

// The latest ticks compute a state slightly in the future. While an object of this class exists,
// `timeGetTime` returns the time of that state. Keep one while you run ticks.
class TickClockScope {
public:
    TickClockScope();
    ~TickClockScope();
    TickClockScope(const TickClockScope&) = delete;
    TickClockScope& operator=(const TickClockScope&) = delete;
};

// The time of the frame, as of the last call of `GetFrameTicks`.
struct FrameTiming {
    unsigned steps = 1;  // Rises by one whenever ticks were due, however many.
    // The position between the state before the newest ticks (0) and the state after them (1).
    float progress = 1;
    // How long before the state of the newest tick the frame lies, in ticks (0 to 1). Unlike `1 - progress`,
    // this is measured in single ticks, even if several were due.
    float behind = 0;
    int due = 1;  // The number of ticks since the last frame.
};
const FrameTiming& GetFrameTiming();

// If false, each frame runs at most one tick, however long it took.
extern bool g_fixedStep;
