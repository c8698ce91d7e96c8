/*
 * Runs one window with two states, chosen by `m_isComposing`: a paged table of received mails and
 * a form for writing one. `OnCreate` makes the controls of both states once, and
 * `UpdateShownControls` derives from the flags and the page which of them are visible, so it has
 * to run after these change. The mails stay in the session, and `OnProcess` watches them for
 * changes. Attachments are requested from the server as soon as the player picks them, not when
 * the mail is sent, so emptying the form also asks for them back. `Send` marks the mail as sent,
 * and the answer to it arrives in `OnRequest`.
 */
#include "windows/post/mail_list_wnd.h"

#include <algorithm>
#include <utility>

#include "core/service.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "render/texts/word_filter.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_ids.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/post/post_controls.h"
#include "windows/trade/deals.h"

namespace {

enum ControlId {
    kSend = 249,
    kCancel = 251,
    kEnterZeny = 252,
    kConfirmZeny = 253,
    kPrevious = 260,
    kNext = 261
};
// For this service, `DragAndDrop` turns away stacks and `Attach` refuses single items too. Money
// isn't affected.
constexpr int kServiceWithoutItems = kRussianService;

// These values are also indexes into `kColumns`, so both must keep the same order.
enum Column { kSender, kTitle, kTime };
constexpr UIColumn kColumns[] = {{kNoText, {}, {70, 120}, UILink::Text},
                                 {kNoText, {}, {70, 190, 17}, UILink::Cell},
                                 {kNoText, {}, {200, 100, 3, false, 11}}};
constexpr UITableLook kTable{.columns = kColumns,
                             .rowHeight = 50,
                             .rows = UIMailListWnd::kRows,
                             .top = 0,
                             .hoveredLink = kHoveredLinkColor};

std::vector<MailHeaderInfo>& Mails() { return g_session.m_mail.list; }
// Rounds up, so that a partly filled page counts: 14 mails give 20 / 7 = 2 pages, 15 give 21 / 7 =
// 3. An empty list gives 0, which callers have to expect.
int CountPages() {
    return (static_cast<int>(Mails().size()) + UIMailListWnd::kRows - 1) / UIMailListWnd::kRows;
}

void ReportRefusal(TextId message) { Report(MsgStr(message), kRefusalColor); }

// Used for the normal colour of a new field and for marking refused words. A field marked red
// keeps this colour while the player corrects it, until `Send` checks it again.
void SetValidityColor(UIEditCtrl& entry, bool isClean) {
    if (isClean)
        entry.SetTextColor(Rgb(129, 93, 84));
    else
        entry.SetTextColor(kRed);
    entry.Invalidate();
}

// `Entry` must be a `UIEditCtrl` or derive from it, because `SetValidityColor` takes it as one.
template <typename Entry>
Entry* AddTextBox(UIWindow& window, int x, int y, int width, int height) {
    auto* const entry = window.NewChild<Entry>(x, y, width, height);
    entry->SetBackColor(Rgb(255, 253, 246));
    SetValidityColor(*entry, true);
    return entry;
}

}  // namespace

bool UIMailListWnd::MayOpen() {
    if (g_windowMgr.GetWindow(kMerchantItemWnd) == nullptr) return true;
    ReportRefusal(kTextCloseCartFirst);
    return false;
}

