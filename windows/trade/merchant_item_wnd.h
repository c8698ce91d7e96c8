// What is in the player's cart.
#pragma once

#include "windows/items/item_base_wnd.h"

// The cart window. It has no item data of its own besides what its base class is filled with, so a
// changed cart shows up after `kUIRefreshItem`.
class UIMerchantItemWnd : public UIItemBaseWnd {
public:
    static bool MayOpen();  // not beside the player's mails

    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

protected:
    ItemInfo GetCurrent(const ItemInfo& shown) const override;
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    // Requests the move of the dragged pieces and then ends the drag.
    void Take();
};
