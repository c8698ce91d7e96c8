// Turns the clock into the fixed steps of the game's logic, and tells each picture how far it is between two
// states of it.
#pragma once

inline constexpr int kTicksPerSecond = 60;                // as `StartFrameTimer` is told
inline constexpr int kTickTime = 1000 / kTicksPerSecond;  // 16 milliseconds: the length of one step

void ResetFrameTimer();                    // no step is due now
void StartFrameTimer(int stepsPerSecond);  // 60 gives steps of 16 milliseconds
// The steps due since the last call: all that have begun. The last one leads to a moment that is still to
// come, or is now, so that what a picture shows has been reckoned already.
int GetFrameTicks();

// While one lives, the clock stands at the moment to which the newest steps lead.
class StepClock {
public:
    StepClock();
    ~StepClock();
    StepClock(const StepClock&) = delete;
    StepClock& operator=(const StepClock&) = delete;
};

// Where the last call of `GetFrameTicks` fell.
struct PictureTime {
    unsigned steps = 1;  // another number, one higher, whenever steps were due
    float way = 1;       // from what was before the newest steps, 0, to what they have made, 1
    float behind = 0;    // the last of them: the part of a step that is still to come
    int due = 1;         // steps since the last picture
};
const PictureTime& GetPictureTime();

// Off: no frame runs more than one step, however long it took.
extern bool g_fixedStep;
