// How full a companion is, and what it thinks of the player.
#pragma once

enum CompanionKind { kOfPet, kOfHomunculus };

const char* GetFullnessText(int fullness);                      // 0 to 100
const char* GetIntimacyText(int intimacy, CompanionKind kind);  // 0 to 1000
