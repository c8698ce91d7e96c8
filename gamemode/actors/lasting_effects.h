// The effects that an actor has for as long as its status flags are set.
#pragma once

#include <cstdint>

// Starts and ends the effects of the flags in `status`, and the aura of characters who have reached the
// highest level. `option` contains other flags of the actor: with `kOptionInvisible`, the aura doesn't start.
void ApplyActorStatus(int actorId, std::uint32_t option, int level, int status);
