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
struct Being;

struct GuildFellow {
    int id = 0;  // as a being's: it may have left the game
    std::uint32_t characterId = 0;
    std::string name;
    int job = 0, sex = 0, head = 0, headPalette = 0, level = 1;
    int position = 0;
    // --- As the others know him
    bool isHere = false;
    int x = 0, y = 0;
};

struct SampleGuild {
    int id = 0;
    std::string name;
    std::vector<GuildFellow> fellows;          // the master first
    std::vector<GuildPositionInfo> positions;  // the master's first
    std::string noticeTitle, notice;
    std::vector<std::uint8_t> emblem;
    int emblemVersion = 0;
    std::vector<GuildRelationInfo> relations;
    std::vector<GuildExpulsionInfo> expulsions;
    int hallLevel = 0, skillPoints = 3;
    int inviterId = 0;  // who invited last

    const GuildPositionInfo& PositionOf(const GuildFellow& fellow) const {
        return positions[fellow.position];
    }
    std::size_t MostFellows() const { return 16 + 4 * static_cast<std::size_t>(hallLevel); }
};

// --- guilds.cpp
SampleGuild* FindGuild(Zone& zone, const Being& player);  // null: he is in none
SampleGuild* FindGuildById(Zone& zone, int id);
SampleGuild* FindLedGuild(Zone& zone, const Being& player);  // that he is the master of
GuildFellow* FindFellow(SampleGuild& guild, std::uint32_t characterId);
void TellGuild(Zone& zone, const SampleGuild& guild, PacketWriter& packet, int exceptId = 0);
void TellMembership(Zone& zone, const SampleGuild& guild, const GuildFellow& fellow);  // also who sees him
void LetIn(Zone& zone, SampleGuild& guild, Being& newcomer);
bool TellFullName(Zone& zone, const Being& player, const Being& being);  // false: he belongs to nobody

// --- guild_pages.cpp
void ForgetGuild(Zone& zone, int guildId);  // all whom it was related to do
void TellGuildSkills(Zone& zone, const SampleGuild& guild, const Being& player);
void RaiseGuildSkill(Zone& zone, const Being& player, int skillId);
inline constexpr int kFirstGuildSkill = 10000;
