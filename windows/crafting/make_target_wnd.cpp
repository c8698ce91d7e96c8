#include "windows/crafting/make_target_wnd.h"

#include <algorithm>
#include <ranges>

#include "core/bitmap_res.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "replay/state_archive.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/trade/deals.h"

namespace {

constexpr std::uint16_t kState = 22000, kProduct = 22002;
constexpr int kSlotLeft = 4, kSlotStep = 32, kSlotSize = 30;
constexpr int kSlotTop = 56, kSlotBottom = 32;  // Distances from the lower edge of the window.

ItemInfo MakeRecord(int itemId) {
    ItemInfo item;
    item.SetItemId(itemId);
    item.identified = true;
    return item;
}

// Draws the item's name and a text after it, such as "Knife - make".
void DrawSentence(UIWindow& window, int y, const ItemInfo& item, TextId text) {
    constexpr int kLeft = 16;
    const std::string sentence = item.GetItemFullName() + MsgStr(text);
    const std::string shown = window.FitText(kLeft, y, window.Width() - kLeft, sentence);
    if (shown != sentence) return window.DrawStringShadow(kLeft, y, shown, kBlack, kWhite);
    const int width = window.DrawItemName(kLeft, y, item);
    window.DrawStringShadow(kLeft + width, y, MsgStr(text), kBlack, kWhite);
}

}  // namespace

// --- UIMakeTargetProcessWnd

void UIMakeTargetProcessWnd::OnCreate(int, int) { AddOkAndCancel(91); }

// Returns whether the player can add materials to the product. The products 994 to 1000 are such materials
// themselves, and don't take others.
bool UIMakeTargetProcessWnd::HasSlots() const { return m_productId < 994 || m_productId > 1000; }

void UIMakeTargetProcessWnd::OnRequest(RequestCall& call) {
    call.Answer(kGiveItemBack, this, &UIMakeTargetProcessWnd::ReturnMaterials);
}

// Also returns the materials that were added to the previous product, because the new product may not take
// any.
void UIMakeTargetProcessWnd::SetProduct(int itemId) {
    ReturnMaterials();
    m_productId = itemId;
    Invalidate();
}

// Returns whether an OK is still meant for the list of products. This window opens at the list's position, so
// a double click on the list's OK also hits the OK of this window. Such an OK isn't recorded. So each OK
// in a recording is meant for this window, however soon a fast playback repeats it.
bool UIMakeTargetProcessWnd::IsOkMeantForList() const {
    return UIPresses::IsJustOpened(*this) && std::ranges::all_of(m_slots, &ItemInfo::IsEmpty) &&
           !GetReplayMgr().IsInPlayback();
}

// OK makes the product, and uses up the added materials. It does nothing while the server hasn't answered for
// the previous product. Cancel returns the added materials to the inventory.
void UIMakeTargetProcessWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk && IsOkMeantForList()) return;
    SaveButtonEventToReplay(command);
    if (command.id != kIdOk && command.id != kIdCancel) return;
    const bool isAsked = Ask(kModeMakeItem, command.id == kIdOk ? m_productId : 0, m_slots);
    if (command.id == kIdOk && !isAsked) return;
    if (command.id == kIdCancel) ReturnMaterials();
    g_windowMgr.DeleteWindow(Id());
}

void UIMakeTargetProcessWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (HasSlots() && drag.source == kDragInventory && !IsExchangeOpen())
        AddMaterial(FindDraggedItem(g_session.m_inventory));
    EndDrag();
}

void UIMakeTargetProcessWnd::AddMaterial(const ItemInfo& item) {
    const auto slot = std::ranges::find_if(m_slots, &ItemInfo::IsEmpty);
    const bool hasOne = std::ranges::any_of(m_slots, &ItemInfo::IsSingleMaterial);
    if (item.IsEmpty() || slot == m_slots.end() || !item.IsExtraMaterial()) return;
    if (hasOne && item.IsSingleMaterial()) return;  // Only one of these materials can be added.
    *slot = item;
    slot->count = 1;
    RemoveFromInventory(item.itemIndex, 1);
    Invalidate();
}

