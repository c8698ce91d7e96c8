// The page with all guilds and their ranking. It has no tab, and it is always empty, because no packet
// contains this list.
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
