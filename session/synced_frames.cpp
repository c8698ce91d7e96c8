/*
 * Picks the frame of one animation that goes with a frame of another, using the time since the
 * start to step through those that share it.
 */
#include "session/synced_frames.h"

#include "core/act_res.h"
#include "platform/clock.h"

const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB) {
    if (!a || !b) return nullptr;
    const int motionsOfA = a->GetMotionCount(action);
    const int motionsOfB = b->GetMotionCount(action);
    if (motionsOfA <= 0 || motionsOfB <= motionsOfA || motionsOfB % motionsOfA != 0) return nullptr;

    const int motionsPerFrame = motionsOfB / motionsOfA;
    const int delay = static_cast<int>(b->GetDelay(action));
    // The unsigned difference stays right when the clock wraps. With a delay of 4, a step lasts 4
    // * 24 = 96 ms.
    const float ticks = static_cast<float>(timeGetTime() - startTime) / 24;
    const auto steps = static_cast<std::uint32_t>(ticks / static_cast<float>(delay > 0 ? delay : 4));
    // With 3 motions in `a` and 12 in `b`, frame 2 covers 8 to 11; step 5 gives 5 % 4 + 4 * 2 = 9.
    frameOfB =
        static_cast<int>(steps % static_cast<std::uint32_t>(motionsPerFrame)) + motionsPerFrame * frame;
    return &b->GetMotion(action, frameOfB);
}
