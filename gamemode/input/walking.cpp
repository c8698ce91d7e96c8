#include "gamemode/input/walking.h"

#include <algorithm>
#include <cstdlib>

#include "core/wrapping_time.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/player_state.h"
#include "platform/clock.h"
#include "ui/drag_record.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/paths/walk_targets.h"
#include "world/space/directions.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

constexpr std::uint32_t kClickTime = 225, kHoldPause = 600;  // In milliseconds.
constexpr std::uint32_t kMarkerColor = 0x6600ffaa;

int DistanceBetween(const Cell& a, const Cell& b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

// Marks the cell under the cursor, unless it is blocked.
void MarkCell(const Cell& cell) {
    GetView()->m_cursorCell = {!IsCellBlocked(cell.x, cell.y), cell, kMarkerColor};
}

// Returns the next cell after `cell` in the direction of the walk.
Cell GetCellBeyond(const Cell& cell, const Cell& from) {
    const auto step = [](int start, int end) { return (end > start) - (end < start); };
    return {cell.x + step(from.x, cell.x), cell.y + step(from.y, cell.y)};
}

// Returns whether the cursor is on the player, or on a cell close behind. The camera lags behind a walking
// player, so a resting cursor points at a cell behind the player until they have stood for a while.
bool IsCursorOnPlayer(const CPlayer& player, const MouseFrame& mouse, const Cell& cell) {
    constexpr int kMaxDistance = 3, kCatchUpTime = 400;  // In cells, and in milliseconds.
    const Cell at = ConvertToCell(player.m_pos.x, player.m_pos.z);
    const PickBox* const body = g_actorPickTree.Find(player.m_gid);
    const bool stands = player.m_state == kStateStand;
    const bool isOnBody =
        body != nullptr && body->Contains(static_cast<float>(mouse.x), static_cast<float>(mouse.y));
    if (cell == at || (stands && isOnBody)) return true;
    const bool hasStood =
        stands && MillisecondsBetween(player.m_motionStartTime, timeGetTime()) >= kCatchUpTime;
    if (hasStood || DistanceBetween(cell, at) > kMaxDistance) return false;
    const GroundPoint point = ConvertToWorld(cell);
    const float side =
        WrapAngle(GetAngle(player.m_pos.x, player.m_pos.z, point.x, point.z) - player.m_rotation);
    return side > 90 && side < 270;
}

// Returns a new destination for the player while the button is held, or nothing if the old destination stays.
// The destination can change every 600 milliseconds, and at once when the player stands or has nearly
// arrived. If the player has nearly arrived, the new destination is one cell beyond the cursor. Otherwise the
// player would stop for a moment.
std::optional<Cell> FindNextStep(const InputState& input, const MouseFrame& mouse, const Cell& cell) {
    const CPlayer& player = GetPlayer();
    const PlayerIntent::Kind intent = player.GetIntent().kind;
    const bool isFree =
        input.walkHoldAllowed && (intent == PlayerIntent::kNothing || intent == PlayerIntent::kWalk);
    if (mouse.left != CMouse::kHeld || !isFree || IsCursorOnPlayer(player, mouse, cell)) return {};
    const std::uint32_t now = timeGetTime();
    const bool isShort =
        input.lastDestination && now - input.pressedAt > kClickTime && player.CanStartNextWalk();
    const Cell next = isShort && player.m_state == kStateWalk
                          ? GetCellBeyond(cell, ConvertToCell(player.m_pos.x, player.m_pos.z))
                          : cell;
    const bool isDue = now - std::max(input.pressedAt, input.lastStepTime) > kHoldPause;
    const bool isNew = next != player.GetGoal() && (isDue || (isShort && next != input.lastDestination));
    return isNew ? std::optional(next) : std::nullopt;
}

}  // namespace

void GoTo(const Cell& cell, PlayerIntent::Until until) {
    if (GetPlayer().m_state == kStateSit || g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        return GetPlayer().TurnTo(cell);
    const CPlayer& player = GetPlayer();
    // A player who is on the way to another cell can be called back to the current one.
    const bool isHere = cell == ConvertToCell(player.m_pos.x, player.m_pos.z) && cell != player.GetGoal();
    const std::optional<Cell> goal = isHere || IsCellReachable(cell) ? cell : FindAdjacentCell(cell);
    if (!goal) return;
    g_windowMgr.DeleteWindow(kMenuWnd);
    const bool isNearer = DistanceBetween(*goal, cell) < DistanceBetween(player.GetGoal(), cell);
    // `goal` is the reachable cell nearest to the click. The player only walks there if `goal` is nearer to
    // the click than the current destination. Otherwise a player in front of a wall would walk to and fro
    // between two cells that are equally near.
    if (isNearer)
        GetPlayer().WalkTo(*goal, until);
    else if (!player.GetIntent().IsWalkTo(player.GetGoal()))
        GetPlayer().Stop();
}

MouseUse ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseUse mouseUse) {
    const TargetMode& aim = mode.m_targetMode;
    Cell cell;
    if (aim.AimsAtActor() || aim.kind == TargetMode::kNothing || mouseUse == kMouseUsed) return mouseUse;
    if (!GetView()->PickGroundCell(static_cast<float>(mouse.x), static_cast<float>(mouse.y), cell))
        return mouseUse;
    // The right button alone is for the camera and for the menus of actors.
    const bool isOrder = mouse.IsLeftPressed() || (mouse.IsRightPressed() && mouse.alt);
    const bool isMeantForGround = !isOrder || g_windowMgr.Presses().AcceptsPressOnGround();
    if (isMeantForGround && GiveOrderOnCell(mode, mouse, cell)) return kMouseUsed;
    if (aim.kind == TargetMode::kCell && mouse.IsLeftPressed()) {
        GetPlayer().BeginSkillOnCell(cell, {aim.skillId, aim.level, aim.isAlwaysAllowed});
        return kMouseUsed;
    }
    if (mouse.ctrl || mode.m_input.walkBlock.IsWaiting() || g_drag.source != kDragNone) return mouseUse;
    MarkCell(cell);
    if (!isMeantForGround) return mouseUse;
    InputState& input = mode.m_input;
    const bool isClick = mouse.IsLeftPressed() && mouse.right != CMouse::kHeld;
    const std::optional<Cell> goal = isClick ? cell : FindNextStep(input, mouse, cell);
    if (!goal) return mouseUse;
    input.lastStepTime = timeGetTime();
    input.lastDestination = goal;
    if (mouse.shift) {
        GetPlayer().TurnTo(*goal);
    } else {
        GoTo(*goal, isClick ? PlayerIntent::kDone : PlayerIntent::kButtonReleased);
    }
    return mouseUse;
}
