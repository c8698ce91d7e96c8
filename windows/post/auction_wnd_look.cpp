// What the auction window shows in each of its tabs, and where.
#include <algorithm>
#include <ranges>
#include <span>

#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "session/items/item_pictures.h"
#include "session/session.h"
#include "session/trade/trade_records.h"
#include "shell/packet_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"
#include "windows/post/auction_wnd.h"
#include "windows/post/post_look.h"

using namespace auction;

namespace {

// Both the entries and the lines that `DrawForm` puts under them use these values, so they move
// together.
constexpr int kStartPriceX = 157, kBuyNowPriceX = 240, kPriceWidth = 74;  // "999,999,999"

struct Column {
    int x = 0, width = 0;  // 0: the tab doesn't have it
};
// Has no field for the tab, so the entries of `kLooks` must stand in the order of `Tab`. `top` is
// where the text buttons of the first row go, and icons and drawn texts are placed relative to it.
// The form has a `step` of 0, as it has a single row.
struct TabLook {
    TextId title;
    const char* ground;
    int top, step;  // of the rows
    Column name, prices, seller, buyer, end;
    TextId nothing;  // stands in an empty list
};
// Just the left edge is given. `OnDraw` finds the right edge from the next heading.
struct Head {
    int x;
    TextId text;
};

// clang-format off
constexpr TabLook kLooks[] = {
    {kTextAuctionItems,     "auction_bg_0", 70, 34, {68, 86}, {156, 150}, {309, 72}, {384, 72}, {459, 90},  kTextNoAuctionsFound},
    {kTextAuctionRegister,  "auction_bg_1", 80, 0,  {63, 94}, {},         {310, 83}, {},        {},         kNoText},
    {kTextAuctionSales,     "auction_bg_2", 72, 38, {68, 99}, {170, 171}, {},        {344, 93}, {440, 109}, kTextNothingSelling},
    {kTextAuctionPurchases, "auction_bg_2", 72, 38, {68, 99}, {170, 171}, {344, 93}, {},        {440, 109}, kTextNothingBidOn},
};
// Chosen by `m_tab` like `kLooks`. The headings of a tab must run from left to right, because
// `OnDraw` measures the room of each one up to its right neighbour. The heading above the icons is
// the same in every tab and is drawn separately.
constexpr Head kHeads[][5] = {
    {{88, kTextAuctionItemName}, {177, kTextAuctionPrices}, {327, kTextSeller}, {401, kTextBuyer}, {480, kTextAuctionEnd}},
    {{88, kTextAuctionItemName}, {180, kTextAuctionPrices}, {334, kTextSeller}, {406, kTextAuctionHours}, {490, kTextAuctionFee}},
    {{97, kTextAuctionItemName}, {206, kTextAuctionPrices}, {375, kTextBuyer}, {471, kTextAuctionEnd}, {}},
    {{97, kTextAuctionItemName}, {206, kTextAuctionPrices}, {375, kTextSeller}, {471, kTextAuctionEnd}, {}},
};
// clang-format on

// In the middle of its column, with what it doesn't show in its tool tip.
void PutText(UITextButton& button, const Column& column, int y, const std::string& text,
             std::uint32_t color = 0) {
    // The button isn't moved in this case. `PlaceControls` has already put it out of sight, so it
    // stays hidden.
    if (column.width == 0 || text.empty()) return;
    button.SetTextAndFont(text, color, kPostHover, kPostHover);
    // Must come after the text is set and before the move, which needs the final width. In a
    // column at 68 with a width of 99, a button 59 wide lands at 68 + 20 = 88.
    button.FitToWidth(column.width);
    button.SetToolTip(text);
    button.Move(column.x + (column.width - button.Width()) / 2, y);
}

void PutIcon(UIBitmapButton& icon, int y, const ItemInfo& item) {
    const std::string name = GetItemBmpNameById(item.itemName, item.identified);
    // The same picture serves for the three states, so the icon keeps its look under the mouse.
    for (const int state : {UIButton::kNormal, UIButton::kHover, UIButton::kPressed})
        icon.SetBitmapName(name, state);
    icon.SetToolTip(FormatMsg(kTextNameAndPieces, item.GetItemFullName(), item.count));
    icon.Move(20, y);
}

std::string FormatPrices(const AuctionItemInfo& auction) {
    return FormatThousands(auction.currentPrice) + " / " + FormatThousands(auction.buyNowPrice);
}

// Starts out of sight; `PlaceView` or `PlaceForm` moves it into the window when its tab is shown.
UIEditCtrl* AddEntry(UIWindow& window, int width, int maxLength) {
    auto* const entry = window.NewChild<UIEditCtrl>(kOutOfSight, kOutOfSight, width, 16);
    entry->SetMaxLength(maxLength);
    entry->SetBackColor(255, 255, 255);
    return entry;
}

// `Size` is deduced from the buttons and from the texts, so a group with a missing or extra text
// doesn't compile.
template <std::size_t Size>
void AddRadios(UIWindow& window, std::array<UIRadioBtn*, Size>& group, const TextId (&texts)[Size],
               int width) {
    for (std::size_t i = 0; i < Size; ++i) {
        group[i] = window.NewChild<UIRadioBtn>(kOutOfSight, kOutOfSight, width, 14);
        group[i]->SetText(MsgStr(texts[i]));
    }
    // Matches the state after `ShowTab(kView)`, which also chooses the first button of both
    // groups.
    group[0]->SetChosen(true);
}

}  // namespace

