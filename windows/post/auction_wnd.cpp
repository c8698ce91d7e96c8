/*
 * Handles what the player does in the auction window: commands, clicks in the table and dropped
 * items become requests through `Ask` or `RepeatAuctionSearch`. The list, the page count, the
 * search terms and the item to sell lie in the session, and the window itself keeps the tab, the
 * page and the chosen row. `OnProcess` compares these values with the ones last shown and updates
 * the controls when something differs, so the handlers needn't do it themselves. Auctions are
 * passed around by id and looked up again when needed, because the list can be emptied or replaced
 * between two steps. A new auction can't be registered, nor its item replaced, while `request` is
 * waiting.
 */
#include "windows/post/auction_wnd.h"

#include <algorithm>
#include <utility>

#include "core/service.h"
#include "core/text_table.h"
#include "core/text_utils.h"
#include "gamemode/post/auctions.h"
#include "platform/encoding.h"
#include "render/texts/msg_strings.h"
#include "session/items/item_list.h"
#include "session/post/auctions.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/post/auction_msg_wnd.h"
#include "windows/post/post_controls.h"
#include "windows/trade/deals.h"

using namespace auction;

namespace {

// The longest duration that `CorrectPrices` leaves in the form: 72 hours become 48.
constexpr int kMaxHours = 48;

// `list` and `item` are read with `*` or `->` and written through `Edit()`. `OnProcess` notices
// their changes by `Revision()`.
AuctionState& State() { return g_session.m_auction; }
void ReportInChat(TextId text) { Report(MsgStr(text), kWhite); }

// The result points into the session's list, so use it before anything edits that list. Null if
// the id isn't there, for example just after `ShowTab` or `BeginSearch` has emptied the list.
const AuctionItemInfo* FindAuction(int auctionId) {
    const auto& list = *State().list;
    const auto found = std::ranges::find(list, auctionId, &AuctionItemInfo::auctionId);
    return found == list.end() ? nullptr : &*found;
}

// Leaves an entry alone that already has this text. So the result says whether the player's input
// was really replaced, which `CorrectPrices` reports to its callers.
bool SetNumber(UIEditCtrl& entry, const std::string& text) {
    if (entry.GetText() == text) return false;
    entry.SetText(text);
    return true;
}

template <std::size_t Size>
void SelectRadioButton(const std::array<UIRadioBtn*, Size>& group, const UIWindow* chosen) {
    // Goes through the whole group, so one button at most stays chosen. A `chosen` from outside
    // the group would clear it, which is why `ChooseRadio` first looks for the button in each
    // group.
    for (UIRadioBtn* radio : group) radio->SetChosen(radio == chosen);
}

}  // namespace

// Static, so it works on the session alone and needs no window. Ending the request matters for the
// next window: `Register` and `SetAuctionItem` refuse to work while it is waiting.
void UIAuctionWnd::OnClosed() {
    State().request.End();
    State().item.Edit() = {};
    Ask(kModeResetAuction, kResetAuctionItem);
}

// Page numbers may leave the valid range here, since `ShowPage` limits them. Likewise `AskPlayer`
// ignores a chosen id that isn't in the list.
void UIAuctionWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdClose: return UIFrameWnd::OnCommand(command);
        case kIdRadioButton: return ChooseRadio(command.control);
        case kViewTab: return ShowTab(kView);
        case kAddTab: return ShowTab(kAdd);
        case kSellingTab: return ShowTab(kSelling);
        case kBuyingTab: return ShowTab(kBuying);
        case kRegister: return Register();
        case kIdCancel: return Cancel();
        case kFinish: return AskPlayer(kEnd, m_table->GetChosen());
        case kBuy: return AskPlayer(kBidAgain, m_table->GetChosen());
        case kFind: return Search();
        case kPrevious: return ShowPage(m_page - 1);
        case kNext: return ShowPage(m_page + 1);
        default: return;
    }
}

// Also empties the list. Otherwise, the player could use the buttons of the new tab for auctions from the old
// one, until the new list arrives.
void UIAuctionWnd::ShowTab(Tab tab) {
    // Must be set before the calls below, because `ShowPage` picks its request by the current tab.
    m_tab = tab;
    m_table->Choose(kNone);
    g_windowMgr.DeleteWindow(kImgMenuWnd);
    State().list.Edit().clear();
    if (tab == kView) {
        SelectRadioButton(m_categories, m_categories[0]);
        SelectRadioButton(m_searchBy, m_searchBy[0]);
        m_isByNumber = false;
        m_page = 1;
        // The zero value is also what `ChooseRadio` passes for the first category, so the list
        // matches the radio buttons reset above.
        BeginSearch(AuctionSearch{}, 0, {});
    } else if (tab == kAdd) {
        State().item.Edit() = {};
        m_startPrice->SetText("10,000,000");
        m_buyNowPrice->SetText("10,000,001");
        m_hours->SetText("");
        Ask(kModeResetAuction, kResetAuction);
    }
    // The other two tabs have sent their requests already. Page 1 is valid whatever `pages` still
    // holds from the previous tab.
    if (tab == kSelling || tab == kBuying) ShowPage(1);
}

