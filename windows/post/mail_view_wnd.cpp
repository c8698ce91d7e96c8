/*
 * Shows the mail that is open in the session. Drawing, buttons and mouse input read it afresh
 * through `Mail()`, and only the text is held by a control of the window. That text arrives
 * separately as raw bytes, which `DecodeMailText` turns into a string and `ShowText` splits into
 * lines. Actions of the player are only requests; when the session's mail changes, `OnProcess`
 * notices it and redraws the window.
 */
#include "windows/post/mail_view_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/items/item_pictures.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/post/mail_list_wnd.h"
#include "windows/post/post_controls.h"
#include "windows/trade/deals.h"

namespace {

enum ControlId { kReply = 249, kDelete = 250, kReturn = 254 };
constexpr int kBoxLeft = 129, kBoxTop = 327, kBoxWidth = 150, kBoxHeight = 36;

const MailInfo& Mail() { return g_session.m_mail.open; }
bool HasAttachment() { return !Mail().item.IsEmpty() || Mail().zeny != 0; }
// The sensitive area lies within the drawn frame, but starts 16 pixels to the right of its left
// edge.
bool IsInBox(int x, int y) { return x >= 145 && x <= 278 && y >= 328 && y <= 362; }
bool IsOnItem(int x, int y) { return !Mail().item.IsEmpty() && IsOnMailItem(x, y); }

}  // namespace

std::string DecodeMailText(std::string_view bytes) {
    constexpr std::size_t kLongest = 211;
    constexpr std::size_t kLineEnd = 35;
    // Must come first, since the code below reads the first byte and subtracts 1 from the size.
    if (bytes.empty()) return {};
    // A plain `char` may be signed, and a length of 200 would then become negative.
    const auto lengthAt = [&](std::size_t i) -> std::size_t { return static_cast<unsigned char>(bytes[i]); };
    // The bytes 3, "abc" match, because 3 = 4 - 1.
    if (lengthAt(0) == bytes.size() - 1) return std::string(bytes.substr(1, kLongest));
    std::string text;
    std::size_t position = 0;
    // Line breaks count towards the 14 pieces too. If the first byte is 0 and more bytes follow,
    // the text stays empty.
    for (int piece = 0; piece < 14 && position < bytes.size() && lengthAt(0) != 0; ++piece) {
        // For example, 2, "hi", 35, 2, "yo" gives "hi", a line break and "yo" in three rounds.
        const std::size_t length = lengthAt(position++);
        if (length == kLineEnd) text += "\r\n";
        // A value above 35 is skipped as a single byte and adds nothing.
        if (length >= kLineEnd) continue;
        // If the length exceeds the remaining bytes, `substr` takes what is left, and the loop
        // ends.
        text += bytes.substr(position, length);
        position += length;
    }
    return text.substr(0, kLongest);
}

void UIMailViewWnd::OnCreate(int, int) {
    AddBasicInterfaceButton(*this, kIdClose, 288, 4, "close2", "Close");
    m_text = NewChild<UIChatHisBox3>(21, 100, 258, 216);
    m_text->SetBackColor(Rgb(253, 237, 225));
    AddBasicInterfaceButton(*this, kReturn, 135, 374, "return");
    AddBasicInterfaceButton(*this, kReply, 183, 374, "remail");
    AddBasicInterfaceButton(*this, kDelete, 231, 374, "del");
}

void UIMailViewWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowMailText, [this](const std::string& bytes) { ShowText(DecodeMailText(bytes)); });
}

