// The player's party and friends.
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
    int charId = 0;  // Only friends have one.
    std::string name{};
    std::string mapName{};  // For example "meadow.rsw".
    PartyRole role = PartyRole::Leader;
    bool isOnline = true;
    std::uint32_t color = 0;
};

// A list of players in the order in which they were added. Each change gives the list a new revision, so that
// windows notice that they have to be redrawn.
class MemberList {
public:
    auto begin() const { return m_members.begin(); }
    auto end() const { return m_members.end(); }
    int Count() const { return static_cast<int>(m_members.size()); }
    bool IsEmpty() const { return m_members.empty(); }

    // These return null if there is no such player. The pointers are valid until the list changes. If an
    // account has several characters in the list, one that is online is preferred.
    const PartyMemberInfo* Find(int accountId) const;
    const PartyMemberInfo* Find(std::string_view name) const;
    bool Has(int accountId) const { return Find(accountId) != nullptr; }
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    bool IsOnline(int accountId) const;

    // Replaces the player of the same name, or adds the player at the end. The index in the list determines
    // the player's colour.
    void AddOrReplace(PartyMemberInfo member);
    void SetLeader(std::string_view name);  // Everybody else becomes a plain member.
    // Returns the player if they were offline before and are online now, or the other way round. Otherwise
    // returns null.
    const PartyMemberInfo* SetOnline(int accountId, int charId, bool isOnline);
    void Remove(std::string_view name);
    void RemoveCharacter(int charId);
    void Clear() { Assign({}); }
    void Assign(std::list<PartyMemberInfo> members);  // Doesn't change the players' colours.

    std::uint32_t Revision() const { return m_revision; }

private:
    void OnMembersChanged();  // Call this when somebody was added or removed.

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
    std::map<int, Health> health;  // The hit points of the members in view, by account id.
    std::string name;
    std::string newName;  // The name of the party that the player is about to found.
    bool isLeader = false;
    ExperienceShare expShare = kExpAlone;
    bool isPickupFree = false;  // Whether all members may pick up what is dropped for one of them.
    bool sharesItems = false;

    // Clears the party, but keeps its rules for sharing experience and items, because the server sends these
    // rules in separate packets.
    void ClearMembership() {
        members.Clear();
        name.clear();
        isLeader = false;
    }
};
