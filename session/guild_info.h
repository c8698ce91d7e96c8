// What the client knows of the player's guild. The guild packets write it, the guild windows read it, and the
// guild master's edits wait here until they are sent.
#pragma once

#include <list>
#include <map>
#include <string>
#include <string_view>

struct GuildMemberInfo {
    int m_accountId = 0;
    int m_charId = 0;
    std::string m_name;
    int m_headStyle = 0;
    int m_headPalette = 0;
    int m_job = 0;
    int m_sex = 0;
    int m_positionId = 0;
    std::string m_positionTitle;
    int m_level = 0;
    std::string m_memo;
    float m_expShare = 0;  // percent of what all members contributed
    int m_exp = 0;         // contributed
    int m_online = 0;
};

// How a member is seen from now on.
struct GuildMemberState {
    int charId = 0;
    int online = 0;
    int sex = 0;
    int headStyle = 0;
    int headPalette = 0;
};

struct GuildPositionInfo {
    int m_ranking = 0;
    int m_positionId = 0;
    std::string m_title;
    int m_mayInvite = 0;
    int m_mayExpel = 0;
    int m_expTax = 0;

    bool operator==(const GuildPositionInfo&) const = default;
};

struct GuildRelationInfo {
    int m_guildId = 0;
    int m_type = 0;  // 0 alliance, 1 hostility
    std::string m_name;
};

struct GuildExpulsionInfo {
    std::string m_name;
    std::string m_account;  // stays empty
    std::string m_reason;
};

// A guild of the list of all guilds.
struct GuildTotalInfo {
    int m_value = 0;
    std::string m_name;
    int m_level = 0;
    int m_memberCount = 0;
    int m_maxMembers = 0;
    int m_ranking = 0;
};

struct GuildPositionChange {
    int m_accountId = 0;
    int m_charId = 0;
    int m_positionId = 0;
};

// Names a member to the server.
struct GuildMemberKey {
    int guildId = 0, accountId = 0, charId = 0;
};

// The rights of a position, as packets tell them.
enum GuildRight : unsigned { kGuildMayInvite = 1 << 0, kGuildMayExpel = 1 << 4 };

class CGuildInfo {
public:
    std::string m_name;
    std::string m_masterName;
    std::string m_noticeTitle;
    std::string m_notice;
    int m_level = 0;
    // The server tells them with the guild's record; from the members' page on, the list is counted.
    int m_memberCount = 0;
    int m_onlineCount = 0;  // outlives `Reset`
    int m_maxMembers = 0;
    int m_averageLevel = 0;
    std::string m_managedLand;
    int m_exp = 0;
    int m_tribute = 0;
    int m_tendencyX = 0;
    int m_tendencyY = 0;
    int m_pageMask = -1;  // the pages that the player may open; -1 until the server has told
    int m_guildId = 0;    // 0 without a guild
    int m_emblemId = 0;
    int m_mayInvite = 0;
    int m_mayExpel = 0;
    int m_isMaster = 0;

    // Set when a page is first shown: the packets update only what the player has asked for.
    bool m_relationsOpened = false;
    bool m_membersOpened = false;
    bool m_positionsOpened = false;

    std::list<GuildPositionInfo> m_positions;
    std::list<GuildMemberInfo> m_members;
    std::list<GuildRelationInfo> m_relations;
    std::list<GuildExpulsionInfo> m_expulsions;
    std::list<GuildTotalInfo> m_totalInfo;                      // no packet fills it
    std::map<int, std::string> m_positionTitles;                // by position id
    std::map<int, GuildPositionChange> m_pendingMemberChanges;  // by character id
    std::map<int, GuildPositionInfo> m_pendingPositionEdits;    // by position id

    void Reset();
    void AddMember(const GuildMemberInfo& member);
    void ClearMembers() { m_members.clear(); }
    bool HasMember(std::string_view name) const;
    bool RemoveMemberByName(std::string_view name);
    // Gives every member its share and its title, after members have been stored.
    void RefreshMemberList();
    void SetMemberPosition(int accountId, int charId, int positionId);
    void SetMemberOnline(int charId, int online);
    void SetMemberState(const GuildMemberState& state);
    void UpdatePosition(const GuildPositionInfo& position);
    void AddExpulsion(const GuildExpulsionInfo& expulsion);
    void RemoveRelation(int guildId, int type);
    int CountRelations(int type) const;
    void CountMembers();  // those of the list, once it is there

private:
    template <typename Test, typename Change>
    void ChangeMember(Test&& test, Change&& change);
};

extern CGuildInfo g_guildInfo;
