// Columns of big buttons that lead out of the game or back to life. Each button closes its window.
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

// After the player's death.
class UIRestartWnd : public UIQuitWnd {
public:
    UIRestartWnd();
};

// The same with a way to come back to life on the spot.
class UIRebirthWnd : public UIQuitWnd {
public:
    UIRebirthWnd();
};
