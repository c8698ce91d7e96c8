/*
 * Builds the storage window and turns its commands into changes of the list or of the small
 * category windows. One category number links a tab, a check box and a small window, and the last
 * two share the id `kItemStoreSubWnd` plus that number. Bits in the layout's `extra[0]` remember
 * which small windows are open. Closing has two stages: the button only sends a request, and
 * `OnProcess` closes the window itself if the answer takes too long.
 */
#include "windows/items/item_store_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/tab.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_state.h"
#include "ui/window_types.h"

namespace {

constexpr int kIdFind = 309, kIdSort = 308, kIdBack = 190;
constexpr int kFooter = 57;  // The height of the check boxes and of the bar with the buttons.
// The two tops are distances from the bottom edge, and `kSearchFromRight` is one from the right
// edge. That is why `OnResize` has to place these controls again.
constexpr int kSearchFromRight = 225, kSearchTop = 21, kSearchWidth = 65, kCategoriesTop = 50;
constexpr int kFindFromRight = 151;
constexpr std::uint16_t kState = 20900;

}  // namespace

void UIItemStoreWnd::OnCreate(int width, int) {
    m_footer = kFooter;
    m_barStyle = 3;
    m_title = MsgStr(kTextStorage);
    m_tabs = NewChild<UITab>(0, kGridTop, 20, 209);
    m_tabs->SetStyle(UITab::kStorage);
    m_tabs->SetCount(kStorageCategories);
    m_search = NewChild<UIEditCtrl>(width - kSearchFromRight, m_height - kSearchTop, kSearchWidth, 16);
    m_search->SetMaxLength(20);
    m_search->SetBackColor(Rgb(202, 202, 202));
    AddBarButton(kIdClose, 61, "btn_close");
    AddBarButton(kIdFind, kFindFromRight, "btn_find");
    // The sort and back buttons share one place on the bar, so only one of them may be visible.
    // `Sort` swaps them.
    m_sort = AddBarButton(kIdSort, 105, "btn_sort");
    m_back = AddBarButton(kIdBack, 105, "btn_back");
    m_back->SetShow(false);
    for (int i = 0; i < kStorageCategories; ++i) {
        const StorageCategory& category = GetStorageCategory(i);
        const std::string picture = std::string("유저인터페이스\\basic_interface\\") + category.picture;
        UICheckBox* const box = m_categories[i] = NewChild<UICheckBox>(45 + 30 * i, 0, 23, 23);
        // The y of 0 is provisional, because `OnResize` moves the boxes to the footer. `OnResize`
        // uses the search box and all check boxes without a null check, so they must exist before
        // anything resizes the window.
        box->SetId(kItemStoreSubWnd + i);
        box->SetBitmaps(picture + "-1.bmp", picture + "-2.bmp");
        box->SetToolTip(MsgStr(category.name));
        m_tabs->SetToolTip(i, MsgStr(category.name));
    }
    m_okId = kIdFind;
    const int highest = std::max(330, g_windowMgr.ScreenHeight() * 7 / 10);
    AddResizerAndScrollBar({232, 320, 280}, {330, highest, 330});
}

void UIItemStoreWnd::OnResize() {
    UIStorageListWnd::OnResize();
    // The search box lies between the number of items and the search button. Even beside the longest number,
    // it keeps a minimum width.
    constexpr int kCountLeft = 12, kGap = 3, kLeastWidth = 30;
    const int right = m_width - kFindFromRight - kGap;
    // At a width of 280, `right` is 126 and `left` may lie between 55 and 96. A count 60 pixels
    // wide gives 12 + 60 + 3 = 75, which leaves 51 pixels for the box. `std::clamp` needs its
    // lower limit to be no greater than the upper one, so check this when changing the constants.
    const int left = std::clamp(kCountLeft + GetTextWidth(m_total) + kGap, m_width - kSearchFromRight,
                                right - kLeastWidth);
    m_search->Resize(std::min(kSearchWidth, right - left), 16);
    m_search->Move(left, m_height - kSearchTop);
    for (UICheckBox* box : m_categories) box->Move(box->X(), m_height - kCategoriesTop);
}

