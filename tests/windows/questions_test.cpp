// Questions from other players must be fully visible, whatever other windows are open on the smallest screen.
#include "tests/windows/window_fixture.h"
#include "ui/focus.h"
#include "ui/window_types.h"

namespace {

// Returns whether all corners of the window can be clicked.
bool IsFullyVisible(const UIWindow& window) {
    // Start at the window's own origin, so GetGlobalCoor turns these into the position of its top
    // left corner on the screen.
    int left = 0, top = 0;
    window.GetGlobalCoor(left, top);
    // The far corners are the last pixels inside the window: one at x 100 with a width of 280 is
    // tested at 100 and 379. Without the - 1, the test would hit whatever lies next to it.
    for (const int x : {left, left + window.Width() - 1}) {
        for (const int y : {top, top + window.Height() - 1}) {
            int innerX = x, innerY = y;
            const UIWindow* const found = g_windowMgr.FindWindowAt(innerX, innerY);
            // A control inside the window counts as the window itself. A corner where nothing is
            // found counts as covered.
            if (found == nullptr || !found->IsDescendantOf(&window)) return false;
        }
    }
    return true;
}

}  // namespace

// Six windows in two orders give twelve runs, each on a new screen. Both orders matter because a
// window may be placed or stacked differently when others are already open.
TEST(Questions, AreNeverCoveredByOtherWindows) {
    constexpr WindowId kOthers[] = {kChooseWnd,   kNpcEditDialogWnd, kNpcTextEditDialogWnd,
                                    kExchangeWnd, kItemStoreWnd,     kItemWnd};
    constexpr WindowId kQuestions[] = {kExchangeAcceptWnd, kJoinGuildAcceptWnd};
    for (const WindowId other : kOthers) {
        for (const bool isFirst : {true, false}) {
            SCOPED_TRACE("window " + std::to_string(other) + (isFirst ? ", then the questions" : ""));
            WindowScreen screen(CModeMgr::kGame);
            const UIFocus::ServerActionScope byServer;
            g_windowMgr.MakeWindow(kSayDialogWnd);
            if (isFirst) g_windowMgr.MakeWindow(other);
            for (const WindowId question : kQuestions) g_windowMgr.MakeWindow(question);
            if (!isFirst) g_windowMgr.MakeWindow(other);
            screen.RunFrame();
            // Collects what has to stay visible: both questions, the other window if it waits for
            // an answer too, and the control that receives typed text.
            std::vector<const UIWindow*> seen;
            for (const WindowId question : kQuestions) seen.push_back(g_windowMgr.GetWindow(question));
            if (const UIWindow* const box = g_windowMgr.GetWindow(other); box->HasTrait(kAwaitsAnswer))
                seen.push_back(box);
            if (const UIWindow* const entry = g_windowMgr.Focus().GetTypingTarget()) seen.push_back(entry);
            // Activating a window may bring it to the front, so the whole list is checked again
            // after each activation.
            for (UIWindow* const window : g_windowMgr.ListByDepth()) {
                g_windowMgr.ActivateWindow(window);
                for (const UIWindow* const one : seen)
                    EXPECT_TRUE(IsFullyVisible(*one)) << one->Id() << " below " << window->Id();
            }
        }
    }
}
