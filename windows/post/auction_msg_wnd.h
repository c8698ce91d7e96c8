// The small windows of the auction house: a question before anything is bought or sold, and the menu over a
// row.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIEditCtrl2;
class UIImgMenu;

// `kUISetState` tells what is asked (`UIAuctionWnd::Question`), `kUISetData` about which auction: its id, the
// item and the price.
class UIAuctionMsgWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    bool IsBid() const;
    void SetQuestion(int question);
    void Confirm();

    UIEditCtrl2* m_bid = nullptr;
    int m_question = 0;
    int m_auctionId = 0, m_price = 0;
    std::string m_itemName;
};

class UIImgMenuWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void Resize(int width, int height) override;
    void Move(int x, int y) override;  // as far as the screen allows
    void OnDraw() override { ClearAll(kTransparentFill); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIImgMenu* m_menu = nullptr;
};
