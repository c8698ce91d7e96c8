// Commands that switch the player's options and report the new state.
#include <algorithm>
#include <cassert>
#include <cstdlib>

#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/map/map_entry.h"
#include "gamemode/map/map_sky.h"
#include "gamemode/names/name_balloon.h"
#include "gamemode/system/commands.h"
#include "platform/files.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/account_rights.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/weather/weather.h"

namespace {

// Finds the variable behind a command. Three commands are resolved here, two of them to globals
// outside the session, and the rest are left to GetCommandOption. The result can be null, which
// ToggleOption checks.
bool* GetOption(int command) {
    switch (command) {
        case kSlashSkip: return &g_fixedStep;
        case kSlashBattleChat: return &g_session.m_options.isBattleChat;
        case kSlashTingOnly: return &g_buttonSoundOnly;
        default: return GetCommandOption(command);
    }
}

// Switches the option and returns its new state. `a` and `b` of the row are the texts for "on" and "off".
bool ToggleOption(const GameCommand& row) {
    // The pointer leads to the live option, so the flip below takes effect without a separate step
    // to store it.
    bool* const option = GetOption(row.command);
    assert(option != nullptr && "session/chat/command_options.cpp knows no option of this command");
    // Where asserts are compiled out, a command without an option changes nothing and reports
    // nothing. Callers then see the same result as for "off".
    if (option == nullptr) return false;
    *option = !*option;
    // Read after the flip, so the text names the new state. "On" means that the option is set,
    // which for `kSlashNoTalkMsg` is the text that chat is hidden.
    Report(MsgStr(TextId{*option ? row.a : row.b}));
    return *option;
}

// For options that need nothing but the flip and the report. It gives ToggleOption the signature
// of a handler and drops its result.
void Switch(CGameMode&, const GameCommand& row, const ChatArguments&) { ToggleOption(row); }

void SwitchMusic(CGameMode&, const GameCommand& row, const ChatArguments&) {
    ToggleOption(row);
    // Must follow the toggle, since the receiver starts or stops the music by the option's current
    // value.
    Ask(kModeMusicSwitched);
}

void SwitchSound(CGameMode&, const GameCommand& row, const ChatArguments&) {
    // Switching sound on also ends the reduced mode of `kSlashTingOnly`. Switching it off leaves
    // that mode as it is.
    if (ToggleOption(row)) g_buttonSoundOnly = false;
}

// Besides the option itself, this updates the snow of the current map and tells the server.
void SwitchEffects(CGameMode& mode, const GameCommand& row, const ChatArguments&) {
    const bool isOn = ToggleOption(row);
    // Snow counts as an effect, so it has to follow the switch at once. On other maps the weather
    // is left alone.
    if (IsSnowyMap(mode.GetWorldFile())) {
        if (isOn)
            g_weather.StartSnow();
        else
            g_weather.EndWeather();
    }
    // The field is inverted: 0 tells the server that effects are on, 1 that they are off. It is
    // sent on maps without snow, too.
    PacketWriter(kAskSwitchEffects).U32(isOn ? 0 : 1).Send();
}

void SwitchFog(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    g_session.m_options.isFogOn = !g_session.m_options.isFogOn;
    // Applies the new state to the current map right away. It has to come after the flip.
    SetFogAndBackgroundColor(mode);
    Report(g_session.m_options.isFogOn ? "Fog On" : "Fog Off");
}

void SwitchEmblems(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_session.m_options.isEmblemOn = !g_session.m_options.isEmblemOn;
    Report(g_session.m_options.isEmblemOn ? "Guild Emblem On" : "Guild Emblem Off", kGoldColor);
}

// Unlike the other switches here, this one reports nothing to the player.
void SwitchLightmaps(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_lightmapOption = !g_lightmapOption;
}

// Only flips the choice and reports it. The row needs no texts, because both are written here.
void SwitchLoadingScreens(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_session.m_options.isLoadingRandom = !g_session.m_options.isLoadingRandom;
    Report(g_session.m_options.isLoadingRandom ? "RANDOM LOADING SCREEN ON" : "RANDOM LOADING SCREEN OFF",
           Rgb(255, 0x96, 0x6e));
}

// The line that reports the end of the log is still written to it.
void SwitchChatLog(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    // Players without the right get the answer for an unknown command, so the command doesn't show
    // that it exists.
    if (!g_session.HasAccountRight(kAdminRight)) return ExecuteCommand(mode, kUnknownCommand);
    if (!g_session.m_options.savesChat) {
        g_session.m_options.savesChat = true;
        // The log is started before the report, as the counterpart to the end, where the report
        // comes before Close.
        g_chatLog.Start();
        Report("Chatting Auto Save Start..", kGoldColor);
    } else {
        Report("Chatting Auto Save END", kGoldColor);
        g_session.m_options.savesChat = false;
        g_chatLog.Close();
    }
}

// The window for the automatic reply opens and closes together with the option. Only switching off
// adds a line to the chat, as the open window already shows the other state.
void SwitchAutoReply(CGameMode&, const GameCommand&, const ChatArguments&) {
    bool& isOn = g_session.m_chat.autoReply;
    isOn = !isOn;
    GetChat().ShowLines();
    if (isOn) {
        g_windowMgr.MakeWindow(kAutoMessageWnd);
    } else {
        g_windowMgr.CloseWindow(kAutoMessageWnd);
        Report(MsgStr(kTextAutoReplyOff));
    }
}

void SwitchAiTrace(CGameMode&, const GameCommand& row, const ChatArguments&) {
    g_session.m_options.tracesAi = !g_session.m_options.tracesAi;
    // Writing an empty text clears the file, so each trace begins anew. Switching off leaves the
    // file in place for reading.
    if (g_session.m_options.tracesAi) platform::WriteWholeFile("TraceAI.txt", std::string_view());
    Report(MsgStr(TextId{g_session.m_options.tracesAi ? row.a : row.b}));
}

void ToggleCopyNameMode(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    // Other accounts get no response whatsoever, not even the one for an unknown command.
    if (!IsAdminAid(g_session.m_accountId)) return;
    bool& isOn = mode.m_nameDisplay.copyNameMode;
    isOn = !isOn;
    Report(isOn ? "Copy_Name_On!!" : "Copy_Name_Off!!");
}

// Moves the names of actors to the next position. `row.a` is the number of positions that the command offers:
// two (below and above), or all four.
void CycleNamePosition(CGameMode& mode, const GameCommand& row, const ChatArguments&) {
    // The remainder keeps the result below `row.a`, even if the other command chose the current
    // position. With two positions on offer, position 3 leads to (3 + 1) % 2 = 0. With four, 3
    // leads to 0 as well.
    mode.m_namePosition = NamePosition{(mode.m_namePosition + 1) % row.a};
    // Names at another position need another kind of balloon.
    HideNames(mode);
}

// --- Volumes

int ReadVolume(const ChatArguments& texts) { return std::clamp(std::atoi(texts[0].c_str()), 0, kMaxVolume); }

// `volume` is expected to be clamped already, so the player reads the value in force and not the
// one typed.
void ReportVolume(TextId text, int volume) { Report(FormatText("%s %d", MsgStr(text), volume)); }

// Sets the plain and the positioned sounds to the same volume. In contrast to SetMusicVolume,
// nothing is stored in the session's options here.
void SetEffectVolume(CGameMode&, const GameCommand& row, const ChatArguments& texts) {
    // Requires at least one argument, as ReadVolume takes the first without a check. Text that
    // isn't a number counts as 0 and so mutes the sounds; "-5" also becomes 0.
    const int volume = ReadVolume(texts);
    g_soundMgr.SetEffectVolume(volume);
    g_soundMgr.Set3dVolume(volume);
    ReportVolume(TextId{row.a}, volume);
}

// The clamped volume is stored first, and both the sound manager and the report take it from
// there.
void SetMusicVolume(CGameMode&, const GameCommand& row, const ChatArguments& texts) {
    g_session.m_options.musicVolume = ReadVolume(texts);
    g_soundMgr.SetBgmVolume(g_session.m_options.musicVolume);
    ReportVolume(TextId{row.a}, g_session.m_options.musicVolume);
}

// --- Several commands at once

template <int... commands>
void ExecuteAll(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    (ExecuteCommand(mode, commands), ...);
}

// clang-format off
constexpr GameCommand kOptionCommands[] = {
    {kSlashBgm,          SwitchMusic,     kTextMusicOn, kTextMusicOff},
    {kSlashEffect,       SwitchEffects,   kTextEffectsOn, kTextEffectsOff},
    {kSlashSkip,         Switch,          kTextSkipOn, kTextSkipOff},
    {kSlashSound,        SwitchSound,     kTextSoundOn, kTextSoundOff},
    {kSlashSkillSnap,    Switch,          kTextSkillSnapOn, kTextSkillSnapOff},
    {kSlashSnap,         Switch,          kTextMonsterSnapOn, kTextMonsterSnapOff},
    {kSlashItemSnap,     Switch,          kTextItemSnapOn, kTextItemSnapOff},
    {kSlashMiss,         Switch,          kTextMissEffectsOn, kTextMissEffectsOff},
    {kSlashCamera,       Switch,          kTextFixedCameraOn, kTextFixedCameraOff},
    {kSlashNoShift,      Switch,          kTextNoShiftOn, kTextNoShiftOff},
    {kSlashAura,         Switch,          kTextAuraOn, kTextAuraOff},
    {kSlashShowName,     Switch,          kTextShowNameOn, kTextShowNameOff},
    {kSlashNoCtrl,       Switch,          kTextNoCtrlOn, kTextNoCtrlOff},
    {kSlashSkillFail,    Switch,          kTextSkillFailuresOn, kTextSkillFailuresOff},
    {kSlashNoTalkMsg,    Switch,          kTextPublicChatHidden, kTextPublicChatShown},
    {kSlashQuickSpell,   Switch,          kTextQuickSpellOn, kTextQuickSpellOff},
    {kSlashQuickSpell2,  Switch,          kTextQuickSpellWheelOn, kTextQuickSpellWheelOff},
    {kSlashNoTrade,      Switch,          kTextNoTradeOn, kTextNoTradeOff},
    {kSlashWindow,       Switch,          kTextWindowSnapOn, kTextWindowSnapOff},
    {kSlashNoTalkMsg2,   Switch,          kTextAllChatHidden, kTextAllChatShown},
    {kSlashHoAi,         Switch,          kTextHomunculusAiOn, kTextHomunculusAiOff},
    {kSlashLoginOut,     Switch,          kTextLoginNoticesOn, kTextLoginNoticesOff},
    {kSlashShopping,     Switch,          kTextShoppingOn, kTextShoppingOff},
    {kSlashMerAi,        Switch,          kTextMercenaryAiOn, kTextMercenaryAiOff},
    {kSlashBattleChat,   Switch,          kTextBattleChatOn, kTextBattleChatOff},
    {kSlashTingOnly,     Switch,          kTextReducedSoundsOn, kTextReducedSoundsOff},
    {kSlashStateInfo,    Switch,          kTextStatusInfoOn, kTextStatusInfoOff},
    {kSlashTraceAi,      SwitchAiTrace,   kTextAiTraceOn, kTextAiTraceOff},
    {kSlashFog,          SwitchFog},
    {kSlashEmblem,       SwitchEmblems},
    {kSlashAutoSaveChat, SwitchChatLog},
    {kSlashLightmap,     SwitchLightmaps},
    {kSlashLoading,      SwitchLoadingScreens},
    {kSlashAutoMsg,      SwitchAutoReply},
    {kSlashCn,           ToggleCopyNameMode},
    {kSlashNamesBeside,  CycleNamePosition,       kNameRight + 1},
    {kSlashFont,         CycleNamePosition,       kNameAbove + 1},
    {kSlashEffectVolume, SetEffectVolume, kTextEffectVolume},
    {kSlashMusicVolume,  SetMusicVolume,  kTextMusicVolume},
    {kSlashSet1,         ExecuteAll<kSlashSkillFail, kSlashShowName, kSlashNoCtrl, kSlashWindow>},
    {kSlashQ3,           ExecuteAll<kSlashQuickSpell, kSlashQuickSpell2>},
    {kSlashSet2,         ExecuteAll<kSlashSkillFail, kSlashShowName, kSlashNoCtrl, kSlashQuickSpell, kSlashQuickSpell2,
                                kSlashWindow>},
    {kSlashSet3,         ExecuteAll<kSlashSkillFail, kSlashShowName, kSlashNoCtrl, kSlashWindow, kSlashLoginOut, kSlashBattleMode,
                                kSlashShopping>},
};
// clang-format on

}  // namespace

// A new row with Switch needs an option that GetOption can find and both texts. Rows with
// ExecuteAll flip each option on its own instead of setting a common state: if one is on and
// another off, they are still opposite afterwards, and a second call restores the start.
constinit const GameHandlers kOptionCommandsHandlers{{}, {}, kOptionCommands};
