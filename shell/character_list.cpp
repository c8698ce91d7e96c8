#include "shell/character_list.h"

CharacterList g_characterList;
PendingRename g_pendingRename;
int g_secondPwState = 0;
std::uint32_t g_secondPwSeed = 0;
std::uint32_t g_secondPwAccount = 0;
bool g_secondPwEditFlag = false;

CHARACTER_INFO* CharacterList::FindSlot(int slot) {
    for (CHARACTER_INFO& character : characters) {
        if (character.slot == slot) return &character;
    }
    return nullptr;
}

const BlockedCharacter* CharacterList::FindBlocked(std::uint32_t characterId) const {
    for (const BlockedCharacter& entry : blocked) {
        if (entry.characterId == characterId) return &entry;
    }
    return nullptr;
}
