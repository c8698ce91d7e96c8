// All guilds with their ranking. No tab leads here.
#pragma once

#include "windows/guild/guild_wnd.h"

class UIGuildTotalInfoWnd : public UIGuildWnd, public UITableSource {
public:
    UIGuildTotalInfoWnd() : UIGuildWnd(kAllGuilds) {}
    void OnCreate(int width, int height) override;

private:
    int CountEntries() const override;
    UICell GetCell(int entry, int column) const override;
};