void UIMakeTargetProcessWnd::ReturnMaterial(ItemInfo& slot) {
    if (slot.IsEmpty()) return;
    g_session.m_inventory.Add(std::exchange(slot, {}));
    Invalidate();
}

void UIMakeTargetProcessWnd::ReturnLastMaterial(const std::string& itemName) {
    const auto backwards = m_slots | std::views::reverse;
    const auto slot = std::ranges::find_if(
        backwards, [&](const ItemInfo& item) { return !item.IsEmpty() && item.itemName == itemName; });
    if (slot != backwards.end()) ReturnMaterial(*slot);
}

void UIMakeTargetProcessWnd::ReturnMaterials(int itemIndex) {
    for (ItemInfo& slot : m_slots) {
        if (itemIndex == kEveryItem || slot.itemIndex == itemIndex) ReturnMaterial(slot);
    }
}

void UIMakeTargetProcessWnd::OnLBtnDown(int x, int y) {
    const bool isInRow = HasSlots() && y > m_height - kSlotTop && y < m_height - kSlotBottom;
    const int slot = (x - kSlotLeft) / kSlotStep;
    const bool isOnSlot = isInRow && x >= kSlotLeft && slot < static_cast<int>(m_slots.size()) &&
                          (x - kSlotLeft) % kSlotStep <= kSlotSize;
    if (!isOnSlot) return UIFrameWnd::OnLBtnDown(x, y);
    if (!m_slots[slot].IsEmpty()) Ask(kModeDragItemIcon, m_slots[slot].itemName);
}

void UIMakeTargetProcessWnd::OnDraw() {
    DrawBackground(DrawTitleBar(false, {}));
    DrawButtonBar(2);
    if (HasSlots()) {
        const CBitmapRes* bar = GetUIBitmap("유저인터페이스\\basic_interface\\btnbar_right2.bmp");
        const int y = m_height - 28 - (bar != nullptr ? bar->GetHeight() : 0);
        int x = kSlotLeft;
        for (const ItemInfo& slot : m_slots) {
            DrawItemSlotBack(x, y - 4);
            if (!slot.IsEmpty()) DrawItemInfoIcon(x + 4, y, slot);
            x += kSlotStep;
        }
    }
    const ItemInfo product = MakeRecord(m_productId);
    DrawSentence(*this, 2, product, kTextMakeHeading);
    DrawSentence(*this, 22, product, kTextMaterialsHeading);
    int y = 42;
    for (const std::string& line : GetMetalProcessList(m_productId)) {
        DrawStringInWidth(16, y, m_width - 16, line);
        y += 20;
    }
}

std::vector<std::uint8_t> UIMakeTargetProcessWnd::GetReplayData() {
    StateArchive archive(kState);
    archive.Number(kProduct, m_productId);
    return archive.Finish();
}

void UIMakeTargetProcessWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    StateArchive archive(kState, state);
    int productId = m_productId;
    archive.Number(kProduct, productId);
    if (archive.IsLoaded()) SetProduct(productId);
}

// --- UIMakeTargetResultWnd

void UIMakeTargetResultWnd::OnCreate(int, int) {
    AddBarButton(kIdOk, 91, "btn_ok");
    m_okId = kIdOk;
}

void UIMakeTargetResultWnd::OnCommand(const UICommand&) { g_windowMgr.DeleteWindow(Id()); }

void UIMakeTargetResultWnd::Show(int productId, bool isMade) {
    m_productId = productId;
    m_isMade = isMade;
    Invalidate();
}

void UIMakeTargetResultWnd::OnDraw() {
    DrawBackground(DrawTitleBar(false, {}));
    DrawButtonBar(2);
    const ItemInfo product = MakeRecord(m_productId);
    DrawSentence(*this, 2, product, m_isMade ? kTextSuccessHeading : kTextFailedHeading);
    DrawSentence(*this, 42, product, m_isMade ? kTextHasBeenMade : kTextNotMade);
}
