// The page with the members that the guild has expelled, and the reasons.
#pragma once

#include "windows/guild/guild_wnd.h"

class UIGuildBanishedMemberWnd : public UIGuildWnd, public UITableSource {
public:
    UIGuildBanishedMemberWnd() : UIGuildWnd(kExpulsions) {}
    void OnCreate(int width, int height) override;

private:
    int CountEntries() const override;
    UICell GetCell(int entry, int column) const override;
};
