// What the entries of the menu about another character do. The server has the last word on all of it.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/subjects.h"
#include "gamemode/system/commands.h"
#include "render/texts/msg_strings.h"
#include "session/actor_options.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_words.h"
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

// What an entry of the menu does. `a` and `b` are for its function.
struct Entry {
    // The key by which `Act` finds the row. The first match counts, so a second row with the same
    // code would never run.
    MenuCode code;
    // The function gets its own row, so that one function can serve several entries. `StandBy`,
    // for example, reads from `a` which kind of companion is meant.
    void (*act)(CGameMode&, const Entry& row, int targetId, const std::string& name);
    int a = 0, b = 0;
};

std::uint32_t Account() { return static_cast<std::uint32_t>(g_session.m_accountId); }

// --- Rows that post a message

template <auto request>
void PostTarget(CGameMode&, const Entry&, int targetId, const std::string&) {
    // The request is a template argument, so each row of the table gets a function of its own and
    // needs no number in `a`.
    Ask(request, targetId);
}
// Works by name instead of id. An entry that uses this must be listed in `NeedsName`, or it could
// post an empty name.
template <auto request>
void PostName(CGameMode&, const Entry&, int, const std::string& name) {
    Ask(request, name);
}
// For requests about the player's own companion. Target and name are ignored, because request and
// choice already say everything.
template <auto request, auto choice>
void PostChoice(CGameMode&, const Entry&, int, const std::string&) {
    Ask(request, choice);
}
template <auto request, auto choice>
void PostSureChoice(CGameMode&, const Entry&, int, const std::string&) {
    // Feeding needs a clear yes. Any other result of the box ends the matter without a request.
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskFeed), kBoxYesNo) == kIdYes) Ask(request, choice);
}

void AskExchange(CGameMode&, const Entry&, int targetId, const std::string&) {
    // A hidden player makes no offer, and the entry then does nothing at all.
    if (GetWorld()->GetPlayer()->m_option != kOptionHidden) Ask(kModeAskExchange, targetId);
}

// --- Talking

void Befriend(CGameMode&, const Entry&, int, const std::string& name) { Ask(kModeAddFriend, name); }

void OpenWhispers(CGameMode&, const Entry&, int, const std::string& name) {
    // The first match wins: someone who is both a friend and a member of the guild gets the note
    // for friends. Strangers get an empty note.
    const std::string note = g_session.m_friends.Has(name) ? MsgStr(kTextFriend)
                             : g_guild->HasMember(name)    ? "GuildMember"
                                                           : "";
    GetChat().OpenTalk(name, note);
}

// The name joins or leaves the list of the ignored once the server has agreed.
void Ignore(CGameMode& mode, const Entry& row, int targetId, const std::string& name) {
    // The row names the chat command in `a`, so the menu takes the same path as a typed command.
    ExecuteCommand(mode, row.a, {name});
    // The command works with the name, this set with the actor's id. The id is entered at once,
    // without waiting for the server. A second insertion of the same id changes nothing.
    g_session.m_chat.ignoredActors.insert(targetId);
}
void Listen(CGameMode& mode, const Entry& row, int targetId, const std::string& name) {
    ExecuteCommand(mode, row.a, {name});
    // Undoes what `Ignore` did with the id. It is harmless if the id isn't in the set.
    g_session.m_chat.ignoredActors.erase(targetId);
}

// --- For operators

template <auto request, TextId caption>
void AskMinutes(CGameMode& mode, const Entry&, int targetId, const std::string&) {
    // Lifting a ban is open to one group of accounts, and the other requests to another. The group
    // is chosen by the request in the template argument, so the two rows of the table differ in
    // who may use them.
    const bool isAllowed =
        request.number == kModeLiftChatBan.number ? IsYellowAid(Account()) : IsAdminAid(Account());
    UIWindow* const window = isAllowed ? g_windowMgr.MakeWindow(kBanMinutesWnd) : nullptr;
    if (window == nullptr) return;
    // The window is told only the caption and the request, not whom they concern. The target is
    // kept in the mode until the minutes are entered.
    mode.m_banTargetId = targetId;
    Ask(*window, kEnterBanMinutes, caption, request);
}

void ShowBans(CGameMode&, const Entry&, int targetId, const std::string&) {
    if (UIWindow* bans = g_windowMgr.MakeWindow(kProhibitListWnd)) Ask(*bans, kShowChatBansOf, targetId);
}

void TypeIds(CGameMode&, const Entry&, int targetId, const std::string&) {
    // The text goes to the edit field that has the focus. If nothing has it, or something that
    // isn't an edit field, the cast gives null and nothing is written. An id of 1234 gives the
    // server's name followed by " : 1234 (GID)".
    if (auto* const entry = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder()))
        entry->SetText(FormatText("%s : %d (GID)", g_session.m_serverName, targetId));
}

void AskAsOperator(CGameMode&, const Entry&, int targetId, const std::string&) {
    if (IsAdminAid(Account())) PacketWriter(kAskPlayerAsOperator).U32(targetId).Send();
}

void AskEquipment(CGameMode&, const Entry&, int targetId, const std::string&) {
    PacketWriter(kAskEquipmentOfOther).U32(targetId).Send();
}

// --- Companions

