/*
 * Lets the player prepare a vending shop or a buying store, and sends the request to open it.
 * Dropped items move from `m_ownShop.goods` to `m_ownShop.setUp`, and a new revision of `setUp`
 * makes `ShowGoods` rebuild the rows. Edit boxes belong to row positions, while `m_terms` keeps
 * their texts by item index, so that a price follows its item when rows shift. Confirming saves
 * the texts, checks them, writes them into `setUp` and only then sends the request. Cancelling
 * empties `setUp` and closes the window.
 */
#include "windows/trade/merchant_shop_make_wnd.h"

#include <algorithm>
#include <limits>

#include "core/service.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/replay_mgr.h"
#include "session/character/player_rules.h"
#include "session/character/player_state.h"
#include "session/chat/typed_texts.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/scroll_bar.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/deals.h"
#include "windows/trade/shop_terms.h"

namespace {

constexpr int kVisibleRows = 4, kRowTop = 44, kRowHeight = 32;
constexpr std::uint16_t kShopState = 21300, kBuyingState = 21350;

// The box is created at the origin; the caller or `PlaceRows` moves it to its place.
UIEditCtrlWheel* AddNumberBox(UIWindow& window, int width, const char* text) {
    auto* const edit = window.NewChild<UIEditCtrlWheel>(0, 0, width, 16);
    edit->EnableAmountMode();
    edit->SetBackColor(Rgb(232, 232, 232));
    edit->SetText(text);
    return edit;
}

// Returns whether the server hasn't responded yet to the request to open the shop. Until then, the player
// can't change the goods.
bool IsOpening() { return g_session.m_ownShop.opening.IsWaiting(); }

}  // namespace

// --- Text boxes and rows

void UIMerchantShopMakeWnd::OnCreate(int width, int) {
    // The box begins 12 pixels after the label, but not left of 41: a label 50 wide puts it at 62,
    // one 20 wide at 41.
    const int titleLeft = std::max(41, GetTextWidth(MsgStr(kTextShopName)) + 12);
    m_titleEdit = NewChild<UIEditCtrl>(titleLeft, 24, width - 25 - titleLeft, 16);
    m_titleEdit->SetMaxLength(36);
    m_titleEdit->SetBackColor(Rgb(232, 232, 232));
    m_scrollBar =
        NewChild<UIScrollBar>(width - 15, kRowTop, UIScrollBar::kThickness, kVisibleRows * kRowHeight);
    AddRows();
    AddBarButton(kIdOk, 92, "btn_ok");
    AddBarButton(kIdCancel, 46, "btn_cancel");
    // This has to come before `ShowGoods`, so that the first rows are built from the emptied list.
    if (!GetReplayMgr().IsStopped()) g_session.m_ownShop.setUp.Clear();
    ShowGoods();
    g_windowMgr.Focus().Set(m_titleEdit);
}

void UIMerchantShopMakeWnd::AddRows() {
    constexpr int kMostGoods = 13, kMostWanted = 5;
    // The number of rows is also the limit for different goods. With 20 slots, a vending shop gets
    // 13 rows and a buying store 5; a negative number gives no rows.
    const int slots = std::clamp(g_session.m_ownShop.slots, 0, m_isBuying ? kMostWanted : kMostGoods);
    for (int i = 0; i < slots; ++i) {
        // Rows of a vending shop have no box for an amount, so the pointer is null and has to be
        // checked before use.
        UIEditCtrlWheel* const amount = m_isBuying ? AddNumberBox(*this, 42, "0") : nullptr;
        m_rows.push_back({AddNumberBox(*this, 64, "0"), amount});
    }
    if (!m_isBuying) return;
    m_limit = AddNumberBox(*this, 74, "0");
    m_limit->Move(GetTextWidth(MsgStr(kTextZenyLimit)) + 10, m_height - 19);
}

