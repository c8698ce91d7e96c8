/*
 * Asks the player to confirm a bid, a purchase or the end of an auction, and also holds the small
 * picture menu of an auction. `AskAbout` sets the question and its data, `kLooks` decides which
 * texts are drawn, and `Confirm` sends the matching request. The window must have been created
 * before `AskAbout`, because `SetQuestion` uses the text box for the bid. A command closes the box
 * whether or not something was sent.
 */
#include "windows/post/auction_msg_wnd.h"

#include "core/table_checks.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/post/post_controls.h"

namespace {

using enum UIAuctionWnd::Question;
struct Look {
    UIAuctionWnd::Question asked;
    TextId title, price;
    TextId second;  // The label of the player's bid or money, below the price. `kNoText` if neither is shown.
    TextId question;  // `kNoText` if the player types a bid instead.
    int questionY = 109;
};
// `kEnd` has no second value, so its question moves up to 91, the line where the others have that
// value.
constexpr Look kLooks[] = {
    {kBid, kTextBid, kTextCurrentPrice, kTextYourBid, kNoText},
    {kBuyAtOnce, kTextBuyNow, kTextBuyNowPrice, kTextYourZenyNow, kTextAskBuyNow},
    {kEnd, kTextEndAuction, kTextHighestBid, kNoText, kTextAskSellNow, 91},
    {kBidAgain, kTextBidAgain, kTextPreviousBid, kTextNewBid, kNoText},
};
// `OnDraw` uses the question as an index, so a row in the wrong place would show the texts of
// another question.
static_assert(IsIndexedBy(kLooks, &Look::asked));

constexpr int kTextX = 16, kBidX = 100;

}  // namespace

void UIAuctionMsgWnd::OnCreate(int width, int) {
    AddBasicInterfaceButton(*this, kIdClose, width - 15, 4, "close", "Close");
    AddBasicInterfaceButton(*this, kIdOk, 122, 129, "ok");
    AddBasicInterfaceButton(*this, kIdCancel, 180, 129, "cancel");
    m_bid = NewChild<UIEditCtrl>(kBidX, 88, 65, 16);
    m_bid->EnableAmountMode();
    m_bid->SetBackColor(kWhite);
    SetQuestion(UIAuctionWnd::kBid);
}

bool UIAuctionMsgWnd::IsBid() const {
    return m_question == UIAuctionWnd::kBid || m_question == UIAuctionWnd::kBidAgain;
}

void UIAuctionMsgWnd::SetQuestion(UIAuctionWnd::Question question) {
    m_question = question;
    // Enter only confirms a bid that the player has typed. Otherwise, a single key press could buy or sell
    // something by accident.
    m_okId = IsBid() ? kIdOk : kIdNone;
    m_bid->SetShow(IsBid());
    if (IsBid()) g_windowMgr.Focus().Set(m_bid);
    Invalidate();
}

void UIAuctionMsgWnd::AskAbout(int auctionId, UIAuctionWnd::Question question, const std::string& displayName,
                               int price) {
    constexpr std::size_t kLongestName = 27;
    SetQuestion(question);
    m_auctionId = auctionId;
    // Shortened for display only. The requests identify the auction by its id.
    m_displayName = TruncateText(displayName, kLongestName);
    m_price = price;
}

void UIAuctionMsgWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Confirm();
    g_windowMgr.DeleteWindow(kAuctionMsgWnd);
}

void UIAuctionMsgWnd::Confirm() {
    if (m_auctionId == 0) return;
    // Buying at once is sent as a bid of the full price. For the two kinds of bid, the typed
    // amount is sent instead, and `m_price` is only shown.
    if (m_question == UIAuctionWnd::kEnd)
        Ask(kModeEndAuction, m_auctionId);
    else
        Ask(kModeBid, m_auctionId, IsBid() ? ReadZeny(*m_bid) : m_price);
}

void UIAuctionMsgWnd::OnProcess() {
    // The amount of money on display can change while the box is open.
    if (m_shownZeny.UpdateIfChanged(g_session.m_zeny)) Invalidate();
}

void UIAuctionMsgWnd::OnDraw() {
    const Look& look = kLooks[m_question];
    DrawBitmap(0, 0, "유저인터페이스\\basic_interface\\auction_msg.bmp");
    DrawShadowedTitle(*this, 10, 3, MsgStr(look.title));
    const auto draw = [this](int y, TextId text, const std::string& value) {
        // For a bid, the text ends at `kBidX`, where the text box for the bid begins.
        const int right = value.empty() ? kBidX : m_width - kTextX;
        DrawStringInWidth(kTextX, y, right - kTextX, std::string(MsgStr(text)) + " : " + value);
    };
    draw(31, kTextAuctionItemName, m_displayName);
    draw(62, look.price, FormatThousands(m_price));
    // The empty value makes `draw` end the text at 100, which leaves it 100 - 16 = 84 pixels
    // beside the text box.
    if (look.second != kNoText) draw(91, look.second, IsBid() ? "" : FormatThousands(g_session.m_zeny));
    if (look.question != kNoText) DrawString(kTextX, look.questionY, MsgStr(look.question));
}

// --- Menu of an auction

void UIImgMenuWnd::OnCreate(int width, int height) {
    constexpr int kEntries = 2;
    m_menu = NewChild<UIImgMenu>(0, 0, width, height);
    m_menu->SetEntries(UIImgMenu::kOneBelowOther, kEntries, "유저인터페이스\\basic_interface\\auction_menu");
}

void UIImgMenuWnd::SetChoiceHandler(std::function<void(int entry)> choose) {
    // Needs the menu that `OnCreate` makes.
    m_menu->SetChoiceHandler(std::move(choose));
}

void UIImgMenuWnd::Resize(int width, int height) {
    constexpr int kEdge = 3;
    // Callers give the size without the edge: 100 by 40 becomes 103 by 43, for the window and the
    // menu alike.
    UIFrameWnd::Resize(width + kEdge, height + kEdge);
    if (m_menu != nullptr) m_menu->Resize(width + kEdge, height + kEdge);
}

void UIImgMenuWnd::Move(int x, int y) {
    constexpr int kMargin = 10;
    const int right = g_windowMgr.ScreenWidth() - m_width, bottom = g_windowMgr.ScreenHeight() - m_height;
    // On a screen 1024 wide, a window 100 wide may begin at up to 924. At 950 it would stick out,
    // so it goes to 914. Only the right and lower edges are checked.
    UIFrameWnd::Move(x > right ? right - kMargin : x, y > bottom ? bottom - kMargin : y);
}
