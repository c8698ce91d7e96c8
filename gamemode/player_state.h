// What the player can do where he is.
#pragma once

#include <string>

class CGameMode;
class CPlayer;

CPlayer& GetPlayer();  // no map is without him
// His clicks reach the world: he lives, and no window holds him (`kBlocksPlayer`), as dialogues and deals do.
bool CanActInWorld(const CGameMode& mode);
// Nothing keeps his items busy.
bool IsFreeToAct(const CGameMode& mode);
bool IsPlayerDead();  // false outside the game
// A dead player holds the item that revives him, and the map allows it.
bool CanReviveByItem();
std::string GetLocationText(const CGameMode& mode);  // "Location: meadow ( 57 , 60 )"
