/*
 * Supplies a table with the rows of `g_guild->totalInfo`. The base class refreshes the table when
 * the guild's data change, and the table gets its contents through `CountEntries` and `GetCell`.
 */
#include "windows/guild/guild_total_info_wnd.h"

#include <iterator>

#include "render/texts/format_text.h"
#include "session/guild/guild.h"

namespace {

// In the order of `kColumns`, whose index `GetCell` receives.
enum Column { kName, kLevel, kMemberCount, kRanking };
constexpr UIColumn kColumns[] = {
    MakeGuildColumn(kTextAlliedGuildName, 8, 148), MakeGuildColumn(kTextAlliedGuildLevel, 160, 79),
    MakeGuildColumn(kTextAlliedGuildMembers, 243, 67), MakeGuildColumn(kTextAlliedGuildRanking, 314, 67)};
constexpr UITableLook kTable = MakeGuildTableLook(kColumns, 19, 12);
constexpr int kListOfGuilds = 5;  // The server's number for this page. It differs from `kAllGuilds`.

}  // namespace

void UIGuildTotalInfoWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    AddTable(*this, kTable);
    m_table->Choose(0);
    RequestGuildInfo();
    RequestPage(kListOfGuilds);
}

int UIGuildTotalInfoWnd::CountEntries() const { return static_cast<int>(g_guild->totalInfo.size()); }

UICell UIGuildTotalInfoWnd::GetCell(int entry, int column) const {
    // `std::next` walks from the beginning and doesn't check the end, so `entry` must be less than
    // `CountEntries()`.
    const GuildTotalInfo& guild = *std::next(g_guild->totalInfo.begin(), entry);
    switch (column) {
        case kName: return guild.name;
        case kLevel: return std::to_string(guild.level);
        // For example, "12/16" for 12 members out of at most 16.
        case kMemberCount: return FormatText("%d/%d", guild.memberCount, guild.maxMembers);
        default: return std::to_string(guild.ranking);
    }
}
