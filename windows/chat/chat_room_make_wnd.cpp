/*
 * Builds, checks and submits one form that serves two purposes. The two public constructors differ
 * only in the caption and the request they pass to the shared one, so controls, checks and sending
 * are written once. `OnCreate` has to make the controls first, as the other methods use them
 * without a null check. OK leads to `Submit`, which stops at the first fault that `FindInputError`
 * reports and otherwise asks with a filled `ChatRoomInfo` and closes the form.
 */
#include "windows/chat/chat_room_make_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "render/texts/word_filter.h"
#include "session/chat/chat_room.h"
#include "session/chat/typed_texts.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// The order matters: a row of the combo box is used as an index into this array, both when the
// limit is sent and when `Show` selects it.
constexpr int kLimits[] = {2, 3, 5, 10, 15, 20};

UIEditCtrl* AddTextBox(UIWindow& window, int x, int y, int width) {
    auto* entry = window.NewChild<UIEditCtrl>(x, y, width, 16);
    entry->SetBackColor(Rgb(242, 242, 242));
    return entry;
}

}  // namespace

// Static, because it is asked before a window exists: the window table names it as `mayOpen` for
// the form that opens a room.
bool UIChatRoomMakeWnd::MayOpen() {
    if (!g_session.IsBarredFromChatRooms()) return true;
    Report(MsgStr(kTextCannotOpenRoom), kRefusalColor);
    return false;
}

UIChatRoomMakeWnd::UIChatRoomMakeWnd() : UIChatRoomMakeWnd(kTextOpenRoom, kModeMakeRoom) {}
UIChatRoomChangeWnd::UIChatRoomChangeWnd() : UIChatRoomMakeWnd(kTextChangeRoomSettings, kModeChangeRoom) {}

void UIChatRoomMakeWnd::OnCreate(int, int) {
    m_title = AddTextBox(*this, 45, 24, 228);
    m_title->SetMaxLength(kRoomTitleBytes, AddCharsetCode);
    m_limit = NewChild<UIComboBoxDefWnd>(45, 46, 90, 17);
    for (const int limit : kLimits) m_limit->AddItem(std::to_string(limit) + " " + MsgStr(kTextPeople));
    m_limit->SetCurSel(static_cast<int>(std::size(kLimits)) - 1);
    // This box has a single entry and isn't kept in a member, because `Submit` takes the room's
    // type from the radio buttons.
    auto* type = NewChild<UIComboBoxDefWnd>(182, 46, 90, 17);
    type->AddItem(MsgStr(kTextChatRoom));
    type->SetCurSel(0);
    m_public = NewChild<UIRadioBtn>(44, 71, 56, 12);
    m_public->SetText(MsgStr(kTextPublic));
    m_private = NewChild<UIRadioBtn>(102, 71, 56, 12);
    m_private->SetText(MsgStr(kTextPrivate));
    // Both radio buttons must exist by now, because this call sets the one and clears the other.
    SetPublic(true);
    m_password = AddTextBox(*this, 182, 70, 90);
    m_password->SetMaxLength(8);
    m_password->SetMaskChar('*');
    AddOkAndCancel(91);
    // `OnCreate` is shared, so the number of the request tells which of the two forms this is.
    AddCloseButton(m_answer.number == kModeMakeRoom.number ? "Alt+C" : "");
    m_cancelId = kIdCancel;
    g_windowMgr.Focus().Set(m_title);
}

void UIChatRoomMakeWnd::OnDraw() {
    const std::string pictures = "유저인터페이스\\basic_interface\\";
    DrawBitmap(0, 0, pictures + "titlebar_fix.bmp");
    DrawBitmap(0, kTitleHeight, pictures + "chatwin0_bg.bmp");
    constexpr int kX = 8, kY = 3, kButton = 16;
    const std::string caption = FitText(kX, kY, m_width - kX - kButton, MsgStr(m_caption));
    // The white copy is drawn first, one pixel to the right and below, so that the caption covers
    // it and only a light edge remains.
    DrawString(kX + 1, kY + 1, caption, 0, 12, kWhite);
    DrawString(kX, kY, caption);
}

void UIChatRoomMakeWnd::SetPublic(bool isPublic) {
    m_public->SetChosen(isPublic);
    m_private->SetChosen(!isPublic);
}

// --- Checking and sending the input

TextId UIChatRoomMakeWnd::FindInputError() const {
    constexpr std::size_t kShortestPassword = 4;
    const std::string title = m_title->GetText(), password = m_password->GetText();
    if (title.empty()) return kTextAskRoomTitle;
    if (g_wordFilter.HasForbiddenWord(title)) return kTextForbiddenWord;
    if (g_serviceType == kEnglishService && !IsAsciiText(title)) return kTextOnlyEnglish;
    // The length counts only for a private room. There, "abc" is too short with 3 bytes, "abcd"
    // passes, and an empty password gets a message of its own.
    if (m_public->IsChosen() || password.size() >= kShortestPassword) return kNoText;
    return password.empty() ? kTextAskPassword : kTextPasswordTooShort;
}

void UIChatRoomMakeWnd::Submit() {
    if (const TextId fault = FindInputError(); fault != kNoText) {
        g_windowMgr.ErrorMsg(MsgStr(fault));
        return;
    }
    ChatRoomInfo room;
    room.title = m_title->GetText();
    room.password = m_password->GetText();
    room.type = m_public->IsChosen() ? ChatRoomInfo::kPublic : ChatRoomInfo::kPrivate;
    // The clamp keeps the index inside the array: a row of -1 would give row 0, a limit of 2.
    room.memberLimit = kLimits[std::clamp(m_limit->GetCurSel(), 0, static_cast<int>(std::size(kLimits)) - 1)];
    Ask(m_answer, room);
    g_windowMgr.PostDelete(this);
}

void UIChatRoomMakeWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Submit();
    if (command.id == kIdCancel || command.id == kIdClose) g_windowMgr.PostDelete(this);
    if (command.id == kIdRadioButton) SetPublic(command.control == m_public);
}

void UIChatRoomChangeWnd::Show(const ChatRoomInfo& room) {
    // A limit of 10 is found at offset 3, so row 3 is selected. A limit that isn't in the array
    // leaves the selection as `OnCreate` made it, at 20.
    const auto* limit = std::ranges::find(kLimits, room.memberLimit);
    if (limit != std::end(kLimits)) m_limit->SetCurSel(static_cast<int>(limit - kLimits));
    m_password->SetText(room.password);
    m_title->SetText(room.title);
    SetPublic(room.type != ChatRoomInfo::kPrivate);
    g_windowMgr.Focus().Set(m_title);
    m_title->SelectAll();
}
