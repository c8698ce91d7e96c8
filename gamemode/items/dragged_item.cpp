#include "gamemode/items/dragged_item.h"

#include "gamemode/game_mode.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

std::string GetDragItemName() {
    switch (g_drag.source) {
        case kDragInventory: return g_session.GetItemInfoByIndex(g_drag.item.index).m_itemName;
        case kDragEquipment: return g_session.GetEquipItem(g_drag.slot).m_itemName;
        default: return g_drag.item.itemName;
    }
}

bool CheckDragItemLocked(CGameMode& mode) {
    const int index = g_drag.item.index;
    if (index == 0 || index != g_session.m_ammoIndex || !g_session.HasItemIndex(index)) return false;
    mode.SendMsg(kModeEndDrag);
    g_windowMgr.ErrorMsg(MsgStr(657));
    return true;
}
