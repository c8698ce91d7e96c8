// Shows the player's statuses again after a map change.

#include "session/character/job_kind.h"
#include "session/character/level_caps.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "shell/client_info.h"
#include "world/actors/player.h"
#include "world/actors/tables/status_looks.h"

namespace {

bool HasSpheres(CGameActor& actor) {
    for (int effect = kFirstSphereEffect; effect <= kLastSphereEffect; ++effect)
        if (actor.HasEffect(effect)) return true;
    return false;
}

void ShowSphere(CGameActor& actor, int value) {
    if (value >= 0 && value <= kLastSphereEffect - kFirstSphereEffect)
        actor.StartSkillEffect(kFirstSphereEffect + value, {}, 1);
}

void RelaunchStatusEffect(CGameActor& actor, const TimedStatus& status, bool hasSpheres) {
    const int id = status.statusId;
    const bool isReserved = g_session.GetCharName() == g_clientInfo.reservedName;
    if (id >= kFirstSphereStatus && id <= kLastSphereStatus && !hasSpheres) ShowSphere(actor, status.value);
    const StatusLook* look = FindStatusLook(id);
    if (look == nullptr || (id == kStarFallStatus && isReserved)) return;
    if (look->onNextMap == StatusLook::kSame)
        actor.ShowStatus(id, true, status.value);
    else if (look->onNextMap != StatusLook::kNothing && !actor.HasEffect(look->onNextMap))
        actor.LaunchEffect(look->onNextMap);
}

}  // namespace

void RelaunchStatusEffects(CGameActor& actor) {
    // If elemental spheres already circle the actor, it gets no new ones. This is checked before the loop,
    // because the loop itself adds a sphere for each status.
    const bool hasSpheres = HasSpheres(actor);
    for (const TimedStatus& status : std::vector(g_session.m_statusEffects))
        RelaunchStatusEffect(actor, status, hasSpheres);
    if (g_session.m_status.baseLevel == GetBaseLevelCap(g_session.GetMountedJob())) actor.ShowAura();
}
