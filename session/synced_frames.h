// Animations that several parts of a character play together.
#pragma once

#include <cstdint>

class CActRes;
struct CMotion;

// The motion of `b` that keeps step with a frame of `a`, which has fewer motions; null when they don't match.
const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB);
