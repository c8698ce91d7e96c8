// Finds the option that a typed command switches on and off.
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/chat/chat_commands.h"
#include "session/options.h"
#include "session/session.h"

// Returns the address of the live setting, so writing through the pointer changes the option at
// once. Numbers of commands that switch no option give null, which callers must check for.
bool* GetCommandOption(int number) {
    PlayerOptions& options = g_session.m_options;
    switch (number) {
        case kSlashBgm: return &options.isBgmOn;
        case kSlashEffect: return &options.isEffectOn;
        // The sound switch and the fixed camera below are globals of their own and not part of
        // PlayerOptions. That is why this function returns a pointer and not a member of the
        // options.
        case kSlashSound: return &g_soundOn;
        case kSlashSkillSnap: return &options.snapsWithSkill;
        case kSlashSnap: return &options.snapsWithoutSkill;
        case kSlashItemSnap: return &options.snapsToItems;
        case kSlashMiss: return &options.showsMisses;
        case kSlashCamera: return &g_isFixedCamera;
        case kSlashFog: return &options.isFogOn;
        case kSlashNoShift: return &options.isNoShift;
        case kSlashAura: return &options.isAuraOn;
        case kSlashShowName: return &options.showsNames;
        case kSlashNoCtrl: return &options.isNoCtrl;
        case kSlashSkillFail: return &options.tellsSkillFailures;
        case kSlashNoTalkMsg: return &options.hidesChat;
        case kSlashQuickSpell: return &options.isQuickSpell;
        case kSlashQuickSpell2: return &options.isWheelQuickSpell;
        case kSlashNoTrade: return &options.refusesTrade;
        case kSlashWindow: return &options.snapsWindows;
        case kSlashNoTalkMsg2: return &options.hidesAllChat;
        case kSlashHoAi: return &options.hasOwnHomunAi;
        case kSlashLoginOut: return &options.tellsLogins;
        case kSlashShopping: return &options.isShoppingMode;
        case kSlashMerAi: return &options.hasOwnMerAi;
        case kSlashStateInfo: return &options.isStateInfoOn;
        default: return nullptr;
    }
}

// Uses ParseWithoutExecuting because ParseChatCommand would switch the effects or raise a stat
// during a mere lookup. Arguments are ignored, and plain text gives null because kPlainText has no
// case.
bool* GetCommandOption(const std::string& command) {
    return GetCommandOption(ParseWithoutExecuting(command).number);
}
