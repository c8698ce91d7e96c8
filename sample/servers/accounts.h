// The accounts of the sample's servers. They live as long as the servers run: the first login with a name
// makes the account.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/inventory.h"
#include "shell/character_info.h"

// Who is always on the meadow: one who walks about, and two who keep shops
inline constexpr const char *kNeighbourName = "Hazel", *kSellerName = "Rowan", *kBuyerName = "Clove";

struct SampleAccount {
    int id = 0;
    std::string password;
    std::uint32_t key = 0;  // proves to the character server that the account server let the client in
    std::vector<CHARACTER_INFO> characters;
    std::map<std::uint32_t, SampleInventory> inventories, carts;  // by character
    std::map<std::uint32_t, CharacterSheet> sheets;
    SampleInventory storage;       // of all of them
    std::string secondPassword;    // empty: none is used
    std::uint32_t keypadSeed = 0;  // of the last answer about it
    std::string pendingName;       // of a rename that is being asked for

    CHARACTER_INFO* FindCharacter(std::uint32_t characterId);
    CHARACTER_INFO* FindSlot(int slot);
};

class SampleAccounts {
public:
    static constexpr int kSlots = 9;

    // The account of that name, or null when the password is wrong.
    SampleAccount* LogInOrRegister(const std::string& name, const std::string& password);
    SampleAccount* Find(int accountId);
    bool IsNameTaken(const std::string& characterName) const;
    // A new character in its place, with the strength of its level; null when the slot is taken.
    CHARACTER_INFO* AddCharacter(SampleAccount& account, const CHARACTER_INFO& character);

private:
    void AddStartCharacters(SampleAccount& account);

    std::map<std::string, SampleAccount> m_accounts;
    std::uint32_t m_lastCharacterId = 150000;
};
