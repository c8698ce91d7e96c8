// The page with the guild's notice. The guild master can edit it. If the master closes the page without
// sending the changes, they appear again when the page is next opened.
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
    // Shows a notice that has arrived. Also shows the send button if the player is the guild master, and
    // hides it otherwise.
    void Refresh() override;
    // Returns the title's text box, followed by those of the lines.
    std::vector<UIEditCtrl*> GetTextBoxes() const;
    std::vector<std::string> GetTexts() const;
    void SetTexts(const std::vector<std::string>& texts);
    void ShowSavedNotice();
    std::string JoinLinesReplacing(const UIEditCtrl* entry, const std::string& typed) const;
    void SendNotice();

    UIEditCtrl* m_title = nullptr;
    std::array<UIEditCtrl*, 9> m_lines{};
    UIWindow* m_sendButton = nullptr;
    // What the text boxes contained when the notice was last received or sent. If their texts differ from
    // this, the player has edited the notice since then.
    std::vector<std::string> m_savedTexts;
};
