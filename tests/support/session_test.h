// A fixture that resets the session and creates a client folder for each test. The test itself implements the
// windows and the game that the session calls, and records these calls.
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "core/service.h"
#include "session/higher_layers.h"
#include "tests/support/fresh_session.h"

class SessionTest : public testing::Test, public SessionWindows, public SessionGame {
protected:
    SessionTest() {
        ResetSession();
        SetSessionWindows(this);
        SetSessionGame(this);
    }
    ~SessionTest() override {
        SetSessionWindows(nullptr);
        SetSessionGame(nullptr);
        g_serviceType = g_serverType = 0;
    }

    void RunLua(std::string_view script) { RunSessionLua(m_folder, script); }

    void AddChatLine(const std::string& text, TextColor, ChatLineKind) override { m_chat.push_back(text); }
    void ShowMessageBox(const std::string& text, const std::string&) override { m_boxes.push_back(text); }

    bool IsInGame() override { return true; }
    void ShowEmotion(int emotion) override { m_emotions.push_back(emotion); }
    void SaveShortcut(int slot) override { m_savedSlots.push_back(slot); }
    std::string GetActorName(int actorId) override { return m_names[actorId]; }
    bool IsActorInView(int actorId) override { return m_names.contains(actorId); }

    TempClientFolder m_folder;
    std::vector<std::string> m_chat, m_boxes;
    std::vector<int> m_emotions, m_savedSlots;
    // The names of the actors in view, by actor id.
    std::map<int, std::string> m_names;
};
