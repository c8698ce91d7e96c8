// What is in the player's cart.
#pragma once

#include "windows/items/item_base_wnd.h"

class UIMerchantItemWnd : public UIItemBaseWnd {
public:
    static bool MayOpen();  // not beside the player's mails

    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;

protected:
    const ItemList* GetItemList() const override;
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    void AcceptDrop();

    ChangeDetector<int, int, int, int> m_shownLoad;  // the numbers of items and the weight
};
