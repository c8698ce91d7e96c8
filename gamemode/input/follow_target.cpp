#include "gamemode/input/follow_target.h"

#include "gamemode/game_mode.h"
#include "gamemode/input/mouse_over.h"
#include "gamemode/input/walking.h"
#include "gamemode/player_state.h"
#include "platform/clock.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"
#include "world/paths/walk_targets.h"

namespace {

constexpr std::uint32_t kStepPause = 1000;
// In milliseconds. The player gives up when the followed actor has been out of view for this time.
constexpr std::uint32_t kLostTargetTimeout = 10000;

struct Following {
    int actorId = 0;
    std::uint32_t lastStep = 0;
    std::uint32_t lastSeen = 0;
    Cell lastCell{};  // Where the followed actor was when the player last set off.
    // Whether the player has reached `lastCell`. If the followed actor has left that cell by then, the player
    // walks on without a pause.
    bool hasArrived = false;
} g_following;

}  // namespace

int GetFollowedActor() { return g_following.actorId; }

void BeginFollowing(int actorId) {
    if (IsTooHeavyToFight()) return;
    const std::uint32_t now = timeGetTime();
    g_following = {.actorId = actorId, .lastStep = now - kStepPause, .lastSeen = now};
}

void UpdateFollowing(CGameMode& mode) {
    if (g_following.actorId == 0) return;
    if (mode.m_playerDead) return StopFollowing();
    const std::uint32_t now = timeGetTime();
    if (!CanActInWorld(mode)) {  // The player walks on once the conversation is over.
        g_following.lastSeen = now;
        return;
    }
    const CGameActor* actor = FindVisibleActor(g_following.actorId);
    if (actor != nullptr) g_following.lastSeen = now;
    if (g_mouse.Left() != CMouse::kUp || now - g_following.lastSeen > kLostTargetTimeout) {
        g_following = {};
        return;
    }
    if (actor == nullptr) return;
    const Cell cell = ConvertToCell(actor->m_pos.x, actor->m_pos.z);
    const bool isLeftBehind = g_following.hasArrived && cell != g_following.lastCell;
    if (!isLeftBehind && now - g_following.lastStep < kStepPause) return;
    g_following.lastStep = now;
    g_following.lastCell = cell;
    g_following.hasArrived = false;
    GoTo(cell);
}

void StopFollowing() { g_following = {}; }

void OnFollowingArrived() { g_following.hasArrived = true; }
