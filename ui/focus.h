// Decides which text box gets what the player types. At most one has the focus.
//
// - A text box gets the focus when the player clicks it, or when its window opens.
// - When a text box is closed, hidden or no longer used, the focus returns to the text box that had it
//   before. If there is none left, the chat's text box gets it.
// - While another window covers the text box, it keeps the focus but gets no input, because keys only go to
//   visible windows.
// - A window that the server opens doesn't take the focus while the player is typing, and doesn't cover the
//   text box. It gets the focus once the player has sent the line.
// - A question from another player moves away from the text box in which the player begins to type.
// - While a modal box is open, only the box can have the focus. Afterwards the focus goes to the window that
//   has asked for it meanwhile, or else back to the previous one.
#pragma once

#include <vector>

#include "ui/window_ref.h"

class UIEditCtrl;
namespace platform {
class Window;
}

class UIFocus {
public:
    // Returns null if nobody has the focus. The window may be covered by another one.
    UIWindow* GetHolder() const { return m_window; }
    // Returns the text box that takes what the player types now, or null if there is none or another window
    // covers it.
    UIEditCtrl* GetEntry() const;
    void Set(UIWindow* window);  // Null takes the focus away from all windows.
    // Call this when the player has finished with a text box, or with a whole window. Not needed when the
    // window is closed or hidden.
    void Release(const UIWindow* done);
    // Moves the focus to the next text box of the same window (Tab), or to the previous one with Shift.
    bool Step();
    void OnLineSent();  // Call this when the player has sent a line with Enter.

    // Returns whether the player is typing something. The text boxes of the chat and of whisper windows also
    // have the focus when nobody types, so they only count if they contain text.
    bool IsTyping() const;
    static bool IsChatInput(const UIEditCtrl& edit);

    // While an object of this class exists, windows count as opened and closed by the server, not by the
    // player.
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

    // Sets the window of the program. Its text input is switched on while a text box has the focus. May be
    // null.
    void SetMainWindow(platform::Window* window);
    void Update();                                // Call this before each event and in each frame.
    void OnWindowClosed(const UIWindow* window);  // Call this when the window and its children are closed.
    // Call this after a window with the focus was closed. Gives the focus to the text box that had it before.
    void RestorePrevious();

    bool IsServerAction() const { return m_isServerAction; }
    // Returns the text box in which the player is typing, or null.
    UIWindow* GetTypingTarget() const { return IsTyping() ? m_window : nullptr; }

    struct Suspended {
        bool wasServerAction, hadFocus;
    };
    // Takes the focus away from the other windows while a modal box is open. `Resume` gives it back.
    Suspended SuspendFor(const UIWindow* box);
    void Resume(Suspended suspended);

private:
    void UpdateTextInput();  // Switches the text input on or off, depending on who has the focus now.

    UIWindow* m_window = nullptr;
    std::vector<UIWindow*> m_before;  // The windows that had the focus before, the last one at the end.
    UIWindow* m_afterBox = nullptr;   // Gets the focus when the modal box is closed.
    UIWindow* m_afterLine = nullptr;  // Gets the focus when the player has sent the current line.
    // The text box in which the player was typing in the last frame, or null. When the player begins to type
    // in a different text box, questions that cover the new one are moved away.
    UIRef<> m_typed;
    bool m_isServerAction = false;
    platform::Window* m_mainWindow = nullptr;
};

// Returns the visible text boxes below a window, in the order of their creation.
std::vector<UIWindow*> ListFocusableControls(const UIWindow& window);