void UIMailListWnd::OnCreate(int width, int) {
    AddBasicInterfaceButton(*this, kIdClose, 288, 4, "close2", "Close");
    // Seven rows of 50 pixels from y = 32 end at 382, exactly where the page buttons begin. A
    // change of the row count or height has to move these too.
    m_table = NewChild<UITable>(0, 32, width, kRows * kTable.rowHeight, *this, kTable);
    m_previous = AddPageButton(*this, kPrevious, kTextPrevious, kMailLabelColor);
    // The button ends before the page number, even if its text is long in this language.
    m_previous->Move(std::min(110, 142 - m_previous->Width()), 382);
    m_next = AddPageButton(*this, kNext, kTextNext, kMailLabelColor);
    m_next->Move(189, 382);
    m_receiver = AddTextBox<UIEditCtrl>(*this, 90, 34, 110, 16);
    m_receiver->SetMaxLength(kNameBytes - 1);
    m_title = AddTextBox<UIEditCtrl>(*this, 90, 65, 170, 16);
    m_title->SetMaxLength(kMailTitleBytes - 1, AddCharsetCode);
    m_text = AddTextBox<UIEditCtrl3>(*this, 41, 100, 238, 216);
    m_text->SetMaxLength(198);  // The packet contains the text's length in a single byte.
    m_text->SetBackColor(Rgb(253, 237, 225));
    m_zeny = AddTextBox<UIEditCtrl>(*this, 135, 341, 65, 16);
    m_zeny->EnableAmountMode();
    // Lies in the same place as `m_zeny`, and only one of them is visible at a time. Its text is
    // also the window's only record of the attached amount, from which `EnterZeny` refills the
    // entry field.
    m_shownZeny = NewChild<UIStaticText>(135, 343, 65, 16);
    m_shownZeny->SetTextColor(Rgb(129, 93, 84));
    m_enterZeny = AddBasicInterfaceButton(*this, kEnterZeny, 80, 338, "inputzeny");
    m_confirmZeny = AddBasicInterfaceButton(*this, kConfirmZeny, 88, 338, "setzeny");
    m_send = AddBasicInterfaceButton(*this, kSend, 183, 374, "send");
    m_cancel = AddBasicInterfaceButton(*this, kCancel, 231, 374, "cancel2");
    // Has to come last, because it uses the controls created above.
    UpdateShownControls();
}

// --- Visible controls

void UIMailListWnd::OnProcess() {
    // A player who has begun another mail while the server is still busy sees an enabled button,
    // since `m_isSent` is false again. `Send` then does the waiting check itself.
    m_send->SetDisabled(m_isSent && g_session.m_mail.sending.IsWaiting());
    if (m_shown.UpdateIfChanged(Mails())) UpdateShownControls();
}

void UIMailListWnd::UpdateShownControls() {
    const int pages = CountPages();
    // The list can shrink while a late page is open: on page 3 with 14 mails left, this gives page
    // 2. For an empty list, the inner `max` keeps the upper bound at 1, as `clamp` needs a range
    // that isn't reversed.
    m_page = std::clamp(m_page, 1, std::max(1, pages));
    m_previous->SetShow(!m_isComposing && m_page > 1);
    m_next->SetShow(!m_isComposing && m_page < pages);
    m_table->SetShow(!m_isComposing);
    SetAllShown(m_isComposing, {m_receiver, m_title, m_text, m_send, m_cancel});
    SetAllShown(m_isComposing && m_isZenyOpen, {m_zeny, m_confirmZeny});
    SetAllShown(m_isComposing && !m_isZenyOpen, {m_shownZeny, m_enterZeny});
    m_okId = m_isComposing && m_isZenyOpen ? +kConfirmZeny : +kIdNone;  // Enter confirms the typed amount.
    m_table->Refresh();
}

// --- Table of mails

int UIMailListWnd::GetFirstIndex() const { return (m_page - 1) * kRows; }

// With 15 mails, page 3 starts at index 14 and has 1 entry. The lower bound of 0 covers a list
// that has shrunk before `m_page` was corrected.
int UIMailListWnd::CountEntries() const {
    return std::clamp(static_cast<int>(Mails().size()) - GetFirstIndex(), 0, kRows);
}

// The id identifies a mail even when its position in the list changes.
int UIMailListWnd::GetKey(int entry) const { return Mails()[GetFirstIndex() + entry].mailId; }

