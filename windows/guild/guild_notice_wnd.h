// The page with the guild's notice. The guild master can edit it. A text that wasn't sent is kept until the
// page is opened again.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "windows/guild/guild_wnd.h"

class UIEditCtrl;

class UIGuildNoticeWnd : public UIGuildWnd {
public:
    static constexpr int kIdSend = 221, kIdTitle = 225, kIdText = 226;

    UIGuildNoticeWnd() : UIGuildWnd(kNotice) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnDestroy() override;

private:
    UIEditCtrl* AddTextBox(int id, int x, int y);
    void Refresh() override;  // Only the guild master has the button for sending.
    // Returns the title's text box, followed by those of the lines.
    std::vector<UIEditCtrl*> GetTextBoxes() const;
    std::vector<std::string> GetTexts() const;
    void SetTexts(const std::vector<std::string>& texts);
    void ShowSavedNotice();
    std::string JoinLinesWith(const UIEditCtrl* entry, const std::string& typed) const;
    void SendNotice();

    UIEditCtrl* m_title = nullptr;
    std::array<UIEditCtrl*, 9> m_lines{};
    UIWindow* m_sendButton = nullptr;
    // What the text boxes contained when the notice was last received or sent. If their texts differ from
    // this, the player has edited the notice since then.
    std::vector<std::string> m_savedTexts;
};
