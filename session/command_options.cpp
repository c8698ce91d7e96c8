// The options that typed commands switch on and off, by the command's number.
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/chat_commands.h"
#include "session/options.h"
#include "session/session.h"

// The caller gets the address of the setting itself and can read or switch it through the pointer.
// The case numbers must agree with those that ClassifyChatCommand returns, or a command would
// switch the wrong option.
bool* GetCommandOption(int number) {
    PlayerOptions& options = g_session.m_options;
    switch (number) {
        case 7: return &options.isBgmOn;
        case 8: return &options.isEffectOn;
        // This switch and the fixed camera at 54 are globals outside PlayerOptions, so their
        // addresses don't depend on `options`.
        case 11: return &g_soundOn;
        case 45: return &options.snapsWithSkill;
        case 46: return &options.snapsWithoutSkill;
        case 47: return &options.snapsToItems;
        case 53: return &options.showsMisses;
        case 54: return &g_isFixedCamera;
        case 60: return &options.isFogOn;
        case 105: return &options.isNoShift;
        case 106: return &options.isAuraOn;
        case 107: return &options.showsNames;
        case 108: return &options.isNoCtrl;
        case 112: return &options.tellsSkillFailures;
        case 113: return &options.hidesChat;
        case 119: return &options.isQuickSpell;
        case 120: return &options.isWheelQuickSpell;
        case 135: return &options.refusesTrade;
        case 140: return &options.snapsWindows;
        case 147: return &options.hidesAllChat;
        case 163: return &options.hasOwnHomunAi;
        case 164: return &options.tellsLogins;
        case 166: return &options.isShoppingMode;
        case 173: return &options.hasOwnMerAi;
        case 200: return &options.isStateInfoOn;
        // Commands that don't stand for an option end here, so callers must check for null before
        // they write.
        default: return nullptr;
    }
}

// Needs only the number and drops the arguments. The numbers for plain text, 0, and for an unknown
// command, 3, have no case above and give null.
bool* GetCommandOption(const std::string& command) {
    return GetCommandOption(ClassifyChatCommand(command).number);
}
