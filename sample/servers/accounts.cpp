/*
 * Keeps the accounts of the sample servers in memory, together with their characters. An unknown
 * name registers itself at its first login and gets two characters at once. Characters enter an
 * account through AddCharacter, which checks the slot and hands out the id.
 */
#include "sample/servers/accounts.h"

#include <algorithm>
#include <cstdlib>

#include "core/text_utils.h"

namespace {

// Leaves the id, HP and SP to AddCharacter, which sets them for each character.
CHARACTER_INFO MakeCharacter(const std::string& name, int slot, int job, int level) {
    CHARACTER_INFO character;
    SetFieldText(character.name, name);
    SetFieldText(character.map, "meadow.gat");
    character.slot = static_cast<std::uint8_t>(slot);
    character.job = static_cast<std::int16_t>(job);
    character.baseLevel = static_cast<std::int16_t>(level);
    character.head = 1;
    std::fill(std::begin(character.stats), std::end(character.stats), std::uint8_t{5});
    return character;
}

}  // namespace

CHARACTER_INFO* SampleAccount::FindCharacter(std::uint32_t characterId) {
    const auto found = std::ranges::find(characters, characterId, &CHARACTER_INFO::characterId);
    return found == characters.end() ? nullptr : &*found;
}

CHARACTER_INFO* SampleAccount::FindCharacterInSlot(int slot) {
    const auto found = std::ranges::find(characters, slot, &CHARACTER_INFO::slot);
    return found == characters.end() ? nullptr : &*found;
}

SampleAccount* SampleAccounts::LogInOrRegister(const std::string& name, const std::string& password) {
    // Finds the account or inserts an empty one in a single step. A new one gets the given
    // password, so it passes the check below.
    const auto [place, isNew] = m_accounts.try_emplace(name);
    SampleAccount& account = place->second;
    if (isNew) {
        // The new account is already counted, so the first id is 100001. The ids stay unique only
        // as long as no account is removed.
        account.id = 100000 + static_cast<int>(m_accounts.size());
        account.password = password;
        AddStartCharacters(account);
    }
    if (account.password != password) return nullptr;
    account.key = static_cast<std::uint32_t>(std::rand());
    return &account;
}

SampleAccount* SampleAccounts::Find(int accountId) {
    for (auto& [name, account] : m_accounts) {
        if (account.id == accountId) return &account;
    }
    return nullptr;
}

bool SampleAccounts::IsNameTaken(const std::string& characterName) const {
    for (const char* neighbour : {kNeighbourName, kSellerName, kBuyerName})
        if (characterName == neighbour) return true;
    return std::ranges::any_of(m_accounts, [&](const auto& entry) {
        return std::ranges::any_of(entry.second.characters, [&](const CHARACTER_INFO& c) {
            return FieldText(c.name) == characterName;
        });
    });
}

// Returns null if the slot doesn't exist or is occupied. Whether the name is free has to be
// checked before, with IsNameTaken.
CHARACTER_INFO* SampleAccounts::AddCharacter(SampleAccount& account, const CHARACTER_INFO& character) {
    if (character.slot >= kSlots || account.FindCharacterInSlot(character.slot) != nullptr) return nullptr;
    CHARACTER_INFO& added = account.characters.emplace_back(character);
    added.characterId = ++m_lastCharacterId;
    // Level 1 gives 52 HP and 13 SP, level 24 gives 328 and 82.
    added.hp = added.maxHp = 40 + 12 * added.baseLevel;
    added.sp = added.maxSp = static_cast<std::int16_t>(10 + 3 * added.baseLevel);
    return &added;
}

// Gives each new account two characters, so that newcomers can play at once and see what the character
// selection looks like.
void SampleAccounts::AddStartCharacters(SampleAccount& account) {
    // The first account has plain names, the second one gets "Linden 2" and "Alder 2".
    const std::string suffix = m_accounts.size() == 1 ? "" : " " + std::to_string(m_accounts.size());
    AddCharacter(account, MakeCharacter("Linden" + suffix, 0, 0, 1));
    CHARACTER_INFO second = MakeCharacter("Alder" + suffix, 1, 1, 24);
    second.head = 4;
    second.headPalette = 3;
    second.upperHeadGear = 2;
    AddCharacter(account, second);
}
