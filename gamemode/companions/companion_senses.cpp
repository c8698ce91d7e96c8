// What the scripts of companions see of the world.
#include <cmath>

#include "gamemode/companions/companion_ai.h"
#include "platform/clock.h"
#include "session/companions.h"
#include "session/job_kind.h"
#include "session/party.h"
#include "session/session.h"
#include "session/skill_book.h"
#include "world/map/world.h"
#include "world/objects/player.h"
#include "world/paths/walk_targets.h"

namespace {

// Stands for a missing answer. Scripts get -1 when an actor can't be found, when its cell is
// hidden or when they ask for the points of somebody they have no claim to. A position then
// consists of two such numbers, so the script still receives a pair.
constexpr int kUnknown = -1;

// The numbers by which scripts ask for values
enum Value : int {
    // Scripts pass these numbers themselves, so a changed number would change what existing
    // scripts are told. The four values from kHp to kMaxSp share one method, GivePoints.
    kOwner = 0,
    kPosition = 1,
    kGiven = 2,
    kMotion = 3,
    kAttackRange = 4,
    kTarget = 5,
    kSkillRange = 6,
    kHomunculusKind = 7,
    kHp = 8,
    kSp = 9,
    kMaxHp = 10,
    kMaxSp = 11,
    kMercenaryKind = 12,
};

// One bit in common with kOptionUnseen is enough.
bool IsUnseen(const CGameActor& actor) { return (actor.m_option & kOptionUnseen) != 0; }
Cell CellOf(const CGameActor& actor) { return ConvertToCell(actor.m_pos.x, actor.m_pos.z); }

// A large one is met at its edge.
Cell GetEdge(const Cell& cell, const Cell& from, float radius) {
    const auto x = static_cast<float>(from.x - cell.x), y = static_cast<float>(from.y - cell.y);
    const float distance = std::hypot(x, y);
    // The companion may stand on the same cell. There is then no direction to move in, and the
    // division below would be by zero.
    if (distance == 0) return cell;
    // Scales the offset to the length of the radius and cuts the fraction off. With the actor at
    // (100, 100), `from` at (106, 108) and a radius of 5, the distance is 10, so the cell moves by
    // 5 * 6 / 10 = 3 and 5 * 8 / 10 = 4 to (103, 104).
    return {cell.x + static_cast<int>(radius * x / distance),
            cell.y + static_cast<int>(radius * y / distance)};
}

void GiveCell(LuaCall& call, const Cell& cell) {
    call.Give(cell.x);
    call.Give(cell.y);
}

bool IsEnemyPlayer(const CGameActor& actor) {
    const CWorld& world = *GetWorld();
    if (!IsPlayerJob(actor.GetJob())) return false;
    // In these fights, whoever isn't online in the player's party is an enemy. The check comes
    // before the one for guilds, so members of the player's own guild can be enemies here.
    if (world.m_isDuel || world.m_isPartyFight) return !g_session.m_party.members.IsOnline(actor.m_gid);
    return world.m_isGuildWar && !IsOfPlayersGuild(actor.GetGuildId());
}

bool IsEnemy(const CGameActor& actor) {
    const bool isMonster = IsMonsterJob(actor.GetJob()) && !actor.IsPet();
    const bool isCompanion = actor.m_objectType == kTypeMercenary || actor.m_objectType == kTypeCompanion;
    // A pet with a monster's job isn't taken for a monster, so it has to pass IsEnemyPlayer, which
    // asks for a player's job. Unseen actors are left out in either case.
    return (isMonster ? !isCompanion : IsEnemyPlayer(actor)) && !IsUnseen(actor);
}

// What the player told it, which it then has heard. Skills wait until it can use them.
void GiveCommand(LuaCall& call, AiCommand& command, bool isAtLeisure) {
    constexpr int kNothing = 0, kSkillOnActor = 7, kSkillOnCell = 8;
    const bool isSkill = command.command == kSkillOnActor || command.command == kSkillOnCell;
    // Returns before the command is cleared at the end, so the order stays and is offered again at
    // the next call. Until then, the script reads 0, as if there were no order.
    if (isSkill && !isAtLeisure) return call.GiveInTable(kNothing);
    // The order of these names is the order of the stored arguments. The target is therefore
    // arguments[4], which GiveSkillRange reads by its index.
    const auto& [x, y, level, skill, target] = command.arguments;
    // The number of the command comes first, then only the arguments that belong to it. Command 3
    // with target 42 becomes 3, 42, while a skill on a cell becomes 8, level, skill, x, y.
    call.GiveInTable(command.command);
    switch (command.command) {
        case 1:
        case 4:
        case 5:
            for (const int value : {x, y}) call.GiveInTable(value);
            break;
        case 3: call.GiveInTable(target); break;
        case kSkillOnActor:
            for (const int value : {level, skill, target}) call.GiveInTable(value);
            break;
        case kSkillOnCell:
            for (const int value : {level, skill, x, y}) call.GiveInTable(value);
            break;
        default: break;
    }
    // `command` refers to the order kept in the companion, so reading it uses it up and the next
    // call gives 0. The arguments stay as they are.
    command.command = kNothing;
}

}  // namespace

void CMercenaryAI::GetActors(LuaCall& call) {
    for (const CGameActor* actor : GetWorld()->GetActors()) call.GiveInTable(actor->m_gid);
    // The player's own id is added last, apart from the actors of the world.
    call.GiveInTable(g_session.m_accountId);
}

void CMercenaryAI::GetTick(LuaCall& call) { call.Give(timeGetTime()); }

void CMercenaryAI::IsMonster(LuaCall& call) {
    const CGameActor* actor = GetWorld()->GetGameActorById(call.Int(0));
    // An id without an actor gives false, not -1.
    call.Give(actor != nullptr && IsEnemy(*actor));
}