void UIMailViewWnd::ShowText(std::string_view text) {
    m_text->ClearItems();
    std::string codes;  // Colour and character set codes that continue in the next line.
    while (!text.empty()) {
        // Without a further line break, `find` returns the largest possible value, and `min` turns
        // it into the end of the text.
        const std::size_t end = std::min(text.find('\n'), text.size());
        std::string line(text.substr(0, end));
        // `DecodeMailText` writes line breaks as "\r\n". The rest of such a break would keep an
        // empty line from being recognized below.
        std::erase(line, '\r');
        if (line.empty())
            m_text->AddLine(line, kMailTextColor);
        else
            m_text->AddChatLine(codes + line, kMailTextColor);
        // Includes the earlier codes, so that a colour set in the first line still applies in the
        // third if the second doesn't change it.
        codes = GetActiveCodes(codes + line);
        // Skips the line break as well. The last line may have none, and removing more than the
        // view contains is undefined.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    m_text->SetFirstRow(0);
}

void UIMailViewWnd::OnCommand(const UICommand& command) {
    const int mailId = Mail().mailId;
    // A copy, so that the reply doesn't depend on the session's mail staying the same.
    const std::string sender = Mail().sender;
    switch (command.id) {
        case kIdClose: return UIFrameWnd::OnCommand(command);
        case kReturn: return Ask(kModeReturnMail, mailId, sender);
        case kReply:
            if (auto* form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd)) form->Compose(sender);
            return;
        case kDelete:
            // A mail can't be deleted here until its item and money are gone.
            if (!HasAttachment()) return Ask(kModeDeleteMail, mailId);
            return Report(MsgStr(kTextMailStillHasAttachment), kRefusalColor);
        default: return;
    }
}

// --- Mouse input on the attachments

void UIMailViewWnd::OnLBtnDown(int x, int y) {
    // The request names just the mail, so a click anywhere in the box concerns the item and the
    // money together.
    if (IsInBox(x, y) && HasAttachment()) Ask(kModeTakeMailItems, Mail().mailId);
    if (y < kTitleHeight) UIFrameWnd::OnLBtnDown(x, y);
}

void UIMailViewWnd::OnRBtnDown(int x, int y) {
    if (IsOnItem(x, y)) ShowItemInfo(Mail().item);
}

void UIMailViewWnd::SetAttachmentHighlighted(bool isHighlighted) {
    // `exchange` stores the new state and returns the old one, so moving the mouse within the box
    // doesn't redraw the window each time.
    if (std::exchange(m_isHighlighted, isHighlighted) != isHighlighted) Invalidate();
}

void UIMailViewWnd::OnMouseHover(int x, int y) {
    SetAttachmentHighlighted(IsInBox(x, y) && HasAttachment());
    if (IsOnItem(x, y)) ShowMailItemName(*this, Mail().item, GetItemNameColor(Mail().item));
}

void UIMailViewWnd::OnMouseLeave() { SetAttachmentHighlighted(false); }

void UIMailViewWnd::OnMouseShape(int x, int y) { SetHandCursor(IsInBox(x, y)); }

// --- Drawing

void UIMailViewWnd::OnProcess() {
    // Taking the attachments leaves the id as it is, so the item and the money are compared too.
    if (m_shown.UpdateIfChanged(Mail().mailId, Mail().item.itemIndex, Mail().zeny)) Invalidate();
}

void UIMailViewWnd::OnDraw() {
    DrawBitmap(0, 0, "유저인터페이스\\basic_interface\\maillist3_bg.bmp");
    DrawShadowedTitle(*this, 25, 3, MsgStr(kTextReadMail));
    const std::string title = FitText(25, 40, m_width - 50, Mail().title, 0, 12, true);
    // Centres the title by its width after `FitText`: 100 pixels in a window of 300 start at x =
    // 100.
    DrawString((m_width - GetTextWidth(title, 0, 12, true)) / 2, 40, title, 0, 12, kMailHeadingColor, true);
    DrawStringRight(280, 72, Mail().sender, 0, 12, kMailLabelColor);
    const TextColor frame = m_isHighlighted ? Rgb(255, 0xde, 0xb3) : Rgb(255, 0xfd, 0xf6);
    // The second box starts at 130, 328 and measures 148 by 34, one pixel inside the first on each
    // side.
    for (const int inset : {0, 1})
        DrawBox(kBoxLeft + inset, kBoxTop + inset, kBoxWidth - 2 * inset, kBoxHeight - 2 * inset, frame);
    if (Mail().zeny != 0) DrawStringRight(195, 345, FormatMoney(Mail().zeny), 0, 12, kMailTextColor);
    const ItemInfo& item = Mail().item;
    if (!item.IsEmpty())
        DrawItemWithCount(kMailItemX, kMailItemY, item.itemName, item.identified, item.count);
}
