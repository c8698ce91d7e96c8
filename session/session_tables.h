// What the session loads from the data files at start: names, sounds and positions by job, class or map.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/xml.h"
#include "session/id_table.h"
#include "session/map/map_tables.h"

struct ChatCommand {
    std::string text;
    int number = 0;
};

struct AltKey {
    std::string label;
    char key = 0;
};

struct SessionTables {
    MapTexts mapDisplayNames;
    MapTexts mapBgmNames;
    std::map<std::string, bool, std::less<>> mapLightTable;
    std::set<std::string, std::less<>> indoorRswNames;
    MapValues viewPointTable;
    MapValues fogTable;
    MapPosTable mapPosTable;
    std::vector<int> buyingStoreItemIds;

    // Indexed by job (`GetJobIndex`), sex, hair style, accessory, or by the class of an actor, a weapon or a
    // shield.
    IdTable<std::string> jobNames;
    IdTable<std::string> jobImfNames;
    IdTable<std::string> jobWeaponFolders;
    IdTable<std::string> jobPaletteNames;
    IdTable<std::string> playerHitSounds;
    IdTable<std::string> classNames;
    IdTable<float> jobValueTable;  // The sizes of shadows.
    IdTable<std::string> sexFolders;
    IdTable<std::string> sexSuffixes;
    IdTable<std::string> hairNamesMale;
    IdTable<std::string> hairNamesFemale;
    IdTable<std::string> weaponSuffixes;
    IdTable<std::string> shieldSuffixes;
    IdTable<std::string> accessoryNames;
    IdTable<std::string> attackSounds;
    IdTable<std::string> hitSounds;

    std::vector<ChatCommand> chatCommands;  // Sorted by text.
    // Commands that switch an option, in the order of the data files.
    std::vector<ChatCommand> switchCommands;
    std::vector<ChatCommand> helpCmdList;
    std::vector<AltKey> altKeyTable;
    std::vector<std::string> altKeyTexts;

    CXMLDocument petTalkTable;
    CXMLDocument monsterSkillTable;
    CXMLDocument monsterTalkTable;
};

void LoadBuyingStoreItems();
