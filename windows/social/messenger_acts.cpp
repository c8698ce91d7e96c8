// What the messenger does about the chosen friend or member, by its buttons and by its menu.
#include "core/service.h"
#include "render/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/social/messenger_group_wnd.h"
#include "windows/social/messenger_ids.h"

namespace {

// These numbers travel with the menu entries and come back as `command` in `OnMenu`, so an entry
// added in `OpenMenu` also needs a case there.
enum MenuCommand : int { kInform, kTalk, kInvite, kUnfriend, kExpel, kLeave, kHandOver };

bool IsPlayer(const std::string& name) { return name == g_session.GetCharName(); }
// Waits for the answer, and frames go on running meanwhile. What the caller uses afterwards must
// therefore be its own copy or be looked up again.
bool IsSure(int question) { return g_windowMgr.ErrorMsg(MsgStr(question), kBoxYesNo) == kIdYes; }

// --- What can be done about a friend or a member

void WriteNote(const std::string& name) {
    // With service type 0 nothing is opened at all, not even an empty mail window.
    constexpr int kServiceWithoutMail = 0, kWriteOnly = 1;
    if (g_serviceType == kServiceWithoutMail) return;
    if (UIWindow* mail = g_windowMgr.MakeWindow(kMailListWnd))
        mail->SendMsg(nullptr, kUIComposeMail, PtrArg(name), kWriteOnly);
}

void Whisper(const std::string& name) {
    if (IsPlayer(name)) return;
    // The note tells the whisper window how the partner is known. Friendship is tested first, so a
    // friend who is also in the guild gets text 102, and a stranger gets null.
    const char* note = g_session.IsFriendName(name)        ? MsgStr(102)
                       : CSession::IsGuildMemberName(name) ? "GuildMember"
                                                           : nullptr;
    g_windowMgr.SendMsg(kMgrWhisperWindow, PtrArg(name), PtrArg(note));
}

void Unfriend(const PartyMemberInfo& member) {
    if (IsSure(356)) Ask(kModeRemoveFriend, member.m_accountId, member.m_charId);
}

void Expel(const std::string& name) {
    // The player's own name stops here before the box appears, because leaving has a question and
    // a message of its own.
    if (!IsPlayer(name) && IsSure(363)) Ask(kModeExpelFromParty, name);
}

void Leave() {
    if (IsSure(357)) Ask(kModeLeaveParty);
}

void HandOverLead(const std::string& name) {
    // Looked up anew by name, because the menu may have stood open while the party changed.
    // Somebody who has left or gone offline since then only causes a line in the chat, and no
    // question is asked.
    const PartyMemberInfo member = g_session.GetPartyMemberByName(name);
    if (member.m_isValid == 0 || member.m_offline != 0) {
        g_windowMgr.SendMsg(kMgrShowChat);
        g_windowMgr.AddChatLine(MsgStr(1534), 0x0000ff, kPartyLine);
    } else if (IsSure(1533)) {
        Ask(kModeChangePartyLeader, member.m_accountId);
    }
}

}  // namespace

// --- The buttons

void UIMessengerGroupWnd::Act(int id) {
    if (id == kIdSettings) return ToggleSettings();
    if (id == kIdLock) {
        g_session.m_bLockMouse = !g_session.m_bLockMouse;
        return PlaceControls();
    }
    // The settings and the mouse lock are handled above because they need no chosen row.
    // Everything below acts on one.
    if (Selected() == nullptr) return;
    const PartyMemberInfo member = Selected()->member;  // a box runs frames, which may change the list
    switch (id) {
        case kIdNote: WriteNote(member.m_name); break;
        case kIdWhisper: Whisper(member.m_name); break;
        case kIdInformation: g_windowMgr.ErrorMsg(MsgStr(191)); break;
        case kIdRemove: m_tab == kFriends ? Unfriend(member) : Expel(member.m_name); break;
        // Works only while the player's own row is chosen; with another member chosen, the button
        // does nothing.
        case kIdLeaveParty:
            if (IsPlayer(member.m_name)) Leave();
            break;
        default: break;
    }
}

