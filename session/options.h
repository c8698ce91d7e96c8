// The options that the player has chosen in windows and by typed commands. Some of them are saved in
// "data\OptionInfo.lua", a Lua data file that the client itself writes.
#pragma once

#include <string>

inline constexpr int kNoWindowPosition = -1;  // In the option file, -1 stands for a missing value.

struct PlayerOptions {
    void Read();
    void Save();
    // Sets `snapsToMonsters` to `snapsWithSkill` if the player aims a skill, otherwise to
    // `snapsWithoutSkill`.
    void UpdateMonsterSnap(bool aimsSkill);
    bool IsPublicChatHidden() const { return hidesChat || hidesAllChat; }

    int musicVolume = 100;
    bool opensWhispers = true;  // Opens a window for each player who whispers.
    bool opensFriendWhispers = true;
    bool soundsWhispers = true;
    bool isSkillListSimple = false;
    bool describesSkills = false;
    bool canHideChatInput = true;
    bool isMessengerLocked = false;
    int channelCopId = 0;
    std::string skinName = "<Basic Skin>";
    bool sellsWholeStacks = false;  // Sells whole stacks to NPCs without asking for the number of pieces.
    int messengerTab = 0;           // 0 shows friends, 1 the party.
    bool showsShortcutBars = true;
    float minimapZoom = 1;                                         // From 1 to 4.
    int windowX = kNoWindowPosition, windowY = kNoWindowPosition;  // The position of the main window.

    // --- Switched by typed commands
    bool isEffectOn = true;
    bool isMinEffect = false;  // Simplifies effects, because the map requires it or the player has chosen it.
    bool isMinEffectByUser = false;
    bool isBgmOn = true;
    bool isFogOn = false;
    // Whether the cursor snaps to items. The next three options are about monsters.
    bool snapsToItems = false;
    bool snapsWithSkill = true;
    bool snapsWithoutSkill = false;
    bool snapsToMonsters = true;  // The value of one of the two options above, whichever applies now.
    bool showsMisses = true;
    bool isNoCtrl = false;
    bool isNoShift = false;
    bool snapsWindows = false;
    bool isAuraOn = true;
    bool showsNames = false;
    bool tellsSkillFailures = true;
    bool isQuickSpell = false;  // Uses skills with the right mouse button.
    bool isWheelQuickSpell = false;
    bool hidesChat = false;
    bool hidesAllChat = false;
    bool refusesTrade = false;
    bool tellsLogins = true;  // Reports when friends and guild members log in or out.
    bool isShoppingMode = false;
    bool hasOwnHomunAi = false;
    bool hasOwnMerAi = false;
    bool tracesAi = false;
    bool isStateInfoOn = false;
    bool isBattleChat = false;
    bool isEmblemOn = true;
    bool isEquipOpen = false;
    bool savesChat = false;
    bool isLoadingRandom = false;  // Shows a random image while a map loads.
};

// Returns the option that a typed command switches, or null if there is none. The command is given by its
// number or its text.
bool* GetCommandOption(int number);
bool* GetCommandOption(const std::string& command);
