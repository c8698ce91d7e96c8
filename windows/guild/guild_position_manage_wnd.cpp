/*
 * Lists the guild's positions in a table and, for the guild master, lays a set of editing controls
 * over each visible row. `Refresh` copies the positions from `g_guild` and puts the unsent drafts
 * on top; `ShowFields` then places and fills the controls. A change in a control arrives in
 * `OnCommand` and goes through `StoreEdit` into `positionDrafts`, under the position's number.
 * `SendEdits` empties the drafts and sends them. The drafts belong to `g_guild`, not to this
 * window.
 */
#include "windows/guild/guild_position_manage_wnd.h"

#include <algorithm>
#include <cstdlib>
#include <ranges>
#include <utility>

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "shell/mode_mgr.h"
#include "shell/packet_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// The order must match `kColumns`, because `GetCell` receives the index of a column in that array.
enum Column { kRanking, kTitle, kInvite, kExpel, kTax };
constexpr UIColumn kColumns[] = {
    MakeGuildColumn(kTextRank, 8, 47), MakeGuildColumn(kTextPositionTitle, 59, 139),
    MakeGuildColumn(kTextMayInvite, 202, 57), MakeGuildColumn(kTextMayPunish, 263, 57),
    MakeGuildColumn(kTextTaxPercent, 324, 57)};
constexpr UITableLook kTable = MakeGuildTableLook(kColumns, 19, UIGuildPositionManageWnd::kRows);
// These repeat the x values in `kColumns`. The controls and the bitmaps use them, so a column that
// moves must be changed in both places.
constexpr int kTitleX = 59, kInviteX = 202, kExpelX = 263, kTaxX = 324;

constexpr char kChecked[] = "유저인터페이스\\checkbox_1.bmp", kUnchecked[] = "유저인터페이스\\checkbox_0.bmp";

// Does nothing while the player is typing in the text box.
void ShowText(UIEditCtrl& entry, const std::string& text) {
    // `StoreEdit` may add a charset code to the title, which the text in the box lacks. Comparing
    // the decoded texts keeps such a difference from replacing the text.
    if (!entry.HasFocus() && DecodeCharsetCodes(entry.GetText()) != DecodeCharsetCodes(text))
        entry.SetText(text);
}

}  // namespace

void UIGuildPositionManageWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    AddTable(*this, kTable, 0, 247);
    m_table->Choose(0);
    RequestGuildInfo();
    g_guild.Edit().positionsOpened = true;
    RequestPage(kPositions);
    // The position doesn't matter here, because `ShowFields` moves the button through
    // `ShowOkButton`, and hides it unless the player is the guild master.
    m_okButton = AddBitmapButton(this, kIdOk, 0, 0, "유저인터페이스\\btn_ok");
}

void UIGuildPositionManageWnd::Refresh() {
    m_positions.assign(g_guild->positions.begin(), g_guild->positions.end());
    for (GuildPositionInfo& position : m_positions) {
        // A draft replaces the whole position, so the player's unsent changes survive when new
        // data arrive from the server.
        const auto edit = g_guild->positionDrafts.find(position.positionId);
        if (edit != g_guild->positionDrafts.end()) position = edit->second;
    }
    if (g_guild->isMaster && m_fields.empty()) AddFields();
    // The base class refreshes the table, which reads `m_positions`. So this comes after the list
    // was rebuilt, and before `ShowFields` asks the table which entry is in which row.
    UIGuildWnd::Refresh();
    ShowFields();
}

// --- The controls for editing

void UIGuildPositionManageWnd::AddFields() {
    const auto addBox = [this] {
        auto* box = NewChild<UICheckBox>(0, 0, 11, 11);
        box->SetBitmaps(kChecked, kUnchecked);
        return box;
    };
    const auto addEntry = [this](int id, int width) {
        auto* entry = NewChild<UIEditCtrlVarId>(0, 0, width, 16);
        entry->SetId(id);
        entry->SetBackColor(Rgb(242, 242, 242));
        return entry;
    };
    for (int row = 0; row < kRows; ++row) {
        // `positionId` stays `kNone` until `ShowFields` assigns a position to the row.
        m_fields.push_back({addBox(), addBox(), addEntry(kIdTitle, 138), addEntry(kIdTax, 26)});
        m_fields.back().title->SetMaxLength(kNameBytes - 1, AddCharsetCodeIfNeeded);
        // Two characters allow at most 99 percent.
        m_fields.back().tax->SetMaxLength(2);
        m_fields.back().tax->EnableAmountMode();
    }
}

// When the list moves while the player is typing, the text box is reused for a different position in the
// guild. This function takes the focus away before that, so that the typed text is stored for the old
// position.
void UIGuildPositionManageWnd::EndEditingOfMovedRows() {
    for (int row = 0; row < std::ssize(m_fields); ++row) {
        const Fields& fields = m_fields[row];
        const int entry = m_table->GetEntryInRow(row);
        // `kNone` is tested first, because `GetKey` would use it as an index. Example: a row
        // showed position 3, and after scrolling it contains position 4. The numbers differ, so
        // the row has moved.
        const bool hasMoved = entry == kNone || GetKey(entry) != fields.positionId;
        if (hasMoved && (fields.title->HasFocus() || fields.tax->HasFocus()))
            g_windowMgr.Focus().Release(this);
    }
}

