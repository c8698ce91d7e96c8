// Packets about skills: the lists of the player, the guild and the companions, and single skills that are
// learned, raised or granted for one use.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_owner.h"
#include "ui/mode_messages.h"

namespace {

constexpr std::size_t kRecordBytes = 37;

SkillBook& GetSkillBook() { return g_session.m_skillBook; }

// One of the lists in the skill book. The server sends each list in a packet of its own.
using SkillOwner = SkillList SkillBook::*;

SkillOwner GetSkillOwner(int id) {
    return IsGuildSkill(id)        ? &SkillBook::guild
           : IsHomunculusSkill(id) ? &SkillBook::homunculus
           : IsMercenarySkill(id)  ? &SkillBook::mercenary
                                   : &SkillBook::player;
}

void Update(SkillOwner owner, const SkillInfo& skill, SkillList::Keep kept = SkillList::Keep::Nothing) {
    if (owner == &SkillBook::player)
        GetSkillBook().UpdatePlayerSkill(skill, kept);
    else
        (GetSkillBook().*owner).Update(skill, kept);
}

SkillInfo MakeSkill(int id) {
    SkillInfo skill;
    skill.id = id;
    skill.name = GetSkillIdName(id);
    return skill;
}

// Reads a record: u16 id, u32 type of the target, s16 level, s16 SP cost, s16 range, 24 bytes for a name that
// isn't used, u8 whether the skill can be raised.
SkillInfo ReadSkill(ByteReader& in, bool hasName = true) {
    constexpr std::size_t kName = 24;
    SkillInfo skill = MakeSkill(in.U16());
    skill.type = SkillType{in.I32()};
    skill.level = in.I16();
    skill.spCost = in.I16();
    skill.range = in.I16();
    if (hasName) in.Skip(kName);
    skill.isUpgradable = in.U8() != 0;
    return skill;
}

// --- Whole lists

template <SkillOwner owner>
void OnSkillList(CGameMode&, ByteReader& in) {
    (GetSkillBook().*owner).Clear();
    if (owner == &SkillBook::player) GetSkillBook().BuildTrees(g_session.m_playerJob);
    while (in.HasBytesFor(1, kRecordBytes)) {
        const SkillInfo skill = ReadSkill(in);
        if (IsPlayerSkill(skill.id) || IsCompanionSkill(skill.id)) Update(owner, skill);
    }
}

void OnGuildSkillList(CGameMode&, ByteReader& in) {
    g_session.m_status.guildSkillPoints = in.U16();
    GetSkillBook().guild.Clear();
    while (in.HasBytesFor(1, kRecordBytes)) {
        SkillInfo skill = ReadSkill(in);
        skill.range = 0;
        if (IsGuildSkill(skill.id)) GetSkillBook().guild.Update(skill);
    }
}

// --- Single skills

void OnSkillAdd(CGameMode&, ByteReader& in) {
    GetSkillBook().UpdatePlayerSkill(ReadSkill(in), SkillList::Keep::Type);
}

// An item or another player allows the player to use this skill now.
void OnItemSkill(CGameMode&, ByteReader& in) {
    constexpr bool kAlsoWhereRestricted = true;
    const SkillInfo skill = ReadSkill(in);
    GetSkillBook().granted.Update(skill, SkillList::Keep::TypeAndRange);
    Ask(kModeUseSkill, skill, skill.level, kAlsoWhereRestricted);
}

void OnSkillInfoUpdate(CGameMode&, ByteReader& in) {
    const SkillInfo skill = ReadSkill(in, false);
    const bool isGuilds = IsGuildSkill(skill.id);
    Update(GetSkillOwner(skill.id), skill, isGuilds ? SkillList::Keep::Type : SkillList::Keep::Nothing);
}

// The packet doesn't contain the type of the target, so the skill keeps its former type.
template <SkillOwner packetOwner>
void OnSkillLevelUpdate(CGameMode&, ByteReader& in) {
    const int id = in.U16();
    const SkillOwner owner = IsGuildSkill(id) ? &SkillBook::guild : packetOwner;
    const SkillInfo* known = (GetSkillBook().*owner).Find(id);
    SkillInfo skill = known == nullptr ? MakeSkill(id) : *known;
    skill.level = in.I16();
    skill.spCost = in.I16();
    skill.range = in.I16();
    skill.isUpgradable = in.U8() != 0;
    Update(owner, skill);
}

// clang-format off
constexpr GamePacket kSkillListsPackets[] = {
    {kTellSkills,               OnSkillList<&SkillBook::player>},
    {kTellHomunculusSkills,     OnSkillList<&SkillBook::homunculus>},
    {kTellMercenarySkills,      OnSkillList<&SkillBook::mercenary>},
    {kTellGuildSkills,          OnGuildSkillList},
    {kTellNewSkill,             OnSkillAdd},
    {kTellItemSkill,            OnItemSkill},
    {kTellSkillChange,          OnSkillInfoUpdate},
    {kTellSkillLevel,           OnSkillLevelUpdate<&SkillBook::player>},
    {kTellHomunculusSkillLevel, OnSkillLevelUpdate<&SkillBook::homunculus>},
    {kTellMercenarySkillLevel,  OnSkillLevelUpdate<&SkillBook::mercenary>},
};
constexpr GameMessage kSkillListsMessages[] = {
    On<kModeRaiseSkill, SendU16<kAskRaiseSkill>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kSkillListsHandlers{kSkillListsPackets, kSkillListsMessages, {}};
