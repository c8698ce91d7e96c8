// How the player's pet reacts to events, and how pets and monsters say a line.
#pragma once

#include <string>

#include "session/companions/pet_tables.h"

class CGameActor;
class CGameMode;

void LetPetReact(CGameMode& mode, PetEvent event);  // Does nothing if the pet isn't on the map.
// Shows the line above the creature and in the chat. Does nothing if the line is empty.
void SayLine(CGameActor& creature, const std::string& line);
