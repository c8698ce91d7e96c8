// Collects what a companion's AI script is told about the world.
#include <cmath>

#include "gamemode/companions/companion_ai.h"
#include "platform/clock.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/paths/walk_targets.h"

namespace {

constexpr int kUnknown = -1;

bool IsUnseen(const CGameActor& actor) { return (actor.m_option & kOptionUnseen) != 0; }
Cell GetActorCell(const CGameActor& actor) { return ConvertToCell(actor.m_pos.x, actor.m_pos.z); }

// Returns the cell at the edge of a large actor, on the side of `from`.
Cell GetEdgeCell(const Cell& cell, const Cell& from, float radius) {
    const auto x = static_cast<float>(from.x - cell.x), y = static_cast<float>(from.y - cell.y);
    const float distance = std::hypot(x, y);
    if (distance == 0) return cell;
    return {cell.x + static_cast<int>(radius * x / distance),
            cell.y + static_cast<int>(radius * y / distance)};
}

bool IsEnemyPlayer(const CGameActor& actor) {
    const CWorld& world = *GetWorld();
    if (!IsPlayerJob(actor.GetJob())) return false;
    if (world.m_isDuel || world.m_isPartyFight) return !g_session.m_party.members.IsOnline(actor.m_gid);
    return world.m_isGuildWar && !IsPlayersGuild(actor.GetGuildId());
}

bool IsEnemy(const CGameActor& actor) {
    const bool isMonster = IsMonsterJob(actor.GetJob()) && !actor.IsPet();
    const bool isCompanion = actor.m_objectType == kTypeMercenary || actor.m_objectType == kTypeCompanion;
    return (isMonster ? !isCompanion : IsEnemyPlayer(actor)) && !IsUnseen(actor);
}

// Returns a command of the player in the form in which the script receives it. Commands to use a skill wait
// until the companion can use it.
ScriptCommand MakeScriptCommand(const AiCommand& command, bool canUseSkill) {
    constexpr int kSkillOnActor = 7, kSkillOnCell = 8;
    const bool isSkill = command.command == kSkillOnActor || command.command == kSkillOnCell;
    if (isSkill && !canUseSkill) return {.count = 1};
    const auto& [x, y, level, skill, target] = command.arguments;
    switch (command.command) {
        case 1:
        case 4:
        case 5: return {3, {command.command, x, y}};
        case 3: return {2, {command.command, target}};
        case kSkillOnActor: return {4, {command.command, level, skill, target}};
        case kSkillOnCell: return {5, {command.command, level, skill, x, y}};
        default: return {1, {command.command}};
    }
}

}  // namespace

// --- What the script is told

WorldSnapshot CMercenaryAI::MakeSnapshot() const {
    const bool isHomunculus = m_kind == kAiHomunculus;
    const HomunInfo& homunculus = g_session.m_homun;
    const MerInfo& mercenary = g_session.m_mer;
    const auto pointsOf = [](const auto& info) {
        return WorldSnapshot::Points{info.hp, info.maxHp, info.sp, info.maxSp};
    };
    WorldSnapshot snapshot;
    snapshot.facts = {
        .companionId = GetCompanionId(),
        .isHomunculus = isHomunculus,
        .ownerId = static_cast<int>(g_session.m_accountId),
        .time = timeGetTime(),
        .attackRange = isHomunculus ? homunculus.attackRange : mercenary.attackRange,
        .owner = {g_session.m_hp, g_session.m_maxHp, g_session.m_sp, g_session.m_maxSp},
        .companion = isHomunculus ? pointsOf(homunculus) : pointsOf(mercenary),
    };
    for (const CGameActor* actor : GetWorld()->GetActors()) snapshot.actors.push_back(DescribeActor(*actor));
    if (const CGameActor* owner = GetWorld()->GetPlayer()) {
        snapshot.actors.push_back(DescribeActor(*owner));
        snapshot.actors.back().isMonster = false;
    }
    snapshot.skills = GetSkills();
    for (const int id : {homunculus.actorId, mercenary.actorId}) {
        const CGameActor* companion = FindCompanion(id);
        if (companion == nullptr) continue;
        const bool canUseSkill = CanUseSkill(*companion);
        snapshot.companions.push_back({id, MakeScriptCommand(companion->m_order, canUseSkill),
                                       MakeScriptCommand(companion->m_nextOrder, canUseSkill), canUseSkill});
    }
    return snapshot;
}

