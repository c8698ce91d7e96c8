// The player's six stats, the values that result from them, and the points with which the player can raise
// them. The window is attached to the lower edge of the equipment window and moves with it.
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
    void DrawDerivedStats();

    std::array<UIWindow*, kStats> m_raiseButtons{};
    // The player's status, and the revision of the guild.
    ChangeDetector<PlayerStatus, std::uint32_t> m_shown;
};
