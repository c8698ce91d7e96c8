// What the player can do where he is.
#pragma once

#include <string>

class CGameMode;

bool IsDealing();  // a trade, the storage, his mail or an auction is open
// Nothing keeps his items busy.
bool IsFreeToAct(const CGameMode& mode);
bool IsPlayerDead();  // false outside the game
// A dead player holds the item that revives him, and the map allows it.
bool CanUseItem7621();
std::string GetLocationText(const CGameMode& mode);  // "Location: meadow ( 57 , 60 )"
