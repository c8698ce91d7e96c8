// Whom the guild expelled, and why.
#pragma once

#include "windows/guild/guild_list_wnd.h"

class UIGuildBanishedMemberWnd : public UIGuildListWnd {
public:
    UIGuildBanishedMemberWnd();
    void OnCreate(int width, int height) override;

private:
    int CountEntries() const override;
    std::string GetCell(int entry, int column) const override;
};
