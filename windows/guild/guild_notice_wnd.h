// The guild's notice. The master writes it; until he sends it, it waits for him here.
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
    UIEditCtrl* AddEntry(int id, int x, int y);
    void Refresh() override;                        // the button is the master's
    std::vector<UIEditCtrl*> GetTextBoxes() const;  // the title, then the lines
    std::vector<std::string> GetTexts() const;
    void SetTexts(const std::vector<std::string>& texts);
    void ShowSavedNotice();
    std::string JoinLinesWith(const UIEditCtrl* entry, const std::string& typed) const;
    void SendNotice();

    UIEditCtrl* m_title = nullptr;
    std::array<UIEditCtrl*, 9> m_lines{};
    UIWindow* m_sendButton = nullptr;
    std::vector<std::string> m_known;  // to the server, as they stand in the entries
};
