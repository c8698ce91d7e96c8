// The chat of the player: hands lines to the chat window and to his talks, and keeps what outlives their
// windows.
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
    void SayShortcut(int number) override;

    void Open() override;
    void CycleSize() override;
    void ResetLayout() override { m_place = {}; }
    void ForEachSetting(const std::function<void(const std::string& name, int& value)>& move) override;

    void ShowWaitingLines();  // which came while there was no chat window

    // The chat window's place, size and state; a negative x or y: none is saved.
    struct Place {
        int x = -1, y = -1;
        int height = 96;
        bool isShown = true;
        int level = 1;
    };
    Place m_place;
    bool m_isInputShown = false;
    bool m_showsSubChat1 = false, m_showsSubChat2 = false;  // windows 130 and 131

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

bool CanShowChat();  // a playback shows the chat only where the recording holds it