// The close button and the four tabs get their final places here, since `PlaceControls` never
// moves them. Most others are created out of sight and wait for their tab.
void UIAuctionWnd::OnCreate(int width, int) {
    constexpr std::uint32_t kPageInk = 0xc0c0c0;
    AddPostButton(*this, kIdClose, width - 15, 2, "close", "Close");
    AddPostButton(*this, kViewTab, 6, 264, "auction_view");
    AddPostButton(*this, kAddTab, 77, 264, "auction_add");
    AddPostButton(*this, kSellingTab, 148, 264, "auction_sell");
    AddPostButton(*this, kBuyingTab, 218, 264, "auction_buy");
    AddRows();
    m_previous = AddPageButton(*this, kPrevious, kTextPrevious, kPageInk);
    m_next = AddPageButton(*this, kNext, kTextNext, kPageInk);
    AddRadios(*this, m_categories, {kTextAuctionArmour, kTextWeapons, kTextAuctionCards, kTextOther}, 70);
    AddRadios(*this, m_searchBy, {kTextAuctionItemName, kTextAuctionNumber}, 130);
    m_search = AddEntry(*this, 80, kNameBytes);
    m_find = AddBitmapButton(this, kFind, kOutOfSight, kOutOfSight,
                             "유저인터페이스\\basic_interface\\search.bmp", {}, {}, MsgStr(kTextSearch));
    m_startPrice = AddEntry(*this, kPriceWidth, kAmountLength);
    m_buyNowPrice = AddEntry(*this, kPriceWidth, kAmountLength);
    // Two characters still allow 99 hours, which `CorrectPrices` then cuts to 48.
    m_hours = AddEntry(*this, 28, 2);
    for (UIEditCtrl* number : {m_startPrice, m_buyNowPrice, m_hours}) number->TakeAmount();
    m_add = AddPostButton(*this, kRegister, kOutOfSight, kOutOfSight, "add");
    m_cancel = AddPostButton(*this, kIdCancel, kOutOfSight, kOutOfSight, "cancel");
    m_finish = AddPostButton(*this, kFinish, kOutOfSight, kOutOfSight, "finish");
    m_buy = AddPostButton(*this, kBuy, kOutOfSight, kOutOfSight, "buy");
}

// Creates the buttons of the rows once. `PlaceRows` fills them again for whatever the list holds,
// so their number doesn't depend on it.
void UIAuctionWnd::AddRows() {
    const auto addText = [this] { return NewChild<UITextButton>(kOutOfSight, kOutOfSight, 1, 1); };
    for (Row& row : m_rows) {
        row = {NewChild<UIBitmapButton2>(kOutOfSight, kOutOfSight, 24, 24), addText(), addText(), addText()};
        // The id tells what was clicked in a row. Which auction it belongs to comes from the
        // parameter that `PlaceRows` sets.
        row.icon->SetId(kIcon);
        row.name->SetId(kItemName);
    }
    m_ownName = addText();
}

