// The part of the messenger that carries out the player's actions on the selected friend or party member,
// from its buttons and from its menu.
#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/party/messenger_group_wnd.h"
#include "windows/party/messenger_ids.h"
#include "windows/post/mail_list_wnd.h"

namespace {

// OpenMenu attaches these to the menu items, and OnMenu receives the chosen one.
enum MenuCommand : int { kInform, kTalk, kInvite, kUnfriend, kExpel, kLeave, kHandOver };

bool IsPlayer(const std::string& name) { return name == g_session.GetCharName(); }
// Waits for the player's reply. Any result other than "yes" counts as a refusal.
bool AskToConfirm(TextId question) { return g_windowMgr.ErrorMsg(MsgStr(question), kBoxYesNo) == kIdYes; }

// --- Actions

void WriteMail(const std::string& name) {
    constexpr int kServiceWithoutMail = kKoreanService;
    // On this service the button does nothing, and the player gets no message.
    if (g_serviceType == kServiceWithoutMail) return;
    if (auto* mail = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd)) mail->ComposeWithoutList(name);
}

void Whisper(const std::string& name) {
    if (IsPlayer(name)) return;
    // Friendship is checked first, so a friend who is also in the guild is noted as a friend.
    // Anyone else gets an empty note.
    const std::string note = g_session.m_friends.Has(name) ? MsgStr(kTextFriend)
                             : g_guild->HasMember(name)    ? "GuildMember"
                                                           : "";
    GetChat().OpenWhisperWindow(name, note);
}

void Unfriend(const PartyMemberInfo& member) {
    if (AskToConfirm(kTextAskRemoveFriend)) Ask(kModeRemoveFriend, member.accountId, member.charId);
}

void Expel(const std::string& name) {
    // The player's own name is ruled out before the question, so no box appears for it. Leaving
    // the party has its own action.
    if (!IsPlayer(name) && AskToConfirm(kTextAskExpelFromParty)) Ask(kModeExpelFromParty, name);
}

void LeaveParty() {
    if (AskToConfirm(kTextAskLeaveParty)) Ask(kModeLeaveParty);
}

void HandOverLead(const std::string& name) {
    const PartyMemberInfo* member = g_session.m_party.members.Find(name);
    // A member who has left the party and one who is offline get the same message.
    if (member == nullptr || !member->isOnline) {
        Report(MsgStr(kTextLeadOnlyToOnline), kRefusalColor, kPartyLine);
        return;
    }
    // Taken before the box opens, because the pointer into the list of members may no longer be
    // valid once the player has replied.
    const int account = member->accountId;
    if (AskToConfirm(kTextAskHandOverLead)) Ask(kModeChangePartyLeader, account);
}

}  // namespace

// --- Buttons

void UIMessengerGroupWnd::PerformAction(int id) {
    // The settings and the lock don't concern a particular member, so they are handled before the
    // check for a selected row.
    if (id == kIdSettings) return ToggleSettingsWindow();
    if (id == kIdLock) {
        g_session.m_options.isMessengerLocked = !g_session.m_options.isMessengerLocked;
        return PlaceControls();
    }
    if (GetSelected() == nullptr) return;
    // Copy the member. While a modal box is open the game goes on, and the list may change.
    const PartyMemberInfo member = *GetSelected();
    switch (id) {
        case kIdNote: WriteMail(member.name); break;
        case kIdWhisper: Whisper(member.name); break;
        case kIdInformation: g_windowMgr.ErrorMsg(MsgStr(kTextNotSupported)); break;
        // One button id serves both tabs: it removes a friend in one and expels a party member in
        // the other.
        case kIdRemove: m_tab == kFriends ? Unfriend(member) : Expel(member.name); break;
        case kIdLeaveParty:
            // Has an effect only while the player's own row is selected.
            if (IsPlayer(member.name)) LeaveParty();
            break;
        default: break;
    }
}

// --- The menu of a row

