/*
 * Shows the current chat room and turns typed lines into commands. The room itself is kept in the
 * session: `OnProcess` compares it with what was shown last and rebuilds the title or the member
 * list when it differs. New lines come in as requests that `OnRequest` passes to `AddLine`, and
 * typed ones go out through `SendLine`. `OnResize` places the controls, so `OnCreate` has to call
 * it after making them. For recordings, the room is written as a list of tagged records, and
 * reading such a list replaces the room in the session.
 */
#include "windows/chat/chat_room_wnd.h"

#include <algorithm>

#include "core/tagged_record.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/chat/chat_logs.h"
#include "windows/chat/typed_line.h"

namespace {

enum RoomCommand {
    kSayInPublic = 50,
    kSaveTabs = 51,
    kSaveRoom = 52,
    kReportWhisper = 115,
    kReportRoom = 116
};

// Some commands have one number for the chat window and another for the chat room. Returns the number for the
// room, because the command was typed there.
int GetRoomCommand(int command) {
    // So 51 becomes 52 and 115 becomes 116, while a number without a counterpart stays as it is.
    switch (command) {
        case kPlainText: return kSayInPublic;
        case kSaveTabs: return kSaveRoom;
        case kReportWhisper: return kReportRoom;
        default: return command;
    }
}

const ChatRoom& Room() { return g_session.m_chat.room; }

// Returns the name of the player who has written this line. If the line says that a player has entered or
// left the room, returns the name of that player. Returns an empty string for other lines.
std::string FindSpeaker(const std::string& text) {
    for (const TextId told : {kTextEnteredRoom, kTextLeftRoom}) {
        const std::string form = MsgStr(told);
        const std::size_t name = form.find("%s");
        // The 2 is the length of "%s". A text shorter than the fixed parts together could match
        // both with the same characters, and the length computed below would then wrap around.
        if (name == std::string::npos || text.size() < form.size() - 2) continue;
        const std::string before = form.substr(0, name), after = form.substr(name + 2);
        // With the form "%s left.", `before` is empty and `after` has 6 characters, so "Ann left."
        // gives the first 9 - 0 - 6 = 3 characters, "Ann".
        if (text.starts_with(before) && text.ends_with(after))
            return text.substr(before.size(), text.size() - before.size() - after.size());
    }
    // Only the first " :" counts, so "Ann : see : this" gives "Ann".
    const std::size_t end = text.find(" :");
    return end == std::string::npos ? std::string() : text.substr(0, end);
}

}  // namespace

void UIChatRoomWnd::OnCreate(int, int) {
    m_okId = kIdOk;
    AddResizer({280, 512, 280}, {120, 384, 120});
    // The widths and heights of 1 don't last: `OnResize`, called below, computes the real ones
    // from the size of the window.
    m_line = NewChild<UIChatEditCtrl>(0, 0, 1, 16);
    m_line->SetMaxLength(70);
    m_line->SetBackColor(Rgb(242, 242, 242));
    m_history = NewChild<UIChatHisBox2>(0, 0, 1, 1);
    m_list = NewChild<UIMemberListBox>(0, 0, 1, 1);
    m_title = NewChild<UIStaticText>(9, 2, 1, 14);
    m_count = NewChild<UIStaticText>(9, 2, 1, 14);
    AddCloseButton("/q");
    OnResize();
    g_windowMgr.Focus().Set(m_line);
}

void UIChatRoomWnd::OnResize() {
    // While the window is being created, its controls don't exist yet.
    if (m_title == nullptr) return;
    // The 38 pixels are 17 above the lists and 21 below them for the text box. In a window 120
    // high, the lists are 82 high and end at 99, and the text box begins at 102.
    const int listWidth = GetListWidth(), height = m_height - 38;
    m_line->Resize(m_width - 30, 16);
    m_line->Move(3, m_height - 18);
    m_history->ResizeAndRewrap(m_width - listWidth - 3, height);
    m_history->Move(1, 17);
    m_list->Resize(listWidth, height);
    m_list->Move(m_width - listWidth - 1, 17);
    RefreshMemberList();
    // The title is fitted to the width of the window, so it has to be computed again after each
    // change of size.
    ShowTitle();
}

