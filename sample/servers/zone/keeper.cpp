// The keeper of animals lets players tame a hare, opens their eggs, and knows a homunculus and an archer who
// look for company.
#include <utility>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Acts on the answers that a player gives to the keeper. Taming and opening eggs are answered at
// once with a packet, for which OfferEggs names the undamaged eggs by their index in the bag.
// Wishes for a companion are only noted in service.wanted, and Step hires them later, outside the
// handling of the answer.
void OfferEggs(Being& player) {
    PacketWriter list(kTellEggs);
    for (const BagItem& item : BagOf(player).items)
        if (item.itemId == kEgg && !item.isDamaged) list.U16(item.index);
    Zone::Tell(player, list);
}

void Step(Zone& zone) {
    std::vector<std::pair<Being*, CompanionType>> wishes;  // whoever comes joins the beings
    // The exchange empties the list of wishes while reading it, so that each wish is granted only
    // once.
    for (Being& player : zone.Beings())
        for (const CompanionType type : std::exchange(player.service.wanted, {}))
            wishes.emplace_back(&player, type);
    for (const auto& [player, type] : wishes) HireServant(zone, *player, type);
}

}  // namespace

void MeetKeeper(Being& player, int npcId) {
    OfferAnswers(player, npcId,
                 "I'd like to tame a hare:Please open an egg:I could use a homunculus:"
                 "I could use a mercenary:Nothing, thanks");
}

void AnswerKeeper(Being& player, int npcId, int choice) {
    // The numbers follow the order of the answers in MeetKeeper. The fifth, "Nothing, thanks",
    // matches none of them, so it only ends the talk.
    enum { kTame = 1, kOpen = 2, kHomunculusPlease = 3, kMercenaryPlease = 4 };
    EndTalk(player, npcId);
    if (choice == kTame) Zone::Tell(player, PacketWriter(kTellChoosePet).Skip(0));
    if (choice == kOpen) OfferEggs(player);
    if (choice == kHomunculusPlease) player.service.wanted.push_back(CompanionType::Homunculus);
    if (choice == kMercenaryPlease) player.service.wanted.push_back(CompanionType::Mercenary);
}

constinit const ZoneSubject kKeeperSubject{.step = Step};
