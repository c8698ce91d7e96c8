// The account's storage, with a tab for each category of items. The player can sort and search it, and open
// each category in a small window of its own.
#pragma once

#include <array>

#include "windows/items/storage_list_wnd.h"

class UICheckBox;
class UIEditCtrl;
class UITab;

// "Store" means the storage here. Elsewhere, a store is a player's shop.
class UIItemStoreWnd : public UIStorageListWnd {
public:
    void UseLayout(WndInfo& layout) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnCommand(const UICommand& command) override;
    void OnTab(int tab) override;
    std::vector<std::uint8_t> GetReplayData() override;

    void OnCategoryClosed(int category);  // Call this when the small window of a category has been closed.

protected:
    bool ShouldShow(const ItemInfo& item) const override;
    void OnResize() override;

private:
    void ShowCategoryWindow(int category, bool isShown);
    void Sort(bool isSorted);
    void Search();

    UITab* m_tabs = nullptr;
    UIEditCtrl* m_search = nullptr;
    UIWindow *m_sort = nullptr, *m_back = nullptr;
    std::array<UICheckBox*, kStorageCategories> m_categories{};
    int m_tab = 0;
    ChangeDetector<int, int> m_shownCounts;
    PendingRequest<Repeat::IsFree> m_close;
};