ActorSnapshot CMercenaryAI::DescribeActor(const CGameActor& actor) const {
    constexpr int kBeforeHomunculi = kFirstHomunculus - 1;
    const bool isHomunculus = m_kind == kAiHomunculus;
    const int job = actor.GetJob();
    const int mercenaryKind = CountsAsMercenary(job) ? job % kFirstArcherMercenary + 1 : 1;
    const Cell cell = GetCellForScript(actor);
    // The server has reported the death, but the last hits aren't visible yet. The script learns of the death
    // at once.
    const bool isDying = actor.m_dieAfterHits;
    return {
        .id = static_cast<int>(actor.m_gid),
        .x = cell.x,
        .y = cell.y,
        .motion = isDying ? kStateDead : actor.m_state,
        .targetId =
            isHomunculus || actor.m_state != kStateDead ? static_cast<int>(actor.m_targetId) : kUnknown,
        .kind = isHomunculus ? job % kBeforeHomunculi : mercenaryKind,
        .isMonster = IsEnemy(actor),
        .isUnseen = IsUnseen(actor),
    };
}

Cell CMercenaryAI::GetCellForScript(const CGameActor& actor) const {
    if (!actor.IsPlayer() && IsUnseen(actor)) return {kUnknown, kUnknown};
    const Cell cell = GetActorCell(actor);
    const CGameActor* companion = FindActor(GetCompanionId());
    if (actor.IsPlayer() || IsMyServant(actor.m_gid) || companion == nullptr) return cell;
    const float radius = actor.GetNpcLocationRadius();
    if (radius < 1) return cell;
    const Cell own = GetActorCell(*companion), edge = GetEdgeCell(cell, own, radius);
    return IsCellReachable(edge) ? edge : FindAdjacentCell(edge).value_or(own);
}

// Returns the skills of both companions, since a script may command both. A large target can be reached from
// farther away, so the range is at least the radius of the target.
std::vector<CompanionSkill> CMercenaryAI::GetSkills() const {
    const CGameActor* companion = FindActor(GetCompanionId());
    const CGameActor* target = companion == nullptr ? nullptr : FindActor(companion->m_order.arguments[4]);
    const int radius = target == nullptr ? 0 : static_cast<int>(target->GetNpcLocationRadius());
    const SkillBook& book = g_session.m_skillBook;
    std::vector<CompanionSkill> skills;
    for (const AiKind kind : {kAiHomunculus, kAiMercenary})
        for (const SkillInfo& skill : kind == kAiHomunculus ? book.homunculus : book.mercenary)
            skills.push_back({.id = skill.id,
                              .range = std::max(skill.range, radius),
                              .isOwn = kind == m_kind,
                              .isSupport = IsSupportSkill(skill.id)});
    return skills;
}

// Returns whether the companion could use a skill when the run of the script began. Don't check its current
// state instead: its next attack may have begun since then, and the script's order would be dropped.
bool CMercenaryAI::CouldUseSkillInSnapshot(int companionId) const {
    const auto sent = std::ranges::find(m_sentCompanions, companionId, &CommandedCompanion::id);
    return sent != m_sentCompanions.end() && sent->canUseSkill;
}

// --- Commands that the script has read. Each is cleared, unless the player has replaced it meanwhile

void CMercenaryAI::ConsumeCommand(int companionId, bool isNext) {
    CGameActor* companion = FindCompanion(companionId);
    const auto sent = std::ranges::find(m_sentCompanions, companionId, &CommandedCompanion::id);
    if (companion == nullptr || sent == m_sentCompanions.end()) return;
    AiCommand& command = isNext ? companion->m_nextOrder : companion->m_order;
    const ScriptCommand& sentCommand = isNext ? sent->nextCommand : sent->command;
    if (MakeScriptCommand(command, true) == sentCommand) command.command = 0;
}
