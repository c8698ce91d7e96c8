// What the player chose, in windows and by typed commands. The file "data\OptionInfo.lua" keeps some of it: a
// Lua data file that the client writes itself.
#pragma once

#include <string>

inline constexpr int kNoWindowPlace = -1;  // the option file's number for a value that it doesn't have

struct PlayerOptions {
    void Read();
    void Save();
    void SetSnap(bool aimsSkill);  // which of the two holds now
    bool IsPublicChatHidden() const { return hidesChat || hidesAllChat; }

    int musicVolume = 100;
    bool opensWhispers = true;  // in a window each
    bool opensFriendWhispers = true;
    bool soundsWhispers = true;
    bool isSkillListSimple = false;
    bool describesSkills = false;
    bool canHideChatInput = true;
    bool isMessengerLocked = false;
    int channelCopId = 0;
    std::string skinName = "<Basic Skin>";
    bool sellsWholeStacks = false;  // to shops: without asking for the number
    int messengerTab = 0;           // 0: friends, 1: the party
    bool showsShortcutBars = true;
    float minimapZoom = 1;                                   // 1 to 4
    int windowX = kNoWindowPlace, windowY = kNoWindowPlace;  // of the main window

    // Switched by typed commands.
    bool isEffectOn = true;
    bool isMinEffect = false;  // as the map demands or the player chose
    bool isMinEffectByUser = false;
    bool isBgmOn = true;
    bool isFogOn = false;
    bool snapsToItems = false;  // the cursor
    bool snapsWithSkill = true;
    bool snapsWithoutSkill = false;
    bool snapsToMonsters = true;  // one of the two before
    bool showsMisses = true;
    bool isNoCtrl = false;
    bool isNoShift = false;
    bool snapsWindows = false;
    bool isAuraOn = true;
    bool showsNames = false;
    bool tellsSkillFailures = true;
    bool isQuickSpell = false;  // with the right button
    bool isWheelQuickSpell = false;
    bool hidesChat = false;
    bool hidesAllChat = false;
    bool refusesTrade = false;
    bool tellsLogins = true;  // of friends and guild members
    bool isShoppingMode = false;
    bool hasOwnHomunAi = false;
    bool hasOwnMerAi = false;
    bool tracesAi = false;
    bool isStateInfoOn = false;
    bool isBattleChat = false;
    bool isEmblemOn = true;
    bool isEquipOpen = false;
    bool savesChat = false;
    bool isLoadingRandom = false;  // the picture while a map loads
};

// The option that a typed command switches, by its number or its text; null when it has none.
bool* GetCommandOption(int number);
bool* GetCommandOption(const std::string& command);
