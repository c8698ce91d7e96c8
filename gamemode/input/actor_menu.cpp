#include "gamemode/input/actor_menu.h"

#include <span>
#include <utility>
#include <vector>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "render/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/chat_bans.h"
#include "session/chat_state.h"
#include "session/companions.h"
#include "session/guild.h"
#include "session/job_kind.h"
#include "session/party.h"
#include "session/player_state.h"
#include "session/session.h"
#include "session/skill_book.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "ui/menu_window.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

struct MenuRow {
    MenuCode code;
    int label;
};
constexpr MenuRow kHomunculusMenu[] = {
    {kMenuHomunculusState, 1112}, {kMenuHomunculusFeed, 1113}, {kMenuHomunculusStandBy, 1114}};
constexpr MenuRow kMercenaryMenu[] = {{kMenuMercenaryState, 1112}, {kMenuMercenaryStandBy, 1114}};
constexpr MenuRow kPetMenu[] = {{kMenuPetState, 596},
                                {kMenuPetFeed, 592},
                                {kMenuPetPerform, 593},
                                {kMenuPetTakeOff, 595},
                                {kMenuPetToEgg, 594}};

constexpr int kAdoptionLevel = 70, kAdoptionSkill = 336, kChildSkills[] = {409, 410};
constexpr int kServerWithoutFriends = 3;

struct MenuBuilder {
    void Add(MenuCode code, const std::string& label) { items.push_back({label, code}); }
    void Add(MenuCode code, int label) { Add(code, MsgStr(label)); }
    void Add(std::span<const MenuRow> rows) {
        for (const MenuRow& row : rows) Add(row.code, row.label);
    }
    void AddSeparator() { items.push_back({kMenuSeparator}); }

    std::vector<MenuItem> items;
};

bool HasSkill(int skillId) { return g_session.m_skillBook.player.Find(skillId) != nullptr; }

bool MayAdopt(const CGameActor& actor, const std::string& name) {
    const int job = g_session.m_playerJob, childJob = actor.GetJob();
    return g_session.m_status.baseLevel >= kAdoptionLevel && (job < 4023 || job > 4045) &&
           HasSkill(kAdoptionSkill) && !HasSkill(kChildSkills[0]) && !HasSkill(kChildSkills[1]) &&
           g_session.m_party.members.Has(name) && (childJob < 7 || childJob == 23);
}

void AddGuildEntries(MenuBuilder& menu, const CGameActor& actor) {
    if (g_guild->guildId == 0) return;
    if (g_guild->mayInvite && actor.GetGuildId() == 0) menu.Add(kMenuGuildInvitation, 382);
    if (!g_guild->isMaster || actor.GetGuildId() == g_guild->guildId) return;
    menu.AddSeparator();
    menu.Add(kMenuAlliance, 399);
    menu.Add(kMenuHostility, 403);
}

void AddAdminEntries(MenuBuilder& menu, const CGameActor& actor, const std::string& name) {
    menu.AddSeparator();
    menu.Add(kMenuAdminRequest, 1590);
    if (g_serverType != kServerWithoutFriends) {
        menu.Add(kMenuLiftChatBan, 389);
        menu.Add(kMenuImposeChatBan, 390);
        menu.Add(kMenuChatBans, FormatMsg(713, g_session.m_chatBans.CountOfActor(actor.m_gid)));
    }
    menu.Add(kMenuShowIds, FormatText("%s : %d (GID) : %s", g_session.m_serverName, actor.m_gid, name));
}

void AddPlayerEntries(MenuBuilder& menu, const CGameActor& actor, const std::string& name, bool isAdmin) {
    const CPlayer& player = *GetWorld()->GetPlayer();
    if (isAdmin) menu.Add(kMenuDisconnect, FormatMsg(458, name));
    if ((player.m_option & (kOptionHidden | kOptionCloaked)) == 0) {
        menu.Add(kMenuEquipment, 1360);
        menu.Add(kMenuExchange, 391);
    }
    const bool isOfParty = g_session.m_party.members.Has(name);
    if (g_session.m_party.isLeader && !isOfParty) menu.Add(kMenuPartyInvitation, 392);
    if (MayAdopt(actor, name)) menu.Add(kMenuAdoption, 887);
    AddGuildEntries(menu, actor);
    menu.AddSeparator();
    menu.Add(kMenuWhisper, 360);
    const bool mayBeFriend = !IsAdminAid(static_cast<std::uint32_t>(actor.m_gid)) &&
                             !g_session.m_friends.Has(name) && g_serverType != kServerWithoutFriends;
    if (mayBeFriend) menu.Add(kMenuFriend, 358);
    menu.AddSeparator();
    if (g_session.m_chat.Ignores(name)) {
        menu.Add(kMenuListen, 316);
    } else {
        menu.Add(kMenuIgnore, 315);
    }
    if (isAdmin) AddAdminEntries(menu, actor, name);
}

}  // namespace

void ShowActorMenu(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry) {
    const InputState& input = mode.m_input;
    const bool isClick =
        mouse.right == CMouse::kReleased && mouse.x == input.pressX && mouse.y == input.pressY;
    if (!isClick || mouse.left == CMouse::kHeld || mouse.shift || GetReplayMgr().IsPlaying()) return;
    const CGameActor* actor = FindActor(entry.id);
    const bool isActor = entry.objectClass != kPickItem && entry.objectClass != kPickSkill;
    if (!isActor || actor == nullptr || actor->IsPlayer() || g_windowMgr.GetWindow(kItemStoreWnd) != nullptr)
        return;

    const int id = entry.id;
    const bool isMyPet = IsMyPet(id) && actor->IsPet();
    const bool isMine = isMyPet || IsMyHomunculus(id) || IsMyMercenary(id);
    const bool isAdmin = IsAdminAid(static_cast<std::uint32_t>(g_session.m_accountId));
    const std::string name = mode.m_names.GetActorName(id);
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
    mode.m_menu = {};
    ShowMenu(std::move(menu.items), [id](int code) { Ask(kModeMenuChosen, MenuCode{code}, id); });
}
