// Synchronises the animations of a character's parts.
#pragma once

#include <cstdint>

class CActRes;
struct CMotion;

// Returns the motion of `b` that fits a frame of `a`. `b` must have more motions than `a`, and a multiple of
// their number. Otherwise returns null.
const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB);
