// Returns words for how full a companion is and how much it likes the player.
#pragma once

enum CompanionKind { kOfPet, kOfHomunculus };

const char* GetFullnessText(int fullness);                      // `fullness` is from 0 to 100.
const char* GetIntimacyText(int intimacy, CompanionKind kind);  // `intimacy` is from 0 to 1000.