void UIGuildPositionManageWnd::ShowFields() {
    // This must run before the loop overwrites `positionId`, by which `StoreEdit` finds the
    // position that the typed text belongs to.
    EndEditingOfMovedRows();
    const bool isMaster = g_guild->isMaster;
    for (int row = 0; row < std::ssize(m_fields); ++row) {
        Fields& fields = m_fields[row];
        const int entry = m_table->GetEntryInRow(row), y = GetRowTop(row);
        // With 3 positions, the rows 3 to 10 have no entry, and their controls are hidden.
        const bool isShown = isMaster && entry >= 0;
        MoveAndShow(fields.invite, isShown, kInviteX, y + 3);
        MoveAndShow(fields.expel, isShown, kExpelX, y + 3);
        MoveAndShow(fields.title, isShown, kTitleX, y + 1);
        MoveAndShow(fields.tax, isShown, kTaxX, y + 1);
        if (!isShown) continue;
        const GuildPositionInfo& position = m_positions[entry];
        fields.positionId = position.positionId;
        fields.invite->SetCheckState(position.mayInvite);
        fields.expel->SetCheckState(position.mayExpel);
        ShowText(*fields.title, position.title);
        ShowText(*fields.tax, std::to_string(position.expTax));
    }
    ShowOkButton(m_okButton, isMaster);
}

void UIGuildPositionManageWnd::StoreEdit(const UIWindow* field) {
    const auto row = std::ranges::find_if(m_fields, [field](const Fields& fields) {
        return field == fields.invite || field == fields.expel || field == fields.title ||
               field == fields.tax;
    });
    if (row == m_fields.end()) return;
    // The search uses the stored number and not the row, because the table may have scrolled in
    // the meantime. If the position is no longer in the list, the change is dropped.
    const auto position = std::ranges::find(m_positions, row->positionId, &GuildPositionInfo::positionId);
    if (position == m_positions.end()) return;
    GuildPositionInfo edited = *position;
    if (field == row->invite) edited.mayInvite = row->invite->IsChecked();
    if (field == row->expel) edited.mayExpel = row->expel->IsChecked();
    if (field == row->title) edited.title = AddCharsetCodeIfNeeded(row->title->GetText());
    // An empty text box counts as 0 percent.
    if (field == row->tax) edited.expTax = std::atoi(row->tax->GetText().c_str());
    // Without this check, leaving a text box unchanged would create a draft, and "OK" would send
    // it.
    if (edited == *position) return;
    *position = g_guild.Edit().positionDrafts[row->positionId] = edited;
    Invalidate();
}

void UIGuildPositionManageWnd::SendEdits() {
    if (g_guild->positionDrafts.empty()) return;
    // `std::exchange` leaves an empty map behind, so the `Refresh` below finds no drafts. The view
    // owns the map that was moved out, which keeps its iterators valid.
    const auto edits = std::views::values(std::exchange(g_guild.Edit().positionDrafts, {}));
    Ask(kModeSendPositions, {edits.begin(), edits.end()});
    Refresh();  // Show the old values until the server confirms the changes.
}

// --- Drawing

UICell UIGuildPositionManageWnd::GetCell(int entry, int column) const {
    const GuildPositionInfo& position = m_positions[entry];
    const bool isMaster = g_guild->isMaster;
    if (column == kRanking) return std::to_string(position.ranking);
    if (column == kTitle && !isMaster) return position.title;
    if (column == kTax && !isMaster) return FormatText("%d %%", position.expTax);
    // The guild master's titles and taxes are in text boxes over the table. The two rights have no
    // text for anybody: they are check boxes or bitmaps.
    return {};
}

void UIGuildPositionManageWnd::DrawEntry(UITable& table, int entry, int y) {
    // The text box for the tax is 26 wide and ends at x = 350, so the sign at 354 stands just
    // behind it.
    if (g_guild->isMaster) return table.DrawString(kTaxX + 30, y + 2, "%");
    const GuildPositionInfo& position = m_positions[entry];
    table.DrawBitmap(kInviteX, y + 3, position.mayInvite ? kChecked : kUnchecked);
    table.DrawBitmap(kExpelX, y + 3, position.mayExpel ? kChecked : kUnchecked);
}

void UIGuildPositionManageWnd::OnDraw() {
    // The table can scroll without a call to this class, for example through the base's `OnWheel`.
    // So the controls are matched to the rows again before each drawing.
    ShowFields();
    UIGuildWnd::OnDraw();
}

void UIGuildPositionManageWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) {
        // Ends the editing, so that the text that the player has just typed is sent, too.
        g_windowMgr.Focus().Release(this);
        SendEdits();
    } else if (command.id == kIdCheckBox || command.id == kIdTitle || command.id == kIdTax) {
        StoreEdit(command.control);
    } else {
        UIGuildWnd::OnCommand(command);
    }
}
