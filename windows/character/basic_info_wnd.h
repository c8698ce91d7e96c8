// The player's name, job, levels, points, money and load: a strip or a panel that stands on every map. Keys
// and buttons that open one of the game's windows send it their command.
#pragma once

#include "session/character/player_state.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIStaticText;

class UIBasicInfoWnd : public UIFrameWnd {
public:
    static constexpr int kCompactHeight = 55, kExpandedHeight = 134;

    void Move(int x, int y) override;
    void UseLayout(WndInfo& layout) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

protected:
    void OnResize() override;

private:
    bool IsCompact() const { return m_height == kCompactHeight; }
    void SetLayout(int height);
    void PlaceButtonBar();
    void ToggleButtonBar();
    void DrawStrip();
    void DrawPanel();
    void DrawMoneyAndLoad();
    int DrawLevels();
    void DrawPoints(int x);

    bool m_hasButtonBar = false;  // in the strip; the panel always has it below
    UIStaticText* m_name = nullptr;
    UIWindow* m_hpBar = nullptr;
    UIWindow* m_spBar = nullptr;
    UIWindow* m_baseExpBar = nullptr;
    UIWindow* m_jobExpBar = nullptr;
    ChangeDetector<PlayerStatus, int, int> m_shown;    // and job and zeny
    ChangeDetector<int, int, int, int> m_shownPoints;  // hit and spell points with their maxima
    std::uint32_t m_settledAt = 0;                     // milliseconds: when none was above its maximum
};
