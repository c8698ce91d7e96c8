/*
 * Keeps the account's characters and the state of its second password in globals that the login's
 * windows share. Lookups go through the lists from the front and return pointers into them.
 */
#include "shell/character_list.h"

#include <algorithm>

CharacterList g_characterList;
PendingRename g_pendingRename;
SecondPasswordState g_secondPwState = SecondPasswordState::Checked;
std::uint32_t g_secondPwSeed = 0;
std::uint32_t g_secondPwAccount = 0;

CHARACTER_INFO* CharacterList::FindCharacterInSlot(int slot) {
    // The pointer stays valid only until `characters` grows, shrinks or is replaced.
    const auto found = std::ranges::find(characters, slot, &CHARACTER_INFO::slot);
    return found == characters.end() ? nullptr : &*found;
}

CHARACTER_INFO* CharacterList::Find(std::uint32_t characterId) {
    const auto found = std::ranges::find(characters, characterId, &CHARACTER_INFO::characterId);
    return found == characters.end() ? nullptr : &*found;
}

void CharacterList::Remove(std::uint32_t characterId) {
    const auto hasId = [=](const CHARACTER_INFO& c) { return c.characterId == characterId; };
    // An unknown id leaves the count as it is.
    if (std::erase_if(characters, hasId)) --characterCount;
}

const BlockedCharacter* CharacterList::FindBlockedCharacter(std::uint32_t characterId) const {
    for (const BlockedCharacter& entry : blocked) {
        if (entry.characterId == characterId) return &entry;
    }
    return nullptr;
}

void ApplyRename() {
    CHARACTER_INFO* const character = g_characterList.Find(g_pendingRename.characterId);
    if (character == nullptr) return;
    // Copies all 24 bytes, so no end of the old name remains behind a shorter one.
    std::ranges::copy(g_pendingRename.newName, character->name);
    character->renameFlag = 1;
}
