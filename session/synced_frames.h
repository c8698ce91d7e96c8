// Synchronises the animations of a character's parts.
#pragma once

#include <cstdint>

class CActRes;
struct CMotion;

// For two parts of a character that are animated together, such as a head and its headgear `b`, which has
// several motions for each motion of `a`. Returns the motion of `b` that is shown now while `a` shows
// `frame`. Returns null if the number of motions of `b` isn't a multiple of that of `a`, or is the same.
const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB);
