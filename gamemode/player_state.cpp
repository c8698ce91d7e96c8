/*
 * Answers questions about the player's character from the loaded world, the game mode, the open
 * windows and the inventory, without changing any of them.
 */
#include "gamemode/player_state.h"

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/cells.h"

namespace {

constexpr int kRevivalItem = 7621;

}  // namespace

CPlayer& GetPlayer() { return *GetWorld()->GetPlayer(); }

bool CanActInWorld(const CGameMode& mode) { return !mode.m_playerDead && !g_windowMgr.BlocksPlayer(); }

bool IsFreeToAct(const CGameMode& mode) {
    return CanActInWorld(mode) && g_windowMgr.GetWindow(kEquipWnd) == nullptr;
}

// The world is checked first, so the game mode is consulted only while a map is loaded.
bool IsPlayerDead() { return GetWorld() != nullptr && GetGameMode()->m_playerDead; }

bool CanReviveByItem() {
    const CWorld* world = GetWorld();
    // Duel, guild war and team fight maps each rule the item out, even if the player has it.
    return world && !world->m_isDuel && !world->m_isGuildWar && !world->m_isTeamFight &&
           g_session.m_inventory.FindByItemId(kRevivalItem) != nullptr;
}

std::string GetLocationText(const CGameMode& mode) {
    const Vec3& position = GetPlayer().m_pos;
    // The map's ground plane is x and z, so z becomes the cell's y.
    const Cell cell = ConvertToCell(position.x, position.z);
    return FormatString("Location: %s ( %d , %d )", WithoutExtension(mode.GetWorldFile()).c_str(), cell.x,
                        cell.y);
}
