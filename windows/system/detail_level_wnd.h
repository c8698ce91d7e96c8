// How finely the picture is drawn, the skin, and what the cursor and the mouse do by themselves.
#pragma once

#include <array>

#include "shell/display_settings.h"
#include "ui/frame_window.h"
#include "ui/shown.h"

class UICheckBox;
class UIScrollBar;

class UIDetailLevelWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void StoreInfo() override;  // keeps all options of the player
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIScrollBar* AddLevel(int y, int level);
    UICheckBox* AddBox(int x, int y, int width, const char* label);
    void Switch(const UIWindow* box, bool isOn);
    int ChangeLevel(UIScrollBar* slider, int by);

    DetailSettings m_details;
    UIScrollBar *m_spriteSlider = nullptr, *m_textureSlider = nullptr;
    UICheckBox* m_trilinearBox = nullptr;
    std::array<UICheckBox*, 4> m_playBoxes{};
    Shown<std::array<bool, 4>> m_shown;  // what they switch
};
