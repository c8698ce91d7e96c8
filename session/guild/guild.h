// The player's guild, as far as the server has sent it.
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
    int exp = 0;  // The experience that the member has contributed.
    bool isOnline = false;
};

// A change of a member's state and appearance.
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
    std::string account{};  // Always empty.
    std::string reason{};
};

// An entry in the list of all guilds.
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

// Identifies a member in requests to the server.
struct GuildMemberKey {
    int guildId = 0, accountId = 0, charId = 0;
};

// The rights that members with a certain rank (`GuildPositionInfo`) have, as bits in packets.
enum GuildRight : unsigned { kGuildMayInvite = 1 << 0, kGuildMayExpel = 1 << 4 };

struct Guild {
    std::string name;
    std::string masterName;
    std::string noticeTitle;
    std::string notice;
    int level = 0;
    // These two counts come from the server until the list of members has been requested. After that, they
    // are counted from the list.
    int memberCount = 0;
    int onlineCount = 0;  // `Reset` keeps this value.
    int maxMembers = 0;
    int averageLevel = 0;
    std::string managedLand;
    int exp = 0;
    int tribute = 0;
    int tendencyX = 0;
    int tendencyY = 0;
    // A bit for each page of the guild window that the player may open, or -1 until the server has sent these
    // bits.
    int pageMask = -1;
    int guildId = 0;  // 0 if the player has no guild.
    int emblemId = 0;
    // The player's rights
    bool mayInvite = false;
    bool mayExpel = false;
    bool isMaster = false;

    // Whether the lists of these pages of the guild window have been requested. Until then, packets that
    // change a single entry of a list are ignored.
    bool relationsOpened = false;
    bool membersOpened = false;
    bool positionsOpened = false;

    std::list<GuildPositionInfo> positions;
    std::list<GuildMemberInfo> members;
    std::list<GuildRelationInfo> relations;
    std::list<GuildExpulsionInfo> expulsions;
    std::list<GuildTotalInfo> totalInfo;        // Always empty, because no packet contains this list.
    std::map<int, std::string> positionTitles;  // The titles of the ranks in the guild, by position id.

    // What the guild master has changed and not sent yet. `noticeDraft` contains the title and then the lines
    // of the notice, or nothing if they haven't been changed.
    std::vector<std::string> noticeDraft;
    std::map<int, GuildPositionInfo> positionDrafts;  // By position id.

    void Reset();
    void AddMember(const GuildMemberInfo& member);
    bool HasMember(std::string_view memberName) const;
    void RemoveMember(std::string_view memberName);
    // Returns the member's share of all contributed experience, in percent.
    float GetContributionShare(const GuildMemberInfo& member) const;
    std::string GetPositionTitle(int positionId) const;
    void SetMemberPosition(int accountId, int charId, int positionId);
    void SetMemberOnline(int charId, bool isOnline);
    void SetMemberState(const GuildMemberState& state);
    void UpdatePosition(const GuildPositionInfo& position);
    void RemoveRelation(int relatedGuild, GuildRelation type);
    void UpdateMemberCounts();  // Does nothing until the list of members has been requested.
};

// Read the guild with `g_guild->name`, and change it through `g_guild.Edit()`, so that the windows notice the
// change.
extern Versioned<Guild> g_guild;
