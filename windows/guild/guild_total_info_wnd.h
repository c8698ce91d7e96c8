// All guilds with their ranking. No tab leads here.
#pragma once

#include "windows/guild/guild_list_wnd.h"

class UIGuildTotalInfoWnd : public UIGuildListWnd {
public:
    UIGuildTotalInfoWnd();
    void OnCreate(int width, int height) override;

private:
    int CountEntries() const override;
    std::string GetCell(int entry, int column) const override;
};
