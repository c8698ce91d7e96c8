// The player's party and his friends.
#pragma once

#include <cstdint>
#include <list>
#include <map>
#include <string>
#include <string_view>

enum class PartyRole { Leader, Member };

// A member of the party, or a friend.
struct PartyMemberInfo {
    int accountId = 0;
    int charId = 0;  // of friends alone
    std::string name{};
    std::string mapName{};  // "meadow.rsw"
    PartyRole role = PartyRole::Leader;
    bool isOnline = true;
    std::uint32_t color = 0;
};

// People in the order in which they came. Each change gives the list a new revision, by which windows notice
// that they show an old state.
class MemberList {
public:
    auto begin() const { return m_members.begin(); }
    auto end() const { return m_members.end(); }
    int Count() const { return static_cast<int>(m_members.size()); }
    bool IsEmpty() const { return m_members.empty(); }

    // Null: nobody. Whom they point to lasts until the list changes.
    const PartyMemberInfo* Find(int accountId) const;  // of its characters the one that is on line, if any
    const PartyMemberInfo* Find(std::string_view name) const;
    bool Has(int accountId) const { return Find(accountId) != nullptr; }
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    bool IsOnline(int accountId) const;

    // In place of who has his name, or behind the others. His colour follows from his place.
    void Update(PartyMemberInfo member);
    void SetLeader(std::string_view name);  // he leads alone
    // Gives him when that is news, else null.
    const PartyMemberInfo* SetOnline(int accountId, int charId, bool isOnline);
    void Remove(std::string_view name);
    void RemoveCharacter(int charId);
    void Clear() { Assign({}); }
    void Assign(std::list<PartyMemberInfo> members);  // as they are

    std::uint32_t Revision() const { return m_revision; }

private:
    void OnMoved();  // somebody has come or gone

    std::list<PartyMemberInfo> m_members;
    std::uint32_t m_revision = 0;
};

struct Health {
    int hp = 0, maxHp = 0;
    bool operator==(const Health&) const = default;
};

enum ExperienceShare : int { kExpAlone = 0, kExpShared = 1, kExpCantBeShared = 2 };

struct Party {
    MemberList members;
    std::map<int, Health> health;  // of those in sight, by account
    std::string name;
    std::string newName;    // of the one that the player wants to found
    bool isLeader = false;  // the player is
    ExperienceShare expShare = kExpAlone;
    bool isPickupFree = false;  // all may take what falls for one of them
    bool sharesItems = false;

    // What stays is how the party shares: packets of their own tell that.
    void ForgetMembers() {
        members.Clear();
        name.clear();
        isLeader = false;
    }
};