// Copies the texts from the boxes to the items that the rows show at the moment. It relies on
// `m_items` still being the list for which the boxes were filled.
void UIMerchantShopMakeWnd::SaveTypedTerms() {
    for (std::size_t i = 0; i < m_items.size() && i < m_rows.size(); ++i) {
        const Row& row = m_rows[i];
        m_terms[m_items[i].itemIndex] = {row.price->GetText(),
                                         row.amount == nullptr ? std::string() : row.amount->GetText()};
    }
}

void UIMerchantShopMakeWnd::OnProcess() {
    ShowGoods();
    const PlayerStatus& status = g_session.m_status;
    // Only a buying store draws weight and zeny, so a vending shop needn't be redrawn when they
    // change.
    if (m_isBuying && m_shownMeans.UpdateIfChanged(status.weight, status.maxWeight, g_session.m_zeny))
        Invalidate();
}

// Does nothing while the revision is the same, so it can run in `OnProcess` as well as right after
// a change.
void UIMerchantShopMakeWnd::ShowGoods() {
    if (m_shown.UpdateIfChanged(g_session.m_ownShop.setUp.Revision())) RebuildList();
}

void UIMerchantShopMakeWnd::RebuildList() {
    // The texts must be saved before `m_items` changes. Otherwise, they would be stored under the
    // items that move into these rows.
    SaveTypedTerms();
    m_items.clear();
    for (const ItemInfo& item : g_session.m_ownShop.setUp) {
        if (!item.IsEmpty()) m_items.push_back(item);
    }
    // Forgets the terms of goods that were taken out. An item that later gets the same index
    // therefore doesn't inherit an old price.
    std::erase_if(m_terms, [this](const auto& terms) {
        return std::ranges::find(m_items, terms.first, &ItemInfo::itemIndex) == m_items.end();
    });
    for (std::size_t i = 0; i < m_rows.size(); ++i) {
        // For an item that was just added, the lookup creates empty terms, which the next lines
        // show as 0.
        const Terms terms = i < m_items.size() ? m_terms[m_items[i].itemIndex] : Terms{"0,000", {}};
        m_rows[i].price->SetText(terms.price.empty() ? "0" : terms.price);
        if (m_rows[i].amount != nullptr) m_rows[i].amount->SetText(terms.amount.empty() ? "0" : terms.amount);
    }
    // Keeps the scroll position, but updates the scroll bar, places the boxes and redraws.
    ScrollBy(0);
}

// Returns by how many rows `m_firstRow` has changed in the end. The boxes are placed after the
// scroll bar is updated, and `ScrollBy(0)` serves to refresh the layout.
int UIMerchantShopMakeWnd::ScrollBy(int rows) {
    const int before = m_firstRow;
    m_firstRow += rows;
    m_scrollBar->SetRows(m_firstRow, kVisibleRows, static_cast<int>(m_rows.size()));
    PlaceRows();
    Invalidate();
    return m_firstRow - before;
}

void UIMerchantShopMakeWnd::PlaceRows() {
    for (int i = 0; i < static_cast<int>(m_rows.size()); ++i) {
        // With `m_firstRow` at 2, row 3 has place 1 and its boxes are at y = 44 + 12 + 32 = 88.
        // Row 6 has place 4, which is outside the four visible rows, so its boxes are hidden.
        const int place = i - m_firstRow, y = kRowTop + 12 + kRowHeight * place;
        const bool isShown = place >= 0 && place < kVisibleRows;
        const auto put = [&](UIWindow* edit, int fromRight) {
            if (edit == nullptr) return;
            edit->Move(m_width - fromRight, y);
            edit->SetShow(isShown);
        };
        put(m_rows[i].price, 89);
        put(m_rows[i].amount, 205);
    }
}

void UIMerchantShopMakeWnd::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, kVisibleRows)); }

int UIMerchantShopMakeWnd::OnScroll(const UIScroll& scroll) {
    return ScrollBy(scroll.ToRows(kVisibleRows - 1));
}

void UIMerchantShopMakeWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Open();
    if (command.id != kIdCancel) return;
    Cancel();
    SaveButtonEventToReplay(command);
}