// --- Auctions in the list

const AuctionItemInfo* UIAuctionWnd::GetSelected() const { return FindAuction(m_table->GetChosen()); }

// A right click on the icon shows the item; one on the name opens the menu, but just in the list
// of all auctions. In the player's own lists, another click on the name chooses the row. A click
// on the prices, the end time or no column drops the choice, unless it is a double click. Seller
// and buyer cells do nothing here.
void UIAuctionWnd::OnCellClicked(int auctionId, int column, UIClick click) {
    const bool isRight = click == UIClick::Right;
    if (column == kIcon && isRight) return ShowAuction(auctionId);
    if (column == kName && isRight && m_tab == kView) return OpenMenu(auctionId);
    if (column == kName && !isRight && (m_tab == kSelling || m_tab == kBuying))
        return m_table->Choose(auctionId);
    const bool isBeside = column == kNone || column == kPrices || column == kEndTime;
    if (isBeside && click != UIClick::Double) OnRBtnUp(0, 0);
}

void UIAuctionWnd::ShowAuction(int auctionId) const {
    const AuctionItemInfo* auction = FindAuction(auctionId);
    // The row of the form stands for no auction in the list, so its item comes from the session.
    const ItemInfo& item = m_tab == kAdd || auction == nullptr ? *State().item : auction->item;
    if (!item.IsEmpty()) ShowItemInfo(item);
}

void UIAuctionWnd::OpenMenu(int auctionId) {
    // Comes first because `GetSelected` below reads the choice back from the table.
    m_table->Choose(auctionId);
    g_windowMgr.DeleteWindow(kImgMenuWnd);
    auto* const menu = g_windowMgr.MakeWindow<UIImgMenuWnd>(kImgMenuWnd);
    const AuctionItemInfo* auction = GetSelected();
    if (menu == nullptr || auction == nullptr) return;
    // Keeps the id and not the pointer, since the list may change while the menu is open. The
    // entry's number is cast to `Question`, so the menu has to follow that order: entry 0 asks
    // `kBid`, entry 1 `kBuyAtOnce`.
    menu->SetChoiceHandler([house = UIRef(this), auctionId](int entry) {
        if (house != nullptr) house->AskPlayer(static_cast<Question>(entry), auctionId);
    });
    menu->Resize(55, 40);
    // The distance from the start of the list is the row number. The third auction gives 72 + 34 *
    // 2 = 140, so 34 must equal the row height of this tab. `GetGlobalCoor` then converts both
    // values in place.
    int x = 140, y = 72 + 34 * static_cast<int>(auction - State().list->data());
    GetGlobalCoor(x, y);
    menu->Move(x, y);
}

// The question keeps the price that it shows, even if others bid meanwhile. So the player never answers for a
// price they haven't seen.
void UIAuctionWnd::AskPlayer(Question question, int auctionId) {
    const AuctionItemInfo* auction = FindAuction(auctionId);
    // Also ends the call when a button is pressed with nothing chosen.
    if (auction == nullptr || auction->item.IsEmpty()) return;
    g_windowMgr.DeleteWindow(kAuctionMsgWnd);
    if (auto* window = g_windowMgr.MakeWindow<UIAuctionMsgWnd>(kAuctionMsgWnd))
        window->AskAbout(auctionId, question, auction->item.GetItemFullName(),
                         question == kBuyAtOnce ? auction->buyNowPrice : auction->currentPrice);
}

void UIAuctionWnd::OnLBtnDown(int x, int y) {
    // Presses below the title don't reach the frame's own handling.
    if (y < kTitleHeight) UIFrameWnd::OnLBtnDown(x, y);
}

// Ignores the position, so `OnCellClicked` and `OnLBtnUp` can call it just to close the menu and
// drop the choice.
void UIAuctionWnd::OnRBtnUp(int, int) {
    g_windowMgr.DeleteWindow(kImgMenuWnd);
    m_table->Choose(kNone);
}

