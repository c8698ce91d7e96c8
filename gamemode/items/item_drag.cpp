// The end of a drag: over a window, or over the world, where an item falls on the ground.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/dragged_item.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/player_state.h"
#include "platform/clock.h"
#include "render/mouse.h"
#include "render/texts/msg_strings.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_pictures.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

bool IsAskingForCount() {
    const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
    return question != nullptr && question->IsShown();
}

void EndDrag(CGameMode&) {
    ClearDrag();
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
}

void Drop(CGameMode& mode, int item, int count) {
    const bool isFree = !mode.m_actions.itemUse.IsWaiting() && !mode.m_actions.drop.IsWaiting();
    if (item != 0 && count > 0 && isFree && CanActOnItems(mode)) {
        mode.m_itemActions.lastActTime = timeGetTime();
        mode.m_actions.drop.Begin();
        PacketWriter(kAskDrop).U16(item).U16(count).Send();
    }
    EndDrag(mode);
}

// Checks the item once more before it is dropped. While the player was asked for the number, some pieces may
// have been used up, or another item may have got the index.
void DropDragged(CGameMode& mode, int count) {
    const DraggedItem& item = g_drag.item;
    const ItemInfo* const left = g_session.m_inventory.Find(item.index, item.itemName);
    if (left != nullptr && count <= item.count) Drop(mode, item.index, std::min(count, left->count));
}

bool IsWorn(int index) {
    const Equipment& equipment = g_session.m_equipment;
    return (index != 0 && index == equipment.ammoIndex) || equipment.worn.Contains(index) ||
           equipment.costume.Contains(index);
}

// The dragged item may have been used up since the drag began, and another item may have got its index.
bool IsDraggedItemAvailable(const CGameMode& mode) {
    const int index = g_drag.item.index;
    switch (g_drag.source) {
        case kDragNone: return false;
        case kDragInventory:
            return g_session.m_inventory.Find(index, g_drag.item.itemName) != nullptr &&
                   timeGetTime() - mode.m_itemActions.lastActTime >= ItemActions::kPause;
        case kDragEquipment: return IsWorn(index);
        default: return true;
    }
}

// Removes the shortcut of a skill that was dragged off its bar. The shortcut of an item stays.
void RemoveDraggedShortcut(int x, int y) {
    const int bar = g_drag.source == kDragShortcut ? kShortCutWnd : kQuickSlotWnd;
    if (!g_drag.isEntry) {
        if (g_session.m_inventory.Find(g_drag.item.index) != nullptr)
            Report(MsgStr(kTextDropOnShortcutBar), kRefusalColor);
    } else if (UIWindow* window = g_windowMgr.GetWindow(bar)) {
        constexpr int kNoWindow = -1;
        window->SaveItemEventToReplay(x, y, g_drag, kNoWindow);
        constexpr int kOutside = -1;
        window->DragAndDrop(kOutside, kOutside, g_drag);
    }
}

// Drops an item from the open inventory on the ground. Returns true if the player is first asked how many
// pieces to drop.
bool DropOnGround(CGameMode& mode) {
    // Outside of the game's window there is no ground.
    if (g_mouse.IsOutside()) return false;
    if (g_drag.source == kDragInventory && g_windowMgr.GetWindow(kItemWnd) == nullptr) {
        Report(MsgStr(kTextOpenInventoryToDrop), kRefusalColor);
        return false;
    }
    if (!IsFreeToAct(mode)) {
        if (g_windowMgr.GetWindow(kEquipWnd) != nullptr)
            Report(MsgStr(kTextCannotDropWhileEquipping), kRefusalColor);
        return false;
    }
    if (g_drag.source != kDragInventory || CheckDragItemLocked(mode)) return false;
    if (g_drag.item.count == 1) {
        Ask(kModeDropItem, g_drag.item.index, 1);
        return false;
    }
    constexpr int kRecordedAs = 0;
    g_windowMgr.SetWindowShow(kItemDropCntWnd, true);
    g_windowMgr.Ask(kItemDropCntWnd, kEnterCount, kRecordedAs, [](int count) {
        if (CGameMode* now = GetGameMode()) DropDragged(*now, count);
    });
    return true;
}

// Drops the dragged item on the window or the ground under the cursor.
void Release(CGameMode& mode, int x, int y) {
    if (IsAskingForCount()) return;  // The drag continues until the player has entered the number.
    // Don't drop the item if a modal box has opened meanwhile.
    if (!IsDraggedItemAvailable(mode) || g_windowMgr.IsModalOpen()) {
        ClearDrag();
        return;
    }
    bool waits = false;
    if (g_windowMgr.DropOnWindow(x, y, g_drag))
        waits = IsAskingForCount();
    else if (g_drag.source == kDragShortcut || g_drag.source == kDragQuickSlot)
        RemoveDraggedShortcut(x, y);
    else
        waits = DropOnGround(mode);
    if (!waits) EndDrag(mode);
}

void DragItemIcon(CGameMode&, const std::string& itemName) {
    ClearDrag();
    g_drag.source = kDragMaterial;
    g_drag.item.itemName = itemName;
    g_drag.iconName = GetItemSprName(itemName, true);
}

// clang-format off
constexpr GameMessage kItemDragMessages[] = {
    On<kModeDropItem, Drop>,
    On<kModeDragReleased, Release>,
    On<kModeEndDrag, EndDrag>,
    On<kModeDragItemIcon, DragItemIcon>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kItemDragHandlers{{}, kItemDragMessages, {}};
