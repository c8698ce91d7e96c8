#include "gamemode/input/world_input.h"

#include <cstdlib>

#include "gamemode/game_mode.h"
#include "gamemode/input/actor_menu.h"
#include "gamemode/input/camera_control.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/input/mouse_over.h"
#include "gamemode/input/walking.h"
#include "gamemode/player_state.h"
#include "platform/clock.h"
#include "platform/window.h"
#include "replay/replay_mgr.h"
#include "session/character/job_kind.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_ids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

// In milliseconds: the pause between two requests for emblems, and between two updates of the windows that
// wait for a character's name.
constexpr std::uint32_t kEmblemPause = 5000, kRefreshPause = 1000;

MouseFrame ReadMouse() {
    constexpr int kNotch = 120;
    MouseFrame mouse{g_mouse.X(), g_mouse.Y(), g_mouse.Left(), g_mouse.Right(), g_mouse.Wheel() / kNotch};
    mouse.shift = platform::IsKeyDown(platform::kKeyShift);
    mouse.ctrl = platform::IsKeyDown(platform::kKeyControl);
    mouse.alt = platform::IsKeyDown(platform::kKeyAlt);
    return mouse;
}

// Removes the marks at the cursor. What is still under the cursor is marked again in this frame.
void ClearCursorMarks(CGameMode& mode) {
    GetView()->m_cursorCell.isShown = false;
    mode.m_cursorCenterX = mode.m_cursorCenterY = 0;
}

void RunPeriodicTasks(CGameMode& mode) {
    InputState& input = mode.m_input;
    const std::uint32_t now = timeGetTime();
    if (now - input.lastEmblemRequest >= kEmblemPause && !mode.m_emblemRequests.empty()) {
        input.lastEmblemRequest = now;
        Ask(kModeRequestEmblem, mode.m_emblemRequests.front());
    }
    if (now - input.lastWindowRefresh >= kRefreshPause) {
        input.lastWindowRefresh = now;
        g_windowMgr.InvalidateQueued();
    }
}

// Moves the cursor to the centre of the object that it points at, if the player's options say so.
void SnapCursor(CGameMode& mode, const MouseFrame& mouse, const PickBox* entry) {
    g_session.m_options.UpdateMonsterSnap(mode.m_targetMode.AimsAtActor());
    if (entry == nullptr) return;
    bool snaps = g_session.m_options.snapsToMonsters && IsMonsterJob(entry->kind);
    if (entry->objectClass == kPickItem) snaps = g_session.m_options.snapsToItems;
    if (mode.m_targetMode.skillId == kThrownPotionSkill) snaps = entry->objectClass == kPickHomunculus;
    if (!snaps) return;
    mode.m_cursorCenterX = static_cast<int>(entry->left + entry->right) / 2 - mouse.x;
    mode.m_cursorCenterY = static_cast<int>(entry->top + entry->bottom) / 2 - mouse.y;
}

// Call this when the left mouse button was released.
void Release(CGameMode& mode, const MouseFrame& mouse, const UIWindow* openMenu) {
    GetWorld()->GetPlayer()->OnButtonReleased();
    Ask(kModeDragReleased, mouse.x, mouse.y);
    if (openMenu != nullptr && g_windowMgr.IsAlive(openMenu)) g_windowMgr.DeleteWindow(kMenuWnd);
    mode.m_input.walkHoldAllowed = true;
    mode.m_input.lastDestination = {};
}

// Returns the actor or item that a click is meant for, or null for the ground. All clicks of a quick series
// are meant for the object that the first click has hit. The view moves while the player runs, so the object
// may no longer be under the cursor.
const PickBox* FindClickTarget(const CGameMode& mode, const MouseFrame& mouse) {
    const int meant = g_windowMgr.Presses().GetWorldTarget();
    const PickBox* const same = g_actorPickTree.Find(meant);
    if (same != nullptr || meant == UIPresses::kGround) return same;
    const auto x = static_cast<float>(mouse.x), y = static_cast<float>(mouse.y);
    const PickBox* const found =
        g_actorPickTree.FindAt(x, y, [&](const PickBox& box) { return IsClickable(mode, box); });
    return found != nullptr ? found : g_actorPickTree.FindAt(x, y);
}

