// Skills that are used without damage, such as blessings, healing and triggered traps.
#include "core/is_among.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/skill_users.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_ids.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/skills/show_skill.h"
#include "world/skills/tables/skill_poses.h"

namespace {

// For these skills, the packet contains a cell instead of the target's id.
constexpr int kSkillsOnCells[] = {12, 18, 21, 70, 79, 83, 85, 89, 110, 478};
constexpr int kSkillsOnTraps[] = {124, 131};

// The target isn't looked up yet when this runs, so it works with the id alone. A monster plays
// the animation from its table and is then done. If the table has none, it takes the ordinary pose
// without a shout. `kProvocationSkill` goes the same way for any user.
void AnimateSource(CGameMode& mode, const SkillUse& use) {
    CGameActor* source = use.source;
    if (source == nullptr) return;
    if (use.skillId == kGuardSkill || use.skillId == kMercenaryGuardSkill) source->SetState(kStateAttack);
    if (use.skillId == kProvocationSkill || IsMonster(source)) {
        if (PlayMonsterSkillAnimation(*source, use.skillId)) return;
    } else {
        // Skills that shout a name need the target's id here. The others pass the amount, so a
        // negative amount means no shout.
        ShoutSkill(mode, use.skillId, source, ShoutsTargetName(use.skillId) ? use.targetId : use.amount);
    }
    if (!IsAmong(kUsesWithoutPose, use.skillId)) source->StartSkillUsePose(use.skillId);
}

void FindAndFaceTarget(SkillUse& use) {
    CGameActor* source = use.source;
    if (IsAmong(kSkillsOnCells, use.skillId)) {
        // The cell is packed into the id, x in the upper 16 bits and y in the lower ones:
        // 0x00640032 is the cell (100, 50). Shifting it as unsigned keeps a set top bit from
        // spreading into x.
        const auto word = static_cast<std::uint32_t>(use.targetId);
        const GroundPoint place =
            ConvertToWorld({static_cast<int>(word >> 16), static_cast<int>(word & 0xffff)});
        if (source != nullptr) source->SetRotationToward(place.x, place.z);
        return;
    }
    if (IsAmong(kSkillsOnTraps, use.skillId))
        use.target = GetWorld()->GetSkillById(use.targetId);
    else
        use.target = FindActor(use.targetId);
    // Users who aim at themselves keep their direction.
    if (source != nullptr && use.target != nullptr && use.target != source)
        source->SetRotationToward(use.target->m_pos.x, use.target->m_pos.z);
}

// Call this when the player has sent the homunculus to rest.
void PutHomunculusAway() {
    for (const int id : {kHomunInfoWnd, kHomunSkillListWnd}) g_windowMgr.CloseWindow(id);
    g_session.m_homun.order = {};
    g_session.m_homun.isPresent = false;
}

// A failed use still animates the user and turns them to the target. `FindAndFaceTarget` has to
// run before `ShowSkill`, because it fills in `use.target`.
void OnSkillUse(CGameMode& mode, ByteReader& in) {
    SkillUse use;
    use.skillId = in.U16();
    use.amount = in.I16();
    use.targetId = in.I32();
    const int sourceId = in.I32();
    const bool hasSucceeded = in.U8() != 0;
    use.source = FindActor(sourceId);
    AnimateSource(mode, use);
    FindAndFaceTarget(use);
    if (!hasSucceeded) return;
    if (use.skillId == kHomunculusRestSkill && IsMe(sourceId)) PutHomunculusAway();
    ShowSkill(SkillMoment::Use, use);
}

constexpr GamePacket kSkillUsePackets[] = {{kTellSkillUse, OnSkillUse}};

}  // namespace

constinit const GameHandlers kSkillUseHandlers{kSkillUsePackets, {}, {}};
