// The settings for music and sounds: their volumes, and whether they are played.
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
    void StoreInfo() override;  // Also saves all options of the player.
    void OnCommand(const UICommand& command) override;

private:
    UISlider* AddVolumeSlider(int y, void (*set)(int volume));
    UICheckBox* AddOnOffCheckBox(int y);
    void ShowCurrentSettings();
    // Turns music or sounds on or off after a click on their check box.
    void Switch(const UIWindow* box, bool isOn);

    ChangeDetector<int, int, bool, bool> m_shown;  // The two volumes, and whether music and sounds are on.
    UISlider *m_musicSlider = nullptr, *m_effectSlider = nullptr;
    UICheckBox *m_musicBox = nullptr, *m_soundBox = nullptr;
};
