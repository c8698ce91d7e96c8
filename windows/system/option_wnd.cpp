#include "windows/system/option_wnd.h"

#include <algorithm>

#include "render/msg_strings.h"
#include "render/sound_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/check_box.h"
#include "ui/mode_messages.h"
#include "ui/scroll_bar.h"
#include "ui/window_mgr.h"

namespace {
constexpr int kMaxVolume = 127, kVolumeStep = 10;
constexpr int kCaptionX = 18, kMusicY = 21, kEffectY = 40;
}  // namespace

void UIOptionWnd::OnCreate(int, int) {
    m_isHeldByTitle = true;
    AddBaseButton();
    AddCloseButton("Alt+O");
    m_musicSlider = AddVolume(kMusicY);
    m_effectSlider = AddVolume(kEffectY);
    m_musicBox = AddSwitch(kMusicY + 1);
    m_soundBox = AddSwitch(kEffectY + 1);
    OnProcess();
}

UIScrollBar* UIOptionWnd::AddVolume(int y) {
    auto slider = std::make_unique<UIScrollBar>();
    const int captions = std::max(GetTextWidth(MsgStr(1495)), GetTextWidth(MsgStr(1496)));
    const int x = std::max(58, kCaptionX + captions + 4);
    slider->Setup(UIScrollBar::kHorizontal, m_width - 43 - x, x, y);
    slider->SetRange(kMaxVolume, 1, kMaxVolume + 1);
    return AddChild(std::move(slider));
}

UICheckBox* UIOptionWnd::AddSwitch(int y) {
    auto* box = NewChild<UICheckBox>(m_width - 43, y, 26, 12);
    box->SetName("on");
    return box;
}

// Typed commands change them, too.
void UIOptionWnd::OnProcess() {
    const PlayerOptions& options = g_session.m_options;
    if (m_shown.Changed(options.musicVolume, g_soundMgr.GetEffectVolume(), options.isBgmOn, g_soundOn))
        ShowSettings();
}

void UIOptionWnd::ShowSettings() {
    m_musicSlider->SetPos(g_session.m_options.musicVolume);
    m_effectSlider->SetPos(g_soundMgr.GetEffectVolume());
    m_musicBox->SetCheckState(g_session.m_options.isBgmOn);
    m_soundBox->SetCheckState(g_soundOn);
    Invalidate();
}

void UIOptionWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(1485)));
    DrawString(kCaptionX, kMusicY - 1, MsgStr(1495));
    DrawString(kCaptionX, kEffectY, MsgStr(1496));
}

void UIOptionWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    if (g_session.m_lua != nullptr) g_session.m_options.Save();
}

void UIOptionWnd::Switch(const UIWindow* box, bool isOn) {
    if (box == m_soundBox) g_soundOn = isOn;
    if (box == m_musicBox) {
        g_session.m_options.isBgmOn = isOn;
        Ask(kModeMusicSwitched);
    }
}

int UIOptionWnd::ChangeVolume(UIScrollBar* slider, int by) {
    const int before = slider->GetPos(), volume = std::clamp(before + by, 0, kMaxVolume);
    slider->SetPos(volume);
    if (slider == m_musicSlider) {
        g_session.m_options.musicVolume = volume;
        g_soundMgr.SetBgmVolume(volume);
    } else {
        g_soundMgr.SetEffectVolume(volume);
        g_soundMgr.Set3dVolume(volume);
    }
    return volume - before;
}

std::intptr_t UIOptionWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                   std::intptr_t c, std::intptr_t d) {
    auto* const slider = dynamic_cast<UIScrollBar*>(sender);
    switch (message) {
        case kUIScrollSideways:
            if (slider != nullptr) return ChangeVolume(slider, static_cast<int>(a));
            break;
        case kUIPageLeft:
        case kUIPageRight:
            if (slider != nullptr)
                return ChangeVolume(slider, message == kUIPageLeft ? -kVolumeStep : kVolumeStep);
            break;
        case kUICommand:
            if (a == kIdCheckBox) {
                Switch(sender, b != 0);
                return 0;
            }
            if (a == kIdMinimize) return 0;  // too small for it
            break;
        default: break;
    }
    return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
}