// The index isn't checked here, so `entry` must be below `CountEntries()`. Entry 3 on page 2 is
// mail 7 + 3 = 10, counted from 0.
UICell UIMailListWnd::GetCell(int entry, int column) const {
    const MailHeaderInfo& mail = Mails()[GetFirstIndex() + entry];
    if (column == kSender) return {mail.sender, kMailHeadingColor};
    if (column == kTime) return {FormatMsgTime(kTextMailDate, mail.time), Rgb(255, 0x77, 0x77)};
    // A mail without a title gets some text that the player can click.
    return {IsBlankText(mail.title) ? "..." : mail.title, kMailTextColor};
}

void UIMailListWnd::DrawEntry(UITable& table, int entry, int y) {
    if (!Mails()[GetFirstIndex() + entry].isRead)
        table.DrawBitmap(36, y + 7, "유저인터페이스\\basic_interface\\envelop.bmp");
}

// A click on the sender starts a reply, one on the title opens the mail, and the time does
// nothing.
void UIMailListWnd::OnCellClicked(int mailId, int column, UIClick click) {
    if (click != UIClick::Left) return;
    if (column == kSender) Reply(mailId);
    if (column == kTitle) Ask(kModeOpenMail, mailId);
}

// --- Drawing

void UIMailListWnd::OnDraw() {
    const std::string folder = "유저인터페이스\\basic_interface\\";
    DrawBitmap(0, 0, folder + (m_isComposing ? "maillist2_bg.bmp" : "maillist1_bg.bmp"));
    DrawShadowedTitle(*this, 25, 3, MsgStr(m_isComposing ? kTextWriteMail : kTextMailList));
    if (m_isComposing) {
        DrawString(47, 37, std::string(MsgStr(kTextMailTo)) + ":", 0, 12, kMailLabelColor);
        DrawString(55, 68, std::string(MsgStr(kTextMailTitle)) + ":", 0, 12, kMailLabelColor);
        if (!m_item.IsEmpty())
            DrawItemWithCount(kMailItemX, kMailItemY, m_item.itemName, m_item.identified, m_item.count);
        return;
    }
    // Without this check, an empty list would show "1 / 0".
    if (!Mails().empty())
        DrawString(148, 383, FormatText("%d / %d", m_page, CountPages()), 0, 12, kMailLabelColor);
}

// --- Requests and commands

void UIMailListWnd::OnRequest(RequestCall& call) {
    call.Answer(kGiveItemBack, this, &UIMailListWnd::ReturnAttachment);
    // The result becomes `clearsText`: a delivered mail empties the whole form, a failed one keeps
    // its title and text.
    call.Answer(kMailSendResult, [this](bool hasArrived) {
        // If `m_isSent` is false, the player has begun another mail, which stays.
        if (m_isSent) ResetCompose(hasArrived);
    });
}

void UIMailListWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdClose: return UIFrameWnd::OnCommand(command);
        case kPrevious: return TurnPage(-1);
        case kNext: return TurnPage(1);
        case kSend: return Send();
        case kEnterZeny: return EnterZeny();
        case kConfirmZeny: return ConfirmZeny();
        case kCancel:
            // A window that was opened only for writing has no list to return to.
            if (!m_isComposeOnly) return ShowList();
            g_windowMgr.DeleteWindow(kMailListWnd);
            return;
        default: return;
    }
}

// Doesn't check the range itself, as `UpdateShownControls` clamps the page.
void UIMailListWnd::TurnPage(int by) {
    m_page += by;
    UpdateShownControls();
}

void UIMailListWnd::ShowList() {
    // Must be set before `ResetCompose`, which ends by updating the visible controls from this
    // flag.
    m_isComposing = false;
    ResetCompose(true);
}

void UIMailListWnd::Compose(std::string receiver) {
    m_isComposing = true;
    ResetCompose(true);
    // Has to follow `ResetCompose`, which empties this field.
    m_receiver->SetText(receiver);
}

