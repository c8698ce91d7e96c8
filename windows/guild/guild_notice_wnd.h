// The guild's notice. The master writes it, and may send it once he has been through title and text.
#pragma once

#include <array>
#include <string>

#include "windows/guild/guild_wnd.h"

class UIEditCtrl;

class UIGuildNoticeWnd : public UIGuildWnd {
public:
    static constexpr int kIdSend = 221, kIdTitle = 225, kIdText = 226;

    UIGuildNoticeWnd() : UIGuildWnd(kNotice) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    UIEditCtrl* AddEntry(int id, int x, int y);
    void Refresh() override;  // the button comes and goes
    std::string TextWith(const UIEditCtrl* entry, const std::string& typed) const;
    void Send();

    UIEditCtrl* m_title = nullptr;
    std::array<UIEditCtrl*, 9> m_lines{};
    UIWindow* m_sendButton = nullptr;
    bool m_isTitleDone = false, m_isTextDone = false;
};
