/*
 * Describes the guild's pages and the two reason windows in a table and registers them with the
 * window manager. It also registers `kGuildWnd` as an alias that stands for whichever page is
 * open. Opening the alias creates the page whose number `UIGuildWnd::StoreInfo` left in the
 * layout; finding or closing it searches the range of page ids.
 */
#include "windows/guild/guild_windows.h"

#include <algorithm>

#include "ui/layouts.h"
#include "ui/window_mgr.h"
#include "windows/guild/guild_banished_member_wnd.h"
#include "windows/guild/guild_info_manage_wnd.h"
#include "windows/guild/guild_member_manage_wnd.h"
#include "windows/guild/guild_notice_wnd.h"
#include "windows/guild/guild_position_manage_wnd.h"
#include "windows/guild/guild_reason_wnds.h"
#include "windows/guild/guild_skill_wnd.h"
#include "windows/guild/guild_total_info_wnd.h"

namespace {

// All pages share one layout, so that each page opens in the position of the previous page.
constexpr WndInfoRow kLayout{.name = "GUILDWNDINFO",
                             .x = Fixed(0),
                             .y = Fixed(34),
                             .w = 400,
                             .h = 317,
                             .sizeRule = WndInfoRow::kExactly,
                             .extras = {".TAB"},
                             .isSaved = false};

template <typename Window>
constexpr UIWindowRow MakePageRow(int id) {
    return {.id = id, .make = MakeUI<Window>, .layout = &kLayout};
}

// Unlike the pages, these windows have a fixed size and no stored layout.
template <typename Window>
constexpr UIWindowRow MakeReasonRow(int id) {
    return {.id = id,
            .make = MakeUI<Window>,
            .width = 280,
            .height = 80,
            .x = Centred(200),
            .y = Scaled(120),
            .owner = kGuildMemberManageWnd};
}

// The page ids must be consecutive and in the order of `UIGuildWnd::Page`, because `MakePage` and
// `UIGuildWnd::SelectPage` add the page's number to `kGuildInfoManageWnd`.
constexpr UIWindowRow kGuildWindows[] = {
    MakePageRow<UIGuildInfoManageWnd>(kGuildInfoManageWnd),
    MakePageRow<UIGuildMemberManageWnd>(kGuildMemberManageWnd),
    MakePageRow<UIGuildPositionManageWnd>(kGuildPositionManageWnd),
    MakePageRow<UIGuildSkillWnd>(kGuildSkillWnd),
    MakePageRow<UIGuildBanishedMemberWnd>(kGuildBanishedMemberWnd),
    MakePageRow<UIGuildNoticeWnd>(kGuildNoticeWnd),
    MakePageRow<UIGuildTotalInfoWnd>(kGuildTotalInfoWnd),
    MakeReasonRow<UIGuildLeaveReasonDescWnd>(kGuildLeaveReasonDescWnd),
    MakeReasonRow<UIGuildBanReasonDescWnd>(kGuildBanReasonDescWnd),
};

// --- The guild's window. It opens with the page that was shown last.

UIWindow* MakePage() {
    const WndInfo* layout = g_windowMgr.Layouts().Find(kLayout.name);
    // Without a stored layout, the first page opens.
    const int page = layout == nullptr ? 0 : layout->extra[0];
    // A stored 3 opens the skills. The clamp keeps an unexpected number within the pages: -1 gives
    // the first page, and 50 the last. The plus signs turn the ids into `int`, because
    // `std::clamp` needs three arguments of the same type.
    return g_windowMgr.MakeWindow(
        std::clamp(kGuildInfoManageWnd + page, +kGuildInfoManageWnd, +kGuildTotalInfoWnd));
}
UIWindow* GetPage() {
    // Every id in this range has to be a page, or another window would be taken for the guild's
    // window.
    for (int id = kGuildInfoManageWnd; id <= kGuildTotalInfoWnd; ++id) {
        if (UIWindow* page = g_windowMgr.GetWindow(id)) return page;
    }
    return nullptr;
}
bool ClosePage() {
    const UIWindow* page = GetPage();
    // Closes the page under its own id. The result is false if no page was open.
    return page != nullptr && g_windowMgr.CloseWindow(page->Id());
}

// `UIGuildWnd::SelectPage` also relies on this alias: it deletes the old page as `kGuildWnd`
// before it makes the new one.
constexpr UIWindowAlias kAliases[] = {{kGuildWnd, MakePage, GetPage, ClosePage}};

}  // namespace

void RegisterGuildWindows() {
    g_windowMgr.RegisterWindows(kGuildWindows);
    g_windowMgr.RegisterAliases(kAliases);
}
