// What the player's character can do at the moment.
#pragma once

#include <string>

class CGameMode;
class CPlayer;

// Call this only while a map is loaded. Otherwise there is no player.
CPlayer& GetPlayer();
// Returns whether the player can act in the world: the character is alive, and no window with the trait
// `kBlocksPlayer` is open, such as a conversation or a trade.
bool CanActInWorld(const CGameMode& mode);
// Like `CanActInWorld`, but also false while the equipment window is open.
bool IsFreeToAct(const CGameMode& mode);
bool IsPlayerDead();  // Returns false while no map is loaded.
// Returns whether the player has the item that revives a dead character, and may use it on this map.
bool CanReviveByItem();
// Returns a text such as "Location: meadow ( 57 , 60 )".
std::string GetLocationText(const CGameMode& mode);
