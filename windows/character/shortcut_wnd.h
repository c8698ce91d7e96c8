// The windows with the player's shortcuts: up to four bars, one below the other, and a small window with two
// more slots, which are called quick slots.
#pragma once

#include "windows/character/slot_bar_wnd.h"

class UIShortCutWnd : public UISlotBarWnd {
public:
    static constexpr int kMaxBars = 4;

    UIShortCutWnd();
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnResizerDragged(int direction, int width, int height) override;
    void OnRequest(RequestCall& call) override;

protected:
    int GetSlotAt(int x, int y) const override;
    bool IsDragHandle(int x, int y) const override { return x >= 265 || x < 4 || y < 4; }
    std::string GetKeyName(int slot) const override;

private:
    int CountBars() const { return m_height / kRowHeight; }
    void SetBarCount(int count);
    void CycleBars();
};

class UIQuikSlotWnd : public UISlotBarWnd {
public:
    UIQuikSlotWnd();
    void OnDraw() override;

protected:
    int GetSlotAt(int x, int y) const override;
    bool IsDragHandle(int x, int) const override { return x >= 60; }
};
