// The layout of the auction window: what each tab shows, and where.
#include <algorithm>
#include <span>

#include "core/table_checks.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "session/post/auctions.h"
#include "session/session.h"
#include "shell/packet_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "windows/post/auction_wnd.h"
#include "windows/post/post_controls.h"

using namespace auction;

namespace {

// The text boxes and the lines that `DrawForm` draws below them share these values, so they stay
// aligned when one is changed.
constexpr int kStartPriceX = 157, kBuyNowPriceX = 240, kPriceWidth = 74;  // Wide enough for "999,999,999".

// The icon columns don't use this and give their area directly, as `{20, 24, 4}`.
constexpr UITextArea CentredArea(int x, int width, int y) { return {x, width, y, true}; }

// clang-format off
constexpr UIColumn kAllAuctions[] = {{kTextItem,            {16, 68},   {20, 24, 4}, UILink::Text},
                                     {kTextAuctionItemName, {88, 85},   CentredArea(68, 86, 8), UILink::Text},
                                     {kTextAuctionPrices,   {177, 146}, CentredArea(156, 150, 10)},
                                     {kTextSeller,          {327, 70},  CentredArea(309, 72, 8), UILink::Text},
                                     {kTextBuyer,           {401, 75},  CentredArea(384, 72, 8), UILink::Text},
                                     {kTextAuctionEnd,      {480, 66},  CentredArea(459, 90, 10)}};
// The position in the array is the column number that `GetCell` receives, so it must follow the
// enum `Column`. Here the hours and the fee take the places of the buyer and the end time. Prices,
// hours and fee have a heading but no text area, because the text boxes and `DrawForm` fill that
// space.
constexpr UIColumn kForm[] =        {{kTextItem,            {16, 68},   {20, 24, 4}, UILink::Text},
                                     {kTextAuctionItemName, {88, 88},   CentredArea(63, 94, 10), UILink::Text},
                                     {kTextAuctionPrices,   {180, 150}},
                                     {kTextSeller,          {334, 68},  CentredArea(310, 83, 10), UILink::Text},
                                     {kTextAuctionHours,    {406, 80}},
                                     {kTextAuctionFee,      {490, 56}}};
// The empty entry holds the place of `kSeller`. Without it, the buyer and the end time would move
// up by one and show the wrong values.
constexpr UIColumn kSales[] =       {{kTextItem,            {16, 77},   {20, 24, 4}, UILink::Text},
                                     {kTextAuctionItemName, {97, 105},  CentredArea(68, 99, 8), UILink::Text},
                                     {kTextAuctionPrices,   {206, 165}, CentredArea(170, 171, 10)},
                                     {},
                                     {kTextBuyer,           {375, 92},  CentredArea(344, 93, 8), UILink::Text},
                                     {kTextAuctionEnd,      {471, 75},  CentredArea(440, 109, 10)}};
// Same widths as for the sales, but the seller stands where the buyer was, and the empty entry now
// holds the place of `kBuyer`.
constexpr UIColumn kPurchases[] =   {{kTextItem,            {16, 77},   {20, 24, 4}, UILink::Text},
                                     {kTextAuctionItemName, {97, 105},  CentredArea(68, 99, 8), UILink::Text},
                                     {kTextAuctionPrices,   {206, 165}, CentredArea(170, 171, 10)},
                                     {kTextSeller,          {375, 92},  CentredArea(344, 93, 8), UILink::Text},
                                     {},
                                     {kTextAuctionEnd,      {471, 75},  CentredArea(440, 109, 10)}};

// What differs between the tabs, apart from the controls. `ground` is a bare name, to which
// `OnDraw` adds the folder and the extension.
struct TabLook {
    UIAuctionWnd::Tab tab;
    TextId title;
    const char* ground;
    UITableLook table;
    TextId nothing;  // Shown if the list is empty. `kNoText` if there is no list.
};
// A span doesn't own its columns. The arrays passed here are constants of this file and last as
// long as the program.
constexpr UITableLook MakeTableLook(std::span<const UIColumn> columns, int rowHeight, int rows, int top) {
    return {.columns = columns, .rowHeight = rowHeight, .rows = rows, .top = top, .hoveredLink = kHoveredLinkColor};
}
// The height of 34 in the first row is also used by `OpenMenu` to place the menu beside an
// auction, so change both together. The form has one row, as `CountEntries` reports.
constexpr TabLook kLooks[] = {
    {UIAuctionWnd::kView,    kTextAuctionItems,     "auction_bg_0", MakeTableLook(kAllAuctions, 34, UIAuctionWnd::kRows, 32), kTextNoAuctionsFound},
    {UIAuctionWnd::kAdd,     kTextAuctionRegister,  "auction_bg_1", MakeTableLook(kForm, 34, 1, 40),                          kNoText},
    {UIAuctionWnd::kSelling, kTextAuctionSales,     "auction_bg_2", MakeTableLook(kSales, 38, UIAuctionWnd::kRows, 34),       kTextNothingSelling},
    {UIAuctionWnd::kBuying,  kTextAuctionPurchases, "auction_bg_2", MakeTableLook(kPurchases, 38, UIAuctionWnd::kRows, 34),   kTextNothingBidOn},
};
// `kLooks[m_tab]` takes the tab as the position, so an entry in the wrong place would give a tab
// the look of another. This stops the build instead.
static_assert(IsIndexedBy(kLooks, &TabLook::tab));
// clang-format on

std::string FormatPrices(const AuctionItemInfo& auction) {
    // The current price comes first, as in "1,500 / 20,000".
    return FormatThousands(auction.currentPrice) + " / " + FormatThousands(auction.buyNowPrice);
}

UIEditCtrl* AddTextBox(UIWindow& window, int x, int y, int width, int maxLength) {
    auto* const entry = window.NewChild<UIEditCtrl>(x, y, width, 16);
    entry->SetMaxLength(maxLength);
    entry->SetBackColor(kWhite);
    return entry;
}

// The buttons don't know of each other here; `SelectRadioButton` keeps one of a group chosen.
UIRadioBtn* AddRadio(UIWindow& window, int x, int y, int width, TextId text) {
    auto* const radio = window.NewChild<UIRadioBtn>(x, y, width, 14);
    radio->SetText(MsgStr(text));
    return radio;
}

}  // namespace

