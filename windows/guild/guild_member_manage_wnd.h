// Who is in the guild. The master gives them positions, all at once by "OK"; a right click tells what else
// can be done about a member.
#pragma once

#include <array>
#include <list>
#include <map>

#include "session/guild/guild.h"
#include "windows/guild/guild_wnd.h"

class UIGuildMemberManageWnd : public UIGuildWnd, public UITableSource {
public:
    static constexpr int kIdPosition = 217;  // of each member
    static constexpr int kRows = 5;

    UIGuildMemberManageWnd() : UIGuildWnd(kMembers) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnMenu(int command, int charId);
    void OnDropDownChosen(int position, int charId);

private:
    int CountEntries() const override { return static_cast<int>(m_members.size()); }
    int GetKey(int entry) const override { return m_members[entry].charId; }
    UICell GetCell(int entry, int column) const override;
    TextColor GetBoxColor(int entry) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int charId, int column, UIClick click) override;

    void Refresh() override;
    void PlaceButtons();
    const GuildMemberInfo* Find(int charId) const;  // null: he has left
    void OpenPositionList(int row);
    void SendChanges();

    std::vector<GuildMemberInfo> m_members;        // with the changes that aren't sent yet
    std::map<int, GuildPositionChange> m_changes;  // by character
    std::array<UIWindow*, kRows> m_positionButtons{};
    UIWindow* m_okButton = nullptr;
};
