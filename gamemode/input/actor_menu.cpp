/*
 * Decides whether a right click on an actor opens a menu, and which entries it has.
 * `ShowActorMenu` first checks the click, then the target. The player's own companions get a fixed
 * table of entries, while for others `AddPlayerEntries` and its helpers choose entries by the
 * rights of the player and the relation to the target. `MenuBuilder` collects them in the order in
 * which they are shown, and the chosen code is sent on together with the id of the actor.
 */
#include "gamemode/input/actor_menu.h"

#include <span>
#include <utility>
#include <vector>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/character/job_kind.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/chat/chat_bans.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_ids.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "ui/menu_window.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/view/pick.h"

namespace {

struct MenuRow {
    MenuCode code;
    TextId label;
};
constexpr MenuRow kHomunculusMenu[] = {{kMenuHomunculusState, kTextViewCompanion},
                                       {kMenuHomunculusFeed, kTextFeedCompanion},
                                       {kMenuHomunculusStandBy, kTextStandBy}};
constexpr MenuRow kMercenaryMenu[] = {{kMenuMercenaryState, kTextViewCompanion},
                                      {kMenuMercenaryStandBy, kTextStandBy}};
constexpr MenuRow kPetMenu[] = {{kMenuPetState, kTextViewPet},
                                {kMenuPetFeed, kTextFeed},
                                {kMenuPetPerform, kTextPerform},
                                {kMenuPetTakeOff, kTextTakeOffAccessory},
                                {kMenuPetToEgg, kTextReturnToEgg}};

constexpr int kAdoptionLevel = 70;

// The versions of `Add` build on each other: a table is added row by row, and a text id is turned
// into its string before the item is stored.
struct MenuBuilder {
    void Add(MenuCode code, const std::string& label) { items.push_back({label, code}); }
    void Add(MenuCode code, TextId label) { Add(code, MsgStr(label)); }
    void Add(std::span<const MenuRow> rows) {
        for (const MenuRow& row : rows) Add(row.code, row.label);
    }
    void AddSeparator() { items.push_back({kMenuSeparator}); }

    std::vector<MenuItem> items;
};

bool HasSkill(int skillId) { return g_session.m_skillBook.player.Find(skillId) != nullptr; }

// The player needs the level, a job outside the range from `kBaby` to `kSuperBaby`, and the
// partner skill, but neither of the two child skills. The other character must be in the party,
// which is checked by name, and must have a job up to `kThief` or be a `kSuperNovice`.
bool CanAdopt(const CGameActor& actor, const std::string& name) {
    const int job = g_session.m_playerJob, childJob = actor.GetJob();
    return g_session.m_status.baseLevel >= kAdoptionLevel && (job < kBaby || job > kSuperBaby) &&
           HasSkill(kCallPartnerSkill) && !HasSkill(kFirstChildSkill) && !HasSkill(kLastChildSkill) &&
           g_session.m_party.members.Has(name) && (childJob <= kThief || childJob == kSuperNovice);
}

void AddGuildEntries(MenuBuilder& menu, const CGameActor& actor) {
    // A guild id of 0 means that the player has no guild, and then there is nothing to offer.
    if (g_guild->guildId == 0) return;
    // The right to invite is separate from being the master, so a member who is not the master can
    // get this entry, too.
    if (g_guild->mayInvite && actor.GetGuildId() == 0) menu.Add(kMenuGuildInvitation, kTextInviteToGuild);
    if (!g_guild->isMaster || actor.GetGuildId() == g_guild->guildId) return;
    menu.AddSeparator();
    menu.Add(kMenuAlliance, kTextAskForAlliance);
    menu.Add(kMenuHostility, kTextDeclareHostility);
}

void AddAdminEntries(MenuBuilder& menu, const CGameActor& actor, const std::string& name) {
    menu.AddSeparator();
    menu.Add(kMenuAdminRequest, kTextAdminRequest);
    if (g_serverType != kInternationalServer) {
        menu.Add(kMenuLiftChatBan, kTextShortenBan);
        menu.Add(kMenuImposeChatBan, kTextLengthenBan);
        // The number of bans is put into the label when the menu is built. It does not change
        // while the menu is open.
        menu.Add(kMenuChatBans, FormatMsg(kTextChatBanLog, g_session.m_chatBans.CountBansOf(actor.m_gid)));
    }
    menu.Add(kMenuShowIds, FormatText("%s : %d (GID) : %s", g_session.m_serverName, actor.m_gid, name));
}

void AddPlayerEntries(MenuBuilder& menu, const CGameActor& actor, const std::string& name, bool isAdmin) {
    const CPlayer& player = *GetWorld()->GetPlayer();
    if (isAdmin) menu.Add(kMenuDisconnect, FormatMsg(kTextDisconnectPlayer, name));
    // This tests the player's own state, not the target's. Either of the two bits is enough to
    // leave out both entries.
    if ((player.m_option & (kOptionHidden | kOptionCloaked)) == 0) {
        menu.Add(kMenuEquipment, kTextViewEquipment);
        menu.Add(kMenuExchange, kTextAskForTrade);
    }
    const bool isOfParty = g_session.m_party.members.Has(name);
    if (g_session.m_party.isLeader && !isOfParty) menu.Add(kMenuPartyInvitation, kTextInviteToPartyMenu);
    if (CanAdopt(actor, name)) menu.Add(kMenuAdoption, kTextAskToAdopt);
    AddGuildEntries(menu, actor);
    menu.AddSeparator();
    menu.Add(kMenuWhisper, kTextOpenOneToOneChat);
    // Operators, friends and all characters on the international server get no entry for
    // friendship.
    const bool mayBeFriend =
        !IsAdminAid(actor.m_gid) && !g_session.m_friends.Has(name) && g_serverType != kInternationalServer;
    if (mayBeFriend) menu.Add(kMenuFriend, kTextAddAsFriend);
    menu.AddSeparator();
    // Exactly one of the two entries is added, so the menu also shows whether the name is blocked
    // now.
    if (g_session.m_chat.Ignores(name)) {
        menu.Add(kMenuListen, kTextAllowWhispers);
    } else {
        menu.Add(kMenuIgnore, kTextBlockWhispers);
    }
    if (isAdmin) AddAdminEntries(menu, actor, name);
}

}  // namespace

