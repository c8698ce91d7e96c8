// Packets about actors that leave the view, leave the game, die or are revived, including the player's own
// character.
#include "core/service.h"
#include "gamemode/companions/pet_reactions.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/npc/npc_dialogue.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "session/companions/companions.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"

namespace {

// Closes the windows of the shop that the player is visiting if this actor owns it.
void CloseShopIfOwnedBy(CGameMode& mode, int actorId) {
    if (mode.m_shopOwnerId != actorId) return;
    Ask(kModeCloseShopWindows);
    g_session.m_visitedShop.ClearLists();
}

void OnPlayerDied(CGameMode& mode) {
    constexpr int kServiceWithBox = kTaiwaneseService;
    CPlayer& player = *GetWorld()->GetPlayer();
    player.EndAction();
    Ask(kModeEndTargeting);
    player.OnDied();
    mode.m_playerDead = true;
    EndNpcDialogue();
    for (const int id : {kQuitWnd, kChooseSellBuyWnd, kItemShopWnd, kItemPurchaseWnd, kItemSellWnd})
        g_windowMgr.CloseWindow(id);
    LetPetReact(mode, kPetSeesDeath);
    // If the menu is open, it still offers what only living characters can do.
    g_windowMgr.CloseWindow(kEscOptionWnd);
    if (g_serviceType == kServiceWithBox)
        g_windowMgr.ErrorMsg(MsgStr(kTextYouDied));
    else
        g_windowMgr.MakeWindow(kEscOptionWnd);
}

void ShowLeavingEffect(const CGameActor& actor, int vanishing) {
    constexpr int kFarewellLife = 600, kWarpLife = 300;
    if (vanishing == kHasLeftGame)
        LaunchDummyEffect(actor.m_pos, kTeleportRingsEffect, kFarewellLife);
    else if (vanishing == kHasWarped && (actor.m_option & kOptionInvisible) == 0)
        LaunchDummyEffect(actor.m_pos, kTeleportColumnEffect, kWarpLife);
}

void OnVanish(CGameMode& mode, ByteReader& in) {
    const int id = in.I32(), vanishing = in.U8();
    mode.m_names.ForgetActorFullName(id);
    CGameActor* actor = GetWorld()->GetGameActorById(id);
    if (vanishing == kHasDied) {
        CPlayer& player = *GetWorld()->GetPlayer();
        if (player.m_targetId == id) player.m_targetId = 0;
        if (actor != nullptr) actor->OnDied();
        // The cell is free for other actors now, even if the death is shown later.
        if (actor != nullptr && !actor->m_isPc) actor->UnregisterCell();
        if (IsMe(id)) OnPlayerDied(mode);
        return;
    }
    if (vanishing == kHasLeftGame) CloseShopIfOwnedBy(mode, id);
    if (actor != nullptr && vanishing == kHasLeftSight) {
        actor->UnregisterCell();
        // This also clears the actor's id, because the server may give it to another actor.
        actor->StartFadeOut();
    } else if (actor != nullptr) {
        ShowLeavingEffect(*actor, vanishing);
        GetWorld()->RemoveActorById(id);
    }
    // From now on, the server doesn't report this party member's health.
    g_session.m_party.health.erase(id);
}

void OnRevived(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    if (IsMe(id)) {
        mode.m_playerDead = false;
        // Closes the question whether to return to the save point.
        g_windowMgr.SetModalAnswer(kIdNo);
        g_windowMgr.CloseWindow(kEscOptionWnd);
    }
    if (CGameActor* actor = FindActor(id)) actor->Revive();
}

// clang-format off
constexpr GamePacket kVanishingPackets[] = {
    {kTellVanish,  OnVanish},
    {kTellRevived, OnRevived},
};
constexpr GameMessage kVanishingMessages[] = {On<kModeRevive, SendEmptyPacket<kAskRevive>>};
// clang-format on

}  // namespace

constinit const GameHandlers kVanishingHandlers{kVanishingPackets, kVanishingMessages, {}};
