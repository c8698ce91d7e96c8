/*
 * Shows the player's shortcuts in two windows: a stack of bars and a single row of quick slots.
 * Both use GetColumn to find the slot under a position and leave the drawing of the slots to the
 * base class. The number of bars isn't stored but follows from the window's height, so showing
 * another bar means making the window higher.
 */
#include "windows/character/shortcut_wnd.h"

#include <algorithm>

#include "session/hot_keys.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/controls/button.h"
#include "ui/drag_record.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kColumns = Shortcuts::kSlotsPerBar, kBarSlots = Shortcuts::kBarSlots;
constexpr int kQuickSlots = Shortcuts::kSlots - kBarSlots;

const std::string kFolder = "유저인터페이스\\basic_interface\\";

int GetColumn(int x) {  // Returns -1 between two slots.
    constexpr int kColumnWidth = UISlotBarWnd::kColumnWidth, kLeft = 4;
    // The division rounds towards zero, so x = 2 would give column 0 without the check against
    // kLeft. A slot ends 30 pixels after the start of its column; the rest is the gap.
    const int column = (x - kLeft) / kColumnWidth;
    return x >= kLeft && x <= column * kColumnWidth + 30 ? column : -1;
}

}  // namespace

// ---- The shortcut bars

UIShortCutWnd::UIShortCutWnd() : UISlotBarWnd(0, kBarSlots, kColumns, kDragShortcut) {}

void UIShortCutWnd::OnCreate(int width, int) {
    AddCloseButton("F12")->Move(width - 10, 0);
    AddResizer({width, width, width}, {kRowHeight, kMaxBars * kRowHeight, kRowHeight, kRowHeight});
}

int UIShortCutWnd::GetSlotAt(int x, int y) const {
    constexpr int kTop = 4, kEnd = 262;
    if (x >= kEnd || y < kTop || y >= m_height) return -1;
    const int column = GetColumn(x);
    // The third slot of the second bar, for example, is kColumns + 2.
    return column < 0 ? -1 : (y - kTop) / kRowHeight * kColumns + column;
}

std::string UIShortCutWnd::GetKeyName(int slot) const {
    constexpr int kBarPage = 0;
    const HotKeyInfo key = GetHotKey(kBarPage, slot);
    return key.description.empty() ? "" : key.command;
}

void UIShortCutWnd::SetBarCount(int count) {
    const int height = std::clamp(count, 1, kMaxBars) * kRowHeight;
    if (height != m_height) Resize(m_width, height);
}

// Shows one more bar with each call. If all bars are visible, hides them, and the next call shows the first
// bar again.
void UIShortCutWnd::CycleBars() {
    if (!g_session.m_options.showsShortcutBars) {
        g_windowMgr.SetWindowShow(kShortCutWnd, true);
    } else if (CountBars() < kMaxBars) {
        SetBarCount(CountBars() + 1);
    } else {
        // Goes back to one bar before hiding, because the next call only shows the window again.
        SetBarCount(1);
        g_windowMgr.SetWindowShow(kShortCutWnd, false);
    }
}

void UIShortCutWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdClose) return UISlotBarWnd::OnCommand(command);
    // The height stays, so unlike after CycleBars, the same number of bars is there when the
    // window is shown again.
    g_windowMgr.SetWindowShow(kShortCutWnd, false);
}

void UIShortCutWnd::OnResizerDragged(int, int, int height) {
    // Only whole rows count: with two bars, dragging the edge down by one and a half rows gives
    // three. SetBarCount limits the result.
    SetBarCount(CountBars() + (height - m_height) / kRowHeight);
}

void UIShortCutWnd::OnRequest(RequestCall& call) {
    if (!call.Answer(kCycleShortcutBars, this, &UIShortCutWnd::CycleBars)) UISlotBarWnd::OnRequest(call);
}

void UIShortCutWnd::OnDraw() {
    for (int bar = 0; bar < CountBars(); ++bar)
        DrawBitmap(0, bar * kRowHeight, kFolder + "shortitem_bg.bmp", false);
    // The slots go over the backgrounds, and the numbers come last so that neither covers them.
    DrawSlots(4);
    for (int bar = 0; bar < CountBars(); ++bar)
        DrawString(m_width - 13, bar * kRowHeight + 12, std::to_string(bar + 1));
}

// ---- The quick slots

UIQuikSlotWnd::UIQuikSlotWnd() : UISlotBarWnd(kBarSlots, kQuickSlots, kQuickSlots, kDragQuickSlot) {}

int UIQuikSlotWnd::GetSlotAt(int x, int y) const {
    constexpr int kBottom = 30, kEnd = 58;
    // Counts from 0 within this window, without the kBarSlots that the constructor passes to the
    // base class.
    return y < 0 || y > kBottom || x > kEnd ? -1 : GetColumn(x);
}

void UIQuikSlotWnd::OnDraw() {
    DrawBitmap(0, 0, kFolder + "quickslot.bmp");
    DrawSlots(5);
}
