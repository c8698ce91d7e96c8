// What the player's pet has to say about what happens to him.
#pragma once

#include <string>

class CGameActor;
class CGameMode;

enum PetEvent : int { kPetSeesAttack = 1, kPetSeesLowHp = 2, kPetSeesDeath = 3, kPetSeesLevelUp = 6 };

void LetPetReact(CGameMode& mode, int event);  // when it is there
// A creature's words, above it and in the chat. None: nothing.
void SayLine(CGameActor& creature, const std::string& line);