void CMercenaryAI::GetMsg(LuaCall& call) {
    // For an id that belongs to no companion, the script gets no entry at all, not even 0.
    if (CGameActor* companion = FindCompanion(call.Int(0)))
        GiveCommand(call, companion->m_order, IsAtLeisure(*companion));
}

// Works like GetMsg on the second order. Each of the two is cleared on its own, so reading one
// leaves the other waiting.
void CMercenaryAI::GetResMsg(LuaCall& call) {
    if (CGameActor* companion = FindCompanion(call.Int(0)))
        GiveCommand(call, companion->m_nextOrder, IsAtLeisure(*companion));
}

// ---- Values

void CMercenaryAI::GivePosition(LuaCall& call, const CGameActor* actor) const {
    // The player's position is given even while he is unseen. Any other unseen actor looks to the
    // script like one that doesn't exist.
    if (actor == nullptr || (!actor->IsPlayer() && IsUnseen(*actor)))
        return GiveCell(call, {kUnknown, kUnknown});
    const Cell cell = CellOf(*actor);
    const CGameActor* companion = FindActor(GetCompanionId());
    const float radius = actor->GetNpcLocationRadius();
    // Without the companion, there is no side from which to find an edge, so the actor's real cell
    // has to do.
    if (actor->IsPlayer() || IsMyServant(actor->m_gid) || radius < 1 || companion == nullptr)
        return GiveCell(call, cell);
    const Cell own = CellOf(*companion), edge = GetEdge(cell, own, radius);
    // If the edge can't be reached, a cell next to it is used. If there is none, the script gets
    // the companion's own cell, which gives it no reason to walk.
    GiveCell(call, IsCellReachable(edge) ? edge : FindAdjacentCell(edge).value_or(own));
}

void CMercenaryAI::GiveSkillRange(LuaCall& call) const {
    constexpr int kSkillArgument = 2;
    // Without a third argument, the script gets no result.
    if (!call.Has(kSkillArgument)) return;
    const int skillId = call.Int(kSkillArgument);
    const SkillBook& book = g_session.m_skillBook;
    const SkillInfo* skill = (m_kind == kAiHomunculus ? book.homunculus : book.mercenary).Find(skillId);
    if (skill == nullptr) return call.Give(1);
    CGameActor* companion = FindActor(GetCompanionId());
    // Taking an order clears only its number, so the target is still here when the script asks for
    // the range after it has read the order.
    const CGameActor* target = companion == nullptr ? nullptr : FindActor(companion->m_order.arguments[4]);
    const int radius = target == nullptr ? 0 : static_cast<int>(target->GetNpcLocationRadius());
    // With a skill range of 3 and a target whose radius is 5.5, the script is told 5.
    call.Give(std::max(skill->range, radius));
}

void CMercenaryAI::GivePoints(LuaCall& call, int value, int actorId) const {
    // The three sources have different types but the same field names, so the lambda is generic.
    // `value` must be one of the four kinds of points, since anything else would be answered with
    // maxSp.
    const auto give = [&](const auto& points) {
        call.Give(value == kHp      ? points.hp
                  : value == kSp    ? points.sp
                  : value == kMaxHp ? points.maxHp
                                    : points.maxSp);
    };
    struct {
        int hp, maxHp, sp, maxSp;
    } const player{g_session.m_hp, g_session.m_maxHp, g_session.m_sp, g_session.m_maxSp};
    if (actorId == g_session.m_accountId)
        give(player);
    else if (!IsLed(actorId))
        call.Give(kUnknown);
    else if (m_kind == kAiHomunculus)
        give(g_session.m_homun);
    else
        give(g_session.m_mer);
}

void CMercenaryAI::GetV(LuaCall& call) {
    constexpr int kFirstHomunculusJob = 6000, kFirstMercenaryJob = 6017;
    const int value = call.Int(0), id = call.Int(1);
    const CGameActor* actor = FindActor(id);
    const int job = actor == nullptr ? kUnknown : actor->GetJob();
    const bool isHomunculus = m_kind == kAiHomunculus;
    const int range = isHomunculus ? g_session.m_homun.attackRange : g_session.m_mer.attackRange;
    switch (value) {
        case kOwner: return call.Give(g_session.m_accountId);
        case kPosition: return GivePosition(call, actor);
        case kGiven: return call.Give(id);
        case kMotion: return call.Give(actor == nullptr ? kUnknown : actor->m_state);
        case kAttackRange: return call.Give(actor != nullptr && range != 0 ? range : kUnknown);
        case kTarget: {
            // A homunculus script still gets the target of a dead actor, but a mercenary script
            // gets -1.
            const bool isKnown = actor != nullptr && (isHomunculus || actor->m_state != kStateDead);
            return call.Give(isKnown ? actor->m_targetId : kUnknown);
        }
        case kSkillRange: return GiveSkillRange(call);
        case kHomunculusKind:
            // Job 6001 gives kind 1 and job 6016 gives kind 16. The script of a mercenary gets no
            // result here.
            if (isHomunculus) call.Give(actor == nullptr ? kUnknown : job % kFirstHomunculusJob);
            return;
        case kHp:
        case kSp:
        case kMaxHp:
        case kMaxSp: return GivePoints(call, value, id);
        case kMercenaryKind:
            // Job 6017 gives 6017 % 6017 + 1 = 1 and job 6018 gives 2, provided that
            // CountsAsMercenary accepts them. Other actors count as kind 1.
            if (!isHomunculus)
                call.Give(actor == nullptr         ? kUnknown
                          : CountsAsMercenary(job) ? job % kFirstMercenaryJob + 1
                                                   : 1);
            return;
        default: return;
    }
}