void UIMailListWnd::ComposeWithoutList(std::string receiver) {
    // Stays set for as long as the window exists. It also blocks the tab that leads to the list.
    m_isComposeOnly = true;
    Compose(std::move(receiver));
}

void UIMailListWnd::Reply(int mailId) {
    // Searches by id, so that a mail that has left the list in the meantime is simply ignored.
    const auto mail = std::ranges::find(Mails(), mailId, &MailHeaderInfo::mailId);
    if (mail != Mails().end()) Compose(mail->sender);
}

// Empties the form. Set `clearsText` to false if the mail couldn't be delivered: then its title and text
// stay, so that the player can send it to somebody else. The server is asked to return all attachments, even
// those that the player has added since sending the mail. Otherwise, the next mail would contain them without
// showing them.
void UIMailListWnd::ResetCompose(bool clearsText) {
    Ask(kModeResetMailItems, kResetMail);
    // From here on, a late answer to the previous mail no longer touches the form.
    m_isSent = false;
    m_item = {};
    m_isZenyOpen = false;
    m_receiver->SetText("");
    m_zeny->SetText("");
    m_shownZeny->SetText("");
    if (clearsText) {
        m_title->SetText("");
        m_text->SetText("");
        m_page = 1;
    } else if (m_isComposing) {
        // The receiver was emptied above and is what the player has to type anew.
        g_windowMgr.Focus().Set(m_receiver);
    }
    UpdateShownControls();
}

void UIMailListWnd::OnLBtnDown(int x, int y) {
    constexpr int kTabs = 20, kTabTop = 17, kTabHeight = 60;
    // The tabs are 60 pixels high: y from 17 to 76 is tab 0, and 77 to 136 is tab 1. The check
    // against `kTabTop` is needed because division rounds towards zero: y = 10 would give -7 / 60
    // = 0 and hit tab 0.
    const int tab = x < kTabs && y >= kTabTop ? (y - kTabTop) / kTabHeight : -1;
    if (tab == 0 && m_isComposing && !m_isComposeOnly) {
        ShowList();
        Ask(kModeRequestMails);
    } else if (tab == 1 && !m_isComposing) {
        Compose("");
    } else if (HasItemAt(x, y)) {
        // Starting to drag doesn't detach the item. `m_item` stays until it is returned or
        // replaced, or the form is reset.
        constexpr int kNoSlot = -1;
        SetDragItem(kDragMail, m_item, m_item.count, kNoSlot);
    }
    if (y < kTitleHeight) UIFrameWnd::OnLBtnDown(x, y);
}

// --- Attached item

bool UIMailListWnd::HasItemAt(int x, int y) const {
    return m_isComposing && !m_item.IsEmpty() && IsOnMailItem(x, y);
}

void UIMailListWnd::OnMouseHover(int x, int y) {
    if (HasItemAt(x, y)) ShowMailItemName(*this, m_item, kWhite);
}

void UIMailListWnd::OnRBtnDown(int x, int y) {
    if (HasItemAt(x, y)) ShowItemInfo(m_item);
}

void UIMailListWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const bool isStack = drag.item.count != 1;
    const bool isTaken = drag.source == kDragInventory && !(isStack && g_serviceType == kServiceWithoutItems);
    // A refused drag ends here. An accepted one is ended by `Attach`.
    if (!isTaken || !m_isComposing || IsExchangeOpen()) return EndDrag();
    AskCountIfNeeded(*this, isStack, {.recordedAs = 13}, [this] { Attach(); });
}

void UIMailListWnd::Attach() {
    const ItemInfo item = FindDraggedItem(g_session.m_inventory);
    // Repeats the check for the form instead of relying on `DragAndDrop`, since this runs as a
    // callback of the question for the count.
    const bool isTaken = m_isComposing && g_serviceType != kServiceWithoutItems && !item.IsEmpty();
    if (isTaken && !RefuseWornAmmunition()) {
        // A mail holds one item, so the old one is asked back first. In the opposite order, the
        // reset would hit the new item.
        if (!m_item.IsEmpty()) Ask(kModeResetMailItems, kResetMailItem);
        m_item = item;
        Invalidate();
        Ask(kModeAttachToMail, item.itemIndex, item.count);
    }
    EndDrag();
}