void UIMessengerGroupWnd::OpenMenu() {
    const PartyMemberInfo* member = GetSelected();
    if (member == nullptr) return;
    const bool isLeader = g_session.m_party.isLeader;
    const std::string& name = member->name;
    std::vector<MenuItem> menu;
    if (m_tab == kFriends) {
        menu = {{MsgStr(kTextOpenOneToOneChat), kTalk}, {MsgStr(kTextDelete), kUnfriend}};
        // An invitation makes sense only if the friend is online, the player leads the party, and
        // the friend isn't in it yet.
        if (member->isOnline && isLeader && !g_session.m_party.members.Has(name))
            menu.push_back({FormatMsg(kTextInviteToParty, name), kInvite});
    } else {
        menu = {{MsgStr(kTextViewInformation), kInform}};
        // The player's own row offers to leave, and the other rows offer a chat. The leader's two
        // commands appear only on the rows of others.
        if (IsPlayer(name)) {
            menu.push_back({MsgStr(kTextLeaveParty), kLeave});
        } else {
            menu.push_back({MsgStr(kTextOpenOneToOneChat), kTalk});
            if (isLeader) menu.push_back({MsgStr(kTextExpelFromParty), kExpel});
            if (isLeader) menu.push_back({MsgStr(kTextHandOverLead), kHandOver});
        }
    }
    // Passes the member along, so that OnMenu acts on the row the menu was opened for even if the
    // selection has changed since.
    ShowMenu(*this, std::move(menu), *member);
}

void UIMessengerGroupWnd::OnMenu(int command, const PartyMemberInfo& member) {
    switch (command) {
        case kInform: g_windowMgr.ErrorMsg(MsgStr(kTextNotSupported)); break;
        case kTalk: Whisper(member.name); break;
        case kInvite: Ask(kModeInviteToParty, member.name); break;
        case kUnfriend: Unfriend(member); break;
        case kExpel: Expel(member.name); break;
        case kLeave: LeaveParty(); break;
        case kHandOver: HandOverLead(member.name); break;
        default: break;
    }
}

// --- The settings window beside the messenger

UIWindow* UIMessengerGroupWnd::GetSettingsWindow() const {
    // Depends on the current tab, and is null if that tab's window isn't open.
    return g_windowMgr.GetWindow(m_tab == kFriends ? kFriendOptionWnd : kPartySettingWnd);
}

void UIMessengerGroupWnd::ToggleSettingsWindow() {
    if (m_tab == kFriends) {
        g_windowMgr.ToggleWindow(kFriendOptionWnd);
        // Each branch deletes the window of the other tab, so the two settings windows don't stay
        // open together.
        g_windowMgr.DeleteWindow(kPartySettingWnd);
    } else {
        // Without party members there is nothing to set, and no window is made.
        // PlaceSettingsWindow then finds null and returns.
        if (!g_session.m_party.members.IsEmpty()) g_windowMgr.MakeWindow(kPartySettingWnd);
        g_windowMgr.DeleteWindow(kFriendOptionWnd);
    }
    PlaceSettingsWindow();
}

// Places the settings window to the right of the messenger, or to the left if there is no room on the right.
void UIMessengerGroupWnd::PlaceSettingsWindow() {
    constexpr int kGap = 2;
    UIWindow* settings = GetSettingsWindow();
    if (settings == nullptr) return;
    const int right = m_x + m_width + kGap, left = m_x - settings->Width() - kGap;
    // The right side is also used when the left has no room. On a screen 1024 wide, with the
    // messenger at 700, 200 wide, and settings 150 wide, the right edge would be 902 + 150 = 1052,
    // so the window goes left to 548. With the messenger at 100 and 800 wide, left would be -52,
    // so it stays on the right and sticks out.
    const bool fits = right + settings->Width() <= g_windowMgr.ScreenWidth() || left < 0;
    settings->Move(fits ? right : left, m_y);
}