template <int window, auto request, auto choice>
void ToggleState(CGameMode&, const Entry&, int, const std::string&) {
    // The request is sent on each choice, also when the toggle closes the window.
    Ask(request, choice);
    g_windowMgr.ToggleWindow(window);
}

void StandBy(CGameMode&, const Entry& row, int, const std::string&) {
    OrderStandBy(static_cast<AiKind>(row.a));
}

void PetToEgg(CGameMode&, const Entry&, int, const std::string&) {
    Ask(kModePetMenu, kPetIntoEgg);
    g_windowMgr.CloseWindow(kPetInfoWnd);
}

// clang-format off
constexpr Entry kEntries[] = {
    {kMenuExchange,          AskExchange},
    {kMenuPartyInvitation,   PostName<kModeInviteToParty>},
    {kMenuFriend,            Befriend},
    {kMenuIgnore,            Ignore,         kSlashExName},
    {kMenuListen,            Listen,         kSlashInName},
    {kMenuWhisper,           OpenWhispers},
    {kMenuGuildInvitation,   PostTarget<kModeInviteToGuild>},
    {kMenuLiftChatBan,       AskMinutes<kModeLiftChatBan, kTextShortenBan>},
    {kMenuImposeChatBan,     AskMinutes<kModeImposeChatBan, kTextLengthenBan>},
    {kMenuAlliance,          PostTarget<kModeAskAlliance>},
    {kMenuHostility,         PostTarget<kModeDeclareHostility>},
    {kMenuDisconnect,        PostTarget<kModeKickPlayer>},
    {kMenuPetFeed,           PostSureChoice<kModePetMenu, kPetFeed>},
    {kMenuPetPerform,        PostChoice<kModePetMenu, kPetPerform>},
    {kMenuPetToEgg,          PetToEgg},
    {kMenuPetTakeOff,        PostChoice<kModePetMenu, kPetUndress>},
    {kMenuPetState,          ToggleState<kPetInfoWnd, kModePetMenu, kPetState>},
    {kMenuShowIds,           TypeIds},
    {kMenuChatBans,          ShowBans},
    {kMenuAdoption,          PostTarget<kModeAskAdoption>},
    {kMenuHomunculusState,   ToggleState<kHomunInfoWnd, kModeHomunculusMenu, kHomunculusState>},
    {kMenuHomunculusFeed,    PostSureChoice<kModeHomunculusMenu, kHomunculusFeed>},
    {kMenuHomunculusStandBy, StandBy,        kAiHomunculus},
    {kMenuMercenaryState,    ToggleState<kMerInfoWnd, kModeMercenaryMenu, kMercenaryState>},
    {kMenuMercenaryStandBy,  StandBy,        kAiMercenary},
    {kMenuEquipment,         AskEquipment},
    {kMenuAdminRequest,      AskAsOperator},
};
// clang-format on

// Operators open the menu before the name is known.
bool NeedsName(MenuCode code) {
    // These are the entries whose functions use `name`. A new entry that does so must be added
    // here, or it would run with an empty name. The others need just the id and start at once.
    constexpr MenuCode kCodes[] = {kMenuPartyInvitation, kMenuFriend, kMenuIgnore, kMenuListen, kMenuWhisper};
    return std::ranges::find(kCodes, code) != std::end(kCodes);
}

// Runs an entry at once, or puts it off until the name has arrived. If a whisper to actor 150 is
// chosen and the name is unknown, `m_menu` keeps the code and 150, and the name is requested.
// `GoOnWithMenu` later calls this again for 150. Now the name is there, the code is cleared and
// the chat opens.
void Act(CGameMode& mode, MenuCode code, int targetId) {
    const std::string name = mode.m_names.GetActorName(targetId);
    const bool isEarly = name.empty() && NeedsName(code);
    // This is written for early and for ready entries alike. A new choice thus replaces one that
    // still waits, and a finished one can't run twice.
    mode.m_menu = {isEarly ? code : MenuCode{}, targetId};
    if (isEarly) return mode.m_names.RequestActorName(targetId);
    const auto row = std::ranges::find(kEntries, code, &Entry::code);
    // A code without a row is ignored.
    if (row != std::end(kEntries)) row->act(mode, *row, targetId, name);
}

void OnChosen(CGameMode& mode, MenuCode code, int actorId) {
    // The menu closes in any case, but while the item store is open the choice has no effect.
    g_windowMgr.DeleteWindow(kMenuWnd);
    if (g_windowMgr.GetWindow(kItemStoreWnd) == nullptr) Act(mode, code, actorId);
}

constexpr GameMessage kPlayerMenuMessages[] = {On<kModeMenuChosen, OnChosen>};

}  // namespace

void GoOnWithMenu(CGameMode& mode, int actorId) {
    // A copy, because `Act` overwrites `mode.m_menu`.
    const ActorMenu menu = mode.m_menu;
    // A code of 0 means that nothing waits. The name is checked as well, since `Act` would
    // otherwise request it once more.
    if (menu.waitingCode != 0 && menu.targetId == actorId && !mode.m_names.GetActorName(actorId).empty())
        Act(mode, menu.waitingCode, actorId);
}

constinit const GameSubject kPlayerMenuSubject{{}, kPlayerMenuMessages, {}};
