/*
 * Turns the item name, card name and price range that the player types into a request, and shows
 * the answers page by page. `Search` checks the input and sends it through `SendSearch`. The
 * answer arrives later through `OnRequest` at `OnAnswer`, which corrects the page and refreshes
 * the table. The results, the waiting state and the shop to be located live in the session's
 * `StoreSearch`, not in the window, so `OnClosed` has to clear the results. The table asks this
 * window for its row count, cells and drawing and reports clicks; its row numbers count from
 * `GetFirstIndex`.
 */
#include "windows/trade/search_store_info_wnd.h"

#include <algorithm>
#include <limits>

#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/post/post_controls.h"
#include "windows/trade/deals.h"

namespace {

enum ControlId { kPrevious = 260, kNext = 261, kFind = 309 };
// The rows end at 100 + 10 * 25 = 350. In a window 380 high this leaves 30 pixels for the page
// buttons and the status text.
constexpr int kPageRows = 10, kRowHeight = 25, kHead = 80, kTop = 100;
constexpr std::size_t kMaxIds = 20;  // The maximum number of item ids in a request.
constexpr TextColor kLine = Rgb(0xc0, 0xc0, 0xc0);

enum Column { kIcon, kShop, kItem, kCount, kPrice };
// Must keep the order of `Column`, which indexes this array in `DrawFrames`. The price has no cell
// area because `DrawEntry` draws it, and the icon has no heading.
constexpr UIColumn kColumns[] = {{kNoText, {}, {5, 45, 7}},
                                 {kTextFoundShopName, {50, 110, 5, true}, {55, 100, 7}, UILink::Cell},
                                 {kTextItem, {160, 154, 5, true}, {165, 144, 7}},
                                 {kTextFoundAmount, {314, 46, 5, true}, {314, 46, 7, true}},
                                 {kTextFoundPrice, {360, 77, 5, true}}};
constexpr UITableLook kTable{.columns = kColumns,
                             .rowHeight = kRowHeight,
                             .rows = kPageRows,
                             .top = kTop - kHead,
                             .hasTipsInRows = true};
// The text with the number of remaining searches ends `kSearchesRight` before the right edge.
constexpr int kSearchesRight = 52, kGap = 5;

StoreSearch& State() { return g_session.m_storeSearch; }

// Rounds up: 21 results give (21 + 9) / 10 = 3 pages. Without results this is 0, so callers that
// need a valid page must raise it to 1.
int CountPages() { return (static_cast<int>(State().results.size()) + kPageRows - 1) / kPageRows; }

void ForgetShop() { State().ownerKey = State().x = State().y = -1; }

UIEditCtrl* AddTextBox(UIWindow& window, int x) {
    auto* const entry = window.NewChild<UIEditCtrl>(x, 36, 76, 16);
    entry->SetMaxLength(50);
    entry->SetBackColor(Rgb(232, 232, 232));
    entry->SetFrameColor(Rgb(192, 192, 192));
    return entry;
}

// Returns 0 if nothing was typed, and null if the price is invalid or has leading zeros.
std::optional<int> ReadPrice(const UIEditCtrl& entry) {
    const std::string text = entry.GetText();
    const std::int64_t price = ParseAmount(text);
    // A single "0" is accepted, but "007" is not. The price is held in 64 bits, so that 3000000000
    // is rejected below instead of wrapping around in the cast.
    const bool isWritten = text.size() <= 1 || text.front() != '0';
    if (!isWritten || price < 0 || price > std::numeric_limits<int>::max()) return {};
    return static_cast<int>(price);
}

}  // namespace

void UISearchStoreInfoWnd::OnClosed() {
    Ask(kModeEndShopSearch);
    State().ClearResults();
}

