// Who takes what is typed: one entry has the focus, or none.
//
// - A press on an entry gives it the focus, and so does a window that opens with one.
// - Who is done with it, is closed or is hidden gives it back to the entry that had it before, at last to the
//   chat's line.
// - While another window covers it, the entry keeps the focus but gets nothing: keys go to windows in sight.
// - What the server opens takes the focus from nobody who types, and covers no entry in which he does. It has
//   the focus once he has sent his line.
// - Another player's question steps off the entry in which he begins to type.
// - While a modal box is up, only the box can have it. After that it goes to whoever has asked for it since,
//   or to the one that had it before.
#pragma once

#include <vector>

#include "ui/window_ref.h"

class UIEditCtrl;
namespace platform {
class Window;
}

class UIFocus {
public:
    UIWindow* GetHolder() const { return m_window; }  // also while something covers it; null: nobody
    UIEditCtrl* GetEntry() const;                     // that takes what is typed now; null: none, or covered
    void Set(UIWindow* window);                       // null: nobody
    // The player is done with an entry, or with all of a window. What closes or hides does so by itself.
    void Release(const UIWindow* done);
    bool Step();        // Tab: to the next entry of the same window
    void OnLineSent();  // by Enter

    // The lines of the chat and of talks have the focus while nobody types: an empty one counts for nothing.
    bool IsTyping() const;
    static bool IsChatInput(const UIEditCtrl& edit);

    // What happens while one of these lives is the server's doing.
    class ServerActionScope {
    public:
        ServerActionScope();
        ~ServerActionScope();
        ServerActionScope(const ServerActionScope&) = delete;
        ServerActionScope& operator=(const ServerActionScope&) = delete;

    private:
        bool m_before;
    };

    // --- For the window manager
    // The program's window: its text input is on while an entry has the focus. Null: there is none.
    void SetMainWindow(platform::Window* window);
    void Update();                                // before each event and each frame
    void OnWindowClosed(const UIWindow* window);  // it and what it holds are closed
    void RestorePrevious();                       // after that: in place of one that was closed

    bool IsServerAction() const { return m_isServerAction; }
    UIWindow* GetTypingTarget() const {
        return IsTyping() ? m_window : nullptr;
    }  // the entry in which he types

    struct Suspended {
        bool wasServerAction, hadFocus;
    };
    Suspended SuspendFor(const UIWindow* box);  // a modal one, while it is up
    void Resume(Suspended suspended);

private:
    void UpdateTextInput();  // for the window that has got the focus, or for none

    UIWindow* m_window = nullptr;
    std::vector<UIWindow*> m_before;  // had it before, the last one at the end
    UIWindow* m_afterBox = nullptr;   // gets it after the modal box
    UIWindow* m_afterLine = nullptr;  // gets it after the line that he types
    UIRef<> m_typed;                  // no question hides this one
    bool m_isServerAction = false;
    platform::Window* m_mainWindow = nullptr;
};

// The entries below a window that are shown, in the order of their creation.
std::vector<UIWindow*> ListFocusableControls(const UIWindow& window);
