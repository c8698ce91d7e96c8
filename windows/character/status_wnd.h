// The player's six stats with what they bring, and the points to raise them with. It hangs below the window
// of his equipment, which moves it along.
#pragma once

#include <array>

#include "session/character/player_state.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIStatusWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnDblClk(int, int) override {}
    void OnMouseHover(int x, int y) override;
    void OnCommand(const UICommand& command) override;

private:
    static constexpr int kStats = 6;

    void ShowButtons();
    void DrawStat(int stat);
    void DrawDerived();

    std::array<UIWindow*, kStats> m_raiseButtons{};
    ChangeDetector<PlayerStatus, std::uint32_t> m_shown;  // and the guild's revision
};
