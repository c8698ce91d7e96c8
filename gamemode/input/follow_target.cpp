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
constexpr std::uint32_t kLostTargetTimeout = 10000;  // with one who is out of sight

struct Following {
    int actorId = 0;
    std::uint32_t lastStep = 0;
    std::uint32_t lastSeen = 0;
    Cell lastCell{};          // of the other, at the last step
    bool hasArrived = false;  // where the other was: if he has moved on, the next step needs no pause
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
    if (!CanActInWorld(mode)) {  // he goes on once the talk is over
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