void UIMerchantShopMakeWnd::OnRequest(RequestCall& call) {
    // Takes the same path as the cancel button. The window with the remaining goods sends this
    // request when the player presses Escape there.
    call.Answer(kEndDeal, [this] { OnCommand({kIdCancel}); });
    call.Answer(kListWantedItemsInChat, this, &UIMerchantShopMakeWnd::PrintBuyList);
}

std::vector<std::uint8_t> UIMerchantShopMakeWnd::GetReplayData() {
    return MakeEmptyState(m_isBuying ? kBuyingState : kShopState);
}

void UIMerchantShopMakeWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    // Opens the window with the remaining goods too, but only if the recorded state is of the same
    // kind as this window.
    if (HasState(state, m_isBuying ? kBuyingState : kShopState))
        g_windowMgr.MakeWindow(m_isBuying ? kBuyingStoreMirrorWnd : kMerchantMirrorItemWnd);
}

// --- Adding and removing goods

ItemInfo UIMerchantShopMakeWnd::GetItemAt(int x, int y) const {
    if (x < 1 || x >= 35 || y < kRowTop || y >= kRowTop + kVisibleRows * kRowHeight) return {};
    // The check above guarantees that y isn't above the rows. With y at 110 and `m_firstRow` at 1,
    // the result is 1 + 66 / 32 = 3.
    const auto row = static_cast<std::size_t>(m_firstRow + (y - kRowTop) / kRowHeight);
    return row < m_items.size() ? m_items[row] : ItemInfo();
}

void UIMerchantShopMakeWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) return UIFrameWnd::OnLBtnDown(x, y);
    if (GetReplayMgr().IsInPlayback() || IsOpening()) return;
    // Starts the drag with the item from the session's list, not with the copy in `m_items`, which
    // may be older until the next `ShowGoods`.
    if (const ItemInfo* item = g_session.m_ownShop.setUp.Find(GetItemAt(x, y).itemIndex))
        SetDragItem(m_isBuying ? kDragBuyingSetup : kDragShopSetup, *item, item->count);
}

void UIMerchantShopMakeWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || IsOpening() || drag.source != (m_isBuying ? kDragBuyingMirror : kDragCartMirror))
        return EndDrag();
    // A buying store takes the item without a question, because the wanted amount is typed into
    // its row.
    AskCountIfNeeded(*this, !m_isBuying && drag.item.count != 1, {.recordedAs = 9, .isOneAtLeast = true},
                     [this] { AcceptDrop(); });
}

void UIMerchantShopMakeWnd::AcceptDrop() {
    // Checked again, because the request to open may have been sent while the player was being
    // asked for the number.
    if (!IsOpening()) m_isBuying ? AddToBuyList() : AddToShop();
    EndDrag();
}

void UIMerchantShopMakeWnd::AddToShop() {
    OwnShop& shop = g_session.m_ownShop;
    ItemInfo item = FindDraggedItem(shop.goods);
    const int index = item.itemIndex, there = shop.setUp.CountOf(index);
    // A full shop still accepts more pieces of an item that it already has, since they don't need
    // another row.
    const bool isFull = shop.setUp.Count() >= static_cast<int>(m_rows.size());
    if (item.IsEmpty() || (isFull && there == 0)) return;
    if (there + item.count > kMaxPieces) {
        // Reduces the drop to what still fits. If the limit were 100, with 80 pieces there and 30
        // dragged, 20 would be added and 10 would stay in `goods`.
        item.count = kMaxPieces - there;
        ReportRefusal(FormatMsg(kTextSellLimit, kMaxPieces));
    }
    // Nothing is left to add if the item had already reached the limit.
    if (item.count <= 0) return;
    shop.setUp.Add(item);
    shop.goods.RemovePieces(item);
    if (there == 0) FocusPriceOf(index);
}

void UIMerchantShopMakeWnd::AddToBuyList() {
    OwnShop& shop = g_session.m_ownShop;
    const ItemInfo item = FindDraggedItem(shop.goods);
    const bool isFull = shop.setUp.Count() >= static_cast<int>(m_rows.size());
    if (item.IsEmpty() || isFull) return;
    // The inventory can hold items of the same name under several indexes, so the comparison is by
    // name and each name is asked for once.
    if (shop.setUp.FindByName(item.itemName) != nullptr) {
        g_windowMgr.ErrorMsg(MsgStr(kTextAlreadyInList));
        return;
    }
    shop.setUp.Add(item);
    // The whole entry leaves the list, whatever its count, unlike in `AddToShop`, where the
    // remaining pieces stay.
    shop.goods.Remove(item.itemIndex);
    FocusPriceOf(item.itemIndex);
}

