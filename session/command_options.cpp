// The options that typed commands switch on and off, by the command's number.
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/session.h"

bool* CSession::GetCommandOption(int number) {
    switch (number) {
        case 7: return &m_isBgmOn;
        case 8: return &m_isEffectOn;
        case 11: return &g_soundOn;
        case 45: return &m_monsterSnapOn_Skill;
        case 46: return &m_monsterSnapOn_NoSkill;
        case 47: return &m_isItemSnap;
        case 53: return &m_bMakeMissEffect;
        case 54: return &g_isFixedCamera;
        case 60: return &m_fogOn;
        case 105: return &m_isNoShift;
        case 106: return &m_isAuraOn;
        case 107: return &m_isShowName;
        case 108: return &m_isNoCtrl;
        case 112: return &m_isShowSkillFail;
        case 113: return &m_hideChat;
        case 119: return &m_isQuickSpell;
        case 120: return &m_isQuickSpell2;
        case 135: return &m_refuseTrade;
        case 140: return &m_isWindowSnap;
        case 147: return &m_hideChatAll;
        case 163: return &m_onHoUserAI;
        case 164: return &m_isFriendLoginNotice;
        case 166: return &m_isShoppingMode;
        case 173: return &m_onMerUserAI;
        case 200: return &m_isStateInfoOn;
        default: return nullptr;
    }
}

bool* CSession::GetCommandOption(const std::string& command) {
    return GetCommandOption(ClassifyChatCommand(command).number);
}
