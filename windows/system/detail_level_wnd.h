// The settings for graphics (details of sprites and textures, skin) and for the mouse: to which targets the
// cursor snaps, and whether the player keeps attacking without holding the Ctrl key.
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
    void StoreInfo() override;  // Also saves all options of the player.
    void OnCommand(const UICommand& command) override;

private:
    void AddLevelSlider(int y, int DetailSettings::* level);
    UICheckBox* AddCheckBox(int x, int y, int width, const char* label);
    // Applies the option of the check box that the player has just clicked.
    void Switch(const UIWindow* box, bool isOn);

    DetailSettings m_details;
    UICheckBox* m_trilinearBox = nullptr;
    std::array<UICheckBox*, 4> m_playBoxes{};
    ChangeDetector<std::array<bool, 4>> m_shown;  // The options of `m_playBoxes`.
};
