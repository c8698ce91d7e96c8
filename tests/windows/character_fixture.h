// A fixture for the windows of the login, with functions that add characters to the account.
#pragma once

#include <algorithm>
#include <string>

#include "core/text_utils.h"
#include "platform/window.h"
#include "session/character/job_names.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/login_messages.h"
#include "tests/support/test_server.h"
#include "tests/windows/window_fixture.h"
#include "ui/controls/static_ctrl.h"

class CharacterWindows : public LoginWindows {
protected:
    CharacterWindows() {
        LoadSpriteNames();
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
        g_secondPwState = SecondPasswordState::Checked;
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

    static bool ShowsText(int windowId, const std::string& text) {
        return std::ranges::any_of(g_windowMgr.GetWindow(windowId)->Children(), [&](const auto& child) {
            const auto* label = dynamic_cast<const UIStaticText*>(child.get());
            return label != nullptr && label->GetText() == text;
        });
    }
    bool HasGoneTo(LoginStep step) const {
        const auto* last = screen.FindLastRequest(kLoginGoTo);
        return last != nullptr && std::get<0>(*last) == step;
    }

    TestServer server;
};