void UIChatRoomWnd::OnProcess() {
    if (m_shownInfo.UpdateIfChanged(Room().info)) ShowTitle();
    if (m_shownMembers.UpdateIfChanged(Room().members)) RefreshMemberList();
}

void UIChatRoomWnd::OnDraw() {
    DrawBackground(DrawTitleBar(false, {}));
    // This line fills the gap between the two lists. At a width of 280, the member list is 56 wide
    // and begins at 223, the history ends at 221, and the line is at 222.
    FillBox(m_width - GetListWidth() - 2, 17, 1, m_height - 38, GetLineColor());
    DrawButtonBar(0);
}

// Shortens a long title, so that the number of members always remains visible.
void UIChatRoomWnd::ShowTitle() {
    const ChatRoomInfo& room = Room().info;
    // The number comes first, because its width decides how much room is left for the title.
    m_count->SetTextAndFitWidth(FormatString(" (%d/%d)", room.memberCount, room.memberLimit));
    const std::string title =
        MsgStr(room.type == ChatRoomInfo::kPrivate ? kTextPrivateRoom : kTextPublicRoom) + room.title;
    m_title->SetText(title);
    // If the number is 50 wide in a window of 280, the title gets at most 280 - 30 - 50 = 200
    // pixels. A shorter title keeps its own width, so the number follows it directly.
    m_title->Resize(std::min(GetColoredTextWidth(title), m_width - 30 - m_count->Width()), m_title->Height());
    m_count->Move(m_title->X() + m_title->Width(), m_title->Y());
}

// --- Lines

void UIChatRoomWnd::AddLine(const std::string& text, TextColor color) {
    std::string speaker = FindSpeaker(text);
    // The player's own lines are stored without a speaker, like those that have none.
    if (IsOwnName(speaker)) speaker.clear();
    m_history->PushLine(text, color, speaker);
    m_history->AddChatLine(text, color, speaker);
}

// Only a line that is refused because it isn't English stays in the text box, so that the player can change
// it.
void UIChatRoomWnd::SendLine() {
    if (RejectNonEnglishLine(m_line->GetText())) return;
    const std::string chosen = GetChosenMember();
    // If the player has selected their own name, this counts as no selection, so the line goes to
    // the room and isn't whispered to themselves.
    auto command = ProcessTypedLine(*m_line, IsOwnName(chosen) ? std::string() : chosen);
    if (!command) return;
    command->number = GetRoomCommand(command->number);
    SubmitCommand(*command);
}

void UIChatRoomWnd::SaveLog(bool isReport) const {
    // A report is saved under the name of the player's character, an ordinary log under the title
    // of the room.
    SaveChatLog(*m_history, isReport ? kChatReport : kRoomLog,
                isReport ? g_session.GetCharName() : Room().info.title);
}

// --- Members

bool UIChatRoomWnd::IsOwnName(const std::string& name) const { return name == g_session.GetCharName(); }

std::string UIChatRoomWnd::GetChosenMember() const {
    const int row = m_list->GetCurSel();
    return row < 0 ? std::string() : m_list->GetLines()[row].name;
}

// Fills the list again and keeps the selected member selected. Otherwise a line that the player is typing for
// this member would go to everybody.
void UIChatRoomWnd::RefreshMemberList() {
    constexpr TextColor kOwnerColor = Rgb(0, 0x80, 0x80);
    // The selection and the scroll position must be read before the list is cleared, because the
    // name is looked up in the lines that are about to go.
    const std::string chosen = GetChosenMember();
    const int firstRow = m_list->GetFirstRow();
    m_list->ClearItems();
    for (const auto& [name, role] : Room().members)
        m_list->AddLine(name, role == kRoomOwner ? kOwnerColor : kBlack, name);
    m_list->SetFirstRow(firstRow);
    const auto& lines = m_list->GetLines();
    // The member is searched by name, since rows shift when somebody enters or leaves. If the
    // member has left, no row is selected here.
    const auto line = std::ranges::find(lines, chosen, &UIChatHisBox::Line::name);
    if (!chosen.empty() && line != lines.end()) m_list->SetCurSel(static_cast<int>(line - lines.begin()));
}

