/*
 * Fills the session's tables from the data files and gives the rest of the session its first
 * values. `InitTables` runs the loaders in a fixed order; one of its steps is
 * `ReloadTablesForLogin`, which can also run alone to load the texts, names and items again. The
 * results go into the shared `g_session` and `g_wordFilter`.
 */
#include "session/session_tables.h"

#include "core/text_table.h"
#include "render/texts/msg_strings.h"
#include "render/texts/word_filter.h"
#include "session/character/job_names.h"
#include "session/character/job_rules.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/companions/monster_tables.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_tables.h"
#include "session/map/map_tables.h"
#include "session/session.h"
#include "session/skills/hit_sounds.h"

namespace {

constexpr const char* kForbiddenWords = "manner.txt";

}  // namespace

// The order matters, because some tables need others.
bool CSession::InitTables() {
    InitHitSounds();
    LoadMapTables();
    ReloadTablesForLogin();
    InitShadowScales();
    LoadLuaDataFiles();
    LoadSpriteNames();
    LoadClassNames();
    BuildChatCommandTable();
    ResetForLogin();
    ResetStatus();
    m_inventory.Clear();
    m_equipment.worn.Clear();
    LoadChatShortcuts();
    LoadBuyingStoreItems();
    // The only step whose result reaches the caller.
    return LoadWorldMap();
}

void CSession::ReloadTablesForLogin() {
    LoadMsgStringTable();
    g_wordFilter.Load(kForbiddenWords);
    LoadTalkTables();
    LoadMapNames();
    LoadItemTables();
}

void LoadBuyingStoreItems() {
    std::vector<int>& ids = g_session.m_tables.buyingStoreItemIds;
    // Empties the list first, so that a second load doesn't add the ids twice.
    ids.clear();
    ForEachTableRow<1>("BuyingStoreItemList.txt",
                       [&ids](const std::string_view* row) { ids.push_back(TokenToInt(row[0])); });
}
