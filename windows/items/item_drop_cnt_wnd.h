// Asks how many pieces of a dragged stack are meant. A window that receives a drag of several pieces shows it
// and says what for; on OK the number goes into the drag record (`g_drag`), and the window that takes the
// items gets `kUIDropPending`.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;
class UIStaticText;

class UIItemDropCntWnd : public UIFrameWnd {
public:
    enum Purpose : int {
        kOntoGround = 0,
        kBuyFromNpc = 1,
        kSellToNpc = 2,
        kBackToNpc = 3,  // from the purchase list
        kBackFromSelling = 4,
        kOfferInTrade = 5,
        kIntoInventory = 6,
        kIntoStorage = 7,
        kIntoCart = 8,
        kIntoShopSetup = 9,
        kBackFromShopSetup = 10,
        kBackToShop = 11,  // of another player
        kBuyFromShop = 12,
        kAttachToMail = 13,
        kBackFromSelling2 = 15,
        kSellToNpc2 = 16,
        kBackFromBuyingStore = 17,
        kSellToBuyingStore = 18,
    };
    static void AskPlayer(Purpose purpose);

    void SetShow(bool show) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void ShowDragged();

    UIEditCtrl* m_count = nullptr;
    UIStaticText* m_name = nullptr;
    int m_purpose = kOntoGround;
};
