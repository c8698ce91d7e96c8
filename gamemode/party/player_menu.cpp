// What the entries of the menu about another character do. The server has the last word on all of it.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/subjects.h"
#include "gamemode/system/commands.h"
#include "render/language.h"
#include "render/msg_strings.h"
#include "session/companions.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

// A row's own two values beside whom the menu is about.
struct Entry {
    // Act looks a row up by this value and takes the first match, so a code should appear only
    // once in `kEntries`.
    int code;
    // All rows share this signature so that Act can call them the same way. Each function uses
    // only the arguments it needs, and `a` and `b` mean whatever that function makes of them.
    void (*act)(CGameMode&, const Entry& row, int targetId, const std::string& name);
    int a = 0, b = 0;
};

// This is the account of the player who uses the menu, not of the character it is about. The
// operator checks below depend on that.
std::uint32_t Account() { return static_cast<std::uint32_t>(g_session.m_accountId); }

// --- Rows that post a message

void PostTarget(CGameMode& mode, const Entry& row, int targetId, const std::string&) {
    // Here `a` is the message, and the target goes along by id, so these rows also work while the
    // name is still unknown.
    mode.SendMsg(row.a, targetId);
}
void PostName(CGameMode& mode, const Entry& row, int, const std::string& name) {
    // The string is a local variable of Act and lives only until the row's function returns.
    mode.SendMsg(row.a, PtrArg(name));
}
// Here `b` selects an entry within the message `a`: the row for `kMenuPetPerform` posts
// `kModePetMenu` with 2.
void PostChoice(CGameMode& mode, const Entry& row, int, const std::string&) { mode.SendMsg(row.a, row.b); }
void PostSureChoice(CGameMode& mode, const Entry& row, int, const std::string&) {
    // Nothing is posted unless the answer is Yes. For `kMenuPetFeed`, Yes posts `kModePetMenu`
    // with 1.
    if (g_windowMgr.ErrorMsg(MsgStr(601), kBoxYesNo) == kIdYes) mode.SendMsg(row.a, row.b);
}

void AskExchange(CGameMode& mode, const Entry&, int targetId, const std::string&) {
    constexpr std::uint32_t kHidden = 2;
    // This needs a loaded world with a player, because neither pointer is checked.
    if (GetWorld()->GetPlayer()->m_option != kHidden) mode.SendMsg(kModeAskExchange, targetId);
}

// --- Talking

void Befriend(CGameMode&, const Entry&, int, const std::string& name) { g_windowMgr.SendAddFriend(name); }

void OpenWhispers(CGameMode&, const Entry&, int, const std::string& name) {
    // The name list is checked first, so somebody who is in it and also in the guild gets message
    // 102 as the note. If neither applies, the note is null.
    const char* note = g_windowMgr.IsInNameList(name)      ? MsgStr(102)
                       : CSession::IsGuildMemberName(name) ? "GuildMember"
                                                           : nullptr;
    g_windowMgr.SendMsg(kMgrWhisperWindow, PtrArg(name), PtrArg(note));
}

// The name joins or leaves the list of the ignored once the server has agreed.
void Ignore(CGameMode& mode, const Entry& row, int targetId, const std::string& name) {
    // Here `a` is the number of the command, which goes by name, while the session's list below
    // goes by id.
    ExecuteCommand(mode, row.a, {name});
    // The check keeps an id from being added twice when the same character is ignored again.
    if (!g_session.IsIgnoredId(targetId)) g_session.AddChatIgnoreId(targetId);
}
void Listen(CGameMode& mode, const Entry& row, int targetId, const std::string& name) {
    ExecuteCommand(mode, row.a, {name});
    g_session.RemoveChatIgnoreId(targetId);
}

// --- For operators

void AskMinutes(CGameMode& mode, const Entry& row, int targetId, const std::string&) {
    // The two rows need different rights: lifting a ban is checked with `IsYellowAid`, imposing
    // one with `IsAdminAid`. Without the right no window is made, and the function ends below.
    const bool isAllowed = row.a == kModeLiftChatBan ? IsYellowAid(Account()) : IsAdminAid(Account());
    UIWindow* minutes = isAllowed ? g_windowMgr.MakeWindow(kCntWnd) : nullptr;
    if (minutes == nullptr) return;
    // The window is told the answer message, the text and the starting number, but not whom it is
    // about. The target therefore has to be remembered here.
    mode.m_banTargetId = targetId;
    minutes->SendMsg(nullptr, kUISetAnswer, row.a);
    minutes->SendMsg(nullptr, kUIAddText, PtrArg(MsgStr(row.b)));
    minutes->SendMsg(nullptr, kUISetNumber, 1);
}

void ShowBans(CGameMode&, const Entry&, int targetId, const std::string&) {
    if (UIWindow* bans = g_windowMgr.MakeWindow(kProhibitListWnd))
        bans->SendMsg(nullptr, kUISetData, targetId);
}

void TypeIds(CGameMode&, const Entry&, int targetId, const std::string&) {
    // The input is cleared first, so the ids replace what was typed. With the server name "Alpha"
    // and the id 150 the input becomes "Alpha : 150 (GID)".
    g_language->ClearInput();
    g_language->InsertText(FormatText("%s : %d (GID)", g_session.m_serverName, targetId));
}

void AskAsOperator(CGameMode&, const Entry&, int targetId, const std::string&) {
    // For an account that isn't an operator's, this does nothing and shows no message.
    if (IsAdminAid(Account())) PacketWriter(0x7f5).U32(static_cast<std::uint32_t>(targetId)).Send();
}