void UIAuctionWnd::OnLBtnUp(int x, int y) {
    OnRBtnUp(x, y);
    UIFrameWnd::OnLBtnUp(x, y);
}

// --- Search

void UIAuctionWnd::BeginSearch(AuctionSearch search, int number, const std::string& text) {
    // The terms are stored first because `RepeatAuctionSearch` gets nothing but a page number.
    // `ShowPage` uses it in the same way to turn pages of this search.
    State().search = search;
    State().searchNumber = number;
    State().searchText = text;
    State().list.Edit().clear();
    // Until the answer brings the real count, `ShowPage` stays on page 1.
    State().pages = 0;
    State().searching.Begin();
    RepeatAuctionSearch(1);
}

// Requests a page of the current list. Only the list of all auctions has several pages.
void UIAuctionWnd::ShowPage(int page) {
    // Without this, `OnProcess` would request the list again every time it runs.
    State().isOutdated = false;
    // With 3 pages, page 4 becomes 3 and page 0 becomes 1. The inner `max` covers a count of 0,
    // where the upper limit would otherwise lie below the lower one, which `clamp` doesn't allow.
    m_page = std::clamp(page, 1, std::max(1, State().pages));
    if (m_tab == kView) RepeatAuctionSearch(m_page);
    if (m_tab == kSelling) Ask(kModeListOwnAuctions, kOwnSales);
    if (m_tab == kBuying) Ask(kModeListOwnAuctions, kOwnBids);
}

void UIAuctionWnd::ChooseRadio(const UIWindow* radio) {
    if (const auto by = std::ranges::find(m_searchBy, radio); by != m_searchBy.end()) {
        // The first button means a search by name, the second by number. Choosing one starts no
        // search; choosing a category does.
        m_isByNumber = by != m_searchBy.begin();
        SelectRadioButton(m_searchBy, radio);
    }
    const auto category = std::ranges::find(m_categories, radio);
    if (category == m_categories.end()) return;
    m_page = 1;
    SelectRadioButton(m_categories, radio);
    // The button's position becomes the kind of search, so `m_categories` must keep the order of
    // the first `AuctionSearch` values.
    BeginSearch(static_cast<AuctionSearch>(category - m_categories.begin()), 0, {});
}

void UIAuctionWnd::Search() {
    const std::string text = m_search->GetText();
    // `OnProcess` also disables the button for an empty text, but not before it runs the next
    // time.
    if (text.empty()) return;
    m_page = 1;
    if (m_isByNumber)
        BeginSearch(kAuctionsByNumber, TokenToInt(platform::FoldToAscii(text, g_codePage)), {});
    else
        BeginSearch(kAuctionsByName, 0, text);
}

// --- New auction

void UIAuctionWnd::DragAndDrop(int, int, const DragRecord& drag) {
    // Both branches end the drag, as `SetAuctionItem` does so itself on its last line.
    if (drag.source == kDragInventory && !IsExchangeOpen())
        SetAuctionItem();
    else
        EndDrag();
}

// Puts the dragged item into the form for a new auction. This isn't possible while the server is still
// starting another auction: its response empties the form, and would remove the new item.
void UIAuctionWnd::SetAuctionItem() {
    const ItemInfo item = FindDraggedItem(g_session.m_inventory);
    if (m_tab == kAdd && State().request.IsWaiting()) {
        ReportInChat(kTextAuctionedAlready);
    } else if (m_tab == kAdd && !item.IsEmpty() && !RefuseWornAmmunition()) {
        constexpr int kLastConsumable = 2;  // Item types up to this one are consumables.
        // The order decides the message: an unidentified consumable is refused as unidentified.
        // Type 2 is still refused, type 3 is accepted.
        const TextId refusal = !item.identified               ? kTextUnidentifiedNotAuctioned
                               : item.type <= kLastConsumable ? kTextConsumableNotAuctioned
                                                              : kNoText;
        // The item in the form is given back before another takes its place. This happens after a
        // refusal too, which leaves the form empty.
        if (!State().item->IsEmpty()) Ask(kModeResetAuction, kResetAuctionItem);
        ItemInfo& putUp = State().item.Edit();
        putUp = refusal == kNoText ? item : ItemInfo();
        // One piece is put up even from a stack, in line with the 1 sent below.
        putUp.count = 1;
        if (refusal != kNoText)
            Report(MsgStr(refusal), kRefusalColor);
        else
            Ask(kModeSetAuctionItem, item.itemIndex, 1);
    }
    EndDrag();
}

