// What the player's statuses show again after a map entry.
#include <algorithm>

#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "world/actors/player.h"
#include "world/actors/tables/status_looks.h"
#include "world/effects/spheres.h"
#include "world/weather/weather.h"

namespace {

bool HasSpheres(CGameActor& actor) {
    for (int effect = kFirstSphere; effect <= kLastSphere; ++effect)
        if (actor.HasEffect(effect)) return true;
    return false;
}

void ShowSphere(CGameActor& actor, int value) {
    if (value >= 0 && value <= kLastSphere - kFirstSphere)
        actor.StartSkillEffect(kFirstSphere + value, {}, 1);
}

void Relaunch(CGameActor& actor, const TimedStatus& status, bool hasSpheres) {
    constexpr int kStarFall = 152;
    const int id = status.statusId;
    const bool isReserved = g_session.GetCharName() == g_clientInfo.reservedName;
    if (id == 149 || id == 160) g_weather.SetDark();
    if (id >= 363 && id <= 367 && !hasSpheres) ShowSphere(actor, status.value);
    const auto look = std::ranges::find(kStatusLooks, id, &StatusLook::statusId);
    if (look == std::end(kStatusLooks) || (id == kStarFall && isReserved)) return;
    if (look->onNextMap == StatusLook::kSame)
        actor.ShowStatus(id, true, status.value);
    else if (look->onNextMap != StatusLook::kNothing && !actor.HasEffect(look->onNextMap))
        actor.LaunchEffect(look->onNextMap);
}

}  // namespace

void RelaunchStatusEffects(CGameActor& actor) {
    g_weather.ClearDark();
    const bool hasSpheres = HasSpheres(actor);  // from an earlier call: each status has one of its own
    for (const TimedStatus& status : std::vector(g_session.m_statusEffects))
        Relaunch(actor, status, hasSpheres);
    const int job = g_session.GetMountedJob();
    const int highestLevel = ReachesLevel150(job) ? 150 : 99;
    if (g_session.m_status.baseLevel == highestLevel) actor.ShowAura();
}
