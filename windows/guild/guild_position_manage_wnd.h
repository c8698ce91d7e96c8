// The page with the positions in the guild: their titles, their rights, and the share of experience that goes
// to the guild. The guild master can edit them; "OK" sends all changes at once. Other members can only read
// them.
#pragma once

#include "session/guild/guild.h"
#include "windows/guild/guild_wnd.h"

class UICheckBox;
class UIEditCtrl;

class UIGuildPositionManageWnd : public UIGuildWnd, public UITableSource {
public:
    static constexpr int kIdTitle = 219, kIdTax = 220;  // The text boxes of each position.
    static constexpr int kRows = 11;

    UIGuildPositionManageWnd() : UIGuildWnd(kPositions) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    struct Fields {
        UICheckBox *invite, *expel;
        UIEditCtrl *title, *tax;
        int positionId = kNone;  // The position that the row shows.
    };

    int CountEntries() const override { return static_cast<int>(m_positions.size()); }
    int GetKey(int entry) const override { return m_positions[entry].positionId; }
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;

    void AddFields();
    void EndEditingOfMovedRows();
    void ShowFields();
    void Refresh() override;
    void StoreEdit(const UIWindow* field);
    void SendEdits();

    // The positions, including the changes that aren't sent yet.
    std::vector<GuildPositionInfo> m_positions;
    // The controls for editing, one element for each visible row. They are created as soon as the client
    // knows that the player is the guild master.
    std::vector<Fields> m_fields;
    UIWindow* m_okButton = nullptr;
};
