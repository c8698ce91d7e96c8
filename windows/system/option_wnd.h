// Music and sounds: how loud they are, and whether they are heard at all.
#pragma once

#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UICheckBox;
class UISlider;

class UIOptionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void StoreInfo() override;  // keeps all options of the player
    void OnCommand(const UICommand& command) override;

private:
    UISlider* AddVolumeSlider(int y, void (*set)(int volume));
    UICheckBox* AddOnOffCheckBox(int y);
    void ShowCurrentSettings();
    void Switch(const UIWindow* box, bool isOn);

    ChangeDetector<int, int, bool, bool> m_shown;  // both volumes, both switches
    UISlider *m_musicSlider = nullptr, *m_effectSlider = nullptr;
    UICheckBox *m_musicBox = nullptr, *m_soundBox = nullptr;
};