// Puts the focus on the price of an item that was just added.
void UIMerchantShopMakeWnd::FocusPriceOf(int itemIndex) {
    // Builds the rows now instead of waiting for `OnProcess`, because the new item must be in
    // `m_items` for the search below.
    ShowGoods();
    const auto item = std::ranges::find(m_items, itemIndex, &ItemInfo::itemIndex);
    const int row = static_cast<int>(item - m_items.begin());
    if (row >= static_cast<int>(m_rows.size())) return;
    // Scrolls so that the row becomes the lowest visible one. For row 6 with `m_firstRow` at 0, it
    // scrolls by 6 - 0 - 4 + 1 = 3, and rows 3 to 6 are shown.
    if (row < m_firstRow || row >= m_firstRow + kVisibleRows) ScrollBy(row - m_firstRow - kVisibleRows + 1);
    g_windowMgr.Focus().Set(m_rows[row].price);
    m_rows[row].price->SelectAll();
}

// --- Opening the shop

bool UIMerchantShopMakeWnd::AskToConfirm(TextId question) {
    // The window can be closed while the question is open. In that case the result is false, and
    // the caller must return without using any members.
    const UIRef<> self(this);
    return g_windowMgr.ErrorMsg(MsgStr(question), kBoxYesNo) == kIdYes && self != nullptr;
}

void UIMerchantShopMakeWnd::Open() {
    if (IsOpening()) return;
    if (g_windowMgr.GetWindow(kChatRoomWnd) != nullptr ||
        g_windowMgr.GetWindow(kChatRoomMakeWnd) != nullptr) {
        OnCommand({kIdCancel});
        g_windowMgr.ErrorMsg(MsgStr(kTextNoShopBesideRoom));
        return;
    }
    // The checks read `m_terms` and not the boxes, so the latest typing has to be copied first.
    SaveTypedTerms();
    // The order matters: if the window was closed during a question, the first check is false and
    // `CheckTitle`, which uses the title box, isn't reached.
    if (!(m_isBuying ? CheckBuying() : CheckShop()) || !CheckTitle()) return;
    // The cart is compared after the questions, since its contents can change while the player
    // answers.
    if (!m_isBuying && !CheckCart()) return;
    // The request has no prices among its arguments and `PrintList` reads them from `setUp`, so
    // they're stored there first.
    StorePrices();
    const std::string title = m_titleEdit->GetText();
    constexpr bool kOpen = true;
    if (m_isBuying) {
        Ask(kModeOpenBuyingStore, title, kOpen, ParseAmount(m_limit->GetText()));
    } else {
        Ask(kModeOpenShop, title, kOpen);
        PrintList("======================  SALE LIST  ======================");
    }
    SaveTextEventToReplay(0, AddCharsetCode(title));
}

// Sends the same request as `Open`, with false in place of `kOpen`, then empties the goods, so
// that none remain for the next shop.
void UIMerchantShopMakeWnd::Cancel() {
    const std::string title = m_titleEdit->GetText();
    if (m_isBuying)
        Ask(kModeOpenBuyingStore, "", false, 0);
    else
        Ask(kModeOpenShop, title, false);
    g_session.m_ownShop.setUp.Clear();
    g_windowMgr.CloseWindow(Id());
}

bool UIMerchantShopMakeWnd::CheckTitle() {
    if (!m_titleEdit->GetText().empty()) return true;
    g_windowMgr.ErrorMsg(MsgStr(kTextAskShopTitle));
    return false;
}

