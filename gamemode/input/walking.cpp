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

constexpr std::uint32_t kClickTime = 225, kHoldPause = 600;  // milliseconds
constexpr std::uint32_t kMarkerColor = 0x6600ffaa;

int DistanceBetween(const Cell& a, const Cell& b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

// Only where one can walk.
void MarkCell(const Cell& cell) {
    GetView()->m_cursorCell = {!IsCellBlocked(cell.x, cell.y), cell, kMarkerColor};
}

// The next one in the direction in which he is going.
Cell GetCellBeyond(const Cell& cell, const Cell& from) {
    const auto step = [](int start, int end) { return (end > start) - (end < start); };
    return {cell.x + step(from.x, cell.x), cell.y + step(from.y, cell.y)};
}

// The cursor is on him, or where he is about to be: the camera lags behind who walks, so until he has stood
// for a while it points at a cell behind his back.
bool IsCursorOnPlayer(const CPlayer& player, const MouseFrame& mouse, const Cell& cell) {
    constexpr int kFarthest = 3, kCatchesUp = 400;  // cells, milliseconds
    const Cell at = ConvertToCell(player.m_pos.x, player.m_pos.z);
    const PickBox* const body = g_actorPickTree.Find(player.m_gid);
    const bool stands = player.m_state == kStateStand;
    const bool isOnBody =
        body != nullptr && body->Contains(static_cast<float>(mouse.x), static_cast<float>(mouse.y));
    if (cell == at || (stands && isOnBody)) return true;
    const bool hasStood =
        stands && MillisecondsBetween(player.m_motionStartTime, timeGetTime()) >= kCatchesUp;
    if (hasStood || DistanceBetween(cell, at) > kFarthest) return false;
    const GroundPoint point = ConvertToWorld(cell);
    const float side =
        WrapAngle(GetAngle(player.m_pos.x, player.m_pos.z, point.x, point.z) - player.m_rotation);
    return side > 90 && side < 270;
}

// Where a button that is held leads the player now, if he wants nothing else. On a long way he hears of it
// now and then. Shortly before its end, when the cursor may still rest on where he is going, it is one cell
// farther, so that he needn't stop.
std::optional<Cell> FindNextStep(const InputState& input, const MouseFrame& mouse, const Cell& cell) {
    const CPlayer& player = GetPlayer();
    const PlayerIntent::Kind intent = player.GetIntent().kind;
    const bool isFree =
        input.walkHoldAllowed && (intent == PlayerIntent::kNothing || intent == PlayerIntent::kWalk);
    if (mouse.left != CMouse::kHeld || !isFree || IsCursorOnPlayer(player, mouse, cell)) return {};
    const std::uint32_t now = timeGetTime();
    const bool isShort = input.ledTo && now - input.pressedAt > kClickTime && player.CanStartNextWalk();
    const Cell next = isShort && player.m_state == kStateWalk
                          ? GetCellBeyond(cell, ConvertToCell(player.m_pos.x, player.m_pos.z))
                          : cell;
    const bool isDue = now - std::max(input.pressedAt, input.lastStepTime) > kHoldPause;
    const bool isNew = next != player.GetGoal() && (isDue || (isShort && next != input.ledTo));
    return isNew ? std::optional(next) : std::nullopt;
}

}  // namespace

void GoTo(const Cell& cell, PlayerIntent::Until until) {
    if (GetPlayer().m_state == kStateSit || g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        return GetPlayer().TurnTo(cell);
    const CPlayer& player = GetPlayer();
    // Who is on his way elsewhere can be called back to where he is.
    const bool isHere = cell == ConvertToCell(player.m_pos.x, player.m_pos.z) && cell != player.GetGoal();
    const std::optional<Cell> goal = isHere || IsCellReachable(cell) ? cell : FindAdjacentCell(cell);
    if (!goal) return;
    g_windowMgr.DeleteWindow(kMenuWnd);
    const bool isNearer = DistanceBetween(*goal, cell) < DistanceBetween(player.GetGoal(), cell);
    // Who is going there already needs no other walk, and before a wall he would tread to and fro.
    if (isNearer)
        GetPlayer().WalkTo(*goal, until);
    else if (!player.GetIntent().IsWalkTo(player.GetGoal()))
        GetPlayer().Stop();
}

MouseTaker ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseTaker taker) {
    const TargetMode& aim = mode.m_targetMode;
    Cell cell;
    if (aim.AimsAtActor() || aim.kind == TargetMode::kNothing || taker == kTakenByOther) return taker;
    if (!GetView()->PickGroundCell(static_cast<float>(mouse.x), static_cast<float>(mouse.y), cell))
        return taker;
    // The right button alone is for the camera, and for the menu on whoever stands there.
    const bool isOrder = mouse.IsLeftPressed() || (mouse.IsRightPressed() && mouse.alt);
    const bool isMeant = !isOrder || g_windowMgr.Presses().AcceptsPressOnGround();
    if (isMeant && GiveOrderOnCell(mode, mouse, cell)) return kTakenByOther;
    if (aim.kind == TargetMode::kCell && mouse.IsLeftPressed()) {
        GetPlayer().BeginSkillOnCell(cell, {aim.skillId, aim.level, aim.isAlwaysAllowed});
        return kTakenByOther;
    }
    if (mouse.ctrl || mode.m_input.contact.IsWaiting() || g_drag.source != kDragNone) return taker;
    MarkCell(cell);
    if (!isMeant) return taker;
    InputState& input = mode.m_input;
    const bool isClick = mouse.IsLeftPressed() && mouse.right != CMouse::kHeld;
    const std::optional<Cell> goal = isClick ? cell : FindNextStep(input, mouse, cell);
    if (!goal) return taker;
    input.lastStepTime = timeGetTime();
    input.ledTo = goal;
    if (mouse.shift) {
        GetPlayer().TurnTo(*goal);
    } else {
        GoTo(*goal, isClick ? PlayerIntent::kDone : PlayerIntent::kButtonReleased);
    }
    return taker;
}
