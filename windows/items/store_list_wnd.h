// A list of what is in the storage, or of a part of it. All windows of the storage take what is dropped on
// them into it.
#pragma once

#include <string>

#include "render/texts/text_ids.h"
#include "windows/trade/item_rows_wnd.h"

// The kinds of items by which the storage is sorted into tabs and small windows.
struct StoreCategory {
    TextId name;
    const char* picture;  // of its check box
    std::uint32_t types;  // a bit for each type of item

    bool Has(const ItemInfo& item) const {
        return item.type >= 0 && item.type < 32 && (types >> item.type & 1) != 0;
    }
};
inline constexpr int kStoreCategories = 7;
const StoreCategory& GetStoreCategory(int category);

class UIStoreListWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnLBtnDown(int x, int y) override;

    void SetSorted(bool isSorted);  // by names; else as the server lists them
    // Only what has the text in its name; an empty one: all.
    void SetSearchText(const std::string& text);

protected:
    UIStoreListWnd();
    void RebuildList() override;
    void CreateSubWindow(const std::string& title);  // beside the storage itself

    const ItemList* GetItemList() const override;
    void OnResize() override;

    bool m_isSorted = false;

private:
    void AcceptDrop();

    std::string m_searchText;
    bool m_isSmall = false;
};

// The storage of one kind of item.
class UIItemStoreSubWnd : public UIStoreListWnd {
public:
    explicit UIItemStoreSubWnd(int category) : m_category(category) {}
    void OnCreate(int width, int height) override;

protected:
    bool ShouldShow(const ItemInfo& item) const override;

private:
    int m_category;
};

// What was looked for in the storage.
class UIItemStoreFindWnd : public UIStoreListWnd {
public:
    void OnCreate(int width, int height) override;
};
