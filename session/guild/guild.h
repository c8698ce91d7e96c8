// What the client knows of the player's guild, as the server tells it.
#pragma once

#include <list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "session/revision.h"

struct GuildMemberInfo {
    int accountId = 0;
    int charId = 0;
    std::string name{};
    int headStyle = 0;
    int headPalette = 0;
    int job = 0;
    int sex = 0;
    int positionId = 0;
    int level = 0;
    std::string memo{};
    int exp = 0;  // contributed
    bool isOnline = false;
};

// How a member is seen from now on.
struct GuildMemberState {
    int charId = 0;
    bool isOnline = false;
    int sex = 0;
    int headStyle = 0;
    int headPalette = 0;
};

struct GuildPositionInfo {
    int ranking = 0;
    int positionId = 0;
    std::string title{};
    bool mayInvite = false;
    bool mayExpel = false;
    int expTax = 0;

    bool operator==(const GuildPositionInfo&) const = default;
};

enum GuildRelation : int { kAlliance = 0, kHostility = 1 };

struct GuildRelationInfo {
    int guildId = 0;
    GuildRelation type = kAlliance;
    std::string name{};
};

struct GuildExpulsionInfo {
    std::string name{};
    std::string account{};  // stays empty
    std::string reason{};
};

// A guild of the list of all guilds.
struct GuildTotalInfo {
    int value = 0;
    std::string name{};
    int level = 0;
    int memberCount = 0;
    int maxMembers = 0;
    int ranking = 0;
};

struct GuildPositionChange {
    int accountId = 0;
    int charId = 0;
    int positionId = 0;
};

// Names a member to the server.
struct GuildMemberKey {
    int guildId = 0, accountId = 0, charId = 0;
};

// The rights of a position, as packets tell them.
enum GuildRight : unsigned { kGuildMayInvite = 1 << 0, kGuildMayExpel = 1 << 4 };

struct Guild {
    std::string name;
    std::string masterName;
    std::string noticeTitle;
    std::string notice;
    int level = 0;
    // The server tells them with the guild's record; from the members' page on, the list is counted.
    int memberCount = 0;
    int onlineCount = 0;  // outlives `Reset`
    int maxMembers = 0;
    int averageLevel = 0;
    std::string managedLand;
    int exp = 0;
    int tribute = 0;
    int tendencyX = 0;
    int tendencyY = 0;
    int pageMask = -1;  // the pages that the player may open; -1 until the server has told
    int guildId = 0;    // 0 without a guild
    int emblemId = 0;
    // What the player may do
    bool mayInvite = false;
    bool mayExpel = false;
    bool isMaster = false;

    // Set when a page is first asked for: the packets update only that.
    bool relationsOpened = false;
    bool membersOpened = false;
    bool positionsOpened = false;

    std::list<GuildPositionInfo> positions;
    std::list<GuildMemberInfo> members;
    std::list<GuildRelationInfo> relations;
    std::list<GuildExpulsionInfo> expulsions;
    std::list<GuildTotalInfo> totalInfo;        // no packet fills it
    std::map<int, std::string> positionTitles;  // by position id

    // What the master has written and not sent yet.
    std::vector<std::string> noticeDraft;             // its title, then its lines; empty: none
    std::map<int, GuildPositionInfo> positionDrafts;  // by position id

    void Reset();
    void AddMember(const GuildMemberInfo& member);
    bool HasMember(std::string_view memberName) const;
    void RemoveMember(std::string_view memberName);
    float ShareOf(const GuildMemberInfo& member) const;  // percent of what all members contributed
    std::string TitleOf(int positionId) const;
    void SetMemberPosition(int accountId, int charId, int positionId);
    void SetMemberOnline(int charId, bool isOnline);
    void SetMemberState(const GuildMemberState& state);
    void UpdatePosition(const GuildPositionInfo& position);
    void RemoveRelation(int relatedGuild, GuildRelation type);
    void CountMembers();  // those of the list, once it is there
};

// Read it by `g_guild->name`, and change it by `g_guild.Edit()`: so its windows notice.
extern Revised<Guild> g_guild;