// --- The menu of a row

void UIMessengerGroupWnd::OpenMenu() {
    // `row` and `name` point into the list of rows, so nothing that could refresh that list may
    // run before `ShowMenu` has been given the member.
    const Row* row = Selected();
    if (row == nullptr) return;
    const bool isLeader = g_session.m_isPartyLeader != 0;
    const std::string& name = row->member.m_name;
    std::vector<MenuItem> menu;
    if (m_tab == kFriends) {
        menu = {{MsgStr(360), kTalk}, {MsgStr(351), kUnfriend}};
        // An invitation is offered only if the friend is online, the player leads his party, and
        // the friend isn't in it yet.
        if (row->IsOnline() && isLeader && g_session.GetPartyMemberByName(name).m_isValid == 0)
            menu.push_back({FormatMsg(1330, name), kInvite});
    } else {
        menu = {{MsgStr(129), kInform}};
        // On his own row the player gets two entries, information and leaving. On another's row a
        // leader gets four (information, talk, expel, hand over) and an ordinary member the first
        // two of these.
        if (IsPlayer(name)) {
            menu.push_back({MsgStr(96), kLeave});
        } else {
            menu.push_back({MsgStr(360), kTalk});
            if (isLeader) menu.push_back({MsgStr(97), kExpel});
            if (isLeader) menu.push_back({MsgStr(1532), kHandOver});
        }
    }
    ShowMenu(*this, std::move(menu), row->member);
}

// Acts on the member that the menu was opened for, not on `Selected()`, because the selection may
// have changed while the menu was open.
void UIMessengerGroupWnd::OnMenu(int command, const PartyMemberInfo& member) {
    switch (command) {
        case kInform: g_windowMgr.ErrorMsg(MsgStr(191)); break;
        case kTalk: Whisper(member.m_name); break;
        case kInvite: Ask(kModeInviteToParty, member.m_name); break;
        case kUnfriend: Unfriend(member); break;
        case kExpel: Expel(member.m_name); break;
        case kLeave: Leave(); break;
        case kHandOver: HandOverLead(member.m_name); break;
        default: break;
    }
}

// --- The settings beside it

UIWindow* UIMessengerGroupWnd::Settings() const {
    return g_windowMgr.GetWindow(m_tab == kFriends ? kFriendOptionWnd : kPartySettingWnd);
}

void UIMessengerGroupWnd::ToggleSettings() {
    if (m_tab == kFriends) {
        g_windowMgr.ToggleWindow(kFriendOptionWnd);
        g_windowMgr.DeleteWindow(kPartySettingWnd);
    } else {
        // The party's settings open only if there is a party. In both branches the window of the
        // other tab is closed, so that the two don't lie on each other.
        if (g_session.GetPartyMemberCount() > 0) g_windowMgr.MakeWindow(kPartySettingWnd);
        g_windowMgr.DeleteWindow(kFriendOptionWnd);
    }
    PlaceSettings();
}

// At the right, or where the screen ends there at the left.
void UIMessengerGroupWnd::PlaceSettings() {
    constexpr int kGap = 2;
    UIWindow* settings = Settings();
    // Also the normal case after `ToggleSettings` has just closed the window: there is nothing to
    // place then.
    if (settings == nullptr) return;
    const int right = m_x + m_width + kGap, left = m_x - settings->Width() - kGap;
    // With the messenger at x 500 and 200 wide, settings 100 wide and a screen of 800, `right` is
    // 702 and would end at 802, so they go to `left`, 398. If `left` were negative they would stay
    // at the right, even beyond the edge.
    const bool fits = right + settings->Width() <= g_windowMgr.ScreenWidth() || left < 0;
    settings->Move(fits ? right : left, m_y);
}