void UIAuctionWnd::OnProcess() {
    const AuctionState& state = State();
    if (state.isOutdated) ShowPage(1);
    // If others have bought everything on the last page, the page doesn't exist any more. This shows the new
    // last page.
    if (m_page > std::max(1, state.pages)) ShowPage(m_page);
    // The values stand in the order of the types of `m_shown`. Whatever else `UpdateShownControls`
    // comes to depend on must be added in both places, or the controls will show an old state.
    if (m_shown.UpdateIfChanged(state.list.Revision(), state.pages, state.searching.IsWaiting(),
                                state.item.Revision(), state.request.IsWaiting(), m_tab, m_page,
                                m_table->GetChosen())) {
        UpdateShownControls();
        InvalidateAll();
    }
    // Typing changes none of the values compared above, so this is checked each time.
    if (m_tab == kView) m_find->SetDisabled(m_search->GetTextLength() == 0);
    if (m_tab != kAdd) return;
    const bool isTidied = CorrectPrices();
    const int hours = ReadZeny(*m_hours);
    // `exchange` stands on the left so that it always runs. After `isTidied ||` it could be
    // skipped, and the fee would be drawn for the old hours.
    if (std::exchange(m_paidHours, hours) != hours || isTidied) Invalidate();
}

// Corrects prices that are too low or too high, but not while the player is still typing them. Always keeps
// the duration of the auction, in hours, within its limits.
bool UIAuctionWnd::CorrectPrices() {
    const auto tidy = [](UIEditCtrl& entry, int least) {
        // If the start price is already `kMaxZeny`, `least` is one above it. The `min` keeps the
        // lower limit from passing the upper one.
        const int price = std::clamp(ReadZeny(entry), std::min(least, kMaxZeny), kMaxZeny);
        return !entry.HasFocus() && SetNumber(entry, FormatThousands(price));
    };
    // The start price goes first, since the next line reads it in its corrected form. A start of
    // 500 raises a buy-now price of 300 to 501.
    const bool isNewStart = tidy(*m_startPrice, 0);
    const bool isNewEnd = tidy(*m_buyNowPrice, ReadZeny(*m_startPrice) + 1);
    const int hours = TokenToInt(m_hours->GetText());
    const bool areNewHours =
        (hours < 0 || hours > kMaxHours) && SetNumber(*m_hours, hours < 0 ? "0" : std::to_string(kMaxHours));
    // The results are stored before they are joined, because `||` between the calls would skip
    // later corrections after the first.
    return isNewStart || isNewEnd || areNewHours;
}

// Requests a new auction from the server. If the buy-now price had to be corrected, nothing is sent yet, so
// that the player sees the new price first.
void UIAuctionWnd::Register() {
    if (State().item->IsEmpty()) return ReportInChat(kTextNothingToAuction);
    if (State().request.IsWaiting()) return ReportInChat(kTextAuctionedAlready);
    // `CorrectPrices` skips the entry that has the focus, so the focus must go before it is
    // called.
    g_windowMgr.Focus().Release(this);
    const int typed = ReadZeny(*m_buyNowPrice);
    CorrectPrices();
    // Start 500 and buy-now 300 give 501 after the correction, so the values differ and the entry
    // counts as wrong.
    const bool isSame = typed == ReadZeny(*m_buyNowPrice);
    UIEditCtrl* const entries[] = {m_startPrice, m_buyNowPrice, m_hours};
    UIEditCtrl* wrong = isSame ? nullptr : m_buyNowPrice;
    for (UIEditCtrl* entry : entries) {
        // Keeps the first wrong entry, and a corrected buy-now price comes before them. Zero hours
        // pass `CorrectPrices` but are refused here.
        if (wrong == nullptr && ReadZeny(*entry) <= 0) wrong = entry;
    }
    if (wrong != nullptr) {
        ReportInChat(kTextAuctionTermsWrong);
        g_windowMgr.Focus().Set(wrong);
        return;
    }
    // Stops a second `Register` until the request ends.
    State().request.Begin();
    Ask(kModeCreateAuction, ReadZeny(*m_startPrice), ReadZeny(*m_buyNowPrice), ReadZeny(*m_hours));
}

void UIAuctionWnd::Cancel() {
    if (m_tab == kAdd) {
        // Nothing of this window is used after it has been deleted.
        g_windowMgr.DeleteWindow(kAuctionWnd);
    } else if (m_tab == kSelling && GetSelected() != nullptr) {
        // The chosen id can outlive its auction, hence the check of `GetSelected` above. The list
        // is then requested anew to show the result.
        Ask(kModeCancelAuction, m_table->GetChosen());
        ShowPage(1);
    }
}
