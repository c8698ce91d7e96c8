/*
 * Keeps a scrollable list of inventory items and reports through Ask which one the player picked,
 * or that none was. SetChoices builds the rows by calling the overridable Clear and AddEntry, so a
 * derived window can keep other data as long as CountRows agrees with it. Clicks and the scroll
 * bar only change m_selected and m_firstRow; OnCommand ends the dialogue with Choose or Decline
 * and closes the window. A recording stores the rows as a packet of ids, and Restore feeds them
 * through SetChoices again.
 */
#include "windows/crafting/item_identify_wnd.h"

#include "core/tagged_record.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kRows = 4, kRowHeight = 32, kTop = 34;  // `kRows` is the number of visible rows.
constexpr int kScrollBarRoom = 14;
// Recordings contain the list as a packet, in the format in which the server sends it. The tag of this packet
// in the recording is `beginTag` (see `BuildState`) plus this number.
constexpr std::uint16_t kPacketTag = 3;

}  // namespace

void UIItemIdentifyWnd::OnCreate(int width, int height) {
    m_scrollBar = NewChild<UIScrollBar>(width - 15, kTop, UIScrollBar::kThickness, height - 55);
    AddOkAndCancel(92);
    UpdateScrollBar();
}

// --- Rows

void UIItemIdentifyWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferItems, this, &UIItemIdentifyWnd::SetChoices);
}

// Resets the selection and the scroll position first, because both are indexes into the rows that
// are about to be replaced.
void UIItemIdentifyWnd::SetChoices(const std::vector<int>& ids) {
    m_selected = -1;
    m_firstRow = 0;
    Clear();
    for (const int id : ids) AddEntry(id);
    UpdateScrollBar();
}

// Stores a copy of the item, and skips an index that the inventory doesn't know, so there can be
// fewer rows than ids.
void UIItemIdentifyWnd::AddEntry(int itemIndex) {
    if (const ItemInfo* item = g_session.m_inventory.Find(itemIndex)) m_items.push_back(*item);
}

void UIItemIdentifyWnd::Clear() { m_items.clear(); }

void UIItemIdentifyWnd::UpdateScrollBar() {
    m_scrollBar->SetRows(m_firstRow, kRows, CountRows());
    Invalidate();
}

// Measures the move after UpdateScrollBar, so that a correction of m_firstRow by the scroll bar
// counts in the result.
int UIItemIdentifyWnd::ScrollBy(int rows) {
    const int before = m_firstRow;
    m_firstRow += rows;
    UpdateScrollBar();
    return m_firstRow - before;
}

int UIItemIdentifyWnd::GetRowAt(int x, int y) const {
    if (x <= 3 || x > m_width - kScrollBarRoom || y < kTop || y >= kTop + kRows * kRowHeight) return -1;
    // With m_firstRow = 2, a click at y = 100 gives 2 + (100 - 34) / 32 = 4, which is a row only
    // if the list has at least five.
    const int row = m_firstRow + (y - kTop) / kRowHeight;
    return row < CountRows() ? row : -1;
}

// --- Mouse input

void UIItemIdentifyWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) return UIFrameWnd::OnLBtnDown(x, y);
    if (GetReplayMgr().IsInPlayback()) return;
    // A click beside the rows stores -1, after which OK does nothing.
    m_selected = GetRowAt(x, y);
    Invalidate();
}

void UIItemIdentifyWnd::OnLBtnDblClk(int x, int y) {
    if (GetRowAt(x, y) >= 0) OnCommand({kIdOk});
}

void UIItemIdentifyWnd::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, kRows)); }

int UIItemIdentifyWnd::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(kRows - 1)); }

// --- Answer

void UIItemIdentifyWnd::OnCommand(const UICommand& command) {
    if (GetReplayMgr().IsInPlayback()) m_selected = command.recorded[0];
    // Saved before the checks below, so a recording also contains presses that have no effect.
    SaveButtonEventToReplay(command.id, command.value, m_selected, m_selected);
    if (command.id != kIdOk && command.id != kIdCancel) return;
    if (command.id == kIdOk && (m_selected < 0 || m_selected >= CountRows())) return;
    if (command.id == kIdOk)
        Choose(m_selected);
    else
        Decline();
    g_windowMgr.DeleteWindow(Id());
}

bool UIItemIdentifyWnd::IsStillHeld(const ItemInfo& item) {
    return g_session.m_inventory.Find(item.itemIndex, item.itemName) != nullptr;
}

void UIItemIdentifyWnd::Choose(int row) {
    const ItemInfo& item = m_items[row];
    if (!IsStillHeld(item)) return Decline();
    Ask(kModeIdentifyItem, item.itemIndex);
}

void UIItemIdentifyWnd::Decline() { Ask(kModeIdentifyItem, -1); }

// --- Drawing

std::string UIItemIdentifyWnd::GetTitle() const { return MsgStr(kTextIdentifyItems); }

void UIItemIdentifyWnd::OnDraw() {
    DrawBackground(DrawTitleBar(m_hasIcon, GetTitle()));
    DrawButtonBar(2);
    for (int i = 0; i < kRows && m_firstRow + i < CountRows(); ++i) {
        const int row = m_firstRow + i, y = kTop + i * kRowHeight;
        if (row == m_selected) FillBox(5, y - 3, m_width - 24, 30, GetSelectionColor());
        DrawRow(row, y);
    }
}

void UIItemIdentifyWnd::DrawRow(int row, int y) {
    constexpr int kNameLeft = 40;
    DrawItemInfoIcon(8, y, m_items[row]);
    DrawItemNameInWidth(kNameLeft, y + 6, m_width - kNameLeft - 20, m_items[row]);
}

// --- Recordings

std::vector<std::uint8_t> UIItemIdentifyWnd::GetReplayData() { return BuildState(kBegin, kTellUnidentified); }

std::vector<std::uint8_t> UIItemIdentifyWnd::BuildState(std::uint16_t beginTag, PacketId packetId) const {
    // The second number is the packet's length in bytes: three items give 4 + 2 * 3 = 10, which is
    // five 16-bit numbers.
    std::vector<std::uint16_t> packet{packetId, static_cast<std::uint16_t>(4 + 2 * m_items.size())};
    for (const ItemInfo& item : m_items) packet.push_back(static_cast<std::uint16_t>(item.itemIndex));
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, beginTag);
    AppendTaggedRecord(list, beginTag + kPacketTag,
                       {reinterpret_cast<const std::uint8_t*>(packet.data()), 2 * packet.size()});
    AppendTaggedRecord(list, beginTag + 1);
    return list;
}

void UIItemIdentifyWnd::Restore(std::span<const std::uint8_t> state, std::uint16_t beginTag) {
    ReadTaggedList(state, beginTag, [&](const TaggedRecord& record) {
        if (record.tag != beginTag + kPacketTag) return;
        std::vector<int> ids;
        ByteReader in(record.payload);
        // Skips the packet id and the length, as the size of the record already limits the loop.
        in.Skip(4);
        while (in.BytesLeft() >= 2) ids.push_back(in.U16());
        SetChoices(ids);
    });
}