// First moves the controls of all tabs away, then brings back those of the current one. So a tab
// needn't know what the others have placed.
void UIAuctionWnd::PlaceControls() {
    for (const auto& child : Children()) {
        const int id = child->Id();
        // Spares the close button and the ids from `kViewTab` to `kBuyingTab`, 255 to 258. A new
        // control with an id in that range would stay visible in every tab.
        if (id != kIdClose && (id < kViewTab || id > kBuyingTab)) child->Move(kOutOfSight, kOutOfSight);
    }
    if (m_tab == kView) PlaceView();
    // Returns early because the form uses the first row's buttons for its own item, and
    // `PlaceRows` would fill them from the list.
    if (m_tab == kAdd) return PlaceForm();
    PlaceRows();
    const AuctionItemInfo* selected = GetSelected();
    if (m_tab == kSelling) {
        // `selected` is null as well when the chosen auction has left the list.
        m_finish->SetDisabled(selected == nullptr);
        m_finish->Move(438, 265);
        m_cancel->SetDisabled(selected == nullptr || !selected->buyer.empty());  // a bid binds the seller
        m_cancel->Move(496, 265);
    } else if (m_tab == kBuying) {
        m_buy->SetDisabled(selected == nullptr);
        m_buy->Move(465, 265);
    }
}

void UIAuctionWnd::PlaceView() {
    // A button 50 wide goes to 356 - 50 = 306, so that it ends before the page number. A narrow
    // one stays at 325.
    m_previous->Move(std::min(325, 356 - m_previous->Width()), 240);  // however long its word is
    m_previous->SetEnable(m_page > 1);
    m_next->Move(400, 240);
    // With a page count of 0, as during a new search, there is no next page either.
    m_next->SetEnable(m_page < g_session.m_auction.pages);
    // Needs a value for each button in `m_categories`. The steps of 70 equal the width the buttons
    // were created with.
    constexpr int kCategoryX[] = {10, 80, 150, 220};
    for (std::size_t i = 0; i < m_categories.size(); ++i) m_categories[i]->Move(kCategoryX[i], 242);
    m_searchBy[0]->Move(292, 266);
    m_searchBy[1]->Move(292, 282);
    m_search->Move(427, 270);
    m_find->Move(515, 265);
}

// Shows the entries and the player's name even without an item, so that the prices can be typed
// first.
void UIAuctionWnd::PlaceForm() {
    const TabLook& look = kLooks[kAdd];
    m_startPrice->Move(kStartPriceX, 80);
    m_buyNowPrice->Move(kBuyNowPriceX, 80);
    m_hours->Move(420, 80);
    m_add->SetDisabled(g_session.m_auction.request.IsWaiting());
    m_add->Move(438, 265);
    // The tab of the sales uses the same button and may have left it disabled.
    m_cancel->SetDisabled(false);
    m_cancel->Move(496, 265);
    PutText(*m_ownName, look.seller, look.top, g_session.GetCharName());
    const ItemInfo& item = *g_session.m_auction.item;
    // An index of 0 means that no item has been put up. Name and icon then stay out of sight.
    if (item.itemIndex == 0) return;
    PutText(*m_rows[0].name, look.name, look.top, item.GetItemFullName());
    PutIcon(*m_rows[0].icon, 74, item);
}

// Goes through the list and the row buttons side by side, with the same `top` and `step` as
// `DrawRows`. Change both methods together, or the buttons and the drawn prices will no longer
// line up.
void UIAuctionWnd::PlaceRows() {
    const TabLook& look = kLooks[m_tab];
    int y = look.top;
    auto row = m_rows.begin();
    for (const AuctionItemInfo& auction : *g_session.m_auction.list) {
        // Auctions beyond the last row are left out.
        if (row == m_rows.end()) return;
        // An auction without an item still takes up its row, so the later ones keep their places.
        if (auction.item.itemIndex != 0) {
            // Icon and name carry the id of the auction, since the same buttons serve other
            // auctions after the next update.
            row->icon->SetParam(auction.auctionId);
            row->name->SetParam(auction.auctionId);
            PutIcon(*row->icon, y - 4, auction.item);
            PutText(*row->name, look.name, y, auction.item.GetItemFullName(), auction.item.GetNameColor());
        }
        // The seller and the buyer are both passed on. `PutText` skips the one for which this tab
        // has no column.
        PutText(*row->seller, look.seller, y, auction.seller);
        PutText(*row->buyer, look.buyer, y, auction.buyer);
        ++row;
        // Among the sales, the third row is at 72 + 2 * 38 = 148.
        y += look.step;
    }
}

