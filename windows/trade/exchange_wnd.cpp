/*
 * Runs the window for a trade between two players. User input becomes requests to the game mode,
 * and the accepted result comes back through the session. `OnProcess` compares the session with
 * what was last shown and copies changes into the two sides, from which the window is drawn. An
 * offer goes through fixed stages: add items and zeny, lock, and conclude once both sides are
 * locked. Pending requests block repeated presses until an answer or a timeout.
 */
#include "windows/trade/exchange_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/trade/player_code.h"
#include "gamemode/trade/trade_offer.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "replay/state_archive.h"
#include "session/chat/typed_texts.h"
#include "session/items/item_pictures.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/trade/exchange.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/trade/deals.h"

namespace {

// Drawing and mouse input share these numbers, so a click hits the row that is visible there. Ten
// rows of 30 pixels take up 300 of a side's 310.
constexpr int kTop = 21, kRowHeight = 30, kRows = 10;
constexpr int kSideWidth = 272, kSideHeight = 310;
// The check box for a screenshot of the trade. It is to the right of the trade button, because its text is
// long in some languages.
constexpr int kScreenshotBoxX = 308;
// `kButtonTop` is the distance from the lower edge.
constexpr int kOkX = 3, kTradeX = 260, kCancelX = 510, kButtonTop = 23;

// These numbers mark the fields in a recording's state. Recordings that already exist contain
// them, so a field must keep its number.
enum State : std::uint16_t {
    kBegin = 20600,
    kName = 20602,
    kPartnerId = 20603,
    kLevel = 20604,
    kOwnLocked = 20605,
    kPartnerLocked = 20606,
    kOkPressed = 20607,
    kTradePressed = 20608,
    kCancelPressed = 20609,
};

}  // namespace

void UIExchangeWnd::OnCreate(int, int height) {
    const std::string folder = "유저인터페이스\\";
    m_ok = AddBitmapButton(this, kIdOk, kOkX, height - kButtonTop, folder + "btn_ok");
    m_trade = AddBitmapButton(this, kIdTrade, kTradeX, height - kButtonTop, folder + "btn_exchange");
    AddBitmapButton(this, kIdCancel, kCancelX, height - kButtonTop, folder + "btn_cancel");
    m_zeny = NewChild<UIEditCtrl>(160, 333, 64, 16);  // On the same line as the partner's amount.
    m_zeny->EnableAmountMode();
    m_zeny->SetBackColor(Rgb(232, 232, 232));
    m_zeny->SetText("0");
    g_windowMgr.Focus().Set(m_zeny);
    // With the 0 selected, the first typed digit replaces it.
    m_zeny->SelectAll();
    auto* const picture = NewChild<UICheckBox>(kScreenshotBoxX, height - 19, 16, 12);
    picture->SetBitmaps(folder + "checkbox_1.bmp", folder + "checkbox_0.bmp");
    // This needs both buttons, so it comes after they are made. As nothing is locked yet, it shows
    // OK and hides the trade button.
    UpdateShownButtons();
}

void UIExchangeWnd::OnProcess() {
    // If the request to cancel has timed out, the window stops waiting, takes back the offers and
    // closes itself. The return prevents further work on a window that was just closed.
    if (m_cancel.EndIfTimedOut()) {
        TakeBackOffers();
        g_windowMgr.CloseWindow(Id());
        return;
    }
    const ExchangeState& exchange = g_session.m_exchange;
    // The lists are compared by their revision numbers, so they are copied only after a change. A
    // new value that should be visible in the window must be added here too, or its changes won't
    // be noticed.
    if (!m_shown.UpdateIfChanged(exchange.mine.Revision(), exchange.others.Revision(), exchange.myZeny,
                                 exchange.othersZeny, exchange.isMineLocked, exchange.isOthersLocked))
        return;
    m_own.isLocked = exchange.isMineLocked;
    m_partner.isLocked = exchange.isOthersLocked;
    // When the trade is done, the session's list is emptied before this window closes. Meanwhile, the window
    // still shows what the player gave.
    const bool isOver =
        m_own.isLocked && m_partner.isLocked && exchange.mine.IsEmpty() && exchange.myZeny == 0;
    if (!isOver) m_own.items = exchange.mine, m_own.zeny = exchange.myZeny;
    m_partner.items = exchange.others;
    m_partner.zeny = exchange.othersZeny;
    // This has to follow the copying of `zeny`, because from now on `DrawSide` draws that number
    // in place of the text box.
    if (m_own.isLocked) HideZenyTextBox();
    UpdateShownButtons();
}

