// The player's running advertisement: who keeps him company while he waits, how long he has, and the ways to
// change it or to give it up.
#pragma once

#include "ui/frame_window.h"

class UISeekPartyWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    std::string GetTitle();
    void ToggleCollapsed();

    int m_companion = 0;
    int m_frame = 1;
    std::uint32_t m_seconds = 0;
};

// The jobs that the advertisement still looks for.
class UIJobListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void Rebuild();  // from `g_seekPartyJobFilter`

private:
    void Confirm();

    std::vector<class UICheckBox*> m_boxes;
};
