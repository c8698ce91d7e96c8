#include "gamemode/input/attack_rules.h"

#include "gamemode/game_mode.h"
#include "platform/window.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/skill_ids.h"
#include "world/actors/game_actor.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Returns whether a click is meant for players and not for monsters. Attacks on players need Shift.
// Supporting skills are the other way round: they need Shift for monsters.
bool IsClickMeantForPlayers(const CGameMode& mode) {
    const bool helps = mode.m_targetMode.AimsAtActor() && g_supportSkillTarget;
    return platform::IsKeyDown(platform::kKeyShift) != helps;
}

bool AreGuildsFighting() {
    return g_session.m_mapRules.Has(MapRule::GuildsFight) || GetWorld()->m_isGuildWar;
}

// Returns whether everybody may fight on this map.
bool IsFreeForAll() {
    const CWorld& world = *GetWorld();
    return world.m_isDuel || world.m_isGuildWar || g_session.m_map.isBattle;
}

bool IsEnemyPlayer(const CGameActor& actor) {
    const auto isOfParty = [&actor] { return g_session.m_party.members.Has(actor.m_gid); };
    if (g_session.m_mapRules.Has(MapRule::PartiesFight)) return !isOfParty();
    if (AreGuildsFighting()) return !IsPlayersGuild(actor.GetGuildId());
    const CWorld& world = *GetWorld();
    const bool isFight =
        actor.m_performance != 0 || world.m_isDuel || world.m_isTeamFight || g_session.m_map.isBattle;
    return isFight && !isOfParty();
}

}  // namespace

bool IsAttackable(const CGameMode& mode, const CGameActor& actor) {
    const int job = actor.GetJob();
    // Marriage and adoption are proposed only to other players, with or without Shift.
    const int aimed = mode.m_targetMode.skillId;
    if (aimed == kTargetMarriage || aimed == kTargetAdoption) return IsPlayerJob(job) && !actor.IsPlayer();
    // Dead players can still be revived.
    if (actor.m_state == kStateDead)
        return IsPlayerJob(job) && mode.m_targetMode.AimsAtActor() && IsClickMeantForPlayers(mode);
    if (actor.IsPlayer()) return mode.m_targetMode.kind == TargetMode::kActorOrSelf;
    const JobKind kind = GetJobKind(job);
    if (kind == JobKind::Homunculus) {
        return mode.m_targetMode.skillId == kThrownPotionSkill ||
               (IsFreeForAll() && !IsMyHomunculus(actor.m_gid));
    }
    if (kind == JobKind::Mercenary || actor.m_objectType == kTypeMercenary ||
        actor.m_objectType == kTypeCompanion) {
        const bool isMine = IsMyMercenary(actor.m_gid);
        if (isMine && mode.m_targetMode.kind != TargetMode::kActorOrSelf) return false;
        return IsClickMeantForPlayers(mode) || (IsFreeForAll() && !isMine);
    }
    if (IsPlayerJob(job))
        return IsClickMeantForPlayers(mode) || g_session.m_options.isNoShift || IsEnemyPlayer(actor);
    if (!IsMonster(&actor) || actor.IsPet()) return false;
    if (AreGuildsFighting() && IsPlayersGuild(actor.GetGuildId())) return false;
    return !IsClickMeantForPlayers(mode) || g_session.m_options.isNoShift;
}
