// What the player's pet has to say about what happens to him.
#pragma once

class CGameMode;

enum PetEvent : int { kPetSeesAttack = 1, kPetSeesLowHp = 2, kPetSeesDeath = 3, kPetSeesLevelUp = 6 };

void LetPetReact(CGameMode& mode, int event);  // when it is there
