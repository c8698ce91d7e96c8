#include "gamemode/input/walking.h"

#include "gamemode/game_mode.h"
#include "gamemode/input/companion_orders.h"
#include "platform/clock.h"
#include "ui/drag_record.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/paths/walk_targets.h"
#include "world/view/view.h"

namespace {

constexpr std::uint32_t kClickPause = 225;  // milliseconds
constexpr std::uint32_t kHoldPause = 600;
constexpr std::uint32_t kMarkerColor = 0x6600ffaa;

CPlayer& Player() { return *GetWorld()->GetPlayer(); }

// Only where one can walk.
void MarkCell(const Cell& cell) {
    GetView()->m_cursorCell = {!IsCellBlocked(cell.x, cell.y), cell, kMarkerColor};
}

// A click, or a button that is held while the player does nothing else.
bool AcceptsWalk(InputState& input, const MouseFrame& mouse) {
    const std::uint32_t now = timeGetTime();
    const std::uint32_t passed = now - input.lastClickTime;
    const bool isClick = mouse.IsLeftPressed() && mouse.right != CMouse::kHeld && passed > kClickPause;
    const bool isHold = mouse.left == CMouse::kHeld && input.walkHoldAllowed &&
                        (input.mayWalkOn || passed > kHoldPause) && Player().m_actionMode == kActNone;
    if (!isClick && !isHold) return false;
    input.mayWalkOn = false;
    input.lastClickTime = now;
    return true;
}

}  // namespace

void GoTo(const Cell& cell) {
    if (Player().m_state == kStateSit || g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        return Player().TurnTo(cell);
    const std::optional<Cell> goal = IsCellReachable(cell) ? cell : FindAdjacentCell(cell);
    if (!goal) return;
    g_windowMgr.DeleteWindow(kMenuWnd);
    Player().WalkTo(*goal);
}

MouseTaker ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseTaker taker) {
    const TargetMode& aim = mode.m_targetMode;
    Cell cell;
    if (aim.AimsAtActor() || aim.kind == TargetMode::kNothing || taker == kTakenByOther) return taker;
    if (!GetView()->PickGroundCell(static_cast<float>(mouse.x), static_cast<float>(mouse.y), cell))
        return taker;
    if (OrderToCell(mode, mouse, cell)) return kTakenByOther;
    if (aim.kind == TargetMode::kCell && mouse.IsLeftPressed()) {
        Player().BeginSkillOnCell(cell, {aim.skillId, aim.level, aim.isAlwaysAllowed});
        return kTakenByOther;
    }
    if (mouse.ctrl || mode.m_input.contact.IsWaiting() || g_drag.source != kDragNone) return taker;
    MarkCell(cell);
    if (!AcceptsWalk(mode.m_input, mouse)) return taker;
    if (mouse.shift) {
        Player().TurnTo(cell);
    } else {
        GoTo(cell);
    }
    return taker;
}
