// The guilds of the sample's players. They live as long as the servers run.
#pragma once

#include <cstdint>
#include <list>
#include <map>
#include <string>
#include <vector>

#include "session/guild/guild.h"

class PacketWriter;
class Zone;
struct ZoneActor;

struct SampleGuildMember {
    int id = 0;  // as an actor's: it may have left the game
    std::uint32_t characterId = 0;
    std::string name;
    int job = 0, sex = 0, head = 0, headPalette = 0, level = 1;
    int position = 0;
    // --- As the others know him
    bool isOnline = false;
    int x = 0, y = 0;
};

struct SampleGuild {
    int id = 0;
    std::string name;
    std::vector<SampleGuildMember> members;    // the master first
    std::vector<GuildPositionInfo> positions;  // the master's first
    std::string noticeTitle, notice;
    std::vector<std::uint8_t> emblem;
    int emblemVersion = 0;
    std::vector<GuildRelationInfo> relations;
    std::vector<GuildExpulsionInfo> expulsions;
    int hallLevel = 0, skillPoints = 3;
    int inviterId = 0;  // who invited last

    const GuildPositionInfo& GetPosition(const SampleGuildMember& member) const {
        return positions[member.position];
    }
    std::size_t GetMaxMembers() const { return 16 + 4 * static_cast<std::size_t>(hallLevel); }
};

// --- guilds.cpp
SampleGuild* FindGuild(Zone& zone, const ZoneActor& player);  // null: he is in none
SampleGuild* FindGuildById(Zone& zone, int id);
SampleGuild* FindGuildOfMaster(Zone& zone, const ZoneActor& player);  // that he is the master of
SampleGuildMember* FindGuildMember(SampleGuild& guild, std::uint32_t characterId);
void SendToGuild(Zone& zone, const SampleGuild& guild, PacketWriter& packet, int exceptId = 0);
void SendMembership(Zone& zone, const SampleGuild& guild,
                    const SampleGuildMember& member);  // also who sees him
void AddGuildMember(Zone& zone, SampleGuild& guild, ZoneActor& newcomer);
bool SendFullName(Zone& zone, const ZoneActor& player,
                  const ZoneActor& actor);  // false: he belongs to nobody

// --- guild_pages.cpp
void RemoveRelationsTo(Zone& zone, int guildId);  // all whom it was related to do
void SendGuildSkills(Zone& zone, const SampleGuild& guild, const ZoneActor& player);
void RaiseGuildSkill(Zone& zone, const ZoneActor& player, int skillId);
inline constexpr int kFirstGuildSkill = 10000;
