// The effects that an actor has for as long as its status flags are set.
#pragma once

#include <cstdint>

// Starts and ends the effects. `option` and `level` are those of the packet, and `status` is the third of its
// sets of status flags.
void ApplyActorStatus(int actorId, std::uint32_t option, int level, int status);
