// A scripted motion, in place of the plain run through an action's motions.
#pragma once

#include <array>
#include <cstdint>

struct MotionStep {
    int action = 0;  // without direction
    int motion = 0;
};

// Ticks are those of the logic. `CRenderObject::ProcessMotion` plays it.
struct SpecialMotion {
    enum Mode : std::uint8_t {
        kNone,
        kRange,     // through some motions of one action
        kSequence,  // five steps
    };

    Mode mode = kNone;
    bool loops = false;
    bool isTimed = false;     // it steps, and may have an end
    bool isFinished = false;  // shows its last picture until the end
    int ticksPerStep = 10;
    int ticks = 0;
    std::uint32_t endTime = 0;  // milliseconds; 0: none

    std::array<MotionStep, 5> steps;  // of a sequence
    int step = 0;

    int action = 0;  // of a run
    int first = 0, last = 0;
    int motion = 0;
    // Shown at the end. A run that loops with action 0 here swings to and fro; its motion tells which way.
    MotionStep hold;
};
