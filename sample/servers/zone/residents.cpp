// Who stands on the meadow and is there for the players: a merchant, an innkeeper who keeps their things and
// tells stories, and a guide who lends them carts and lets them open shops.
#include <algorithm>

#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Puts the residents into the zone and passes the players' clicks and menu answers on to them. The
// table `kResidents` is behind this: `Open` makes a `Being` from each row, `Contact` calls the
// row's `meet`, and `Choose` calls its `hear`. Both look the row up with `Find`, which also checks
// the distance. The guide's own two functions stand here as well, and his answers depend on the
// order of the entries in his menu.
void TellOfStalls(Being& player, int npcId) {
    const char* cart = SheetOf(player).hasCart ? "Take the cart back:" : "Please lend me a cart:";
    OfferAnswers(player, npcId, cart + std::string("Open a shop:Open a buying store:Nothing, thanks"));
}

void ChooseStall(Being& player, int npcId, int choice) {
    // The numbers follow the order of the entries in `TellOfStalls`, counted from 1. The last
    // entry there is 4, which only ends the talk.
    enum { kCart = 1, kShop, kBuyingStore };
    bool& hasCart = SheetOf(player).hasCart;
    if (choice == kCart) hasCart = !hasCart;
    const bool lacksCart = choice == kShop && !hasCart;
    if (lacksCart) Say(player, npcId, "A shop sells what is in its owner's cart. I have one to lend.");
    // Runs for each choice, and before a shop or a buying store is offered.
    EndTalk(player, npcId);
    if (choice == kShop && hasCart) OfferStall(player);
    if (choice == kBuyingStore) OfferBuyingStore(player);
}

struct Resident {
    int id;
    const char* name;
    int job;
    Cell cell;
    void (*meet)(Being& player, int npcId);
    // The merchant's row leaves this null, and `Choose` then drops the answer.
    void (*hear)(Being& player, int npcId, int choice) = nullptr;  // what he chose from a menu
};
constexpr Resident kResidents[] = {
    {kGuide, "Guide", 46, {47, 56}, TellOfStalls, ChooseStall},
    {kTrader, "Merchant", 47, {50, 56}, OfferDeal},
    {kInnkeeper, "Innkeeper", 48, {53, 56}, MeetInnkeeper, AnswerInnkeeper},
    {kSmith, "Smith", 49, {44, 52}, MeetSmith, AnswerSmith},
    {kPostman, "Postman", 50, {55, 48}, MeetPostman, AnswerPostman},
    {kKeeper, "Keeper", 51, {46, 50}, MeetKeeper, AnswerKeeper},
};

void Open(Zone& zone) {
    for (const Resident& resident : kResidents) {
        Being being;
        being.id = resident.id;
        being.name = resident.name;
        being.place = being.home = {"meadow", resident.cell};
        being.look.job = resident.job;
        being.fight.hp = being.fight.maxHp = 100;
        zone.Add(std::move(being));
    }
}

// Null: he isn't within reach.
const Resident* Find(Zone& zone, const Being& player, int id) {
    constexpr int kReach = 14;
    const auto resident = std::ranges::find(kResidents, id, &Resident::id);
    // The order of the tests matters: the result of `zone.Find(id)` is used only once the id is
    // known to be a resident's, and `Open` must have added him by then. The distance is measured
    // from his cell in the table, not from the place of his `Being`.
    const bool isThere = resident != std::end(kResidents) && player.place.map == zone.Find(id)->place.map &&
                         DistanceBetween(player.place.cell, resident->cell) <= kReach;
    // Points into the constant table, so the pointer stays valid.
    return isThere ? &*resident : nullptr;
}

void Contact(Zone& zone, Being& player, ByteReader& in) {
    if (player.pose == Pose::IsDead || !player.isOnMap) return;  // he clicked before he knew
    if (const Resident* resident = Find(zone, player, in.I32())) resident->meet(player, resident->id);
}

void Choose(Zone& zone, Being& player, ByteReader& in) {
    const Resident* resident = Find(zone, player, in.I32());
    if (resident != nullptr && resident->hear != nullptr) resident->hear(player, resident->id, in.U8());
}

constexpr ZonePacket kResidentsPackets[] = {{kAskContact, Contact}, {kAskAnswer, Choose}};

}  // namespace

constinit const ZoneSubject kResidentsSubject{.packets = kResidentsPackets, .open = Open};