// Handles the mouse in the world, once no window has used it.
MouseUse HandleMouseInWorld(CGameMode& mode, const MouseFrame& mouse) {
    const PickBox* const found = FindClickTarget(mode, mouse);
    // A copy, because a modal box draws frames, which change the original.
    const PickBox entry = found == nullptr ? PickBox{} : *found;
    const PickBox* const pointed = found == nullptr ? nullptr : &entry;
    if (pointed != nullptr && g_windowMgr.GetWindow(kExchangeWnd) == nullptr)
        ShowActorMenu(mode, mouse, entry);
    SnapCursor(mode, mouse, pointed);
    if (!CanActInWorld(mode)) {
        if (pointed != nullptr) ShowHoverName(mode, entry.id);
        return kMouseUnused;
    }
    ClearOrdersOnPress(mouse);
    const bool isAiming = mode.m_targetMode.IsOn();
    const MouseUse mouseUse = HandleMouseOver(mode, mouse, pointed);
    if (mouse.IsPressed() && mouseUse == kMouseUsed) g_windowMgr.Presses().SetWorldTarget(entry.id);
    const MouseUse last = ClickGround(mode, mouse, mouseUse);
    if (mouse.IsLeftPressed() && isAiming && mouseUse != kMouseUsed)
        g_windowMgr.Presses().BlockGroundBriefly();
    return last;
}

// While the player turns the camera, Shift and Ctrl only affect the camera.
MouseUse WalkWhileTurningCamera(CGameMode& mode, MouseFrame mouse) {
    mouse.shift = mouse.ctrl = false;
    if (CanActInWorld(mode)) ClickGround(mode, mouse, kMouseUnused);
    return kMouseUsed;
}

}  // namespace

void ProcessInput(CGameMode& mode) {
    InputState& input = mode.m_input;
    g_mouse.Poll();
    const MouseFrame mouse = ReadMouse();
    const UIWindow* const openMenu = g_windowMgr.GetWindow(kMenuWnd);
    const bool isOverWindow = g_windowMgr.ProcessInput() == CursorOver::Window;
    if (!mode.IsLooping()) return;
    g_windowMgr.UpdateMouseCursor();
    UpdateNames(mode);
    UpdateTargetingTexts(mode);
    mode.UpdateBalloonText();
    RunPeriodicTasks(mode);

    const bool isWheelFree = !g_windowMgr.Mouse().IsWheelUsed() && !isOverWindow && mouse.wheel != 0;
    if (isWheelFree && mode.m_targetMode.IsOn())
        Ask(mouse.wheel > 0 ? kModeRaiseTargetingLevel : kModeLowerTargetingLevel, std::abs(mouse.wheel));
    if (isWheelFree) WheelCamera(mode, mouse);
    // In a replay, the mouse only controls the camera.
    const bool isWatching = GetReplayMgr().IsInPlayback();
    if (mouse.left == CMouse::kReleased && !isWatching) Release(mode, mouse, openMenu);
    // If another program becomes active during a drag, the item isn't dropped anywhere.
    if (!g_appActive && mouse.left == CMouse::kHeld && !isWatching) Ask(kModeEndDrag);

    ClearCursorMarks(mode);
    // While the camera turns, the player may walk on, but the cursor doesn't point at anything.
    const bool turnsCamera = TurnCamera(mode, mouse, isOverWindow) && !mouse.IsLeftPressed();
    MouseUse mouseUse = isWatching && !isOverWindow ? kMouseUnused : kMouseUsed;
    if (!isOverWindow && !isWatching)
        mouseUse = turnsCamera ? WalkWhileTurningCamera(mode, mouse) : HandleMouseInWorld(mode, mouse);
    MarkTarget(mode);
    const bool isPressed = isOverWindow ? mouse.left == CMouse::kPressed : mouse.IsLeftPressed();
    if (isPressed && !isWatching) {
        Ask(kModeEndTargeting);
        input.pressedAt = timeGetTime();
    }
    if (!isWatching) UpdateStatusTooltip(mode, isOverWindow ? -1 : mouse.x, mouse.y);

    if (mouseUse == kMouseUnused && mouse.right != CMouse::kHeld)
        mode.SetCursorAction(mode.m_targetMode.IsOn() ? kCursorAim : kCursorNormal);
    input.cursorX = mouse.x;
    input.cursorY = mouse.y;
}
