/*
 * Shows one whispered conversation and sends what the player types in it. Enter arrives as kIdOk
 * in OnCommand and leads to SendLine, where ProcessTypedLine whispers plain text to m_partner and
 * hands back commands. The window carries out three commands itself and passes the others to the
 * game mode. AddLine fills the history, from which the logs are saved.
 */
#include "windows/chat/whisper_wnd.h"

#include "core/service.h"
#include "render/draw2d.h"
#include "render/texts/msg_strings.h"
#include "session/party/party.h"
#include "session/session.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/menu_window.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_logs.h"
#include "windows/chat/typed_line.h"

namespace {

constexpr TextColor kGrey = Rgb(0xc0, 0xc0, 0xc0);
enum { kCloseCommand = 24, kSaveCommand = 51, kReportCommand = 115 };
enum MenuCommand : int { kSaveTalk, kBefriend };

}  // namespace

void UIWhisperWnd::OnCreate(int, int) {
    m_okId = kIdOk;
    AddResizer({280, 512, 280}, {120, 384, 120});
    m_line = NewChild<UIChatEditCtrl>(0, 0, 1, 16);
    m_line->SetMaxLength(70);
    m_line->SetBackColor(kTransparentFill);
    m_line->SetTextColor(kWhite);
    // Created after m_line, because OnResize takes a non-null m_history as the sign that both
    // controls exist.
    m_history = NewChild<UIChatHisBox>(0, 0, 1, 1);
    AddCloseButton("/q");
    // The controls were made with placeholder sizes and get their real places here.
    OnResize();
    g_windowMgr.Focus().Set(m_line);
}

void UIWhisperWnd::OnResize() {
    // While the window is being created, its controls don't exist yet.
    if (m_history == nullptr) return;
    m_line->Resize(m_width - 30, 16);
    m_line->Move(3, m_height - 18);
    // The history ends just above the separator that OnDraw draws at m_height - 20. At a height of
    // 120 it covers y = 17 to 98, the separator is at 100 and the text box starts at 102.
    m_history->ResizeAndRewrap(m_width - 2, m_height - 38);
    m_history->Move(1, 17);
}

void UIWhisperWnd::DrawCustomBackground() {
    // These are screen coordinates, so the window's position is added, unlike in OnDraw.
    DrawScreenRect(m_x + 1, m_y + 1, m_width - 2, m_height - 2, 0x66000000);
    DrawScreenRect(m_x + 1, m_y + 1, m_width - 2, kTitleHeight, 0x449eb6e4);
}

void UIWhisperWnd::OnDraw() {
    DrawRoundBox(0, 0, m_width, m_height, kGrey);
    FillBox(1, m_height - 20, m_width - 2, 1, kGrey);
    constexpr int kLeft = 10, kCloseRoom = 20;
    DrawStringInWidth(kLeft, 3, m_width - kLeft - kCloseRoom, "With  " + m_title, kWhite);
}

// --- Lines

void UIWhisperWnd::SetPartner(const std::string& name, const std::string& note) {
    // m_partner stays the bare name, since requests, the log and the replay key use it. The note
    // goes only into the title.
    m_partner = m_title = name;
    if (!note.empty()) m_title += "  (" + note + ")  *^_^*";
    Invalidate();
}

int UIWhisperWnd::GetReplayKey() const {
    unsigned key = 0;
    // Unsigned arithmetic wraps on overflow, and the cast gives bytes above 127 the same value
    // whether or not char is signed. "ab" gives 97 * 31 + 98 = 3105.
    for (const char letter : m_partner) key = key * 31 + static_cast<unsigned char>(letter);
    return static_cast<int>(key);
}

void UIWhisperWnd::AddLine(const std::string& text, bool isOwn) {
    const TextColor color = isOwn ? Rgb(255, 255, 0) : Rgb(0xb6, 0xdd, 0xe8);
    m_history->PushLine(text, color);
    m_history->AddChatLine(text, color);
}

void UIWhisperWnd::SendLine() {
    const auto command = ProcessTypedLine(*m_line, m_partner);
    // No command means that the line has been dealt with or was empty or refused.
    if (!command) return;
    switch (command->number) {
        // Methods of this window are still running here, so it is handed to PostDelete instead of
        // being destroyed on the spot.
        case kCloseCommand: g_windowMgr.PostDelete(this); break;
        case kSaveCommand: SaveLog(); break;
        // The report is saved under the player's own name, the whisper log under the partner's.
        case kReportCommand: SaveChatLog(*m_history, kChatReport, g_session.GetCharName()); break;
        default: SubmitCommand(*command); break;
    }
}

void UIWhisperWnd::SaveLog() const { SaveChatLog(*m_history, kWhisperLog, m_partner); }

// --- The menu

void UIWhisperWnd::OnRBtnUp(int, int) {
    std::vector<MenuItem> items{{MsgStr(kTextSaveChat), kSaveTalk}};
    if (!g_session.m_friends.Has(m_partner) && g_serverType != kInternationalServer)
        items.push_back({MsgStr(kTextAddAsFriend), kBefriend});
    ShowMenu(*this, std::move(items));
}

void UIWhisperWnd::OnMenu(int command) {
    if (command == kSaveTalk) {
        g_windowMgr.MoveToTop(this);
        SaveLog();
    }
    if (command == kBefriend) Ask(kModeAddFriend, m_partner);
}

// --- Commands and keys

void UIWhisperWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return SendLine();
    UIFrameWnd::OnCommand(command);
}

void UIWhisperWnd::OnKeyCommand(UIKey key) {
    // The base class gets the key too, whether or not it has scrolled the history.
    ScrollByPageKey(*m_history, key);
    UIFrameWnd::OnKeyCommand(key);
}
