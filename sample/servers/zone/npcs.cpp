// The list of all NPCs on the meadow, and the dialogue of the guide, who lends carts and lets players open
// shops.
#include <algorithm>

#include "sample/content_ids.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"

namespace {

void StartGuideDialogue(ZoneActor& player, int npcId) {
    const char* cart = GetSheet(player).hasCart ? "Take the cart back:" : "Please lend me a cart:";
    SendAnswerMenu(player, npcId, cart + std::string("Open a shop:Open a buying store:Nothing, thanks"));
}

void ChooseGuideAnswer(ZoneActor& player, int npcId, int choice) {
    enum { kCart = 1, kShop, kBuyingStore };
    bool& hasCart = GetSheet(player).hasCart;
    if (choice == kCart) hasCart = !hasCart;
    const bool isForShop = choice == kShop || choice == kBuyingStore;
    const char* refusal = nullptr;
    if (isForShop && !player.shop.goods.empty())
        refusal = "You have a shop open already. Please close it first.";
    else if (choice == kShop && !hasCart)
        refusal = "A shop sells what is in its owner's cart. I have one to lend.";
    if (refusal != nullptr) SendDialogueLine(player, npcId, refusal);
    SendCloseButton(player, npcId);
    if (refusal != nullptr) return;
    if (choice == kShop) OfferShopSetup(player);
    if (choice == kBuyingStore) OfferBuyingStoreSetup(player);
}

struct Npc {
    int id;
    const char* name;
    int job;
    Cell cell;
    void (*startDialogue)(ZoneActor& player, int npcId);
    // Called when the player has chosen an entry of the menu. Null if the NPC has no menu.
    void (*chooseAnswer)(ZoneActor& player, int npcId, int choice) = nullptr;
};
constexpr Npc kNpcs[] = {
    {kGuide, "Guide", 46, {47, 56}, StartGuideDialogue, ChooseGuideAnswer},
    {kTrader, "Merchant", 47, {50, 56}, OfferDeal},
    {kInnkeeper, "Innkeeper", 48, {53, 56}, StartDialogueWithInnkeeper, ChooseInnkeeperAnswer},
    {kSmith, "Smith", 49, {44, 52}, StartDialogueWithSmith, ChooseSmithAnswer},
    {kPostman, "Postman", 50, {55, 48}, StartDialogueWithPostman, ChoosePostmanAnswer},
    {kAnimalKeeper, "Keeper", 51, {46, 50}, StartDialogueWithKeeper, ChooseKeeperAnswer},
};

void Open(Zone& zone) {
    for (const Npc& npc : kNpcs) {
        ZoneActor actor;
        actor.id = npc.id;
        actor.name = npc.name;
        actor.position = actor.home = {"meadow", npc.cell};
        actor.look.job = npc.job;
        actor.fight.hp = actor.fight.maxHp = 100;
        zone.Add(std::move(actor));
    }
}

// Returns null if the NPC is too far away.
const Npc* Find(Zone& zone, const ZoneActor& player, int id) {
    constexpr int kReach = 14;
    const auto npc = std::ranges::find(kNpcs, id, &Npc::id);
    const bool isThere = npc != std::end(kNpcs) && player.position.map == zone.Find(id)->position.map &&
                         DistanceBetween(player.position.cell, npc->cell) <= kReach;
    return isThere ? &*npc : nullptr;
}

void TalkToNpc(Zone& zone, ZoneActor& player, ByteReader& in) {
    // Ignores the request if the player has died or left the map since the client sent it.
    if (player.pose == Pose::IsDead || !player.isOnMap) return;
    if (const Npc* npc = Find(zone, player, in.I32())) npc->startDialogue(player, npc->id);
}

void ChooseNpcAnswer(Zone& zone, ZoneActor& player, ByteReader& in) {
    const Npc* npc = Find(zone, player, in.I32());
    if (npc != nullptr && npc->chooseAnswer != nullptr) npc->chooseAnswer(player, npc->id, in.U8());
}

constexpr ZonePacket kPackets[] = {{kAskContact, TalkToNpc}, {kAskAnswer, ChooseNpcAnswer}};

}  // namespace

constinit const ZoneHandlers kZoneNpcHandlers{.packets = kPackets, .open = Open};
