// The base of every window that a player may move about: dragging, snapping, sizing, the title bar with its
// buttons, closing and minimising, the saved place, and what Enter and Escape press. In the game, Escape
// closes also those without a cancel id, unless their row says otherwise (`UIWindowTrait`).
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "ui/window.h"

class UIBitmapButton;
class UIResizer;

// The widths or heights that the player may give a window: whole steps from one of them, within limits.
struct UISizeSteps {
    int min, max, base;
    int step = 32;

    int Fit(int asked) const { return base + (std::clamp(asked, min, max) - base) / step * step; }
};

class UIFrameWnd : public UIWindow {
public:
    static constexpr int kTitleHeight = 17;  // also the height of a minimised window
    static constexpr int kButtonBarHeight = 21;

    bool IsFrameWnd() const override { return true; }
    void Move(int x, int y) override;        // snaps while it is dragged
    void OnLBtnDown(int x, int y) override;  // begins a drag, in which it is half transparent
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;     // on the title bar: as the minimise button does
    void Resize(int width, int height) override;  // the frame's own controls go along
    void UseLayout(WndInfo& layout) override;     // takes its place and size, and keeps them there
    void StoreInfo() override;
    virtual void SavePosition();  // after it was dragged
    // Where it is now: its saved place stays.
    void SetPositionTemporary(bool isTemporary = true) { m_isPositionTemporary = isTemporary; }
    // `kIdClose` closes it, `kIdMinimize` minimises it: a window passes on what it has no use for.
    void OnCommand(const UICommand& command) override;
    // Enter and Escape press the OK and the cancel id, where it has one.
    void OnKeyCommand(UIKey key) override;
    void OnResizerDragged(int direction, int width, int height) override;

    void SetOpenedByMessage() { m_isOpenedByMessage = true; }  // which has opened it, and stands nowhere else
    bool IsOpenedByMessage() const { return m_isOpenedByMessage; }
    int OkId() const { return m_okId; }
    int CancelId() const { return m_cancelId; }
    bool IsDragged() const;

    // --- For `OnCreate`.
    UIBitmapButton* AddBaseButton();                                  // the icon at (3, 3)
    UIBitmapButton* AddCloseButton(const std::string& toolTip = {});  // `kIdClose` at (width - 14, 3)
    UIBitmapButton* AddMiniButton(const std::string& toolTip = {});   // `kIdMinimize` at (width - 28, 3)
    // One on the bar at the bottom ("btn_buy"), so far from the right edge. It stays there whatever the size.
    UIBitmapButton* AddBarButton(int id, int fromRight, const std::string& name,
                                 const std::string& toolTip = {});
    void AddOkAndCancel(int okFromRight);  // there, too: Enter presses OK
    // The handle at the lower right corner, and the sizes that it gives the window.
    UIResizer* AddResizer(UISizeSteps widths, UISizeSteps heights);

    // --- For `OnDraw`. A width of 0 is the window's.
    // The bar with the title; gives its height.
    int DrawTitleBar(bool withIcon, std::string_view title, int width = 0);
    // The body below y: that picture, or the skin's colours with an edge.
    void DrawBackground(int y, int width = 0, const std::string& bitmapName = {});
    // A bar of the basic interface from a left, a right and a repeated middle piece: "btnbar" and "2" stand
    // for "btnbar_left2.bmp" and the like. Gives its height.
    int DrawBar(int y, const std::string& name, const std::string& suffix = {}, int width = 0);
    // The bar for the buttons at the bottom: style 0 is plain, 2 and 3 have their own pictures.
    int DrawButtonBar(int style, int width = 0, int rows = 1);  // gives its height

    // Shrinks the window to its title bar or brings its former height back. Windows snapped below follow.
    void ToggleMinimized();
    bool IsMinimized() const { return m_height == kTitleHeight; }

protected:
    // It has another size, and is not minimised: time to place what depends on it.
    virtual void OnResize() {}
    WndInfo* Layout() const { return m_layout; }  // null: the row has none

    int m_okId = kIdNone;
    int m_cancelId = kIdNone;
    bool m_isHeldByTitle = false;  // only a press on the title bar begins a drag
    int m_expandedHeight = 0;      // while it is minimised

private:
    WndInfo* m_layout = nullptr;
    UIRef<> m_miniButton, m_closeButton, m_resizer;
    std::vector<std::pair<UIRef<>, int>> m_barButtons;  // and how far from the right edge
    UISizeSteps m_widths{}, m_heights{};
    bool m_isDragged = false;
    bool m_isOpenedByMessage = false;
    bool m_isPositionTemporary = false;  // not where the player put it
    int m_grabX = 0, m_grabY = 0;        // where in the window the mouse holds it
    int m_startX = 0, m_startY = 0;      // where it stood before
};