void UISearchStoreInfoWnd::OnCreate(int width, int height) {
    constexpr TextColor kInk = Rgb(0x8e, 0x8e, 0x8e);
    const std::string folder = "유저인터페이스\\";
    for (std::size_t i = 0; i < m_kinds.size(); ++i) {
        m_kinds[i] = NewChild<UIRadioBtn>(10, i == 0 ? 38 : 58, 80, 14);
        m_kinds[i]->SetText(MsgStr(i == 0 ? kTextSelling : kTextBuying));
    }
    m_kinds[0]->SetChosen(true);
    m_item = AddTextBox(*this, 100);
    m_card = AddTextBox(*this, 187);
    m_lowest = AddTextBox(*this, 275);
    m_highest = AddTextBox(*this, 364);
    for (UIEditCtrl* price : {m_lowest, m_highest}) price->EnableAmountMode();
    constexpr int kPartsX = 100, kMostSearches = 99;
    // Measured with a two-digit number, so that the check box never reaches into the text on its
    // right, which `OnDraw` aligns to the same `kSearchesRight`. At a width of 450, 293 pixels
    // minus this text remain for the box, which takes at most 200.
    const int searchesWidth = GetTextWidth(FormatMsg(kTextSearchesLeft, kMostSearches));
    auto* const parts = NewChild<UICheckBox>(
        kPartsX, 60, std::min(200, width - kSearchesRight - searchesWidth - kGap - kPartsX), 14);
    parts->SetBitmapsAndName(folder + "checkbox_1.bmp", folder + "checkbox_0.bmp",
                             MsgStr(kTextFindItemsWithWord));
    m_find = AddBitmapButton(this, kFind, width - 45, 56, folder + "btn_find");
    m_okId = kFind;
    m_previous = AddPageButton(*this, kPrevious, kTextPrevious, kInk);
    m_previous->Move(width / 2 - m_previous->Width() - 20, height - 21);
    m_next = AddPageButton(*this, kNext, kTextNext, kInk);
    m_next->Move(width / 2 + 20, height - 21);
    m_table = NewChild<UITable>(0, kHead, width, kTop - kHead + kPageRows * kRowHeight, *this, kTable);
    AddBaseButton();
    AddCloseButton();
    // Has to come last, because it uses the page buttons and the table.
    Refresh();
}

void UISearchStoreInfoWnd::OnProcess() {
    const bool hasName = m_item->GetTextLength() != 0;
    m_find->SetDisabled(State().searching.IsWaiting() || !hasName);
    if (hasName && g_windowMgr.Mouse().GetHovered() == m_card) ShowToolTip(*m_card, MsgStr(kTextAskCardName));
    // `m_hasName` starts as true, so the first pass with an empty name gets past this line and
    // disables the other text boxes. Later passes go on only when the name becomes empty or stops
    // being empty.
    if (hasName == m_hasName) return;
    m_hasName = hasName;
    for (UIEditCtrl* entry : {m_card, m_lowest, m_highest}) entry->SetDisabled(!hasName);
}

void UISearchStoreInfoWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdCheckBox: m_findsParts = command.value != 0; break;
        case kIdRadioButton: ChooseKind(command.control); break;
        case kFind: Search(); break;
        case kPrevious: TurnPage(-1); break;
        case kNext: TurnPage(1); break;
        default: UIFrameWnd::OnCommand(command); break;
    }
}

void UISearchStoreInfoWnd::OnRequest(RequestCall& call) {
    call.Answer(kShopSearchAnswered, this, &UISearchStoreInfoWnd::OnAnswer);
}

void UISearchStoreInfoWnd::ChooseKind(const UIWindow* radio) {
    // Only stores the choice for the next search. The results already shown stay as they are.
    m_findsBuyers = radio != m_kinds[0];
    for (UIRadioBtn* kind : m_kinds) kind->SetChosen(kind == radio);
}

// --- Pages and responses

void UISearchStoreInfoWnd::Refresh() {
    const int found = static_cast<int>(State().results.size());
    // Applies only while there is nothing to show. When a further page is requested, the earlier
    // results are still there and the status text is kept.
    if (State().results.empty() && State().searching.IsWaiting()) m_status = MsgStr(kTextSearching);
    m_previous->SetShow(m_page > 1);
    // With 25 stored results, page 2 still has a next page (20 < 25), but page 3 has one only if
    // the server has more.
    m_next->SetShow(State().hasMore || m_page * kPageRows < found);
    m_table->Refresh();
}

// If the client doesn't have the next page yet, requests it from the server and shows an empty page. If the
// server doesn't respond, the page stays empty.
void UISearchStoreInfoWnd::TurnPage(int by) {
    // One page past the stored results is allowed, which is the empty page that waits for an
    // answer. Pressing Next there again stays on that page and repeats the request, unless an
    // answer is still awaited.
    const int page = std::clamp(m_page + by, 1, CountPages() + 1);
    if (by > 0 && page > CountPages()) {
        if (State().searching.IsWaiting()) return;
        State().searching.Begin();
        Ask(kModeFindMoreShops);
    }
    m_page = page;
    Refresh();
}

