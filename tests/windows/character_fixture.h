// An account with characters, and the login's windows on a screen.
#pragma once

#include <algorithm>
#include <string>

#include "core/text_utils.h"
#include "platform/settings.h"
#include "platform/window.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/client_info.h"
#include "shell/login_messages.h"
#include "tests/support/server_end.h"
#include "tests/support/ui_screen.h"
#include "ui/static_ctrl.h"
#include "windows/login/login_windows.h"

class CharacterWindows : public testing::Test {
protected:
    CharacterWindows() {
        RegisterLoginWindows();
        platform::UserSettings().RemoveKey(g_clientInfo.registryKey);
        g_session.LoadJobNames();
        g_session.m_accountId = 2000123;
        g_session.SetPlayerSex(1);
        g_characterList = {};
        g_characterList.totalSlots = 9;
        g_characterList.firstPremiumSlot = 9;
        g_characterList.lastUsableSlot = 8;
    }
    ~CharacterWindows() override {
        g_characterList = {};
        g_pendingRename = {};
        g_secondPwState = 0;
        g_secondPwEditFlag = false;
        g_serviceType = 0;
    }

    static CHARACTER_INFO& AddCharacter(int slot, const std::string& name) {
        CHARACTER_INFO& character = g_characterList.characters.emplace_back();
        character.characterId = 150000 + static_cast<std::uint32_t>(slot);
        character.slot = static_cast<std::uint8_t>(slot);
        character.head = 1;
        SetFieldText(character.name, name);
        ++g_characterList.characterCount;
        return character;
    }

    // The n-th control of that id that the player sees; null: none.
    static UIWindow* Control(int windowId, int id, int n = 0) {
        const UIWindow* window = g_windowMgr.GetWindow(windowId);
        if (window == nullptr) return nullptr;
        for (const auto& child : window->Children()) {
            const bool isSeen = child->IsShown() && child->X() >= 0 && child->Y() >= 0;
            if (child->Id() == id && isSeen && n-- == 0) return child.get();
        }
        return nullptr;
    }
    void Click(int windowId, int id, int n = 0) {
        const UIWindow* control = Control(windowId, id, n);
        ASSERT_NE(control, nullptr) << "window " << windowId << " shows no control " << id;
        screen.Click(control);
    }
    static bool ShowsText(int windowId, const std::string& text) {
        return std::ranges::any_of(g_windowMgr.GetWindow(windowId)->Children(), [&](const auto& child) {
            const auto* label = dynamic_cast<const UIStaticText*>(child.get());
            return label != nullptr && label->GetText() == text;
        });
    }
    bool WentTo(int step) const {
        return std::ranges::any_of(
            screen.posts, [&](const UIScreen::Message& m) { return m.number == kLoginGoTo && m.p1 == step; });
    }

    UIScreen screen{640, 480, CModeMgr::kLogin};
    ServerEnd server;
};