// Removes goods that aren't in the cart any more. Otherwise, another item that has got the same index would
// be sold at their price. Returns false, and tells the player, if something was removed.
bool UIMerchantShopMakeWnd::CheckCart() {
    OwnShop& shop = g_session.m_ownShop;
    std::string lost;
    shop.setUp.RemoveIf([&lost](const ItemInfo& item) {
        const bool isLost = !g_session.m_cart.items.HasEnoughOf(item);
        // If several goods are lost, the message names the last one.
        if (isLost) lost = item.GetItemFullName();
        return isLost;
    });
    if (lost.empty()) return true;
    // Builds the remaining goods anew from the cart, minus what is still set up: with 50 pieces in
    // the cart and 20 in the shop, 30 remain. Both lists then add up to the cart again.
    shop.goods = g_session.m_cart.items;
    for (const ItemInfo& item : shop.setUp) shop.goods.RemovePieces(item);
    g_windowMgr.ErrorMsg(FormatMsg(kTextCouldNotBeSold, lost));
    return false;
}

bool UIMerchantShopMakeWnd::CheckShop() {
    // Collected over all goods, so that each question is asked at most once, however many prices
    // are zero or very high.
    bool isFree = false, isDear = false;
    for (const ItemInfo& item : m_items) {
        const std::string& typed = m_terms[item.itemIndex].price;
        constexpr int kServiceWithoutDefault = kJapaneseService;
        const bool isMissing = g_serviceType == kServiceWithoutDefault && typed.empty();
        // For this one service, an empty box counts as invalid input: -1 leads to the message
        // below instead of a price.
        const std::int64_t price = isMissing ? -1 : ParseAmount(typed);
        if (price < 0 || !item.identified) {
            g_windowMgr.ErrorMsg(MsgStr(price < 0 ? kTextNumbersOnly : kTextUnidentifiedNotSold));
            return false;
        }
        isFree |= price == 0;
        isDear |= price > kHighestPrice;
    }
    // The second question only follows if the first was answered with yes.
    return (!isFree || AskToConfirm(kTextAskZeroPrice)) && (!isDear || AskToConfirm(kTextAskVeryHighPrice));
}

bool UIMerchantShopMakeWnd::CheckBuying() {
    if (m_items.empty()) {
        g_windowMgr.ErrorMsg(MsgStr(kTextAskItemsToBuy));
        return false;
    }
    std::vector<WantedItem> wanted;
    for (const ItemInfo& item : m_items) {
        const Terms& terms = m_terms[item.itemIndex];
        // The number that the player already holds is passed along with price and amount, so that
        // the check can take it into account.
        wanted.push_back({item.GetItemFullName(), ParseAmount(terms.price), ParseAmount(terms.amount),
                          g_session.m_inventory.CountOf(item.itemIndex)});
    }
    // An empty text means that no error was found; any other text is shown to the player as it is.
    const std::string fault = FindInputError(wanted, ParseAmount(m_limit->GetText()), g_session.m_zeny);
    if (fault.empty()) return true;
    g_windowMgr.ErrorMsg(fault);
    return false;
}

void UIMerchantShopMakeWnd::StorePrices() {
    ItemList& goods = g_session.m_ownShop.setUp;
    goods.EditAll([this](ItemInfo& item) {
        const Terms& terms = m_terms[item.itemIndex];
        constexpr std::int64_t kMost = std::numeric_limits<int>::max();
        // Limits the price before it's narrowed, as a 64-bit value could otherwise turn into a
        // wrong or negative number. With a 32-bit int, 3,000,000,000 becomes 2,147,483,647.
        item.price = item.price2 = static_cast<int>(std::min(ParseAmount(terms.price), kMost));
        // Until now, the count was the one with which the item was dropped; from here on it's the
        // amount to buy.
        if (m_isBuying) item.count = static_cast<int>(ParseAmount(terms.amount));
    });
    // Notes that these goods are already shown. Otherwise, `ShowGoods` would build the rows again.
    m_shown.UpdateIfChanged(goods.Revision());
}

