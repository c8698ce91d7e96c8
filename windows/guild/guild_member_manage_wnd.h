// The page with the guild's members. The guild master can change their positions; "OK" sends all changes at
// once. A right click on a member opens a menu.
#pragma once

#include <array>
#include <list>
#include <map>

#include "session/guild/guild.h"
#include "windows/guild/guild_wnd.h"

class UIGuildMemberManageWnd : public UIGuildWnd, public UITableSource {
public:
    static constexpr int kIdPosition = 217;  // The button beside each member's position.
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
    const GuildMemberInfo* Find(int charId) const;  // Returns null if the character has left the guild.
    void OpenPositionList(int row);
    void SendChanges();

    // The members, including the new positions that aren't sent yet.
    std::vector<GuildMemberInfo> m_members;
    std::map<int, GuildPositionChange> m_changes;  // By character id.
    std::array<UIWindow*, kRows> m_positionButtons{};
    UIWindow* m_okButton = nullptr;
};
