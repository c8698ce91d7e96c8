// A scripted motion, which replaces the normal animation of an object's action.
#pragma once

#include <array>
#include <cstdint>

struct MotionStep {
    int action = 0;  // Each action has eight numbers, one for each direction. This is the first.
    int motion = 0;
};

// Played by `CRenderObject::ProcessMotion`, which is called once per tick.
struct SpecialMotion {
    enum Mode : std::uint8_t {
        kNone,
        kRange,     // Plays some motions of one action.
        kSequence,  // Plays five steps, each from any action.
    };

    Mode mode = kNone;
    bool loops = false;
    // Whether the motion advances and can have an end time. Otherwise it stays at its first step.
    bool isTimed = false;
    // Whether the motion has reached its end. It then keeps its last image until the end time.
    bool isFinished = false;
    int ticksPerStep = 10;
    int ticks = 0;
    std::uint32_t endTime = 0;  // In milliseconds. 0 means that there is none.

    std::array<MotionStep, 5> steps;  // For `kSequence`.
    int step = 0;

    int action = 0;  // For `kRange`.
    int first = 0, last = 0;
    int motion = 0;
    // Without `loops`, this is the motion that stays visible after the last one. With `loops`, it tells
    // whether the motions are played back and forth: `hold.action` is 0 then, and `hold.motion` is 1 on the
    // way back.
    MotionStep hold;
};