void ShowActorMenu(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry) {
    const InputState& input = mode.m_input;
    // The button must be released on the very pixel where it was pressed. Moving the mouse by one
    // pixel in between makes it a drag, which opens no menu.
    const bool isClick =
        mouse.right == CMouse::kReleased && mouse.x == input.pressX && mouse.y == input.pressY;
    if (!isClick || mouse.left == CMouse::kHeld || mouse.shift || GetReplayMgr().IsInPlayback()) return;
    const CGameActor* actor = FindActor(entry.id);
    const bool isActor = entry.objectClass != kPickItem && entry.objectClass != kPickSkill;
    // The actor can be gone although its box was picked, so the null check has to come before
    // `IsPlayer`.
    if (!isActor || actor == nullptr || actor->IsPlayer() || g_windowMgr.GetWindow(kItemStoreWnd) != nullptr)
        return;

    const int id = entry.id;
    // The id alone is not enough for a pet; the actor must be one, too.
    const bool isMyPet = IsMyPet(id) && actor->IsPet();
    const bool isMine = isMyPet || IsMyHomunculus(id) || IsMyMercenary(id);
    const bool isAdmin = IsAdminAid(g_session.m_accountId);
    const std::string name = mode.m_names.GetActorName(id);
    // Companions of the player pass without further checks. Operators pass even if the name is not
    // known yet, which is why a chosen entry may have to wait for it. For everybody else, the
    // target needs a player's job and a known name.
    if (!isMine && !isAdmin && (!IsPlayerJob(actor->GetJob()) || name.empty())) return;

    MenuBuilder menu;
    if (IsMyHomunculus(id)) {
        menu.Add(kHomunculusMenu);
    } else if (IsMyMercenary(id)) {
        menu.Add(kMercenaryMenu);
    } else if (isMyPet) {
        menu.Add(kPetMenu);
    } else {
        AddPlayerEntries(menu, *actor, name, isAdmin);
    }
    // Forgets an entry that still waits for a name, so that it cannot run after the player has
    // turned to another menu.
    mode.m_menu = {};
    // The callback keeps the id instead of the pointer, because the actor may disappear while the
    // menu is open.
    ShowMenu(std::move(menu.items), [id](int code) { Ask(kModeMenuChosen, MenuCode{code}, id); });
}
