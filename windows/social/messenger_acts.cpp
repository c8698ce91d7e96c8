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

enum MenuCommand : int {
    kExpel = 0,
    kInform = 3,
    kInvite = 5,
    kNote = 6,
    kTalk = 7,
    kLeave = 9,
    kUnfriend = 19,
    kHandOver = 43,
};
struct Command {
    int command;
    int button;
};
constexpr Command kButtonOf[] = {{kNote, kIdNote},    {kTalk, kIdWhisper},    {kInform, kIdInformation},
                                 {kExpel, kIdRemove}, {kUnfriend, kIdRemove}, {kLeave, kIdLeaveParty}};

bool IsSure(int question) { return g_windowMgr.ErrorMsg(MsgStr(question), kBoxYesNo) == kIdYes; }

}  // namespace

// --- The buttons

void UIMessengerGroupWnd::Act(int id) {
    if (id == kIdSettings) return ToggleSettings();
    if (id == kIdLock) {
        g_session.m_bLockMouse = !g_session.m_bLockMouse;
        return PlaceControls();
    }
    if (Selected() == nullptr) return;
    const Row row = *Selected();  // a box runs frames, which may change the list
    switch (id) {
        case kIdNote: WriteNote(row.member.m_name); break;
        case kIdWhisper:
            if (!row.IsPlayer()) Whisper(row.member.m_name);
            break;
        case kIdInformation: g_windowMgr.ErrorMsg(MsgStr(191)); break;
        case kIdRemove: Remove(row.member); break;
        case kIdLeaveParty:
            if (row.IsPlayer()) Leave();
            break;
        default: break;
    }
}

void UIMessengerGroupWnd::WriteNote(const std::string& name) const {
    constexpr int kServiceWithoutMail = 0, kWriteOnly = 1;
    if (g_serviceType == kServiceWithoutMail) return;
    if (UIWindow* mail = g_windowMgr.MakeWindow(kMailListWnd))
        mail->SendMsg(nullptr, kUIComposeMail, PtrArg(name), kWriteOnly);
}

void UIMessengerGroupWnd::Whisper(const std::string& name) const {
    const char* note = g_session.IsFriendName(name)        ? MsgStr(102)
                       : CSession::IsGuildMemberName(name) ? "GuildMember"
                                                           : nullptr;
    g_windowMgr.SendMsg(kMgrWhisperWindow, PtrArg(name), PtrArg(note));
}

void UIMessengerGroupWnd::Remove(const PartyMemberInfo& member) const {
    if (m_tab == kFriends) {
        if (IsSure(356)) g_modeMgr.SendMsg(kModeRemoveFriend, member.m_accountId, member.m_charId);
    } else if (member.m_name != g_session.GetCharName() && IsSure(363)) {
        g_modeMgr.SendMsg(kModeExpelFromParty, PtrArg(member.m_name));
    }
}

void UIMessengerGroupWnd::Leave() const {
    if (IsSure(357)) g_modeMgr.SendMsg(kModeLeaveParty);
}

void UIMessengerGroupWnd::HandOverLead(const Row& row) const {
    if (!row.IsOnline()) {
        g_windowMgr.SendMsg(kMgrShowChat);
        g_windowMgr.AddChatLine(MsgStr(1534), 0x0000ff, kPartyLine);
        return;
    }
    const int account = row.member.m_accountId;
    if (IsSure(1533)) g_modeMgr.SendMsg(kModeChangePartyLeader, account);
}

// --- The menu of a row

void UIMessengerGroupWnd::OpenMenu() {
    const Row* row = Selected();
    if (row == nullptr) return;
    const bool isLeader = g_session.m_isPartyLeader != 0;
    const std::string& name = row->member.m_name;
    m_menu.clear();
    if (m_tab == kFriends) {
        m_menu = {{MsgStr(360), kTalk}, {MsgStr(351), kUnfriend}};
        if (row->IsOnline() && isLeader && g_session.GetPartyMemberByName(name).m_isValid == 0)
            m_menu.push_back({FormatMsg(1330, name), kInvite});
    } else {
        m_menu = {{MsgStr(129), kInform}};
        if (row->IsPlayer()) {
            m_menu.push_back({MsgStr(96), kLeave});
        } else {
            m_menu.push_back({MsgStr(360), kTalk});
            if (isLeader) m_menu.push_back({MsgStr(97), kExpel});
            if (isLeader) m_menu.push_back({MsgStr(1532), kHandOver});
        }
    }
    ShowMenu(Id(), m_menu);
}

void UIMessengerGroupWnd::ChooseEntry(int ordinal) {
    if (ordinal < 0 || ordinal >= std::ssize(m_menu) || Selected() == nullptr) return;
    const int command = m_menu[ordinal].commandId;
    const Row row = *Selected();
    if (command == kInvite) g_modeMgr.SendMsg(kModeInviteToParty, PtrArg(row.member.m_name));
    if (command == kHandOver) HandOverLead(row);
    for (const Command& entry : kButtonOf) {
        if (entry.command == command) return Act(entry.button);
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
        if (g_session.GetPartyMemberCount() > 0) g_windowMgr.MakeWindow(kPartySettingWnd);
        g_windowMgr.DeleteWindow(kFriendOptionWnd);
    }
    PlaceSettings();
}

// At the right, or where the screen ends there at the left.
void UIMessengerGroupWnd::PlaceSettings() {
    constexpr int kGap = 2;
    UIWindow* settings = Settings();
    if (settings == nullptr) return;
    const int right = m_x + m_width + kGap, left = m_x - settings->Width() - kGap;
    const bool fits = right + settings->Width() <= g_windowMgr.ScreenWidth() || left < 0;
    settings->Move(fits ? right : left, m_y);
}
