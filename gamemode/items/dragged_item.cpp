/*
 * Compares the index of the dragged item with that of the ammunition in use, and on a match
 * cancels the drag with an error message.
 */
#include "gamemode/items/dragged_item.h"

#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

bool CheckDragItemLocked(CGameMode&) {
    const int index = g_drag.item.index;
    // Zero is ruled out first, since two indexes of 0 would otherwise match.
    if (index == 0 || index != g_session.m_equipment.ammoIndex ||
        g_session.m_inventory.Find(index) == nullptr)
        return false;
    Ask(kModeEndDrag);
    g_windowMgr.ErrorMsg(MsgStr(kTextAmmunitionNotMoved));
    return true;
}
