// The page with the guild's members. The guild master can change each member's position in the guild; "OK"
// sends all changes at once. A right click on a member opens a menu.
#pragma once

#include <array>
#include <map>

#include "session/guild/guild.h"
#include "windows/guild/guild_wnd.h"

class UIGuildMemberManageWnd : public UIGuildWnd, public UITableSource {
public:
    static constexpr int kIdPosition = 217;  // The button that lists the guild's positions for a member.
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

    // The guild's members. Those in `m_changes` already have their new positions here.
    std::vector<GuildMemberInfo> m_members;
    // The new positions in the guild that aren't sent to the server yet, by character id.
    std::map<int, GuildPositionChange> m_changes;
    std::array<UIWindow*, kRows> m_positionButtons{};
    UIWindow* m_okButton = nullptr;
};
