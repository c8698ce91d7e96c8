// The actions of the menu that opens over another character. The server checks all of them.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/system/commands.h"
#include "render/texts/msg_strings.h"
#include "session/actor_options.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// The action of a menu entry. `a` and `b` are parameters for `act`.
struct MenuEntryRow {
    MenuCode code;
    // The function receives its own row, so that one function can serve several entries with
    // different parameters.
    void (*act)(CGameMode&, const MenuEntryRow& row, int targetId, const std::string& name);
    int a = 0, b = 0;
};

// The checks for operators below take the account id as an unsigned number.
std::uint32_t GetAccount() { return static_cast<std::uint32_t>(g_session.m_accountId); }

// --- Entries that only pass a request on

template <auto request>
void RequestWithTarget(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    // The request is a template argument, so a new entry of this kind needs a row in the table but
    // no new function.
    Ask(request, targetId);
}
template <auto request>
void RequestWithName(CGameMode&, const MenuEntryRow&, int, const std::string& name) {
    Ask(request, name);
}
template <auto request, auto choice>
void RequestChoice(CGameMode&, const MenuEntryRow&, int, const std::string&) {
    Ask(request, choice);
}
template <auto request, auto choice>
void ConfirmAndRequestChoice(CGameMode&, const MenuEntryRow&, int, const std::string&) {
    // Asks first and sends nothing unless the answer is yes. The question is always the one about
    // feeding, so this template does not suit other actions.
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskFeed), kBoxYesNo) == kIdYes) Ask(request, choice);
}

void RequestExchange(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    if (GetWorld()->GetPlayer()->m_option != kOptionHidden) Ask(kModeAskExchange, targetId);
}

// --- Talking

void RequestFriendship(CGameMode&, const MenuEntryRow&, int, const std::string& name) {
    Ask(kModeAddFriend, name);
}

void OpenWhispers(CGameMode&, const MenuEntryRow&, int, const std::string& name) {
    // Friendship comes first: a friend who is also in the guild is marked as a friend. Without
    // either relation the note is empty.
    const std::string note = g_session.m_friends.Has(name) ? MsgStr(kTextFriend)
                             : g_guild->HasMember(name)    ? "GuildMember"
                                                           : "";
    GetChat().OpenWhisperWindow(name, note);
}

// The command asks the server to block or unblock the name. `ignoredNames` changes when the server agrees.
// `ignoredActors` changes at once, because the client itself hides the actor's public chat.
void Ignore(CGameMode& mode, const MenuEntryRow& row, int targetId, const std::string& name) {
    // `row.a` is the number of the chat command. The command works with the name, the set below
    // with the actor's id.
    ExecuteCommand(mode, row.a, {name});
    g_session.m_chat.ignoredActors.insert(targetId);
}
void StopIgnoring(CGameMode& mode, const MenuEntryRow& row, int targetId, const std::string& name) {
    ExecuteCommand(mode, row.a, {name});
    g_session.m_chat.ignoredActors.erase(targetId);
}

// --- For operators, who are members of the game's staff

template <auto request, TextId caption>
void OpenBanDurationWindow(CGameMode& mode, const MenuEntryRow&, int targetId, const std::string&) {
    // The needed rank depends on the request: `IsYellowAid` decides about lifting a ban,
    // `IsAdminAid` about imposing one. Without the rank no window is created, and the function
    // ends at the same null check as when creating it fails.
    const bool isAllowed =
        request.number == kModeLiftChatBan.number ? IsYellowAid(GetAccount()) : IsAdminAid(GetAccount());
    UIWindow* const window = isAllowed ? g_windowMgr.MakeWindow(kBanMinutesWnd) : nullptr;
    if (window == nullptr) return;
    // The window is given just the caption and the request, so the target has to be remembered
    // here until the minutes are entered.
    mode.m_banTargetId = targetId;
    Ask(*window, kEnterBanMinutes, caption, request);
}

void ShowBans(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    if (UIWindow* bans = g_windowMgr.MakeWindow(kProhibitListWnd)) Ask(*bans, kShowChatBans, targetId);
}

void InsertIdsIntoTextBox(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    // The cast gives null if nothing has the focus or if the holder is not a text box, and then
    // nothing happens. Unlike the label of the menu entry, the text leaves out the character's
    // name.
    if (auto* const entry = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder()))
        entry->SetText(FormatText("%s : %d (GID)", g_session.m_serverName, targetId));
}

void SendOperatorRequest(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    // The rank is tested again here, although the menu offers this entry just to operators.
    if (IsAdminAid(GetAccount())) PacketWriter(kAskPlayerAsOperator).U32(targetId).Send();
}

void RequestEquipment(CGameMode&, const MenuEntryRow&, int targetId, const std::string&) {
    PacketWriter(kAskEquipmentOfOther).U32(targetId).Send();
}

// --- Companions

template <int window, auto request, auto choice>
void ToggleCompanionWindow(CGameMode&, const MenuEntryRow&, int, const std::string&) {
    // The request is sent on each choice, also when the toggle then closes the window.
    Ask(request, choice);
    g_windowMgr.ToggleWindow(window);
}

void StandBy(CGameMode&, const MenuEntryRow& row, int, const std::string&) {
    // `row.a` must hold an `AiKind`. The table stores it as a plain number, so it is converted
    // back here.
    OrderStandBy(static_cast<AiKind>(row.a));
}

