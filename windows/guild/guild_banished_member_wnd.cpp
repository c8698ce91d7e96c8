#include "windows/guild/guild_banished_member_wnd.h"

#include <iterator>

#include "session/guild/guild.h"

namespace {

enum Column { kName, kReason };
constexpr GuildColumn kColumns[] = {{82, kTextName}, {292, kTextReasonOfExpulsion}};
constexpr GuildTable kTable{.columns = kColumns, .pitch = 19, .visibleRows = 11, .barTop = 63, .barCut = 87};

}  // namespace

UIGuildBanishedMemberWnd::UIGuildBanishedMemberWnd() : UIGuildListWnd(kExpulsions, kTable) {}

void UIGuildBanishedMemberWnd::OnCreate(int width, int height) {
    UIGuildListWnd::OnCreate(width, height);
    AskForRecord();
    AskForPage(kExpulsions);
}

int UIGuildBanishedMemberWnd::CountEntries() const { return static_cast<int>(g_guild->expulsions.size()); }

std::string UIGuildBanishedMemberWnd::GetCell(int entry, int column) const {
    const GuildExpulsionInfo& expulsion = *std::next(g_guild->expulsions.begin(), entry);
    return column == kName ? expulsion.name : expulsion.reason;
}
