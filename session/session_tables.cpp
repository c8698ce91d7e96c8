// Builds the data tables of the session, in the order in which they need each other.
#include "render/msg_strings.h"
#include "render/word_filter.h"
#include "session/equipment.h"
#include "session/item_bag.h"
#include "session/item_tables.h"
#include "session/session.h"

namespace {

constexpr const char* kForbiddenWords = "manner.txt";

}  // namespace

bool CSession::InitTables() {
    InitAttackSounds();
    InitHitSounds();
    InitPlayerHitSounds();
    LoadMapObjLightTable();
    LoadMp3NameTable();
    LoadIndoorRswTable();
    LoadViewPointTable();
    InitSkillEffectTables();
    ReloadTablesForLogin();
    LoadFogParameterTable();
    InitShadowScales();
    LoadLuaDataFiles();
    LoadJobNames();
    LoadEnglishNames();
    BuildChatCommandTable();
    ResetForLogin();
    ResetStatus();
    m_inventory.Clear();
    m_equipment.worn.Clear();
    InitChatShortcutTexts();
    LoadBuyingStoreItemList();
    return LoadMapPosTable();
}

void CSession::ReloadTablesForLogin() {
    LoadMsgStringTable();
    g_wordFilter.Load(kForbiddenWords);
    LoadXmlTables();
    LoadMapNameTable();
    LoadItemTables();
}
