// What an actor's status words leave on it for as long as they last.
#pragma once

#include <cstdint>

// `option` and `level` as the packet tells them; `status`: its third status word.
void ApplyActorStatus(int actorId, std::uint32_t option, int level, int status);