// Creates the controls of every tab at once. Some overlap, such as "add" and "finish" at 438, 265,
// and `UpdateShownControls` shows just those of the current tab.
void UIAuctionWnd::OnCreate(int width, int) {
    AddBasicInterfaceButton(*this, kIdClose, width - 15, 2, "close", "Close");
    AddBasicInterfaceButton(*this, kViewTab, 6, 264, "auction_view");
    AddBasicInterfaceButton(*this, kAddTab, 77, 264, "auction_add");
    AddBasicInterfaceButton(*this, kSellingTab, 148, 264, "auction_sell");
    AddBasicInterfaceButton(*this, kBuyingTab, 218, 264, "auction_buy");
    // Starts with the look of `kView`, the initial value of `m_tab`. `UpdateShownControls` changes
    // it later.
    m_table = NewChild<UITable>(0, 30, width, 224, *this, kLooks[kView].table);
    AddListControls();
    AddFormControls();
    m_cancel = AddBasicInterfaceButton(*this, kIdCancel, 496, 265, "cancel");
    m_finish = AddBasicInterfaceButton(*this, kFinish, 438, 265, "finish");
    m_buy = AddBasicInterfaceButton(*this, kBuy, 465, 265, "buy");
}

void UIAuctionWnd::AddListControls() {
    constexpr TextColor kPageInk = Rgb(0xc0, 0xc0, 0xc0);
    constexpr TextId kCategories[] = {kTextAuctionArmour, kTextWeapons, kTextAuctionCards, kTextOther};
    // Created first and moved afterwards, because the place depends on the width of its text. A
    // width of 50 gives 356 - 50 = 306, while a width of 20 would give 336 and is held at 325.
    m_previous = AddPageButton(*this, kPrevious, kTextPrevious, kPageInk);
    // The button ends before the page number, even if its text is long in this language.
    m_previous->Move(std::min(325, 356 - m_previous->Width()), 240);
    m_next = AddPageButton(*this, kNext, kTextNext, kPageInk);
    m_next->Move(400, 240);
    // Places the buttons at 10, 80, 150 and 220. Their order also decides which search they start,
    // since `ChooseRadio` turns the position into an `AuctionSearch`.
    for (int i = 0; i < std::ssize(m_categories); ++i)
        m_categories[i] = AddRadio(*this, 10 + 70 * i, 242, 70, kCategories[i]);
    m_searchBy = {AddRadio(*this, 292, 266, 130, kTextAuctionItemName),
                  AddRadio(*this, 292, 282, 130, kTextAuctionNumber)};
    // Agrees with the initial `m_isByNumber`, which is false, so the first search goes by name.
    m_categories[0]->SetChosen(true);
    m_searchBy[0]->SetChosen(true);
    m_search = AddTextBox(*this, 427, 270, 80, kNameBytes);
    m_find = AddBitmapButton(this, kFind, 515, 265, "유저인터페이스\\basic_interface\\search.bmp", {}, {},
                             MsgStr(kTextSearch));
}