// Removes an attachment, because the server has refused it or the player takes it out again. The player may
// have attached another item since the refused one. That item stays.
void UIMailListWnd::ReturnAttachment(int itemIndex) {
    if (itemIndex == kZenyIndex) {
        m_shownZeny->SetText("");
    } else if (m_item.itemIndex == itemIndex) {
        Ask(kModeResetMailItems, kResetMailItem);
        m_item = {};
    }
    UpdateShownControls();
}

// --- Attached money

void UIMailListWnd::EnterZeny() {
    // Takes back the amount attached so far, because `ConfirmZeny` attaches the whole new amount,
    // not the difference.
    Ask(kModeResetMailItems, kResetMailZeny);
    m_isZenyOpen = true;
    UpdateShownControls();
    // The player continues from the previous amount, so confirming at once attaches it again.
    m_zeny->SetText(m_shownZeny->GetText());
    g_windowMgr.Focus().Set(m_zeny);
}

// The player can attach as much money as they have, including the money that was attached before, because the
// server returns it.
void UIMailListWnd::ConfirmZeny() {
    // Added in 64 bits, so that two large amounts can't overflow.
    const std::int64_t most = std::int64_t{g_session.m_zeny} + g_session.m_mail.enclosedZeny;
    // The typed amount is the upper bound here, so the result is the smaller of the two. With 700
    // owned and 300 attached, typing 5000 gives 1000, and typing 200 gives 200.
    const int amount = static_cast<int>(std::clamp<std::int64_t>(most, 0, ReadZeny(*m_zeny)));
    m_shownZeny->SetText(FormatThousands(amount));
    m_isZenyOpen = false;
    // Zero needs no request, as `EnterZeny` has already withdrawn the earlier money.
    if (amount > 0) Ask(kModeAttachToMail, kZenyIndex, amount);
    UpdateShownControls();
}

// --- Sending

void UIMailListWnd::Send() {
    const std::string title = m_title->GetText(), text = m_text->GetText();
    // The title is required, while the text may be empty.
    if (title.empty()) {
        ReportRefusal(kTextAskMailTitle);
        g_windowMgr.Focus().Set(m_title);
        return;
    }
    // Both fields are checked before anything is refused, so that both get their colour in one
    // attempt.
    const bool isTitleClean = g_wordFilter.IsClean(title), isTextClean = g_wordFilter.IsClean(text);
    SetValidityColor(*m_title, isTitleClean);
    SetValidityColor(*m_text, isTextClean);
    // An amount that is typed but not confirmed isn't attached yet, and the mail would go out
    // without it.
    if (m_isZenyOpen) return ReportRefusal(kTextConfirmZeny);
    if (!isTitleClean || !isTextClean) {
        Report(CanShowKorean() ? "불량단어가 검출되어 메일을 보낼수 없습니다."
                               : "The mail holds words that can't be sent.",
               kRefusalColor);
        return;
    }
    if (g_session.m_mail.sending.IsWaiting()) return;  // The server hasn't answered the previous mail yet.
    g_session.m_mail.sending.Begin();
    m_isSent = true;
    // An empty text gets no character set code, so its block is a single zero byte.
    const std::string body = text.empty() ? text : AddCharsetCode(text);
    // The length goes in front, as `DecodeMailText` expects: a body "abc" becomes the byte 3 and
    // three characters. The body with its code must therefore stay within 255 bytes.
    const std::string block = static_cast<char>(body.size()) + body;
    Ask(kModeSendMail, m_receiver->GetText(), title, block);
}
