// How finely the picture is drawn, the skin, and what the cursor and the mouse do by themselves.
#pragma once

#include <array>

#include "shell/display_settings.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UICheckBox;

class UIDetailLevelWnd : public UIFrameWnd {
public:
    static constexpr int kIdSkin = 212;

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void StoreInfo() override;  // keeps all options of the player
    void OnCommand(const UICommand& command) override;

private:
    void AddLevel(int y, int DetailSettings::*level);
    UICheckBox* AddCheckBox(int x, int y, int width, const char* label);
    void Switch(const UIWindow* box, bool isOn);

    DetailSettings m_details;
    UICheckBox* m_trilinearBox = nullptr;
    std::array<UICheckBox*, 4> m_playBoxes{};
    ChangeDetector<std::array<bool, 4>> m_shown;  // what they switch
};
