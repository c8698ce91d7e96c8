// The basic information: the player's name, job, levels, HP, SP, experience, money and weight. The window is
// open on every map, either expanded or compact. Some keys open and close other windows by sending a command
// to this one (`ui/hot_keys.cpp`).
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
    // Switches to the compact or the expanded panel. `height` is one of the two constants above.
    void SetLayout(int height);
    void PlaceButtonBar();
    void ToggleButtonBar();
    void DrawCompactPanel();
    void DrawPanel();
    void DrawMoneyAndLoad();
    int DrawLevels();
    void DrawHpAndSp(int x);

    // Whether the compact panel shows the button bar. The expanded panel always does.
    bool m_hasButtonBar = false;
    UIStaticText* m_name = nullptr;
    UIWindow* m_hpBar = nullptr;
    UIWindow* m_spBar = nullptr;
    UIWindow* m_baseExpBar = nullptr;
    UIWindow* m_jobExpBar = nullptr;
    ChangeDetector<PlayerStatus, int, int> m_shown;    // The player's status, job and money.
    ChangeDetector<int, int, int, int> m_shownPoints;  // HP, maximum HP, SP and maximum SP.
    // The last time at which neither HP nor SP exceeded its maximum, in milliseconds. The server usually
    // corrects higher values at once, so the panel waits a moment before it shows them.
    std::uint32_t m_settledAt = 0;
};
