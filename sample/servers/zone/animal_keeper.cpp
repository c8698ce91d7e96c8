// The animal keeper, an NPC. Lets players tame a hare and hatch its egg, and finds them a homunculus or a
// mercenary.
#include <utility>

#include "sample/content_ids.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

void OfferEggs(ZoneActor& player) {
    PacketWriter list(kTellEggs);
    for (const SampleItem& item : GetInventory(player).items)
        if (item.itemId == kEgg && !item.isDamaged) list.U16(item.index);
    Zone::Send(player, list);
}

void Step(Zone& zone) {
    // Hiring adds an actor to the list of actors. So the requests are collected first, and the loop over that
    // list ends before it changes.
    std::vector<std::pair<ZoneActor*, CompanionType>> wishes;
    for (ZoneActor& player : zone.GetActors())
        for (const CompanionType type : std::exchange(player.companionState.requested, {}))
            wishes.emplace_back(&player, type);
    for (const auto& [player, type] : wishes) HireServant(zone, *player, type);
}

}  // namespace

void StartDialogueWithKeeper(ZoneActor& player, int npcId) {
    SendAnswerMenu(player, npcId,
                   "I'd like to tame a hare:Please open an egg:I could use a homunculus:"
                   "I could use a mercenary:Nothing, thanks");
}

void ChooseKeeperAnswer(ZoneActor& player, int npcId, int choice) {
    enum { kTame = 1, kOpen = 2, kHomunculusPlease = 3, kMercenaryPlease = 4 };
    SendCloseButton(player, npcId);
    if (choice == kTame) Zone::Send(player, PacketWriter(kTellChoosePet).Skip(0));
    if (choice == kOpen) OfferEggs(player);
    if (choice == kHomunculusPlease) player.companionState.requested.push_back(CompanionType::Homunculus);
    if (choice == kMercenaryPlease) player.companionState.requested.push_back(CompanionType::Mercenary);
}

constinit const ZoneHandlers kZoneAnimalKeeperHandlers{.step = Step};
