/*
 * Decides from the player's state, the clock and the open windows whether an action with items may
 * start; only the check for a trade tells the player about a refusal.
 */
#include "gamemode/items/item_requests.h"

#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"

bool CanActOnItems(const CGameMode& mode) {
    // The unsigned difference stays right when the clock wraps: from 0xFFFFFF00 to 0x700 it is
    // 2048, so the pause is over.
    return !mode.m_playerDead && timeGetTime() - mode.m_itemActions.lastActTime >= ItemActions::kPause;
}

bool RejectWhileTrading() {
    if (g_windowMgr.GetWindow(kExchangeWnd) == nullptr) return false;
    Report(MsgStr(kTextNotWhileTrading), kRefusalColor);
    return true;
}
