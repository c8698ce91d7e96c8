// Who is in the guild. The master gives them positions, all at once by "OK"; a right click tells what else
// can be done about a member.
#pragma once

#include <array>
#include <list>
#include <map>

#include "session/guild/guild.h"
#include "windows/guild/guild_list_wnd.h"

class UIGuildMemberManageWnd : public UIGuildListWnd {
public:
    static constexpr int kIdPosition = 217;  // of each member

    UIGuildMemberManageWnd();

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnRBtnDown(int x, int y) override { SelectAt(x, y); }
    void OnRBtnUp(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnMenu(int command, int charId);
    void OnDropDown(int position, int charId);

private:
    static constexpr int kRows = 5;

    int CountEntries() const override { return static_cast<int>(m_members.size()); }
    int GetKey(int entry) const override { return m_members[entry].charId; }
    std::string GetCell(int entry, int column) const override;
    std::uint32_t GetRowColor(int entry) const override;
    void DrawEntry(int entry, int y) override;
    int GetTextRoom(int column) const override;

    void Refresh() override;
    void PlaceButtons();
    const GuildMemberInfo* Find(int charId) const;  // null: he has left
    void OpenPositions(int row);
    void SendChanges();

    std::vector<GuildMemberInfo> m_members;        // with the changes that aren't sent yet
    std::map<int, GuildPositionChange> m_changes;  // by character
    std::array<UIWindow*, kRows> m_positionButtons{};
    UIWindow* m_okButton = nullptr;
};
