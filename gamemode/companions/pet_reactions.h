// What the player's pet has to say about what happens to him.
#pragma once

#include <string>

#include "session/companions/pet_tables.h"

class CGameActor;
class CGameMode;

void LetPetReact(CGameMode& mode, PetEvent event);  // when it is there
// A creature's words, above it and in the chat. None: nothing.
void SayLine(CGameActor& creature, const std::string& line);
