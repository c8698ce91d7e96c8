// What the server tells of skills: the lists of the player, his guild and his companions, and single skills
// that are learned, raised or granted for one use.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "session/player_state.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kFirstGuildSkill = 10000, kLastGuildSkill = 10015;
constexpr std::size_t kRecordBytes = 37;

bool IsPlayerSkill(int id) {
    constexpr int kLast = 3025;
    return id >= 1 && id <= kLast;
}
bool IsGuildSkill(int id) { return id >= kFirstGuildSkill && id <= kLastGuildSkill; }

// Whose skills a packet tells of. Its records may be those of others only by mistake.
struct SkillOwner {
    std::list<SkillInfo> CSession::*skills;
    bool (CSession::*update)(const SkillInfo&, bool refresh);
    void (CSession::*refresh)();
};
constexpr SkillOwner kPlayer{&CSession::m_skills, &CSession::UpdateSkill, &CSession::RefreshSkillWindows};
constexpr SkillOwner kHomunculus{&CSession::m_homunSkills, &CSession::UpdateHomunSkill,
                                 &CSession::RefreshHomunSkillWindows};
constexpr SkillOwner kMercenary{&CSession::m_merSkills, &CSession::UpdateMerSkill,
                                &CSession::RefreshMerSkillWindows};

SkillInfo MakeSkill(int id) {
    SkillInfo skill;
    skill.m_kind = 1;
    skill.m_skillId = id;
    skill.m_name = skill.GetIdName();
    return skill;
}

// u16 id, u32 how it is aimed, s16 level, s16 cost, s16 range, 24 bytes of a name that isn't used, u8
// raisable
SkillInfo ReadSkill(ByteReader& in, bool hasName = true) {
    constexpr std::size_t kName = 24;
    SkillInfo skill = MakeSkill(in.U16());
    skill.m_type = in.I32();
    skill.m_level = in.I16();
    skill.m_spCost = in.I16();
    skill.m_range = in.I16();
    if (hasName) in.Skip(kName);
    skill.m_upgradable = in.U8();
    return skill;
}

// ---- Whole lists

template <const SkillOwner& owner>
void OnSkillList(CGameMode&, ByteReader& in) {
    in.Skip(2);
    (g_session.*owner.skills).clear();
    if (&owner == &kPlayer) g_session.InitSkillTreeView();
    while (in.CanHold(1, kRecordBytes)) {
        const SkillInfo skill = ReadSkill(in);
        const int id = skill.m_skillId;
        if (IsPlayerSkill(id) || CSession::IsHomunculusSkill(id) || CSession::IsMercenarySkill(id))
            (g_session.*owner.update)(skill, false);
    }
    (g_session.*owner.refresh)();
}

void OnGuildSkillList(CGameMode&, ByteReader& in) {
    in.Skip(2);
    g_session.m_status.guildSkillPoints = in.U16();
    g_session.m_guildSkills.clear();
    while (in.CanHold(1, kRecordBytes)) {
        SkillInfo skill = ReadSkill(in);
        skill.m_range = 0;
        if (IsGuildSkill(skill.m_skillId)) g_session.UpdateGuildSkill(skill);
    }
    g_windowMgr.SendToWindow(kGuildSkillWnd, kUIRefreshItem);
}

// ---- Single skills

void OnSkillAdd(CGameMode&, ByteReader& in) { g_session.UpdateSkill(ReadSkill(in), true); }

// An item, or somebody else, lets the player use it now.
void OnItemSkill(CGameMode&, ByteReader& in) {
    constexpr int kAlsoWhereRestricted = 1;
    const SkillInfo skill = ReadSkill(in);
    g_session.UpdateGrantedSkill(skill);
    Ask(kModeUseSkill, skill, skill.m_level, kAlsoWhereRestricted);
}

void UpdateInGuild(const SkillInfo& skill) {
    g_session.UpdateGuildSkill(skill);
    g_windowMgr.SendToWindow(kGuildSkillWnd, kUIRefreshItem);
}

void OnSkillInfoUpdate(CGameMode&, ByteReader& in) {
    const SkillInfo skill = ReadSkill(in, false);
    const int id = skill.m_skillId;
    if (IsGuildSkill(id))
        UpdateInGuild(skill);
    else if (CSession::IsHomunculusSkill(id))
        g_session.UpdateHomunSkill(skill, true);
    else if (CSession::IsMercenarySkill(id))
        g_session.UpdateMerSkill(skill, true);
    else
        g_session.UpdateSkillWithType(skill, true);
}

// How it is aimed stays as it was.
template <const SkillOwner& owner>
void OnSkillLevelUpdate(CGameMode&, ByteReader& in) {
    const int id = in.U16();
    const auto& skills = IsGuildSkill(id) ? g_session.m_guildSkills : g_session.*owner.skills;
    const auto known = std::ranges::find(skills, id, &SkillInfo::m_skillId);
    SkillInfo skill = known == skills.end() ? MakeSkill(id) : *known;
    skill.m_level = in.I16();
    skill.m_spCost = in.I16();
    skill.m_range = in.I16();
    skill.m_upgradable = in.U8();
    if (IsGuildSkill(id))
        UpdateInGuild(skill);
    else
        (g_session.*owner.update)(skill, true);
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x10f, 4,  OnSkillList<kPlayer>},
    {0x235, 4,  OnSkillList<kHomunculus>},
    {0x29d, 4,  OnSkillList<kMercenary>},
    {0x162, 6,  OnGuildSkillList},
    {0x111, 39, OnSkillAdd},
    {0x147, 39, OnItemSkill},
    {0x7e1, 15, OnSkillInfoUpdate},
    {0x10e, 11, OnSkillLevelUpdate<kPlayer>},
    {0x239, 11, OnSkillLevelUpdate<kHomunculus>},
    {0x29e, 11, OnSkillLevelUpdate<kMercenary>},
};
constexpr GameMessage kMessages[] = {
    On<kModeRaiseSkill, SendShort<0x112>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kSkillListsSubject{kPackets, kMessages, {}};
