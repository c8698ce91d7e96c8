#include "windows/guild/guild_total_info_wnd.h"

#include <iterator>

#include "render/texts/msg_strings.h"
#include "session/guild/guild.h"

namespace {

enum Column { kName, kLevel, kMemberCount, kRanking };
constexpr GuildColumn kColumns[] = {{151, kTextAlliedGuildName},
                                    {82, kTextAlliedGuildLevel},
                                    {70, kTextAlliedGuildMembers},
                                    {70, kTextAlliedGuildRanking}};
constexpr GuildTable kTable{.columns = kColumns, .pitch = 19, .visibleRows = 12, .barTop = 63, .barCut = 87};
constexpr int kListOfGuilds = 5;  // as the server numbers its pages

}  // namespace

UIGuildTotalInfoWnd::UIGuildTotalInfoWnd() : UIGuildListWnd(kAllGuilds, kTable) {}

void UIGuildTotalInfoWnd::OnCreate(int width, int height) {
    UIGuildListWnd::OnCreate(width, height);
    AskForRecord();
    AskForPage(kListOfGuilds);
}

int UIGuildTotalInfoWnd::CountEntries() const { return static_cast<int>(g_guild->totalInfo.size()); }

std::string UIGuildTotalInfoWnd::GetCell(int entry, int column) const {
    const GuildTotalInfo& guild = *std::next(g_guild->totalInfo.begin(), entry);
    switch (column) {
        case kName: return guild.name;
        case kLevel: return std::to_string(guild.level);
        case kMemberCount: return FormatText("%d/%d", guild.memberCount, guild.maxMembers);
        default: return std::to_string(guild.ranking);
    }
}
