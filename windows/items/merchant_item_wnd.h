// The items in the player's cart.
#pragma once

#include "windows/items/item_base_wnd.h"

class UIMerchantItemWnd : public UIItemBaseWnd {
public:
    static bool MayOpen();  // Returns false, and tells the player why, while a window of the mail is open.

    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;

protected:
    const ItemList* GetItemList() const override;
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    void AcceptDrop();

    // The number of items and the weight, each with its maximum.
    ChangeDetector<int, int, int, int> m_shownLoad;
};