void UIExchangeWnd::OnRequest(RequestCall& call) {
    call.Answer(kBeginExchange, [this](const std::string& name, int id, int level) {
        m_partnerName = name;
        m_partnerId = id;
        m_partnerLevel = static_cast<std::int16_t>(level);
        Invalidate();
    });
    // Ends the wait that `Lock` began, so that the player can drop items and press OK again.
    call.Answer(kReopenOffer, [this] { m_lock.End(); });
}

// --- The player's offer

void UIExchangeWnd::DragAndDrop(int, int, const DragRecord& drag) {
    // A drop that isn't accepted must still end the drag.
    if (m_own.isLocked || m_lock.IsWaiting() || drag.source != kDragInventory) return EndDrag();
    AskCountIfNeeded(*this, drag.item.count != 1, {.recordedAs = 5}, [this] { OfferDraggedItem(); });
}

void UIExchangeWnd::OfferDraggedItem() {
    const ItemInfo item = FindDraggedItem(g_session.m_inventory);
    // The player may have pressed OK while the question about the number was open, so the lock is
    // checked again. The item is looked up again for the same reason.
    if (!item.IsEmpty() && !m_lock.IsWaiting()) Ask(kModeAddToExchange, item.itemIndex, item.count);
    EndDrag();
}

void UIExchangeWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    const int id = command.id;
    // Use the session and not `m_own`: a recording may press the button before `OnProcess` has updated
    // `m_own`.
    const bool isLocked = g_session.m_exchange.isMineLocked && g_session.m_exchange.isOthersLocked;
    if (id == kIdCheckBox) m_takesScreenshot = command.value != 0;
    if (id == kIdOk && !m_lock.IsWaiting()) Lock();
    if (id == kIdTrade && !m_isTradePressed && isLocked) Conclude();
    // The rest is for cancel alone. Another press does nothing while the first is unanswered. The
    // window stays open here, and `OnProcess` closes it if the answer takes too long.
    if (id != kIdCancel || m_cancel.IsUnanswered()) return;
    m_cancel.Begin();
    Ask(kModeCancelExchange);
}

// Enter doesn't lock the offer. It opens the chat, where both players agree on the trade.
void UIExchangeWnd::OnKeyCommand(UIKey key) {
    if (key != UIKey::Enter) return UIFrameWnd::OnKeyCommand(key);
    g_windowMgr.Focus().Release(this);
    // If something else has the focus after the release, the chat is left as it is.
    if (g_windowMgr.Focus().GetHolder() == nullptr) GetChat().ToggleInput();
}

// Offers the typed zeny, and then locks the offer. Does nothing if the server hasn't answered an earlier
// offer yet. The player can press OK again later.
void UIExchangeWnd::Lock() {
    if (m_zeny != nullptr) {
        // The inner `max` keeps the upper limit from falling below 0, because `std::clamp` is
        // undefined if its limits are reversed.
        const auto more =
            std::clamp<std::int64_t>(ParseAmount(m_zeny->GetText()), 0, std::max(0, g_session.m_zeny));
        // The request contains the new total and not just the addition. With 500 zeny accepted and
        // 200 typed, it asks for 700.
        if (Ask(kModeAddToExchange, kZenyIndex, more + g_session.m_exchange.myZeny) == 0) return;
    }
    // While this request is waiting, `DragAndDrop` and `OfferDraggedItem` add no more items, and
    // another press of OK is ignored.
    m_lock.Begin();
    Ask(kModeLockExchange);
}

