/*
 * Each folder keeps the list of its own windows behind a register function, and this code runs
 * those functions one after another. A new group of windows becomes known to the game by an
 * include and a call here.
 */
#include "windows/all_windows.h"

#include "windows/character/character_info_windows.h"
#include "windows/chat/chat_windows.h"
#include "windows/companions/companion_windows.h"
#include "windows/crafting/crafting_windows.h"
#include "windows/guild/guild_windows.h"
#include "windows/items/item_windows.h"
#include "windows/login/character_selection_windows.h"
#include "windows/login/login_windows.h"
#include "windows/map/map_windows.h"
#include "windows/npc/npc_windows.h"
#include "windows/party/party_windows.h"
#include "windows/post/post_windows.h"
#include "windows/replay/replay_windows.h"
#include "windows/skills/skill_windows.h"
#include "windows/system/system_windows.h"
#include "windows/trade/trade_windows.h"

// The login folder has two register functions, and the other folders have one each. No call passes
// a result to the next.
void RegisterAllWindows() {
    RegisterLoginWindows();
    RegisterCharacterSelectionWindows();
    RegisterCharacterInfoWindows();
    RegisterSkillWindows();
    RegisterCompanionWindows();
    RegisterItemWindows();
    RegisterNpcWindows();
    RegisterChatWindows();
    RegisterPartyWindows();
    RegisterGuildWindows();
    RegisterMapWindows();
    RegisterSystemWindows();
    RegisterTradeWindows();
    RegisterCraftingWindows();
    RegisterPostWindows();
    RegisterReplayWindows();
}