void AskEquipment(CGameMode&, const Entry&, int targetId, const std::string&) {
    PacketWriter(0x2d6).U32(static_cast<std::uint32_t>(targetId)).Send();
}

// --- Companions

template <int window>
void ToggleState(CGameMode& mode, const Entry& row, int, const std::string&) {
    // The message is posted on each choice, whether the toggle then opens the window or closes it.
    mode.SendMsg(row.a, row.b);
    g_windowMgr.ToggleWindow(window);
}

void StandBy(CGameMode&, const Entry& row, int, const std::string&) {
    // In these rows `a` is an `AiKind` and not a message number, hence the cast.
    OrderStandBy(static_cast<AiKind>(row.a));
}

void PetToEgg(CGameMode& mode, const Entry& row, int, const std::string&) {
    mode.SendMsg(row.a, row.b);
    PutPetIntoEgg();
    g_windowMgr.CloseWindow(kPetInfoWnd);
}

// clang-format off
constexpr Entry kEntries[] = {
    {kMenuExchange,          AskExchange},
    {kMenuPartyInvitation,   PostName,       kModeInviteToParty},
    {kMenuFriend,            Befriend},
    {kMenuIgnore,            Ignore,         18},
    {kMenuListen,            Listen,         19},
    {kMenuWhisper,           OpenWhispers},
    {kMenuGuildInvitation,   PostTarget,     kModeInviteToGuild},
    {kMenuLiftChatBan,       AskMinutes,     kModeLiftChatBan,   389},
    {kMenuImposeChatBan,     AskMinutes,     kModeImposeChatBan, 390},
    {kMenuAlliance,          PostTarget,     kModeAskAlliance},
    {kMenuHostility,         PostTarget,     kModeDeclareHostility},
    {kMenuDisconnect,        PostTarget,     kModeKickPlayer},
    {kMenuPetFeed,           PostSureChoice, kModePetMenu, 1},
    {kMenuPetPerform,        PostChoice,     kModePetMenu, 2},
    {kMenuPetToEgg,          PetToEgg,       kModePetMenu, 3},
    {kMenuPetTakeOff,        PostChoice,     kModePetMenu, 4},
    {kMenuPetState,          ToggleState<kPetInfoWnd>, kModePetMenu, 0},
    {kMenuShowIds,           TypeIds},
    {kMenuChatBans,          ShowBans},
    {kMenuAdoption,          PostTarget,     kModeRequest1f9},
    {kMenuHomunculusState,   ToggleState<kHomunInfoWnd>, kModeHomunculusMenu, 0},
    {kMenuHomunculusFeed,    PostSureChoice, kModeHomunculusMenu, 1},
    {kMenuHomunculusStandBy, StandBy,        kAiHomunculus},
    {kMenuMercenaryState,    ToggleState<kMerInfoWnd>, kModeMercenaryMenu, 1},
    {kMenuMercenaryStandBy,  StandBy,        kAiMercenary},
    {kMenuEquipment,         AskEquipment},
    {kMenuAdminRequest,      AskAsOperator},
};
// clang-format on

// Operators open the menu before the name is known.
bool NeedsName(int code) {
    // These are the codes whose functions read `name`. A new row that uses the name has to be
    // added here too, or it may run with an empty one.
    constexpr int kCodes[] = {kMenuPartyInvitation, kMenuFriend, kMenuIgnore, kMenuListen, kMenuWhisper};
    return std::ranges::find(kCodes, code) != std::end(kCodes);
}

// Runs the chosen entry, or postpones it if it needs a name that isn't known yet. GoOnWithMenu
// calls this again for a postponed entry.
void Act(CGameMode& mode, int code, int targetId) {
    const std::string name = mode.m_names.GetActorName(targetId);
    const bool isEarly = name.empty() && NeedsName(code);
    // A waiting code of 0 means that nothing is postponed. Each choice overwrites the previous
    // one, so at most one entry waits. Choosing `kMenuWhisper` for the unnamed character 150
    // stores that code with 150; choosing `kMenuExchange` stores 0 and runs at once.
    mode.m_menu = {isEarly ? code : 0, targetId};
    if (isEarly) return mode.m_names.RequestActorName(targetId);
    const auto row = std::ranges::find(kEntries, code, &Entry::code);
    // A code without a row is ignored.
    if (row != std::end(kEntries)) row->act(mode, *row, targetId, name);
}

std::intptr_t OnChosen(CGameMode& mode, const MessageArgs& args) {
    g_windowMgr.DeleteWindow(kMenuWnd);
    // The menu closes in any case, but the choice is dropped while the storage window is open.
    if (g_windowMgr.GetWindow(kItemStoreWnd) == nullptr)
        Act(mode, static_cast<int>(args.p1), static_cast<int>(args.p2));
    return 0;
}

constexpr GameMessage kMessages[] = {{kModeMenuChosen, OnChosen}};

}  // namespace

// Continues a postponed entry for this actor. It has an effect only once the name can be looked
// up.
void GoOnWithMenu(CGameMode& mode, int actorId) {
    // This is a copy because Act overwrites `mode.m_menu`.
    const ActorMenu menu = mode.m_menu;
    // The name must be known by now, or Act would postpone the entry and request the name again. A
    // name that arrives for another actor leaves the entry waiting.
    if (menu.waitingCode != 0 && menu.targetId == actorId && !mode.m_names.GetActorName(actorId).empty())
        Act(mode, menu.waitingCode, actorId);
}

constinit const GameSubject kPlayerMenuSubject{{}, kMessages, {}};
