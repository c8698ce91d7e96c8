/*
 * Draws the chat bans that the current character has given to the account in `m_account`, and
 * offers commands to change them. `kShowChatBans` chooses the account, and `OnProcess` asks for a
 * redraw when the number of bans in the session changes. A chosen command stores the account in
 * the game mode and then sends a request, either at once or through a window that asks for the
 * minutes.
 */
#include "windows/chat/prohibit_list_wnd.h"

#include <algorithm>
#include <vector>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_bans.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kIdCommands = 212;
constexpr int kButtonRight = 270, kButtonTop = 44;
enum Command : int { kImpose, kLiftWhole, kShorten };

// The request itself is handed to the minutes window, because the number it needs isn't known yet.
// If there is no such window, nothing happens.
void AskMinutes(Request<void, int> request, TextId caption) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kBanMinutesWnd))
        Ask(*window, kEnterBanMinutes, caption, request);
}

std::string Describe(const ChatBanRecord& ban) {
    const platform::LocalTime& time = ban.givenAt;
    return FormatString("ProhibitTime : %u분   LogTime : %d년 %d월 %d일   %d시 %d분 %d초", ban.minutes,
                        time.year, time.month, time.day, time.hour, time.minute, time.second);
}

}  // namespace

void UIProhibitListWnd::OnCreate(int, int) {
    const std::string arrow = "유저인터페이스\\basic_interface\\txtbox_btn_";
    AddCloseButton();
    auto* field = NewChild<UINoneVisibleButton>(350, 59, 120, 18);
    field->SetId(kIdCommands);
    UIWindow* button = AddBitmapButton(this, kIdCommands, 0, kButtonTop, arrow + "a.bmp", arrow + "b.bmp",
                                       arrow + "c.bmp", "Command");
    button->Move(kButtonRight - button->Width(), kButtonTop);
}

void UIProhibitListWnd::OnProcess() {
    if (m_shownBans == g_session.m_chatBans.All().size()) return;
    m_shownBans = g_session.m_chatBans.All().size();
    Invalidate();
}

void UIProhibitListWnd::OnDraw() {
    constexpr int kTop = 65, kLineHeight = 18;
    DrawBackground(DrawTitleBar(false, MsgStr(kTextChatBanList)));
    DrawLowerCorners(*this);
    std::vector<const ChatBanRecord*> bans;
    for (const ChatBanRecord& ban : g_session.m_chatBans.All()) {
        if (ban.bannedBy == g_session.GetCharName() && ban.targetId == m_account) bans.push_back(&ban);
    }
    // The player's name in the heading comes from the first matching ban, so without one there is
    // no heading to draw.
    if (bans.empty()) return;
    DrawString(10, 25, FormatText("AID : %d        CharacterName : %s", m_account, bans[0]->targetName));
    DrawString(10, 41, "ServerName : " + g_session.m_serverName);
    // The number of rows that fit. Only the latest bans are shown.
    const int room = (m_height - kTop) / kLineHeight;
    // With a height of 245, 10 rows fit; of 13 bans, those with index 3 to 12 are drawn. The lower
    // bound of 0 covers lists that are shorter than the space.
    const int first = std::max(static_cast<int>(bans.size()) - room, 0);
    for (int i = first; i < static_cast<int>(bans.size()); ++i)
        DrawString(10, kTop + (i - first) * kLineHeight, Describe(*bans[i]));
}

// --- Commands

void UIProhibitListWnd::OpenCommandList() {
    DropDown commands{.items = {{MsgStr(kTextImposeChatBan), kImpose},
                                {MsgStr(kTextLiftChatBan), kLiftWhole},
                                {MsgStr(kTextShortenChatBan), kShorten}},
                      .width = 220,
                      .maxHeight = 48};
    // Calculated before `commands` is moved from. The right edges of the list and the button meet:
    // 270 - 220 puts the list 50 pixels from the left edge of the window.
    const int x = m_x + kButtonRight - commands.width;
    UIWindow* const list = ShowDropDown(*this, std::move(commands));
    if (list != nullptr) list->Move(x, m_y + kButtonTop + 18);
}

void UIProhibitListWnd::OnDropDownChosen(int command) {
    constexpr int kMaxBanMinutes = 30000;
    const auto account = static_cast<std::uint32_t>(g_session.m_accountId);
    // Imposing a ban needs a different right from lifting or shortening one.
    if (!(command == kImpose ? IsYellowAid(account) : IsAdminAid(account))) return;
    // The ban requests carry just the minutes, so the account has to be stored before they are
    // sent.
    if (CGameMode* mode = GetGameMode()) mode->m_banTargetId = m_account;
    if (command == kImpose) AskMinutes(kModeImposeChatBan, kTextLengthenBan);
    // Lifting a ban uses the same request as shortening it, with a fixed 30000 minutes and no
    // question.
    if (command == kLiftWhole) Ask(kModeLiftChatBan, kMaxBanMinutes);
    if (command == kShorten) AskMinutes(kModeLiftChatBan, kTextShortenBan);
}

void UIProhibitListWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCommands) return OpenCommandList();
    UIFrameWnd::OnCommand(command);
}

void UIProhibitListWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowChatBans, [this](int account) {
        m_account = account;
        // `OnProcess` reacts just to the number of bans, so a change of account needs its own
        // redraw.
        Invalidate();
    });
}
