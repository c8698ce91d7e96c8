/*
 * Builds the item lists of the storage windows and moves dropped items into the storage. Each
 * rebuild starts from the base class's list, then gives the items a plain display text, removes
 * those that don't match the search and sorts the rest. The small windows share all this: one
 * narrows the list to a category through `ShouldShow`, the other is meant for search results. A
 * drop is checked in `DragAndDrop` and carried out in `AcceptDrop`, which reads `g_drag`.
 */
#include "windows/items/storage_list_wnd.h"

#include <algorithm>

#include "core/mbcs.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

namespace {

// Sets one bit for each type, so types 4 and 5 give 16 + 32 = 48. Each type must be from 0 to 31
// to fit, which is also the range that `StorageCategory::Has` checks.
constexpr std::uint32_t MakeTypeMask(std::initializer_list<int> types) {
    std::uint32_t bits = 0;
    for (const int type : types) bits |= 1u << type;
    return bits;
}
// clang-format off
constexpr StorageCategory kCategories[kStorageCategories] = {
    {kTextConsumables,     "소비",   MakeTypeMask({kHealingItem, kUsableItem, kUsableItem2})},
    {kTextCashItems,       "캐시",   MakeTypeMask({kCashItem})},
    {kTextArmourItems,     "방어구", MakeTypeMask({kArmourItem, kArmourItem2, kArmourItem3, kArmourItem4, kArmourItem5})},
    {kTextWeaponItems,     "무기",   MakeTypeMask({kWeaponItem, kWeaponItem2, kWeaponItem3, kWeaponItem4})},
    {kTextAmmunitionItems, "투사체", MakeTypeMask({kAmmunitionItem, kAmmunitionItem2, kAmmunitionItem3, kAmmunitionItem4})},
    {kTextCardItems,       "카드",   MakeTypeMask({kCardItem})},
    {kTextOtherItems,      "기타",   MakeTypeMask({kPlainItem, kPetEggItem})},
};
// clang-format on

constexpr int kNarrowGridLeft = 10;

// Returns the name without character set codes and without the number of slots.
std::string GetDisplayText(const ItemInfo& item) {
    std::string name = item.GetItemFullName();
    const std::string slots = item.GetSlotCountText();
    // Cuts the slot text only from the very end. With the slot text "[3]", the name "Knife[3]"
    // becomes "Knife", while a name that doesn't end with it stays whole.
    if (!slots.empty() && name.ends_with(slots)) name.resize(name.size() - slots.size());
    return DecodeCharsetCodes(name);
}

}  // namespace

const StorageCategory& GetStorageCategory(int category) {
    // Numbers out of range give the nearest category: -1 gives the first and 9 the last.
    return kCategories[std::clamp(category, 0, kStorageCategories - 1)];
}

// --- Content

UIStorageListWnd::UIStorageListWnd() { m_dragSource = kDragStorage; }

void UIStorageListWnd::RebuildList() {
    UIItemRowsWnd::RebuildList();
    if (m_isSorted || !m_searchText.empty()) {
        // The search and the sort below both read the display text, so it has to be set before
        // them. A plain list needs neither and skips this work.
        for (ItemInfo& item : m_items) item.SetDisplayText(GetDisplayText(item));
    }
    if (!m_searchText.empty())
        std::erase_if(m_items, [wanted = DecodeCharsetCodes(m_searchText)](const ItemInfo& item) {
            // The code page is passed because the names may contain characters of several bytes.
            // The wanted text is decoded like the names, and only once for the whole list.
            return !::Contains(item.displayText, wanted, GetDecodedTextCodePage());
        });
    // A stable sort keeps items with equal names in the order in which they were listed before.
    if (m_isSorted) std::ranges::stable_sort(m_items, {}, &ItemInfo::displayText);
    // Repeated here because the search may have left fewer rows than the base class counted.
    UpdateScrollBar();
}

void UIStorageListWnd::SetSorted(bool isSorted) {
    // Turning the sort off needs no undo step, since the rebuild starts again from the unsorted
    // list.
    m_isSorted = isSorted;
    RebuildList();
}

void UIStorageListWnd::SetSearchText(const std::string& text) {
    m_searchText = text;
    // The results may be much shorter than the old list, so the view returns to the top.
    m_firstRow = 0;
    RebuildList();
}

// --- Moving items in and out

const ItemList* UIStorageListWnd::GetItemList() const { return &g_session.m_storage.items; }

// Unlike in other lists of rows, a press on an item's name does nothing here. Only the icon can be dragged.
void UIStorageListWnd::OnLBtnDown(int x, int y) { UIItemBaseWnd::OnLBtnDown(x, y); }

void UIStorageListWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || (drag.source != kDragInventory && drag.source != kDragCart)) return EndDrag();
    if (drag.source == kDragInventory && RefuseWornAmmunition()) return;
    AskCountIfNeeded(*this, drag.item.count != 1, {.recordedAs = 7, .isOneAtLeast = true},
                     [this] { AcceptDrop(); });
}

void UIStorageListWnd::AcceptDrop() {
    // `DragAndDrop` has already turned away everything but the cart and the inventory.
    if (g_drag.source == kDragCart)
        MoveDraggedItem(g_session.m_cart.items, kModeCartToStorage);
    else
        MoveDraggedItem(g_session.m_inventory, kModeInventoryToStorage);
    EndDrag();
}

// --- Small windows

void UIStorageListWnd::CreateSubWindow(const std::string& title) {
    // `OnResize` reads this flag to treat the small windows differently from the storage itself.
    m_isSmall = true;
    m_barStyle = 0;
    m_gridLeft = kNarrowGridLeft;
    m_title = title;
    AddCloseButton();
    AddResizerAndScrollBar({140, 320, 140}, {145, 336, 145});
}

void UIStorageListWnd::OnResize() {
    // Reset before the base class lays out the rows, so that it works with the new first row.
    if (m_isSmall) m_firstRow = 0;
    UIItemRowsWnd::OnResize();
}

void UIItemStoreSubWnd::OnCreate(int, int) { CreateSubWindow(MsgStr(GetStorageCategory(m_category).name)); }

bool UIItemStoreSubWnd::ShouldShow(const ItemInfo& item) const {
    return GetStorageCategory(m_category).Has(item);
}

void UIItemStoreFindWnd::OnCreate(int, int) { CreateSubWindow(MsgStr(kTextSearch)); }
