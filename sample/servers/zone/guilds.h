// The guilds of the sample's players. They exist until the servers end.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/guild/guild.h"

class PacketWriter;
class Zone;
struct ZoneActor;

struct SampleGuildMember {
    // The account's id. It is also the id of the member's actor, which only exists while the account is
    // online.
    int id = 0;
    std::uint32_t characterId = 0;
    std::string name;
    int job = 0, sex = 0, head = 0, headPalette = 0, level = 1;
    int position = 0;
    // --- As last sent to the other members
    bool isOnline = false;
    int x = 0, y = 0;
};

struct SampleGuild {
    int id = 0;
    std::string name;
    std::vector<SampleGuildMember> members;    // The master is the first.
    std::vector<GuildPositionInfo> positions;  // The ranks in the guild. The master's rank is the first.
    std::string noticeTitle, notice;
    std::vector<std::uint8_t> emblem;
    int emblemVersion = 0;
    std::vector<GuildRelationInfo> relations;
    std::vector<GuildExpulsionInfo> expulsions;
    int hallLevel = 0, skillPoints = 3;
    int inviterId = 0;  // The player who sent the last invitation.

    const GuildPositionInfo& GetPosition(const SampleGuildMember& member) const {
        return positions[member.position];
    }
    std::size_t GetMaxMembers() const { return 16 + 4 * static_cast<std::size_t>(hallLevel); }
};

// --- guilds.cpp
SampleGuild* FindGuild(Zone& zone, const ZoneActor& player);  // Returns null if the player is in no guild.
SampleGuild* FindGuildById(Zone& zone, int id);
// Returns null if the player isn't the master of a guild.
SampleGuild* FindGuildOfMaster(Zone& zone, const ZoneActor& player);
SampleGuildMember* FindGuildMember(SampleGuild& guild, std::uint32_t characterId);
void SendToGuild(Zone& zone, const SampleGuild& guild, PacketWriter& packet, int exceptId = 0);
// Sends the member their rights in the guild. Then sends the member's names and guild emblem to everybody on
// the map.
void SendMembership(Zone& zone, const SampleGuild& guild, const SampleGuildMember& member);
void AddGuildMember(Zone& zone, SampleGuild& guild, ZoneActor& newcomer);
// Does nothing and returns false if the actor is in no guild and no party.
bool SendFullName(Zone& zone, const ZoneActor& player, const ZoneActor& actor);

// --- guild_pages.cpp
void RemoveRelationsTo(Zone& zone, int guildId);  // Ends every alliance and hostility with this guild.
void SendGuildSkills(Zone& zone, const SampleGuild& guild, const ZoneActor& player);
void RaiseGuildSkill(Zone& zone, const ZoneActor& player, int skillId);
inline constexpr int kFirstGuildSkill = 10000;
