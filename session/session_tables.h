// What the session reads from the data files at the start: names, sounds and places by job, class or map.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/xml.h"
#include "session/chat_commands.h"
#include "session/id_table.h"
#include "session/map_tables.h"

struct SessionTables {
    MapTexts m_mapDisplayNames;
    MapTexts m_mapBgmNames;
    std::map<std::string, bool, std::less<>> m_mapLightTable;
    std::set<std::string, std::less<>> m_indoorRswNames;
    MapValues m_viewPointTable;
    MapValues m_fogTable;
    MapPosTable m_mapPosTable;
    std::vector<int> m_buyingStoreItemIds;

    // By job (`JobIndex`), sex, head, class or accessory.
    IdTable<std::string> m_jobNames;
    IdTable<std::string> m_jobImfNames;
    IdTable<std::string> m_jobWeaponFolders;
    IdTable<std::string> m_jobPaletteNames;
    IdTable<std::string> m_playerHitSounds;
    IdTable<std::string> m_classNames;
    IdTable<float> m_jobValueTable;  // sizes of shadows
    IdTable<std::string> m_sexFolders;
    IdTable<std::string> m_sexSuffixes;
    IdTable<std::string> m_hairNamesMale;
    IdTable<std::string> m_hairNamesFemale;
    IdTable<std::string> m_weaponSuffixes;
    IdTable<std::string> m_shieldSuffixes;
    IdTable<std::string> m_accessoryNames;
    IdTable<std::string> m_attackSounds;
    IdTable<std::string> m_hitSounds;

    std::vector<ChatCommand> m_chatCommands;    // by text
    std::vector<ChatCommand> m_switchCommands;  // with an option each, as the data files list them
    std::vector<ChatCommand> m_helpCmdList;
    std::vector<AltKey> m_altKeyTable;
    std::vector<std::string> m_altKeyTexts;

    CXMLDocument m_petTalkTable;
    CXMLDocument m_monsterSkillTable;
    CXMLDocument m_monsterTalkTable;
};

void LoadBuyingStoreItems();
