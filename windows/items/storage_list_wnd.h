// Lists the items in the storage, or some of them. An item that is dropped on any window of the storage is
// moved into the storage.
#pragma once

#include <string>

#include "render/texts/text_ids.h"
#include "windows/trade/item_rows_wnd.h"

// A category of items. The storage has a tab and a small window for each of them.
struct StorageCategory {
    TextId name;
    const char* picture;  // The image of its check box.
    std::uint32_t types;  // One bit for each item type.

    bool Has(const ItemInfo& item) const {
        return item.type >= 0 && item.type < 32 && (types >> item.type & 1) != 0;
    }
};
inline constexpr int kStorageCategories = 7;
const StorageCategory& GetStorageCategory(int category);

class UIStorageListWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnLBtnDown(int x, int y) override;

    // Sorts the items by name, or restores the order in which the server lists them.
    void SetSorted(bool isSorted);
    // Lists only the items whose names contain the text. An empty text lists all items.
    void SetSearchText(const std::string& text);

protected:
    UIStorageListWnd();
    void RebuildList() override;
    // Call this in `OnCreate` of the small windows beside the storage. Adds the close button and the list of
    // items.
    void CreateSubWindow(const std::string& title);

    const ItemList* GetItemList() const override;
    void OnResize() override;

    bool m_isSorted = false;

private:
    void AcceptDrop();

    std::string m_searchText;
    bool m_isSmall = false;
};

// Lists the items of one category.
class UIItemStoreSubWnd : public UIStorageListWnd {
public:
    explicit UIItemStoreSubWnd(int category) : m_category(category) {}
    void OnCreate(int width, int height) override;

protected:
    bool ShouldShow(const ItemInfo& item) const override;

private:
    int m_category;
};

// Lists the results of a search in the storage.
class UIItemStoreFindWnd : public UIStorageListWnd {
public:
    void OnCreate(int width, int height) override;
};
