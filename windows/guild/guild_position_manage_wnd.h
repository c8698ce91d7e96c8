// The guild's positions with their rights and what they owe the guild. The master writes them here and sends
// all changes by "OK"; others only read.
#pragma once

#include "session/guild/guild.h"
#include "windows/guild/guild_wnd.h"

class UICheckBox;
class UIEditCtrl;

class UIGuildPositionManageWnd : public UIGuildWnd, public UITableSource {
public:
    static constexpr int kIdTitle = 219, kIdTax = 220;  // of each position
    static constexpr int kRows = 11;

    UIGuildPositionManageWnd() : UIGuildWnd(kPositions) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    struct Fields {
        UICheckBox *invite, *expel;
        UIEditCtrl *title, *tax;
        int positionId = kNone;  // whose they are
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

    std::vector<GuildPositionInfo> m_positions;  // with the edits that aren't sent yet
    std::vector<Fields> m_fields;                // none before the player is the master
    UIWindow* m_okButton = nullptr;
};
