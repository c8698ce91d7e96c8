// The account's characters and its second password. The login mode and the windows of the login share this
// data, and both of them change it.
#pragma once

#include <cstdint>
#include <vector>

#include "shell/character_info.h"
#include "shell/login_packets.h"

struct CharacterList {
    int totalSlots = 0;
    int firstPremiumSlot = 0;
    int lastUsableSlot = 0;
    int characterCount = 0;
    std::uint32_t billingKind = 0;
    // The play time that is left, in seconds. `billingKind` tells how it is paid for.
    std::uint32_t billingTime = 0;
    std::vector<CHARACTER_INFO> characters;
    std::vector<BlockedCharacter> blocked;
    bool isMerged = false;  // Servers were merged, and the player has to choose which characters to keep.

    int selectedSlot = 0;
    CHARACTER_INFO newCharacter;  // Filled in by the window that creates a character.

    // These return null if there is no such character.
    CHARACTER_INFO* FindCharacterInSlot(int slot);
    CHARACTER_INFO* Find(std::uint32_t characterId);
    void Remove(std::uint32_t characterId);
    const BlockedCharacter* FindBlockedCharacter(std::uint32_t characterId) const;
};
extern CharacterList g_characterList;

// The last request to rename a character.
struct PendingRename {
    std::uint32_t characterId = 0;
    char newName[24] = {};  // Not zero-terminated if it fills the field.
};
extern PendingRename g_pendingRename;
// Gives the character the name from `g_pendingRename`. Call this when the server has accepted the request.
// The player can't rename the character again.
void ApplyRename();

// The state of the account's second password. The player enters this password on a keypad before choosing a
// character.
enum class SecondPasswordState {
    Checked,
    Unused,
    ToType,
    ToChange,
    ToMake,     // The player has to choose a password.
    MayBeMade,  // The player may choose a password, but doesn't have to.
};
extern SecondPasswordState g_secondPwState;
extern std::uint32_t g_secondPwSeed;  // Determines the order of the keypad's keys.
// The server has sent this account id. All requests about the password contain it.
extern std::uint32_t g_secondPwAccount;
