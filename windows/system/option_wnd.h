// Music and sounds: how loud they are, and whether they are heard at all.
#pragma once

#include "ui/frame_window.h"
#include "ui/shown.h"

class UICheckBox;
class UIScrollBar;

class UIOptionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void StoreInfo() override;  // keeps all options of the player
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIScrollBar* AddVolume(int y);
    UICheckBox* AddSwitch(int y);
    void ShowSettings();
    void Switch(const UIWindow* box, bool isOn);
    int ChangeVolume(UIScrollBar* slider, int by);

    Shown<int, int, bool, bool> m_shown;  // both volumes, both switches
    UIScrollBar *m_musicSlider = nullptr, *m_effectSlider = nullptr;
    UICheckBox *m_musicBox = nullptr, *m_soundBox = nullptr;
};