void ReturnPetToEgg(CGameMode&, const MenuEntryRow&, int, const std::string&) {
    // The window for the pet is closed right after the request, without waiting for a result.
    Ask(kModePetMenu, kPetIntoEgg);
    g_windowMgr.CloseWindow(kPetInfoWnd);
}

// clang-format off
constexpr MenuEntryRow kMenuEntries[] = {
    {kMenuExchange,          RequestExchange},
    {kMenuPartyInvitation,   RequestWithName<kModeInviteToParty>},
    {kMenuFriend,            RequestFriendship},
    {kMenuIgnore,            Ignore,         kSlashExName},
    {kMenuListen,            StopIgnoring,         kSlashInName},
    {kMenuWhisper,           OpenWhispers},
    {kMenuGuildInvitation,   RequestWithTarget<kModeInviteToGuild>},
    {kMenuLiftChatBan,       OpenBanDurationWindow<kModeLiftChatBan, kTextShortenBan>},
    {kMenuImposeChatBan,     OpenBanDurationWindow<kModeImposeChatBan, kTextLengthenBan>},
    {kMenuAlliance,          RequestWithTarget<kModeAskAlliance>},
    {kMenuHostility,         RequestWithTarget<kModeDeclareHostility>},
    {kMenuDisconnect,        RequestWithTarget<kModeKickPlayer>},
    {kMenuPetFeed,           ConfirmAndRequestChoice<kModePetMenu, kPetFeed>},
    {kMenuPetPerform,        RequestChoice<kModePetMenu, kPetPerform>},
    {kMenuPetToEgg,          ReturnPetToEgg},
    {kMenuPetTakeOff,        RequestChoice<kModePetMenu, kPetUndress>},
    {kMenuPetState,          ToggleCompanionWindow<kPetInfoWnd, kModePetMenu, kPetState>},
    {kMenuShowIds,           InsertIdsIntoTextBox},
    {kMenuChatBans,          ShowBans},
    {kMenuAdoption,          RequestWithTarget<kModeAskAdoption>},
    {kMenuHomunculusState,   ToggleCompanionWindow<kHomunInfoWnd, kModeHomunculusMenu, kHomunculusState>},
    {kMenuHomunculusFeed,    ConfirmAndRequestChoice<kModeHomunculusMenu, kHomunculusFeed>},
    {kMenuHomunculusStandBy, StandBy,        kAiHomunculus},
    {kMenuMercenaryState,    ToggleCompanionWindow<kMerInfoWnd, kModeMercenaryMenu, kMercenaryState>},
    {kMenuMercenaryStandBy,  StandBy,        kAiMercenary},
    {kMenuEquipment,         RequestEquipment},
    {kMenuAdminRequest,      SendOperatorRequest},
};
// clang-format on

// Returns whether an entry needs the name of the actor. Operators can open the menu before the name is known.
bool NeedsName(MenuCode code) {
    // These are the entries whose actions use `name`. Add the code of a new entry here if its
    // action does so, or the action may run with an empty name. Entries that need just the id run
    // at once.
    constexpr MenuCode kCodes[] = {kMenuPartyInvitation, kMenuFriend, kMenuIgnore, kMenuListen, kMenuWhisper};
    return std::ranges::find(kCodes, code) != std::end(kCodes);
}

// Runs the action, or stores the entry and asks for the name if that is needed but unknown. For
// `kMenuWhisper` (20) and actor 7 without a name, `m_menu` becomes {20, 7}. When the name is
// there, `ResumeMenuAction` calls this again, `m_menu` becomes {0, 7}, and the action runs.
void RunMenuEntry(CGameMode& mode, MenuCode code, int targetId) {
    const std::string name = mode.m_names.GetActorName(targetId);
    const bool isEarly = name.empty() && NeedsName(code);
    // This is written in both cases. An entry that can run sets the code to 0, which also drops an
    // older entry that was still waiting.
    mode.m_menu = {isEarly ? code : MenuCode{}, targetId};
    if (isEarly) return mode.m_names.RequestActorName(targetId);
    // Rows are found by their code, so their order in the table does not matter. A code without a
    // row is ignored.
    const auto row = std::ranges::find(kMenuEntries, code, &MenuEntryRow::code);
    if (row != std::end(kMenuEntries)) row->act(mode, *row, targetId, name);
}

void OnMenuChosen(CGameMode& mode, MenuCode code, int actorId) {
    // The menu closes even if the action is then refused. The store window is checked again
    // because it may have opened after the menu did.
    g_windowMgr.DeleteWindow(kMenuWnd);
    if (g_windowMgr.GetWindow(kItemStoreWnd) == nullptr) RunMenuEntry(mode, code, actorId);
}

constexpr GameMessage kActorMenuMessages[] = {On<kModeMenuChosen, OnMenuChosen>};

}  // namespace

void ResumeMenuAction(CGameMode& mode, int actorId) {
    // This is a copy, because `RunMenuEntry` overwrites `m_menu`.
    const PendingMenuAction menu = mode.m_menu;
    // Names of other actors leave the entry waiting. So does an empty name, which would otherwise
    // lead to another request for the same actor.
    if (menu.waitingCode != 0 && menu.targetId == actorId && !mode.m_names.GetActorName(actorId).empty())
        RunMenuEntry(mode, menu.waitingCode, actorId);
}

// `constinit` makes the compiler reject a table that is not initialized at compile time, so it is
// ready before any dynamic initialization runs.
constinit const GameHandlers kActorMenuHandlers{{}, kActorMenuMessages, {}};
