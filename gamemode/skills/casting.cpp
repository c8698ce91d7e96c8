// Skills with a casting time: the bar above the user, and the marks at the target.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/skill_users.h"
#include "platform/clock.h"
#include "render/frame_timer.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_info.h"
#include "ui/chat.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"
#include "world/objects/ground_scope.h"
#include "world/skills/poses.h"
#include "world/skills/show_skill.h"

namespace {

// The contents of one casting packet. OnSkillCasting fills it, and the functions for the chat
// line, the caster and the target only read it.
struct Cast {
    int skillId = 0;
    int sourceId = 0, targetId = 0;  // If `targetId` is 0, the target is a cell.
    Cell cell;
    int element = 0;
    int milliseconds = 0;

    // Rounds down, so a cast shorter than one tick gives 0. Effects take their duration in ticks,
    // the cast bar in milliseconds.
    int Ticks() const { return milliseconds / kTickTime; }
};

// --- Chat lines about the player and the party

std::string GetDisplayName(const CGameMode& mode, int actorId) {
    // The player's own name comes from the session, other names from the mode. An empty name is
    // replaced, so that the chat line has no gap.
    std::string name = IsMe(actorId) ? g_session.GetCharName() : mode.m_names.GetActorName(actorId);
    return name.empty() ? MsgStr(kTextUnknownName) : name;
}

// Only casts by the player and by party members who are online are reported. The line is joined
// from up to three parts: the caster, left out for the player's own casts, then the target, if one
// was found, then the skill.
void ReportCast(const CGameMode& mode, const Cast& cast, bool hasTarget) {
    const bool isOwn = IsMe(cast.sourceId);
    if (!isOwn && !g_session.m_party.members.IsOnline(cast.sourceId)) return;
    std::string line;
    if (!isOwn) line += FormatMsg(kTextCasterName, GetDisplayName(mode, cast.sourceId));
    if (hasTarget) line += FormatMsg(kTextCastTarget, GetDisplayName(mode, cast.targetId));
    line += FormatMsg(kTextCastSkill, GetSkillName(cast.skillId));
    GetChat().AddLine(line, kGoldColor, isOwn ? kBattleLine : kPartyBattleLine);
}

// --- The user of the skill

constexpr bool FreezesCaster(int skillId) { return skillId == kBrandishSkill || skillId == kBowlingSkill; }

// Returns whether the actor has sprites for this pose. Monsters only have them for standing, walking and
// attacking.
bool HasPose(const CGameActor& source, ActorState pose) {
    // Relies on the order of ActorState: a state that is inserted before kStateAttack would count
    // as one that monsters have.
    return !IsMonster(&source) || pose <= kStateAttack;
}

void AnimateCaster(CGameMode& mode, CGameActor& source, const Cast& cast, const SkillUse& use) {
    const SkillPose pose = GetCastPose(cast.skillId, cast.element, source.GetJob());
    // The fallback also goes to the cast bar below, so that the bar and the actor agree on the
    // state.
    const ActorState state = HasPose(source, pose.state) ? pose.state : kStateCast;
    source.SetState(state);
    // These skills only hold the caster still in the pose. The cast effect, the bar, the Cast
    // moment and the shout are all skipped.
    if (FreezesCaster(cast.skillId)) {
        source.m_motionFrozen = true;
        // The 32-bit clock wraps around, so the sum can be 0: 4294967000 + 296 gives 0. The
        // maximum with 1 keeps 0 from being stored as an end time.
        source.m_freezeEndTime = std::max(timeGetTime() + static_cast<std::uint32_t>(cast.milliseconds), 1u);
        return;
    }
    source.StartCastEffect(pose.effect, cast.Ticks());
    source.Windows().ShowCastBar(cast.milliseconds, state);
    ShowSkill(SkillMoment::Cast, use);
    if (!IsMonster(&source)) {
        ShoutSkill(mode, cast.skillId, &source, ShoutsTargetName(cast.skillId) ? cast.targetId : 0);
    } else if (PlayMonsterSkillAnimation(source, cast.skillId) && cast.skillId == kLongMonsterSkill) {
        // A float division, which keeps fractions: 1500 ms gives 5, and 450 ms gives 1.5.
        source.SetMotionDelay(static_cast<float>(cast.milliseconds) / 300);
    }
}

// --- The target

// Returns whether the target of the skill becomes the caster's attack target (`m_targetId`). A companion
// doesn't become one through a supporting skill, except in duels and guild wars.
bool BecomesTarget(const CGameActor& target, int skillId) {
    const CWorld& world = *GetWorld();
    // Companions are recognized either by their job or by their object type. One of the two is
    // enough.
    const bool isCompanion = CountsAsMercenary(target.GetJob()) || target.m_objectType == kTypeMercenary;
    return !isCompanion || !IsSupportSkill(skillId) || world.m_isDuel || world.m_isGuildWar;
}

void AimAtActor(CGameActor& source, CGameActor& target, const Cast& cast) {
    // If the target doesn't qualify, the caster keeps its previous attack target, but still turns
    // and shows the lock-on mark.
    if (BecomesTarget(target, cast.skillId)) source.m_targetId = cast.targetId;
    source.SetRotationToward(target.m_pos.x, target.m_pos.z);
    target.StartTargetEffect(kLockOnEffect, cast.Ticks());
}

void AimAtCell(CGameActor& source, const Cast& cast) {
    const GroundPoint place = ConvertToWorld(cast.cell);
    source.SetRotationToward(place.x, place.z);
    // Added as unsigned numbers, so that the end time wraps around just as the clock does.
    const std::uint32_t end = timeGetTime() + static_cast<std::uint32_t>(cast.milliseconds);
    // The world takes ownership of the scope. The caster's attack target isn't touched when a cell
    // is the target.
    GetWorld()->AddObject(std::make_unique<CGroundScope>(cast.cell, cast.skillId, end, source.m_gid));
}

// --- Packets

void OnSkillCasting(CGameMode& mode, ByteReader& in) {
    constexpr std::uint32_t kMaxCastTime = 3600000;  // In milliseconds.
    Cast cast;
    cast.sourceId = in.I32();
    cast.targetId = in.I32();
    cast.cell.x = in.U16();
    cast.cell.y = in.U16();
    cast.skillId = in.U16();
    cast.element = in.I32();
    // The limit is applied before the conversion to int: 0xffffffff becomes 3600000 rather than
    // -1.
    cast.milliseconds = static_cast<int>(std::min(in.U32(), kMaxCastTime));
    // This last byte may be absent, which lets one handler serve both packets. Without it, the
    // cast is reported in the chat.
    const bool isQuiet = !in.AtEnd() && in.U8() != 0;

    CGameActor* source = FindActor(cast.sourceId);
    if (source == nullptr) return;
    CGameActor* target = FindActor(cast.targetId);
    if (!isQuiet) ReportCast(mode, cast, target != nullptr);
    // A skill without a casting time gets its chat line, but no pose, bar or marks. This check
    // must therefore stay below ReportCast.
    if (cast.milliseconds == 0) return;
    const SkillUse use{.skillId = cast.skillId,
                       .amount = cast.milliseconds,
                       .source = source,
                       .target = target,
                       .targetId = cast.targetId,
                       .cell = cast.cell};
    AnimateCaster(mode, *source, cast, use);
    // Id 0 stands for a cell. If the id is set but the actor isn't found, or if casters target
    // themselves, nobody turns and no mark appears.
    if (cast.targetId == 0)
        AimAtCell(*source, cast);
    else if (target != nullptr && target != source)
        AimAtActor(*source, *target, cast);
    // Runs for every kind of target, and after AnimateCaster, so the Cast moment comes before the
    // Aim moment.
    ShowSkill(SkillMoment::Aim, use);
}

constexpr GamePacket kCastingPackets[] = {{kTellCastV1, OnSkillCasting}, {kTellCastV2, OnSkillCasting}};

}  // namespace

constinit const GameHandlers kCastingHandlers{kCastingPackets, {}, {}};