void UISearchStoreInfoWnd::OnAnswer(int code) {
    m_status.clear();
    if (code == kNoShopsFound) {
        State().results.clear();
        State().hasMore = false;
        m_status = MsgStr(kTextNoShopsFound);
    }
    if (code == kTooManyShopsFound) m_status = MsgStr(kTextTooManyResults);
    if (code == kNoShopSearchLeft) m_status = MsgStr(kTextNoSearchesLeft);
    if (code == kFoundShopGone) ForgetShop();
    // Must follow the clearing of the results above. If the player waits on page 3 and no results
    // were added to the 20 stored ones, this goes back to page 2. The inner `max` is needed
    // because `std::clamp` is undefined if its upper bound is below the lower one, as with 0
    // pages.
    m_page = code == kShopSearchBegins ? 1 : std::clamp(m_page, 1, std::max(1, CountPages()));
    Refresh();
    // The message boxes come after `Refresh`, so that the window already shows the new state while
    // they are open.
    if (code == kShopSearchTooEarly) g_windowMgr.ErrorMsg(MsgStr(kTextCannotSearchYet));
    if (code == kFoundShopGone) g_windowMgr.ErrorMsg(MsgStr(kTextNothingToTrade));
}

// --- Search

void UISearchStoreInfoWnd::Search() {
    if (State().searching.IsWaiting()) return;
    const TextId fault = SendSearch();
    // Starts waiting only if a request went out; after an input error the player can correct it
    // and search again at once. The status is set before `Refresh`, which may replace the empty
    // text with the one for a running search.
    if (fault == kNoText) State().searching.Begin();
    m_status = fault == kNoText ? "" : MsgStr(fault);
    Refresh();
}

TextId UISearchStoreInfoWnd::SendSearch() {
    const std::string item = m_item->GetText(), card = m_card->GetText();
    constexpr bool kItems = false, kCards = true;
    std::vector<int> items, cards;
    if (item.empty()) return kTextAskItemName;
    SearchItemIdsByName(items, item, kItems, m_findsParts);
    if (items.empty()) return kTextNoItemOfThatName;
    if (!card.empty()) SearchItemIdsByName(cards, card, kCards, m_findsParts);
    if (!card.empty() && cards.empty()) return kTextNoCardOfThatName;
    // The limit holds for both lists together: 15 items and 6 cards make 21 ids and are refused.
    if (items.size() + cards.size() > kMaxIds) return kTextTooManyResults;
    const std::optional<Range> range = ReadRange();
    if (!range) return kTextPriceRangeWrong;
    Ask(kModeSearchShops, m_findsBuyers, range->lowest, range->highest, items, cards);
    return kNoText;
}

std::optional<UISearchStoreInfoWnd::Range> UISearchStoreInfoWnd::ReadRange() const {
    const auto lowest = ReadPrice(*m_lowest), highest = ReadPrice(*m_highest);
    if (!lowest || !highest) return {};
    // An empty upper price also reads as 0, so the text length tells "no limit" from a typed 0.
    // With a lowest price of 500, an empty box gives {500, 0}, while a typed 0 is refused.
    if (m_highest->GetTextLength() != 0 && *highest < *lowest) return {};
    return Range{*lowest, *highest};
}

// --- Results

int UISearchStoreInfoWnd::CountEntries() const {
    // With 23 results, page 3 has 23 - 20 = 3 entries. On the empty page after it the difference
    // is -7, which becomes 0, so no entry is read beyond the results.
    return std::clamp(static_cast<int>(State().results.size()) - GetFirstIndex(), 0, kPageRows);
}

int UISearchStoreInfoWnd::GetFirstIndex() const { return (m_page - 1) * kPageRows; }

UICell UISearchStoreInfoWnd::GetCell(int entry, int column) const {
    const SearchStoreItemInfo& found = State().results[GetFirstIndex() + entry];
    if (column == kShop) return found.shopName;
    if (column == kCount) return std::to_string(found.count);
    // The icon's cell has no text but still gets the hint with the item's full name.
    UICell name = column == kItem ? found.item.GetItemFullName() : "";
    name.hint = found.item.GetItemFullName();
    return name;
}

