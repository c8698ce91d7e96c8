// Skills that are used without dealing damage: blessings, heals, traps that are sprung.
#include "gamemode/skills/skill_use.h"

#include <algorithm>

#include "core/is_among.h"
#include "gamemode/game_mode.h"
#include "gamemode/skills/skill_users.h"
#include "gamemode/subjects.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/skills/tables/skill_uses.h"

namespace {

constexpr int kMonsterLikeSkill = 9;  // moves its user as a monster's skill does

// Those aimed at a cell, whose packet has it in place of the target
constexpr int kOnCells[] = {12, 18, 21, 70, 79, 83, 85, 89, 110, 478};
constexpr int kOnTraps[] = {124, 131};
constexpr int kWithoutMotion[] = {263, 272, 273, 371, 2327, 2328, 2329};

void Move(CGameActor& source, int skillId) {
    if (!IsAmong(kWithoutMotion, skillId)) source.TakeUsePose(skillId);
}

void ShowSource(CGameMode& mode, const SkillUse& use) {
    CGameActor* source = use.who.source;
    if (source == nullptr) return;
    if (use.skillId == 249 || use.skillId == 8220) source->SetState(kStateAttack);
    if (use.skillId == kMonsterLikeSkill || IsMonster(source)) {
        if (PlayMonsterSkill(*source, use.skillId)) return;
    } else {
        const bool namesTarget = use.skillId == 334 || use.skillId == 335;
        ShoutSkill(mode, use.skillId, source, namesTarget ? use.targetId : use.amount);
    }
    Move(*source, use.skillId);
}

// The source looks at what it has aimed at.
void FindTarget(SkillUse& use) {
    CGameActor* source = use.who.source;
    if (IsAmong(kOnCells, use.skillId)) {
        const auto word = static_cast<std::uint32_t>(use.targetId);
        const GroundPoint place =
            ConvertToWorld({static_cast<int>(word >> 16), static_cast<int>(word & 0xffff)});
        if (source != nullptr) source->SetRotationToward(place.x, place.z);
        return;
    }
    CGameActor* target = nullptr;
    if (IsAmong(kOnTraps, use.skillId))
        target = use.trap = GetWorld()->GetSkillById(use.targetId);
    else
        target = use.who.target = FindActor(use.targetId);
    if (source != nullptr && target != nullptr && target != source)
        source->SetRotationToward(target->m_pos.x, target->m_pos.z);
}

// The player has sent his homunculus to rest.
void PutHomunculusAway() {
    for (const int id : {kHomunInfoWnd, kHomunSkillListWnd}) g_windowMgr.CloseWindow(id);
    g_session.m_homun.order = {};
    g_session.m_homun.isPresent = false;
}

void ShowUse(CGameMode& mode, const SkillUse& use) {
    constexpr int kRest = 244;
    if (use.skillId == kRest && use.sourceId == g_session.m_accountId) PutHomunculusAway();
    if (ShowSpecialUse(mode, use)) return;
    const auto& rows = skillsteps::kSkillUses;
    const auto row = std::ranges::lower_bound(rows, use.skillId, {}, &SkillUseRow::last);
    if (row != std::end(rows) && row->first <= use.skillId && use.who.Has(row->needs))
        PlaySkillSteps(use.who, row->steps);
}

void OnSkillUse(CGameMode& mode, ByteReader& in) {
    SkillUse use;
    use.skillId = in.U16();
    use.amount = in.I16();
    use.level = std::clamp(use.amount, 1, 10);
    use.targetId = in.I32();
    use.sourceId = in.I32();
    const bool hasSucceeded = in.U8() != 0;
    use.who.source = FindActor(use.sourceId);
    ShowSource(mode, use);
    FindTarget(use);
    if (hasSucceeded) ShowUse(mode, use);
}

constexpr GamePacket kSkillUsePackets[] = {{kTellSkillUse, OnSkillUse}};

}  // namespace

constinit const GameSubject kSkillUseSubject{kSkillUsePackets, {}, {}};
