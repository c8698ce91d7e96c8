// Synchronises the animations of a character's parts.
#pragma once

#include <cstdint>

class CActRes;
struct CMotion;

// Finds the frame of a headgear that belongs to the current frame of the head. `a` is the head and `b` the
// headgear. The headgear's animation can have several frames for each frame of the head, which are shown one
// after the other. Returns the one to show now, and its index in `frameOfB`. Returns null if the headgear
// doesn't have two or more frames for each frame of the head.
const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB);
