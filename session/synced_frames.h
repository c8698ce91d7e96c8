// Synchronises the animations of a character's parts.
#pragma once

#include <cstdint>

class CActRes;
struct CMotion;

// Returns the frame of a headgear (`b`) that must be shown now, while the head (`a`) shows `frame`. The
// headgear can have several frames for each frame of the head, which are shown one after the other. Sets
// `frameOfB` to the index of the returned frame. Returns null if the headgear doesn't have two or more frames
// for each frame of the head.
const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                 std::uint32_t startTime, int& frameOfB);
