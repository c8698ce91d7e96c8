// The small windows of the auction house: the question before the player buys or sells something, and the
// menu of an auction in the list.
#pragma once

#include <functional>
#include <string>

#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "windows/post/auction_wnd.h"

class UIEditCtrl;
class UIImgMenu;

class UIAuctionMsgWnd : public UIFrameWnd {
public:
    void AskAbout(int auctionId, UIAuctionWnd::Question question, const std::string& displayName, int price);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    bool IsBid() const;
    void SetQuestion(UIAuctionWnd::Question question);
    void Confirm();

    UIEditCtrl* m_bid = nullptr;
    UIAuctionWnd::Question m_question = UIAuctionWnd::kBid;
    int m_auctionId = 0, m_price = 0;
    std::string m_displayName;
    ChangeDetector<int> m_shownZeny;
};

class UIImgMenuWnd : public UIFrameWnd {
public:
    void SetChoiceHandler(std::function<void(int entry)> choose);

    void OnCreate(int width, int height) override;
    void Resize(int width, int height) override;
    void Move(int x, int y) override;  // Keeps the menu on the screen.
    void OnDraw() override { ClearAll(kTransparentFill); }

private:
    UIImgMenu* m_menu = nullptr;
};
