// The base class of all windows that the player can move. It handles dragging, snapping, resizing, the title
// bar with its buttons, closing, minimising, and the saved position, and defines which buttons Enter and
// Escape press. In the game, Escape also closes windows without a cancel button, unless a trait of the window
// forbids it (`kIgnoresEscape`, `kAwaitsAnswer`).
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "ui/window.h"

class UIBitmapButton;
class UIResizer;

// The widths or heights that the player may give a window: `base` plus or minus whole steps, between `min`
// and `max`.
struct UISizeSteps {
    int min, max, base;
    int step = 32;

    int Fit(int asked) const { return base + (std::clamp(asked, min, max) - base) / step * step; }
};

class UIFrameWnd : public UIWindow {
public:
    static constexpr int kTitleHeight = 17;  // Also the height of a minimised window, in pixels.
    static constexpr int kButtonBarHeight = 21;

    bool IsFrameWnd() const override { return true; }
    // Snaps to other windows and to the screen's edges while the window is dragged.
    void Move(int x, int y) override;
    void OnLBtnDown(int x, int y) override;  // Begins to drag the window, which is translucent meanwhile.
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    // A double click on the title bar minimises or restores the window.
    void OnLBtnDblClk(int x, int y) override;
    void Resize(int width, int height) override;  // Also moves the buttons of the frame.
    // Moves and resizes the window to the saved layout, and saves changes there.
    void UseLayout(WndInfo& layout) override;
    void StoreInfo() override;
    virtual void SavePosition();  // Called after the window was dragged.
    // If true, the window's current position isn't saved, and the saved one is kept.
    void SetPositionTemporary(bool isTemporary = true) { m_isPositionTemporary = isTemporary; }
    // `kIdClose` closes the window, `kIdMinimize` minimises it. A window that overrides this function has to
    // pass on the commands that it doesn't handle.
    void OnCommand(const UICommand& command) override;
    // Enter presses the OK button and Escape the cancel button, if the window has them.
    void OnKeyCommand(UIKey key) override;
    void OnResizerDragged(int direction, int width, int height) override;

    // Call this if the window has opened to show a message that appears nowhere else. In its first half
    // second, Escape doesn't close the window, so that the player can't miss the message.
    void SetOpenedByMessage() { m_isOpenedByMessage = true; }
    bool IsOpenedByMessage() const { return m_isOpenedByMessage; }
    int OkId() const { return m_okId; }
    int CancelId() const { return m_cancelId; }
    bool IsDragged() const;
    // Returns whether the window has moved since the player last pressed the mouse on it.
    bool HasMovedSincePress() const { return m_x != m_startX || m_y != m_startY; }

    // --- Call these in `OnCreate`.
    UIBitmapButton* AddBaseButton();  // Adds the icon at the left end of the title bar, at (3, 3).
    // Adds a button with the id `kIdClose` at (width - 14, 3).
    UIBitmapButton* AddCloseButton(const std::string& toolTip = {});
    // Adds a button with the id `kIdMinimize` at (width - 28, 3).
    UIBitmapButton* AddMiniButton(const std::string& toolTip = {});
    // Adds a button to the bar at the bottom, for example "btn_buy". When the window is resized, the button
    // keeps its distance from the right edge.
    UIBitmapButton* AddBarButton(int id, int fromRight, const std::string& name,
                                 const std::string& toolTip = {});
    void AddOkAndCancel(int okFromRight);  // Adds both buttons to the bar at the bottom. Enter presses OK.
    // Adds a handle at the lower right corner, with which the player can resize the window to these sizes.
    UIResizer* AddResizer(UISizeSteps widths, UISizeSteps heights);

    // --- Call these in `OnDraw`. If `width` is 0, the width of the window is used.

    // Draws the bar with the title, and returns its height.
    int DrawTitleBar(bool withIcon, std::string_view title, int width = 0);
    // Draws the background below `y`: the given bitmap, or a box in the skin's colours.
    void DrawBackground(int y, int width = 0, const std::string& bitmapName = {});
    // Draws a bar from three bitmaps: left, right, and a middle part that is repeated. For the name "btnbar"
    // and the suffix "2", the left bitmap is "btnbar_left2.bmp". Returns the height.
    int DrawBar(int y, const std::string& name, const std::string& suffix = {}, int width = 0);
    // Draws the bar for the buttons at the bottom, and returns its height. `style` selects the bitmaps of the
    // skin: 0, 2 or 3. Most windows use 2.
    int DrawButtonBar(int style, int width = 0, int rows = 1);

    // Reduces the window to its title bar, or restores its height. Windows that are snapped to its lower edge
    // move with it.
    void ToggleMinimized();
    bool IsMinimized() const { return m_height == kTitleHeight; }

protected:
    // Called when the window was resized and isn't minimised. Move the controls that depend on the size here.
    virtual void OnResize() {}
    // Returns null if the window has no saved layout (`UIWindowRow::layout`).
    WndInfo* Layout() const { return m_layout; }

    int m_okId = kIdNone;
    int m_cancelId = kIdNone;
    bool m_isDraggedByTitleOnly = false;  // If true, the window can only be dragged by its title bar.
    int m_expandedHeight = 0;             // The height to restore when the window is no longer minimised.

private:
    WndInfo* m_layout = nullptr;
    UIRef<> m_miniButton, m_closeButton, m_resizer;
    std::vector<std::pair<UIRef<>, int>> m_barButtons;  // Each button with its distance from the right edge.
    UISizeSteps m_widths{}, m_heights{};
    bool m_isDragged = false;
    bool m_isOpenedByMessage = false;
    bool m_isPositionTemporary = false;  // Whether the window isn't where the player has put it.
    int m_grabX = 0, m_grabY = 0;        // The point of the window at which the player holds it.
    int m_startX = 0, m_startY = 0;      // Where the window was before it was dragged.
};