// Reopens the small windows that were open when the storage was closed.
void UIItemStoreWnd::UseLayout(WndInfo& layout) {
    UIStorageListWnd::UseLayout(layout);
    // Bit i stands for category i, so 5 opens categories 0 and 2. The value is copied first
    // because `ShowCategoryWindow` writes to the layout.
    const int open = layout.extra[0];
    for (int i = 0; i < kStorageCategories; ++i) {
        if ((open >> i & 1) != 0) ShowCategoryWindow(i, true);
    }
}

// --- Content

bool UIItemStoreWnd::ShouldShow(const ItemInfo& item) const { return GetStorageCategory(m_tab).Has(item); }

void UIItemStoreWnd::OnProcess() {
    if (m_close.EndIfTimedOut()) {
        g_session.m_storage = {};
        g_windowMgr.CloseWindow(Id());
        return;
    }
    UIStorageListWnd::OnProcess();
    const int count = g_session.m_storage.itemCount, most = g_session.m_storage.maxItemCount;
    // While the maximum is 0, no count is shown, and the counts aren't marked as shown either.
    if (most == 0 || !m_shownCounts.UpdateIfChanged(count, most)) return;
    m_total = FormatText("%d/%d", count, most);
    // A longer count can push the search box to the right, so the layout is computed again.
    OnResize();
}

void UIItemStoreWnd::Sort(bool isSorted) {
    m_sort->SetShow(!isSorted);
    m_back->SetShow(isSorted);
    SetSorted(isSorted);
    // The loop includes the window with search results, so its id must come directly after those
    // of the categories.
    for (int id = kItemStoreSubWnd; id <= kItemStoreFindWnd; ++id)
        if (auto* small = g_windowMgr.GetWindow<UIStorageListWnd>(id)) small->SetSorted(isSorted);
}

void UIItemStoreWnd::Search() {
    const std::string text = m_search->GetText();
    if (text.empty()) return;
    if (auto* found = g_windowMgr.MakeWindow<UIItemStoreFindWnd>(kItemStoreFindWnd))
        found->SetSearchText(text);
    m_search->SetText({});
}

// --- Buttons

void UIItemStoreWnd::OnTab(int tab) {
    m_tab = std::clamp(tab, 0, kStorageCategories - 1);
    // The old scroll position belongs to the list of another category.
    m_firstRow = 0;
    RebuildList();
}

void UIItemStoreWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdClose:  // The window stays open until the server has closed the storage.
            if (m_close.IsUnanswered()) break;
            m_close.Begin();
            Ask(kModeCloseStorage);
            break;
        case kIdSort: Sort(true); break;
        case kIdBack: Sort(false); break;
        case kIdFind: Search(); break;
        default:
            if (command.id >= kItemStoreSubWnd && command.id < kItemStoreFindWnd)
                ShowCategoryWindow(command.id - kItemStoreSubWnd, command.value != 0);
            break;
    }
}

void UIItemStoreWnd::ShowCategoryWindow(int category, bool isShown) {
    const int id = kItemStoreSubWnd + category;
    if (isShown) {
        auto* const small = g_windowMgr.MakeWindow<UIStorageListWnd>(id);
        // A small window takes over the current order, because `Sort` only reaches windows that
        // are already open.
        if (small != nullptr && m_isSorted) small->SetSorted(true);
        m_categories[category]->SetCheckState(true);
        if (WndInfo* layout = Layout()) layout->extra[0] |= 1 << category;
    } else {
        g_windowMgr.CloseWindow(id);
        OnCategoryClosed(category);
    }
}

// This can run twice for one closing, from `ShowCategoryWindow` and from the window's `closed`
// callback. Clearing the box and the bit again changes nothing.
void UIItemStoreWnd::OnCategoryClosed(int category) {
    m_categories[category]->SetCheckState(false);
    if (WndInfo* layout = Layout()) layout->extra[0] &= ~(1 << category);
}

std::vector<std::uint8_t> UIItemStoreWnd::GetReplayData() { return MakeEmptyState(kState); }
