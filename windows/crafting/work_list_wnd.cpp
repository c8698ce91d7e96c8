/*
 * Shows entries as lines of text and answers OK or cancel through Choose or Decline, which can
 * send a request or open a further window. The base class owns the entries, the list box, the
 * command handling and the framing of recordings; each derived class supplies the reaction to an
 * offer, the meaning of Choose and Decline, and its own byte layout. Offers and restored
 * recordings both go through Add, which keeps entry and line numbers equal, so the selected line
 * can serve as an index into m_entries.
 */
#include "windows/crafting/work_list_wnd.h"

#include <algorithm>

#include "core/tagged_record.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/list_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/crafting/make_target_wnd.h"

namespace {

// Copies the values in the machine's own byte order. All values need the same type, and its size
// sets the layout: two 16-bit numbers give 4 bytes.
template <typename T>
std::vector<std::uint8_t> ToBytes(std::initializer_list<T> values) {
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(values.begin());
    return {bytes, bytes + values.size() * sizeof(T)};
}

// Returns the full name if the item is in the inventory, because similar items differ by refinement, cards
// and maker.
std::string GetName(const RepairEntry& entry) {
    const ItemInfo* const held = g_session.m_inventory.Find(entry.itemIndex);
    // The index alone isn't enough, since another item may have it by now; then the name is built
    // from the id alone.
    if (held != nullptr && held->GetItemId() == entry.itemId) return held->GetItemFullName();
    ItemInfo item;
    item.SetItemId(entry.itemId);
    item.identified = true;
    return item.GetItemFullName();
}

}  // namespace

void UIWorkListWnd::OnCreate(int width, int height) {
    m_list = NewChild<UIListBox>(12, 22, width - 24, height - 55);
    m_list->SetBackColor(Rgb(240, 240, 240));
    m_list->SetId(kIdOk);  // So a double click on a line has the same effect as OK.
    AddOkAndCancel(91);
}

void UIWorkListWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(m_title)));
    DrawButtonBar(2);
}

void UIWorkListWnd::Add(const RepairEntry& entry) {
    m_entries.push_back(entry);
    m_list->AddItem(GetName(entry));
}

// Updates the names, because the server may send a maker's name later.
void UIWorkListWnd::OnProcess() {
    for (int line = 0; line < std::ssize(m_entries); ++line) m_list->SetItem(line, GetName(m_entries[line]));
}

void UIWorkListWnd::OnCommand(const UICommand& command) {
    if (GetReplayMgr().IsInPlayback()) m_list->SetCurSel(command.recorded[1]);
    SaveButtonEventToReplay(command.id, command.value, command.recorded[0], m_list->GetCurSel());
    if (command.id != kIdOk && command.id != kIdCancel) return;
    const int line = m_list->GetCurSel();
    // OK on an empty list isn't a choice, so it skips the range check and declines. With three
    // entries, OK at line -1 or 3 leaves the window open.
    const bool isChosen = command.id == kIdOk && !IsEmpty();
    if (isChosen && (line < 0 || line >= std::ssize(m_entries))) return;
    if (isChosen)
        Choose(m_entries[line]);
    else
        Decline();
    g_windowMgr.DeleteWindow(Id());
}

std::vector<std::uint8_t> UIWorkListWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    // For the repair list, m_entryTag is 22152: the record 22150 opens the list, each entry has
    // 22152, and 22151 closes it.
    AppendTaggedRecord(list, m_entryTag - 2);
    for (const RepairEntry& entry : m_entries) AppendTaggedRecord(list, m_entryTag, EncodeForReplay(entry));
    AppendTaggedRecord(list, m_entryTag - 1);
    return list;
}

void UIWorkListWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    ReadTaggedList(state, m_entryTag - 2, [this](const TaggedRecord& record) {
        if (record.tag == m_entryTag) Restore(record.payload);
    });
}

// --- UIItemRepairWnd

void UIItemRepairWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferRepairs, [this](const std::vector<RepairEntry>& entries) {
        for (const RepairEntry& entry : entries) Add(entry);
    });
}

void UIItemRepairWnd::Choose(const RepairEntry& entry) { Ask(kModeRepairItem, entry); }
void UIItemRepairWnd::Decline() { Ask(kModeRepairItem, std::nullopt); }

std::vector<std::uint8_t> UIItemRepairWnd::EncodeForReplay(const RepairEntry& entry) const {
    const auto ids =
        ToBytes({static_cast<std::uint16_t>(entry.itemIndex), static_cast<std::uint16_t>(entry.itemId)});
    std::vector<std::uint8_t> bytes(ids.size() + entry.rest.size());
    // The inner copy runs first and returns the position behind the ids, byte 4, where the
    // remaining bytes begin.
    std::ranges::copy(entry.rest, std::ranges::copy(ids, bytes.begin()).out);
    return bytes;
}

void UIItemRepairWnd::Restore(std::span<const std::uint8_t> recorded) {
    ByteReader in(recorded);
    // Braces evaluate their elements from left to right, so the index is read before the id, as
    // EncodeForReplay wrote them.
    RepairEntry entry{in.U16(), in.U16()};
    if (in.Copy(entry.rest.data(), entry.rest.size())) Add(entry);
}

// --- UIWeaponRefineWnd

void UIWeaponRefineWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferRefining, [this](const std::vector<RepairEntry>& entries) {
        for (const RepairEntry& entry : entries) Add(entry);
    });
}

// Declines if the chosen item has left the inventory and another item has got its index.
void UIWeaponRefineWnd::Choose(const RepairEntry& entry) {
    // Only a different item at this index declines. If the lookup finds nothing, the request is
    // still sent.
    const ItemInfo* const held = g_session.m_inventory.Find(entry.itemIndex);
    if (held != nullptr && held->GetItemId() != entry.itemId) return Decline();
    Ask(kModeRefineItem, entry.itemIndex);
}
void UIWeaponRefineWnd::Decline() { Ask(kModeRefineItem, -1); }

std::vector<std::uint8_t> UIWeaponRefineWnd::EncodeForReplay(const RepairEntry& entry) const {
    // Here the id comes before the index, and neither is shortened to 16 bits, unlike in the
    // repair list. Restore must read them in the same order.
    return ToBytes({entry.itemId, entry.itemIndex});
}

void UIWeaponRefineWnd::Restore(std::span<const std::uint8_t> recorded) {
    ByteReader in(recorded);
    RepairEntry entry{};
    entry.itemId = in.I32();
    entry.itemIndex = in.I32();
    if (in.Ok()) Add(entry);
}

// --- UIMakeTargetListWnd

void UIMakeTargetListWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferProducts, [this](const std::vector<int>& itemIds) {
        for (const int itemId : itemIds) Add({.itemId = itemId});
    });
}

// Sends nothing itself: the request follows when the player confirms or cancels in the window
// opened here.
void UIMakeTargetListWnd::Choose(const RepairEntry& entry) {
    auto* const process = g_windowMgr.MakeWindow<UIMakeTargetProcessWnd>(kMakeTargetProcessWnd);
    if (process == nullptr) return;
    process->SetProduct(entry.itemId);
    process->Move(m_x, m_y);
}

void UIMakeTargetListWnd::Decline() {
    // A product id of 0 declines, as cancel in UIMakeTargetProcessWnd does. An empty list sends
    // nothing.
    if (!IsEmpty()) Ask(kModeMakeItem, 0, {});
}

std::vector<std::uint8_t> UIMakeTargetListWnd::EncodeForReplay(const RepairEntry& entry) const {
    return ToBytes({entry.itemId});
}

void UIMakeTargetListWnd::Restore(std::span<const std::uint8_t> recorded) {
    ByteReader in(recorded);
    const int itemId = in.I32();
    if (in.Ok()) Add({.itemId = itemId});
}
