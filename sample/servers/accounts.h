// The accounts of the sample's servers. The first login with a name creates its account, which exists until
// the servers end.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/inventory.h"
#include "shell/character_info.h"

// Players controlled by the server, who are always on the meadow. The first walks about, the other two keep
// shops.
inline constexpr const char *kNeighbourName = "Hazel", *kSellerName = "Rowan", *kBuyerName = "Clove";

struct SampleAccount {
    int id = 0;
    std::string password;
    // Each login gets a new key. With it, the client proves to the other servers that it has logged in.
    std::uint32_t key = 0;
    std::vector<CHARACTER_INFO> characters;
    // The items and the sheet of each character, by the character's id.
    std::map<std::uint32_t, SampleItemList> inventories, carts;
    std::map<std::uint32_t, CharacterSheet> sheets;
    SampleItemList storage;        // Shared by all characters of the account.
    std::string secondPassword;    // Empty if the player uses none.
    std::uint32_t keypadSeed = 0;  // Determines the order of the digits on the keypad that the client shows.
    // The new name that the player wants to give a character, but hasn't confirmed yet.
    std::string pendingName;

    CHARACTER_INFO* FindCharacter(std::uint32_t characterId);
    CHARACTER_INFO* FindCharacterInSlot(int slot);
};

class SampleAccounts {
public:
    static constexpr int kSlots = 9;

    // Returns the account with this name, or null if the password is wrong. A new name gets a new account.
    SampleAccount* LogInOrRegister(const std::string& name, const std::string& password);
    SampleAccount* Find(int accountId);
    bool IsNameTaken(const std::string& characterName) const;
    // Adds a character to its slot, with the HP and SP for its level. Returns null if the slot is taken.
    CHARACTER_INFO* AddCharacter(SampleAccount& account, const CHARACTER_INFO& character);

private:
    void AddStartCharacters(SampleAccount& account);

    std::map<std::string, SampleAccount> m_accounts;
    std::uint32_t m_lastCharacterId = 150000;
};
