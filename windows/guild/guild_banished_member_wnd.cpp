/*
 * Fills a two-column table with names and reasons straight from g_guild, so the table shows
 * whatever the guild data holds when it asks for a cell.
 */
#include "windows/guild/guild_banished_member_wnd.h"

#include <iterator>

#include "session/guild/guild.h"

namespace {

enum Column { kName, kReason };
constexpr UIColumn kColumns[] = {MakeGuildColumn(kTextName, 8, 79),
                                 MakeGuildColumn(kTextReasonOfExpulsion, 91, 289)};
constexpr UITableLook kTable = MakeGuildTableLook(kColumns, 19, 11);

}  // namespace

void UIGuildBanishedMemberWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    AddTable(*this, kTable);
    m_table->Choose(0);
    RequestGuildInfo();
    RequestPage(kExpulsions);
}

int UIGuildBanishedMemberWnd::CountEntries() const { return static_cast<int>(g_guild->expulsions.size()); }

UICell UIGuildBanishedMemberWnd::GetCell(int entry, int column) const {
    // Steps from the first expulsion to the requested one, so entry must be less than
    // CountEntries.
    const GuildExpulsionInfo& expulsion = *std::next(g_guild->expulsions.begin(), entry);
    return column == kName ? expulsion.name : expulsion.reason;
}