// Prints the goods with the prices from `setUp`, so `StorePrices` has to run before it. Nothing is
// printed during playback.
void UIMerchantShopMakeWnd::PrintList(const char* heading) const {
    constexpr TextColor kFrame = Rgb(255, 255, 0x96), kLine = Rgb(255, 255, 0x5a),
                        kZeny = Rgb(255, 255, 0x78);
    if (GetReplayMgr().IsInPlayback()) return;
    GetChat().AddLine(heading, kFrame);
    for (const ItemInfo& item : g_session.m_ownShop.setUp) {
        const std::string price = FormatThousands(item.price), amount = FormatThousands(item.count);
        GetChat().AddLine(m_isBuying ? FormatMsg(kTextBuyingRow, item.GetItemName(), price, amount)
                                     : FormatText("    %s  :  %s  Zeny", item.GetItemFullName(), price),
                          kLine);
    }
    GetChat().AddLine(
        std::string(42, ' ') + FormatText("Current Zeny : %s Z", FormatThousands(g_session.m_zeny)), kZeny);
    GetChat().AddLine("============================ ============================", kFrame);
}

// --- Drawing

void UIMerchantShopMakeWnd::OnDraw() {
    constexpr bool kWithSlots = true;
    DrawTitleBar(true, MsgStr(m_isBuying ? kTextOpenBuyingStore : kTextOpenShop));
    FillBox(0, kTitleHeight, m_width, m_height - kTitleHeight, GetLineColor());
    FillBox(1, kTitleHeight, m_width - 2, m_height - kTitleHeight - 1, GetFaceColor());
    const int bar = DrawButtonBar(2, 0, m_isBuying ? 2 : 1);
    DrawString(6, 25, MsgStr(kTextShopName));
    for (int place = 0; place < std::min(kVisibleRows, static_cast<int>(m_rows.size())); ++place) {
        const int y = kRowTop + kRowHeight * place;
        // The place on screen and the position in the list differ by the scroll offset. Rows
        // without an item still get their slot and labels, so the player sees how many goods fit.
        const auto position = static_cast<std::size_t>(m_firstRow + place);
        DrawItemSlotBack(3, y);
        DrawStringRight(m_width - 93, y + 13, MsgStr(m_isBuying ? kTextBuyingPrice : kTextPrice));
        if (m_isBuying) DrawString(m_width - 160, y + 13, MsgStr(kTextPieceUnit));
        if (position >= m_items.size()) continue;
        const ItemInfo& item = m_items[position];
        DrawItemWithCount(7, y + 4, item.itemName, item.identified, item.count);
        DrawItemNameInWidth(39, y + 13, m_width - (m_isBuying ? 250 : 175), item, kWithSlots);
    }
    if (m_isBuying) DrawBuying(bar);
}

// Draws the label of the spending limit, and the player's weight and zeny.
void UIMerchantShopMakeWnd::DrawBuying(int barHeight) {
    const int lower = m_height - 17, upper = lower - barHeight / 2;
    DrawString(5, lower, MsgStr(kTextZenyLimit));
    DrawString(m_limit->X() + m_limit->Width() + 5, lower, "Zeny");
    const PlayerStatus& status = g_session.m_status;
    // The maximum is shown as at least 1, even while the status has 0.
    const std::string load = FormatText("Weight : %3d / %3d", status.weight, std::max(1, status.maxWeight));
    const int loadX = m_width - 20 - GetTextWidth(load);
    DrawString(loadX, upper, load, 0, 12, GetLoad(status) < kHeavyLoad ? kBlack : kRed);
    const std::string zeny = FormatThousands(g_session.m_zeny) + " Zeny", label = MsgStr(kTextYourZeny);
    const int width = GetTextWidth(zeny);
    // Aligns the zeny to end at 155, but keeps it clear of the label and, above all, of the
    // weight. With a width of 60, a label 70 wide and `loadX` at 150, the first step gives 95 and
    // the second reduces it to 82.
    const int zenyX = std::min(std::max(155 - width, 8 + GetTextWidth(label)), loadX - width - 8);
    // The label is fitted into what the zeny leaves free, so it's the part that gives way when
    // space is short.
    DrawStringInWidth(5, upper, zenyX - 8, label);
    DrawString(zenyX, upper, zeny);
}