void UIExchangeWnd::Conclude() {
    // Set this before `UpdateShownButtons`, which hides the trade button because of it.
    m_isTradePressed = true;
    // Playing a recording repeats the button press, but must not write a new screenshot.
    if (m_takesScreenshot && !GetReplayMgr().IsInPlayback())
        Ask(kModeScreenShot, FormatMsg(kTextTradeScreenshotName, m_partnerName));
    Ask(kModeConcludeExchange);
    UpdateShownButtons();
}

void UIExchangeWnd::HideZenyTextBox() {
    if (m_zeny == nullptr) return;
    m_zeny->SetShow(false);
    // The control itself still exists and is just hidden. The null pointer tells `Lock` to offer
    // no zeny and `DrawSide` to draw the amount.
    m_zeny = nullptr;
}

void UIExchangeWnd::UpdateShownButtons() {
    m_ok->SetShow(!m_own.isLocked);
    m_trade->SetShow(m_own.isLocked && m_partner.isLocked && !m_isTradePressed);
    Invalidate();
}

// --- Mouse input on the offered items

ItemInfo UIExchangeWnd::GetItemAt(int x, int y) const {
    // The borders themselves don't count, so y runs from 22 to 320. A y of 85 gives row (85 - 21)
    // / 30 = 2. The narrow gap between the sides counts as the player's own side, where x is below
    // 283.
    if (x <= 3 || x >= m_width - 3 || y <= kTop || y >= kTop + kRows * kRowHeight) return {};
    const ItemInfo* const item = (x >= m_partner.left ? m_partner : m_own).items.At((y - kTop) / kRowHeight);
    return item == nullptr ? ItemInfo() : *item;
}

void UIExchangeWnd::OnRBtnDown(int x, int y) {
    const ItemInfo item = GetItemAt(x, y);
    if (item.count != 0) ShowItemInfo(item);
}

void UIExchangeWnd::OnMouseHover(int x, int y) {
    // This is a copy, so the type can be changed below without affecting the offer.
    ItemInfo item = GetItemAt(x, y);
    CMode* const mode = g_modeMgr.GetCurrent();
    if (item.count == 0 || mode == nullptr) return;
    item.type = kLateEquipmentItem;  // For this type, the name contains refinement, cards and slots.
    const int row = (y - kTop) / kRowHeight;
    x = (x >= m_partner.left ? m_partner : m_own).left + 38;
    // The text appears 16 pixels above the row. For row 2, that is 21 + 60 - 16 = 65, which
    // `GetGlobalCoor` then converts from window to screen coordinates in place.
    y = kTop + row * kRowHeight - 16;
    GetGlobalCoor(x, y);
    mode->ShowBalloonText(item.GetItemFullName(), x, y, GetItemNameColor(item));
}

// --- Drawing

std::string UIExchangeWnd::GetPartnerText() const {
    // The id is 0 until `kBeginExchange` has arrived, and without an id there is no level or code
    // to show.
    if (m_partnerId < 1) return m_partnerName;
    const std::string text = FormatText("%s  Lv%d", m_partnerName, m_partnerLevel);
    return g_serviceType == kIndonesianService ? text : text + " (" + GetPlayerCode(m_partnerId) + ")";
}

