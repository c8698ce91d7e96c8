/*
 * Shows the sound settings and applies each change at once. A slider calls SetMusicVolume or
 * SetEffectVolume directly, while a click on a check box goes through OnCommand to Switch. The
 * values themselves live in the player's options, the sound manager and g_soundOn, and the
 * controls only mirror them. OnProcess compares them with m_shown and refreshes the controls after
 * a difference, whoever caused it.
 */
#include "windows/system/option_wnd.h"

#include <algorithm>

#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/music_fade.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scroll_bar.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/system/slider.h"

namespace {

constexpr int kVolumeStep = 10;
constexpr int kCaptionX = 18, kMusicY = 21, kEffectY = 40;

void SetMusicVolume(int volume) {
    EndMusicFade();
    g_session.m_options.musicVolume = volume;
    g_soundMgr.SetBgmVolume(volume);
}
// This volume is kept by the sound manager and not written to m_options here, so OnProcess reads
// it back from there.
void SetEffectVolume(int volume) {
    g_soundMgr.SetEffectVolume(volume);
    g_soundMgr.Set3dVolume(volume);
}

}  // namespace

void UIOptionWnd::OnCreate(int, int) {
    m_isDraggedByTitleOnly = true;
    AddBaseButton();
    AddCloseButton("Alt+O");
    m_musicSlider = AddVolumeSlider(kMusicY, SetMusicVolume);
    m_effectSlider = AddVolumeSlider(kEffectY, SetEffectVolume);
    m_musicBox = AddOnOffCheckBox(kMusicY + 1);
    m_soundBox = AddOnOffCheckBox(kEffectY + 1);
    // Must follow the creation of all four controls, because ShowCurrentSettings uses them without
    // a check.
    OnProcess();
}

UISlider* UIOptionWnd::AddVolumeSlider(int y, void (*set)(int volume)) {
    const int captions = std::max(GetTextWidth(MsgStr(kTextMusic)), GetTextWidth(MsgStr(kTextEffects)));
    // Both sliders start at the same x, behind the longer caption. A caption of 50 pixels gives 18
    // + 50 + 4 = 72, one of 30 gives 52 and is raised to 58. The width then ends the slider where
    // the check box begins.
    const int x = std::max(58, kCaptionX + captions + 4);
    auto* const slider = NewChild<UISlider>(x, y, m_width - 43 - x, UIScrollBar::kThickness);
    slider->Setup(kMaxVolume, kVolumeStep, set);
    return slider;
}

UICheckBox* UIOptionWnd::AddOnOffCheckBox(int y) {
    auto* box = NewChild<UICheckBox>(m_width - 43, y, 38, 12);
    box->SetName("on");
    return box;
}

// Updates the controls, because typed commands can change these settings, too.
void UIOptionWnd::OnProcess() {
    const PlayerOptions& options = g_session.m_options;
    if (m_shown.UpdateIfChanged(options.musicVolume, g_soundMgr.GetEffectVolume(), options.isBgmOn,
                                g_soundOn))
        ShowCurrentSettings();
}

void UIOptionWnd::ShowCurrentSettings() {
    m_musicSlider->SetValue(g_session.m_options.musicVolume);
    m_effectSlider->SetValue(g_soundMgr.GetEffectVolume());
    m_musicBox->SetCheckState(g_session.m_options.isBgmOn);
    m_soundBox->SetCheckState(g_soundOn);
    Invalidate();
}

void UIOptionWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextSoundSettings)));
    DrawString(kCaptionX, kMusicY - 1, MsgStr(kTextMusic));
    DrawString(kCaptionX, kEffectY, MsgStr(kTextEffects));
}

void UIOptionWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    if (g_session.m_lua != nullptr) g_session.m_options.Save();
}

void UIOptionWnd::Switch(const UIWindow* box, bool isOn) {
    if (box == m_soundBox) g_soundOn = isOn;
    if (box == m_musicBox) {
        // The option is set before the message, so that the new state is already in place when the
        // mode handles it. Sounds need no message, only the flag.
        g_session.m_options.isBgmOn = isOn;
        Ask(kModeMusicSwitched);
    }
}

void UIOptionWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCheckBox)
        Switch(command.control, command.value != 0);
    else if (command.id != kIdMinimize)  // The window is too small to be minimised.
        UIFrameWnd::OnCommand(command);
}
