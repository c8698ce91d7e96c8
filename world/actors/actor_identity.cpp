// Finds actors by their ids, sets an actor's job and guild, and returns how many cells the actor occupies.
#include "core/lua_state.h"
#include "core/res_mgr.h"
#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "session/tables/mounted_jobs.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/actors/npc_jobs.h"
#include "world/actors/player.h"
#include "world/map/world.h"

// Gives null if there is no world or no such actor. The player's character is taken from
// `GetPlayer` instead of being looked up by its id.
CGameActor* FindActor(int actorId) {
    const CWorld* world = GetWorld();
    if (world == nullptr) return nullptr;
    if (IsMe(actorId)) return world->GetPlayer();
    return world->GetGameActorById(actorId);
}

CGameActor* FindVisibleActor(int actorId) {
    CGameActor* actor = FindActor(actorId);
    return actor != nullptr && actor->IsVisibleToPlayer() ? actor : nullptr;
}

bool CGameActor::IsPlayer() const { return IsMe(m_gid); }

// ---- Job

int CGameActor::GetJob() const {
    // The wedding costume comes before all others. Santa comes before summer, but both are ignored
    // while `kOptionStarGladiator` is set; then the job follows from `m_job` and the option bits
    // as usual.
    if ((m_option & kOptionCostumes) != 0) {
        if ((m_option & kOptionWedding) != 0) return 22;
        const bool isMounted = (m_option & kOptionStarGladiator) != 0;
        if ((m_option & kOptionSanta) != 0 && !isMounted) return 26;
        if ((m_option & kOptionSummer) != 0 && !isMounted) return 27;
    }
    return GetDrawnJob(m_job, m_option);
}

void CGameActor::SetJob(int job) {
    // `m_job` must hold the job on foot, because `GetJob` works out the mounted or costumed one
    // from `m_option` each time.
    m_job = GetUnmountedJob(job);
    ApplyJob(GetJob());
}

// For the player, the session's copy counts. `SetSpriteJob` writes both.
int CGameActor::GetSpriteJob() const { return IsPlayer() ? g_session.m_appearance.spriteJob : m_spriteJob; }

void CGameActor::SetSpriteJob(int job) {
    m_spriteJob = job;
    // The greatest height belonged to the previous sprite.
    m_spriteJobHeight = 0;
    if (IsPlayer()) g_session.m_appearance.spriteJob = job;
    // A job below 1 gives the actor its own look back.
    ApplyJob(job > 0 ? job : GetJob());
    SetState(m_state);
}

void CGameActor::KeepSpriteJobHeight(int height) {
    // Keeps the maximum: after 40, 55 and 48 it is 55. A height below 1 starts the measurement
    // again.
    if (height < 1 || height > m_spriteJobHeight) m_spriteJobHeight = height;
}

// Returns how many cells the actor occupies on each side of its own cell.
float CGameActor::GetNpcLocationRadius() const {
    int radius = 0;
    g_session.m_lua->CallLuaFunc("GetNpcLocationRadius", "d>d", GetJob(), &radius);
    return static_cast<float>(radius);
}

// ---- Guild

void CGameActor::SetGuild(int guildId, int emblemVersion) {
    // An id below 1 changes nothing; leaving a guild goes through `ClearGuild`.
    if (guildId < 1) return;
    m_guildId = guildId;
    const int job = GetJob();
    const bool isFlag = job == kGuildFlagJob;
    // The guild id is kept even if no emblem can be shown. A flag goes on even without a valid
    // emblem version.
    if (!isFlag && (emblemVersion < 1 || (!CanShowGuildEmblem(job)))) return;
    m_emblemVersion = emblemVersion;
    Windows().ShowEmblem();
    Windows().UpdateEmblem();
    const std::string file = GetEmblemFileName(guildId, emblemVersion);
    // The emblem isn't on disk yet, so it is requested.
    if (!GetResMgr()->IsExist(file.c_str())) Ask(kModeQueueEmblemRequest, guildId);
}

void CGameActor::ClearGuild() {
    m_guildId = m_emblemVersion = 0;
    Windows().HideEmblem();
}