void UISearchStoreInfoWnd::DrawEntry(UITable& table, int entry, int y) {
    const SearchStoreItemInfo& found = State().results[GetFirstIndex() + entry];
    table.DrawItemInfoIcon(13, y, found.item);
    const std::string price = FormatMoney(found.price) + " Z";
    // The number is capped so that a price above the range of `int` doesn't turn negative; the
    // text still shows the full price. 437 is the right edge of the price column, 360 + 77.
    table.DrawPrice(static_cast<int>(std::min<std::uint32_t>(found.price, 0x7fffffff)), price,
                    437 - GetTextWidth(price), y + 7);
}

void UISearchStoreInfoWnd::OnCellClicked(int entry, int column, UIClick click) {
    // A copy, because `OpenShop` may wait for an answer to its question, and `OnAnswer` can clear
    // the results meanwhile.
    const SearchStoreItemInfo found = State().results[GetFirstIndex() + entry];
    if (click == UIClick::Right && (column == kIcon || column == kItem)) ShowItemInfo(found.item);
    if (click == UIClick::Double && column == kShop) OpenShop(found);
}

void UISearchStoreInfoWnd::OpenShop(const SearchStoreItemInfo& found) {
    if (State().isPaid && g_windowMgr.ErrorMsg(MsgStr(kTextAskOpenFoundShop), kBoxYesNo) != kIdYes) return;
    // Drops the old position before the new owner is stored, so that the coordinates of an earlier
    // shop are never paired with this one.
    ForgetShop();
    Ask(kModeLocateShop, found.ownerKey, found.entryKey, found.item.GetItemId());
    State().ownerKey = static_cast<int>(found.ownerKey);
}

// --- Drawing

void UISearchStoreInfoWnd::OnDraw() {
    std::string title = MsgStr(kTextShopSearch);
    if (State().isPaid) title += std::string("(") + MsgStr(kTextCash) + ")";
    DrawBackground(DrawTitleBar(true, title));
    struct Label {
        int x;
        const char* text;
    };
    for (const Label& label : {Label{5, "Type"}, {98, "Item"}, {185, "Card"}, {273, "Zeny"}})
        DrawStringOutline(label.x, 20, label.text, Rgb(255, 0x3c, 0x7f), kWhite, 0, 11, true);
    DrawString(353, 38, "~");
    DrawStringRight(m_width - kSearchesRight, 60, FormatMsg(kTextSearchesLeft, State().searchesLeft));
    DrawFrames();
    DrawFooter();
}

// Draws the status text and the page number. If the status text is too long, the page number is left out.
void UISearchStoreInfoWnd::DrawFooter() {
    const std::string page = std::to_string(m_page);
    const int pageX = (m_width - GetTextWidth(page)) / 2, y = m_height - 20;
    int room = m_width - 30;
    // The order matters: the previous button is further left and comes last, so its limit wins if
    // both are shown.
    for (const UIWindow* button : {m_next, m_previous}) {
        if (button->IsShown()) room = button->X() - 10;
    }
    DrawStringInWidth(5, y, room, m_status, kRed);
    // If `room` ends before the page number, the status text is cut off there and can't cover the
    // number. Otherwise the number is drawn only if the text is short enough.
    if (GetTextWidth(m_status) < pageX - 10 || room < pageX) DrawString(pageX, y, page);
}

void UISearchStoreInfoWnd::DrawFrames() {
    constexpr int kHeadHeight = 21;
    const int width = m_width - 10, hovered = m_table->GetHoveredRow();
    FillBox(5, kHead, width, kHeadHeight, Rgb(0xfe, 255, 0xdf));
    // Filled before the lines are drawn, so that the grid stays visible over the highlighted row.
    if (hovered != kNone) FillBox(5, kTop + hovered * kRowHeight, width, kRowHeight, Rgb(0xca, 0xdf, 0xfb));
    for (const int column : {kShop, kItem, kCount, kPrice})
        FillBox(kColumns[column].headingArea.x, kHead, 1, kHeadHeight + kPageRows * kRowHeight, kLine);
    for (int row = 0; row < kPageRows; ++row) FillBox(5, kTop + row * kRowHeight, width, 1, kLine);
    DrawRoundBox(5, kHead, width, kHeadHeight + kPageRows * kRowHeight, kLine);
}
