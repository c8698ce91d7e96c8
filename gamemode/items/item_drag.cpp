// The drag that ends over the world, or over a window, and what is dropped on the ground.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/items/dragged_item.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/player_situation.h"
#include "gamemode/subjects.h"
#include "gamemode/system/reports.h"
#include "platform/clock.h"
#include "render/mouse.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

bool IsCountAsked() {
    const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
    return question != nullptr && question->IsShown();
}

std::intptr_t EndDrag(CGameMode&, const MessageArgs&) {
    ClearDrag();
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
    return 0;
}

std::intptr_t Drop(CGameMode& mode, const MessageArgs& args) {
    const bool isFree = !mode.m_acts.itemUsePending && !mode.m_acts.dropPending;
    if (args.p1 != 0 && args.p2 > 0 && isFree && MayActOnItems(mode)) {
        mode.m_itemActs.lastActTime = timeGetTime();
        mode.m_acts.dropPending = true;
        PacketWriter(0x363).U16(Word(args.p1)).U16(Word(args.p2)).Send();
    }
    return EndDrag(mode, {});
}

// While the player was asked for the number, another item may have got the index.
std::intptr_t DropDragged(CGameMode& mode, const MessageArgs& args) {
    const NetItem& item = g_drag.item;
    const bool isSame = g_session.GetItemInfoByIndex(item.index).m_itemName == item.itemName;
    return isSame ? Drop(mode, {item.index, args.p1}) : EndDrag(mode, {});
}

bool IsWorn(int index) {
    return g_session.IsEquippedIndex(index) ||
           std::ranges::any_of(g_session.m_secondEquipItems, [index](const ItemInfo& item) {
               return item.m_count != 0 && item.m_itemIndex == index;
           });
}

// What is dragged may have gone meanwhile.
bool IsStillThere(const CGameMode& mode) {
    const int index = g_drag.item.index;
    switch (g_drag.source) {
        case kDragNone: return false;
        case kDragInventory:
            return g_session.HasItemIndex(index) &&
                   timeGetTime() - mode.m_itemActs.lastActTime >= ItemActs::kPause;
        case kDragEquipment: return IsWorn(index);
        default: return true;
    }
}

// A shortcut that is thrown away leaves its bar; one of an item stays.
void ThrowShortcutAway(int x, int y) {
    const int bar = g_drag.source == kDragShortcut ? kShortCutWnd : kQuickSlotWnd;
    if (!g_drag.isEntry) {
        if (g_session.HasItemIndex(g_drag.item.index)) Report(MsgStr(1696), kRefusalColor);
    } else if (UIWindow* window = g_windowMgr.GetWindow(bar)) {
        constexpr int kNoWindow = -1;
        window->SaveItemEventToReplay(x, y, g_drag, kNoWindow);
        constexpr int kOutside = -1;
        window->DragAndDrop(kOutside, kOutside, g_drag);
    }
}

// Over the world only an item from the open inventory can be dropped. True: the number is asked for.
bool DropOnGround(CGameMode& mode) {
    if (g_mouse.IsOutside()) return false;  // beside the program's window there is no ground
    if (g_drag.source == kDragInventory && g_windowMgr.GetWindow(kItemWnd) == nullptr) {
        g_windowMgr.AddChatLine(MsgStr(690), kRefusalColor);
        return false;
    }
    if (!IsFreeToAct(mode)) {
        if (g_windowMgr.GetWindow(kEquipWnd) != nullptr) Report(MsgStr(189), kRefusalColor);
        return false;
    }
    if (g_drag.source != kDragInventory || CheckDragItemLocked(mode)) return false;
    if (g_drag.item.count == 1) {
        mode.SendMsg(kModeDropItem, g_drag.item.index, 1);
        return false;
    }
    constexpr int kToGround = 0;
    g_windowMgr.SetWindowShow(kItemDropCntWnd, true);
    g_windowMgr.SendToWindow(kItemDropCntWnd, kUISetState, kToGround);
    return true;
}

std::intptr_t Release(CGameMode& mode, const MessageArgs& args) {
    if (IsCountAsked()) return 0;  // the drag waits for the number
    if (!IsStillThere(mode)) {
        ClearDrag();
        return 0;
    }
    const int x = static_cast<int>(args.p1), y = static_cast<int>(args.p2);
    bool waits = false;
    if (g_windowMgr.DropOnWindow(x, y, g_drag))
        waits = IsCountAsked();
    else if (g_drag.source == kDragShortcut || g_drag.source == kDragQuickSlot)
        ThrowShortcutAway(x, y);
    else
        waits = DropOnGround(mode);
    return waits ? 0 : EndDrag(mode, {});
}

std::intptr_t DragPicture(CGameMode&, const MessageArgs& args) {
    const std::string itemName = args.Text();
    ClearDrag();
    g_drag.source = kDragMaterial;
    g_drag.item.itemName = itemName;
    g_drag.iconName = CSession::GetItemSprName(itemName, true);
    return 0;
}

// clang-format off
constexpr GameMessage kMessages[] = {
    {kModeDropItem,        Drop},
    {kModeDropDraggedItem, DropDragged},
    {kModeDragReleased,    Release},
    {kModeEndDrag,         EndDrag},
    {kModeDragPicture,     DragPicture},
};
// clang-format on

}  // namespace

constinit const GameSubject kItemDragSubject{{}, kMessages, {}};