// --- Commands and keys

void UIChatRoomWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) SendLine();
    if (command.id == kIdClose) Ask(kModeLeaveRoom);  // The window closes when the server has agreed.
}

void UIChatRoomWnd::OnKeyCommand(UIKey key) {
    ScrollByPageKey(*m_history, key);
    UIFrameWnd::OnKeyCommand(key);
}

// The bool that comes with `kSaveRoomLog` becomes `isReport`.
void UIChatRoomWnd::OnRequest(RequestCall& call) {
    call.Answer(kAddRoomLine, this, &UIChatRoomWnd::AddLine);
    call.Answer(kSaveRoomLog, this, &UIChatRoomWnd::SaveLog);
}

// --- Recordings

namespace {

// These numbers are stored in recordings as tags, so changing one would make existing recordings
// unreadable.
enum State : std::uint16_t {
    kBegin = 20500,
    kPlace = 20502,
    kTitle = 20503,
    // Accepted when a recording is read, but `GetReplayData` doesn't write it, so recordings made
    // here don't contain the room's password.
    kPassword = 20504,
    kType = 20505,
    kMemberCount = 20506,
    kMemberLimit = 20507,
    kRoomId = 20508,
    kOwnerName = 20510,
    kMemberName = 20511,
};

std::string ReadText(const TaggedRecord& record) {
    constexpr std::size_t kLongest = 259;
    return record.Text().substr(0, kLongest);
}

}  // namespace

std::vector<std::uint8_t> UIChatRoomWnd::GetReplayData() {
    // `auto` without a reference copies the room, so sorting the members below leaves their order
    // in the session unchanged.
    auto [info, members] = Room();
    std::ranges::sort(members, {}, &ChatRoomMember::name);
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kBegin);
    AppendTaggedValue(list, kPlace, std::array{m_x, m_y, m_width, m_height});
    AppendTaggedText(list, kTitle, info.title);
    AppendTaggedValue(list, kType, info.type);
    AppendTaggedValue(list, kMemberCount, info.memberCount);
    AppendTaggedValue(list, kMemberLimit, info.memberLimit);
    AppendTaggedValue(list, kRoomId, info.roomId);
    // The tag itself carries the role, so a name needs no second record for it.
    for (const auto& [name, role] : members)
        AppendTaggedText(list, role == kRoomOwner ? kOwnerName : kMemberName, name);
    // 20501 marks the end of the list that `kBegin` has opened.
    AppendTaggedRecord(list, kBegin + 1);
    return list;
}

void UIChatRoomWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    // The room is built apart and moved into the session only after the whole list has been read.
    // If reading fails, the current room stays as it was.
    ChatRoom room;
    const auto read = [&](const TaggedRecord& record) {
        switch (record.tag) {
            case kTitle: room.info.title = ReadText(record); break;
            case kPassword: room.info.password = ReadText(record); break;
            case kType: record.To(room.info.type); break;
            case kMemberCount: record.To(room.info.memberCount); break;
            case kMemberLimit: record.To(room.info.memberLimit); break;
            case kRoomId: record.To(room.info.roomId); break;
            case kOwnerName: room.Add({ReadText(record), kRoomOwner}); break;
            case kMemberName: room.Add({ReadText(record)}); break;
            // Other tags are skipped, among them `kPlace`, so the recorded position isn't applied
            // here.
            default: break;
        }
    };
    if (ReadTaggedList(state, kBegin, read) < 0) return;
    Report(MsgStr(kTextRoomOpened), kCyanColor);
    g_session.m_chat.room = std::move(room);
}
