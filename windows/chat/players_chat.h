// The implementation of `Chat`. It passes lines to the chat window and to the whisper windows, and keeps the
// state that has to remain when these windows are closed.
#pragma once

#include <deque>

#include "ui/chat.h"

class PlayersChat : public Chat {
public:
    void AddLine(const std::string& text, TextColor color, ChatLineKind kind,
                 const std::string& speaker) override;
    void ShowLines() override;
    void SaveLogs() override;

    void OpenWhisperWindow(const std::string& partner, const std::string& note) override;
    bool AddToWhisperWindow(const std::string& partner, const std::string& line, bool isOwn) override;
    void AddWhisperTarget(const std::string& name) override;
    void SetWhisperTarget(const std::string& name) override;

    void TakeFocus() override;
    void ToggleInput() override;
    bool HideFocusedInput() override;
    void SubmitShortcutText(int number) override;

    void Open() override;
    void CycleSize() override;
    void ResetLayout() override { m_place = {}; }
    void ForEachSetting(const std::function<void(const std::string& name, int& value)>& move) override;

    void ShowWaitingLines();  // Shows the lines that arrived while there was no chat window.

    // The saved position, size and state of the chat window. If x is -1, no position is saved. If y is -1,
    // the window is at the lower edge of the screen.
    struct Place {
        int x = -1, y = -1;
        int height = 96;
        bool isShown = true;
        int level = 1;
    };
    Place m_place;
    bool m_isInputShown = false;
    // Whether the two buttons of `UISubChatMiniWnd` are pressed. This is drawn and saved, but has no other
    // effect.
    bool m_showsSubChat1 = false, m_showsSubChat2 = false;

private:
    struct Line {
        std::string text;
        TextColor color;
        ChatLineKind kind;
        std::string speaker;
    };
    std::deque<Line> m_waitingLines;
};

extern PlayersChat g_playersChat;

// Returns false while a recording without the chat is played, and while the initial state of any recording is
// restored.
bool CanShowChat();