void UIAuctionWnd::AddFormControls() {
    m_startPrice = AddTextBox(*this, kStartPriceX, 80, kPriceWidth, kMaxAmountLength);
    m_buyNowPrice = AddTextBox(*this, kBuyNowPriceX, 80, kPriceWidth, kMaxAmountLength);
    // Two characters allow up to 99, so `CorrectPrices` still has to enforce the limit of 48.
    m_hours = AddTextBox(*this, 420, 80, 28, 2);
    m_add = AddBasicInterfaceButton(*this, kRegister, 438, 265, "add");
    for (UIEditCtrl* number : {m_startPrice, m_buyNowPrice, m_hours}) number->EnableAmountMode();
}

// Sets every control that depends on the tab, whichever tab was shown before. `OnProcess` calls it
// when one of the values in `m_shown` has changed.
void UIAuctionWnd::UpdateShownControls() {
    for (UIRadioBtn* category : m_categories) category->SetShow(m_tab == kView);
    SetAllShown(m_tab == kView, {m_searchBy[0], m_searchBy[1], m_search, m_find});
    SetAllShown(m_tab == kAdd, {m_startPrice, m_buyNowPrice, m_hours, m_add});
    // Two tabs share this button: in the form it closes the window, among the sales it cancels the
    // chosen auction.
    SetAllShown(m_tab == kAdd || m_tab == kSelling, {m_cancel});
    SetAllShown(m_tab == kSelling, {m_finish});
    SetAllShown(m_tab == kBuying, {m_buy});
    m_table->SetLook(kLooks[m_tab].table);
    m_previous->SetShow(m_tab == kView && m_page > 1);
    // While a new search has no answer, `pages` is 0 and the button stays hidden.
    m_next->SetShow(m_tab == kView && m_page < g_session.m_auction.pages);
    const AuctionItemInfo* selected = GetSelected();
    m_add->SetDisabled(g_session.m_auction.request.IsWaiting());
    // `selected` is also null if the chosen auction has left the list, so no button works on an
    // auction that is gone.
    m_finish->SetDisabled(selected == nullptr);
    m_buy->SetDisabled(selected == nullptr);
    // Sellers can't cancel an auction after the first bid.
    const bool isBound = selected == nullptr || !selected->buyer.empty();
    // Nothing selected counts as bound too. The test of the tab keeps the button usable in the
    // form, where no selection is needed.
    m_cancel->SetDisabled(m_tab == kSelling && isBound);
}

// --- Table. In the form for a new auction, its only row is the player's item

int UIAuctionWnd::CountEntries() const {
    // A list of 8 auctions shows its first 5. The form has its row even without an item, because
    // the seller's name stands there.
    return m_tab == kAdd ? 1 : std::min(static_cast<int>(g_session.m_auction.list->size()), kRows);
}

