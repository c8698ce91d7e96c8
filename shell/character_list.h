// What the login mode knows of the account's characters and its second password. The windows of the login
// read it; the login mode and they keep it up to date.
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
    std::uint32_t billingTime = 0;  // seconds
    std::vector<CHARACTER_INFO> characters;
    std::vector<BlockedCharacter> blocked;
    bool isMerged = false;  // of merged servers: the player has to choose who stays

    int selectedSlot = 0;
    CHARACTER_INFO newCharacter;  // filled by the creation window

    // Null: nobody.
    CHARACTER_INFO* FindSlot(int slot);
    CHARACTER_INFO* Find(std::uint32_t characterId);
    void Remove(std::uint32_t characterId);
    const BlockedCharacter* FindBlocked(std::uint32_t characterId) const;
};
extern CharacterList g_characterList;

// The rename that the character server was last asked for.
struct PendingRename {
    std::uint32_t characterId = 0;
    char newName[24] = {};  // not ended by a zero when it fills the field
};
extern PendingRename g_pendingRename;
void FinishRename();  // the server agrees: the character has its new name, for good

// The second password of the account.
enum class SecondPasswordState {
    Checked,
    Unused,
    ToType,
    ToChange,
    ToMake,       // the keypad asks for the new one at once
    ToMakeLater,  // once the player wants to
};
extern SecondPasswordState g_secondPwState;
extern std::uint32_t g_secondPwSeed;     // of the order of the keypad's keys
extern std::uint32_t g_secondPwAccount;  // goes back with every request