void UIExchangeWnd::OnDraw() {
    const std::string folder = "유저인터페이스\\";
    DrawBitmap(0, 0, folder + "basic_interface\\titlebar_fix2.bmp");
    DrawBitmap(0, kTitleHeight, folder + "basic_interface\\exchange_bg2.bmp");
    // The words start at 326 and end 4 pixels before the cancel button, which leaves 510 - 326 - 4
    // = 180 pixels.
    constexpr int kWordsX = kScreenshotBoxX + 18, kWordsRoom = kCancelX - kWordsX - 4;
    const std::string picture = FitText(kWordsX, m_height - 20, kWordsRoom, MsgStr(kTextScreenshotOfTrade));
    DrawStringOutline(kWordsX, m_height - 20, picture, kBlack, kWhite);
    const std::string title = std::string(MsgStr(kTextTrade)) + " : ";
    DrawStringShadow(12, 3, title, kBlack, kWhite);
    DrawStringShadow(12 + GetTextWidth(title), 3, GetPartnerText(), kBlack, Rgb(0xb4, 0xb4, 0xb4));
    // These pictures are at the same positions as the real buttons. When `UpdateShownButtons`
    // hides a button, its disabled look is visible there.
    DrawBitmap(kOkX, m_height - kButtonTop, folder + "btn_ok_dis.bmp");
    DrawBitmap(kTradeX, m_height - kButtonTop, folder + "btn_exchange_dis.bmp");
    DrawSide(m_own);
    DrawSide(m_partner);
}

void UIExchangeWnd::DrawSide(const Side& side) {
    constexpr bool kWithSlots = true;
    // The fill marks a locked offer and takes the place of the slot backgrounds. The items are
    // drawn over either one.
    if (side.isLocked)
        FillBox(side.left, kTop, kSideWidth, kSideHeight, GetColorChip(10, 6));
    else
        for (int row = 0; row < kRows; ++row) DrawItemSlotBack(side.left + 8, kTop + row * kRowHeight - 1);
    int y = kTop;
    for (const ItemInfo& item : side.items) {
        DrawItemWithCount(side.left + 12, y + 3, item.itemName, item.identified, item.count);
        DrawItemNameInWidth(side.left + 44, y + 8, kSideWidth - 48, item, kWithSlots);
        y += kRowHeight;
    }
    if (&side == &m_own && m_zeny != nullptr) return;  // The text box shows the amount.
    const int right = &side == &m_own ? 220 : 500;
    const std::string text = FormatThousands(side.zeny);
    // The light copy, one pixel to the right and below, is a shadow and must be drawn before the
    // text.
    DrawStringRight(right + 1, 332, text, 0, 16, Rgb(0xc8, 0xc8, 0xc8));
    DrawStringRight(right, 331, text, 0, 16);
}

// --- Recordings

void UIExchangeWnd::SerializeState(StateArchive& archive) {
    ExchangeState& exchange = g_session.m_exchange;
    // The same code saves and restores, depending on how the archive was constructed. A pending
    // request can't be passed to the archive directly, so local flags stand in for it. When
    // saving, they equal the real state and the last two lines do nothing. When restoring, these
    // lines begin the waits that the recording contains.
    bool isOkPressed = m_lock.IsWaiting(), isCancelPressed = m_cancel.IsWaiting();
    archive.Number(kPartnerId, m_partnerId);
    archive.Short(kLevel, m_partnerLevel);
    archive.Text(kName, m_partnerName);
    archive.Number(kOwnLocked, exchange.isMineLocked);
    archive.Number(kPartnerLocked, exchange.isOthersLocked);
    archive.Number(kOkPressed, isOkPressed);
    archive.Number(kTradePressed, m_isTradePressed);
    archive.Number(kCancelPressed, isCancelPressed);
    if (isOkPressed && !m_lock.IsWaiting()) m_lock.Begin();
    if (isCancelPressed && !m_cancel.IsWaiting()) m_cancel.Begin();
}

std::vector<std::uint8_t> UIExchangeWnd::GetReplayData() {
    StateArchive archive(kBegin);
    SerializeState(archive);
    return archive.Finish();
}

void UIExchangeWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    StateArchive archive(kBegin, state);
    SerializeState(archive);
    // The restored locks went into the session, and `m_own` and `m_partner` get them in the next
    // `OnProcess`. This call already takes `m_isTradePressed` into account.
    UpdateShownButtons();
}