// Returns a copy, as the row of the form is put together here and exists nowhere else.
AuctionItemInfo UIAuctionWnd::GetAuctionInRow(int entry) const {
    const AuctionState& state = g_session.m_auction;
    // `[]` doesn't check the range, so `entry` must be below `CountEntries()`.
    if (m_tab != kAdd) return (*state.list)[entry];
    AuctionItemInfo form;
    form.seller = g_session.GetCharName();
    form.item = *state.item;
    return form;
}

// The table refers to rows by auction id. A choice therefore stays with its auction even if that
// moves to another row.
int UIAuctionWnd::GetKey(int entry) const { return GetAuctionInRow(entry).auctionId; }

UICell UIAuctionWnd::GetCell(int entry, int column) const {
    const AuctionItemInfo auction = GetAuctionInRow(entry);
    const ItemInfo& item = auction.item;
    switch (column) {
        case kIcon: {
            // The cell carries just the tool tip; `DrawEntry` draws the picture.
            UICell icon;
            if (!item.IsEmpty())
                icon.hint = FormatMsg(kTextNameAndPieces, item.GetItemFullName(), item.count);
            return icon;
        }
        case kName: return item.IsEmpty() ? UICell() : UICell(item.GetItemFullName(), item.GetNameColor());
        case kPrices: return FormatPrices(auction);
        case kSeller: return auction.seller;
        case kBuyer: return auction.buyer;
        default: return FormatMsgTime(kTextMailDate, auction.endTime);
    }
}

void UIAuctionWnd::DrawEntry(UITable& table, int entry, int y) {
    const AuctionItemInfo auction = GetAuctionInRow(entry);
    // The highlight is filled before the icon is drawn, or it would cover it. The row in the form
    // is never highlighted.
    if (m_tab != kAdd && table.IsChosen(entry)) table.FillBox(1, y, 548, 31, Rgb(0xfe, 0xdf, 0xe3));
    if (!auction.item.IsEmpty()) table.DrawItemInfoIcon(20, y + 4, auction.item);
}

// --- Background and other texts

void UIAuctionWnd::OnDraw() {
    // The background has to be drawn first, since the rest goes on top of it.
    const TabLook& look = kLooks[m_tab];
    DrawBitmap(0, 0, std::string("유저인터페이스\\basic_interface\\") + look.ground + ".bmp");
    DrawShadowedTitle(*this, 10, 2, std::string(MsgStr(kTextAuction)) + " - " + MsgStr(look.title));
    if (m_tab == kAdd) return DrawForm();
    // A search may still be pending after the player has gone to another tab, where its message
    // would be out of place.
    const bool isSearching = g_session.m_auction.searching.IsWaiting() && m_tab == kView;
    if (CountEntries() == 0)
        DrawString(isSearching ? 250 : 200, 100, MsgStr(isSearching ? kTextSearching : look.nothing));
    if (m_tab != kView) return;
    // Runs along the lower edge of the search box, which starts at y 270 and is 16 high. It is one
    // pixel shorter on both sides.
    FillBox(428, 286, 78, 1, Rgb(0xfe, 0x94, 0x99));
    DrawString(362, 242, FormatText("%d / %d", m_page, g_session.m_auction.pages), 0, 12,
               Rgb(0xc0, 0xc0, 0xc0));
}

void UIAuctionWnd::DrawForm() {
    // For 24 hours this shows 24 * 12,000 = 288,000. The fee is for display: `Register` sends the
    // prices and the hours without it.
    constexpr int kFeePerHour = 12000;
    constexpr TextColor kLine = Rgb(0xc2, 0xc2, 0xc2);
    // The boxes start at y 80 and are 16 high, so the lines at 96 touch their lower edge.
    FillBox(kStartPriceX, 96, kPriceWidth, 1, kLine);
    FillBox(kBuyNowPriceX, 96, kPriceWidth, 1, kLine);
    FillBox(417, 96, 24, 1, kLine);
    DrawString(233, 82, "/");
    // Uses the hours that `OnProcess` stored, not the entry itself. `OnProcess` also causes the
    // redraw when they change.
    DrawStringRight(520, 82, FormatThousands(m_paidHours * kFeePerHour));
    DrawString(526, 82, "Z");
}
