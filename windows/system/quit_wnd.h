// Windows with a column of large buttons to leave the game or, for a dead player, to return to life. A click
// on any button also closes the window.
#pragma once

#include <span>

#include "ui/frame_window.h"

struct QuitChoice {
    const char* picture;  // "esc_01" stands for "esc_01a.bmp", "esc_01b.bmp" and "esc_01c.bmp"
    int id, y;
    void (*act)() = nullptr;
};

class UIQuitWnd : public UIFrameWnd {
public:
    UIQuitWnd();
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

protected:
    UIQuitWnd(int okId, const char* background, std::span<const QuitChoice> choices);

private:
    const char* m_background;
    std::span<const QuitChoice> m_choices;
};

// For a dead player: also offers the return to the save point.
class UIRestartWnd : public UIQuitWnd {
public:
    UIRestartWnd();
};

// For a dead player who can also revive at the same position.
class UIRebirthWnd : public UIQuitWnd {
public:
    UIRebirthWnd();
};