void UIAuctionWnd::OnDraw() {
    const TabLook& look = kLooks[m_tab];
    DrawBitmap(0, 0, std::string("유저인터페이스\\basic_interface\\") + look.ground + ".bmp");
    DrawPostTitle(*this, 10, 2, std::string(MsgStr(kTextAuction)) + " - " + MsgStr(look.title));
    DrawString(16, 30, MsgStr(kTextItem));
    // Goes from right to left, so `right` always holds the start of the heading beyond. In the
    // first tab the prices get 327 - 177 - 4 = 146, where the 4 leaves a gap. Skipped headings
    // don't change `right`.
    for (int right = m_width; const Head& head : kHeads[m_tab] | std::views::reverse) {
        if (head.text == kNoText) continue;
        DrawStringIn(head.x, 30, right - head.x - 4, MsgStr(head.text));
        right = head.x;
    }
    if (m_tab == kAdd) return DrawForm();
    DrawRows();
    if (m_tab != kView) return;
    FillBox(428, 286, 78, 1, 0x9994fe);
    DrawString(362, 242, FormatText("%d / %d", m_page, g_session.m_auction.pages), 0, 12, 0xc0c0c0);
}

// Draws what has no button of its own: the highlight, the prices and the end time. The names and
// icons come from `PlaceRows`.
void UIAuctionWnd::DrawRows() {
    const TabLook& look = kLooks[m_tab];
    const auto& list = *g_session.m_auction.list;
    if (list.empty()) {
        // A search can still be pending when the player is in another tab, which should then show
        // its own message.
        const bool isSearching = g_session.m_auction.searching.IsWaiting() && m_tab == kView;
        DrawString(isSearching ? 250 : 200, 100, MsgStr(isSearching ? kTextSearching : look.nothing));
    }
    const auto drawCentred = [this](const Column& column, int y, const std::string& text) {
        // The text is fitted first and measured afterwards, because the centre depends on what is
        // really shown.
        const std::string shown = FitText(column.x, y, column.width, text);
        DrawString(column.x + (column.width - GetTextWidth(shown)) / 2, y, shown);
    };
    int y = look.top;
    // `first` requires a count no larger than the span, hence the `min`. A list of 3 gives 3 rows,
    // one of 8 gives `kRows`.
    for (const AuctionItemInfo& auction : std::span(list).first(std::min<std::size_t>(list.size(), kRows))) {
        // Filled before the texts of the row, which would otherwise be covered. With `top` at 70,
        // the first box covers y 62 to 92, and the next one starts at 96.
        if (auction.auctionId == m_selectedId) FillBox(1, y - 8, 548, 31, 0xe3dffe);
        drawCentred(look.prices, y + 2, FormatPrices(auction));
        drawCentred(look.end, y + 2, FormatMsgTime(kTextMailDate, auction.endTime));
        y += look.step;
    }
}

// Adds the lines, the slash and the fee around the entries that `PlaceForm` has placed. The
// entries start at y 80 and are 16 high, so the lines lie directly below them.
void UIAuctionWnd::DrawForm() {
    constexpr int kFeePerHour = 12000;
    constexpr std::uint32_t kLine = 0xc2c2c2;
    FillBox(kStartPriceX, 96, kPriceWidth, 1, kLine);
    FillBox(kBuyNowPriceX, 96, kPriceWidth, 1, kLine);
    FillBox(417, 96, 24, 1, kLine);
    DrawString(233, 82, "/");
    // Takes the hours stored by `OnProcess`, which also redraws the window when they change. The
    // limit of 48 hours gives 576,000.
    DrawStringRight(520, 82, FormatThousands(m_paidHours * kFeePerHour));
    DrawString(526, 82, "Z");
}
