// Who stands on the meadow and is there for the players: a merchant, an innkeeper who keeps their things, and
// a guide who lets them open shops.
#include <algorithm>

#include "sample/servers/zone/zone.h"

namespace {

std::uint32_t Word(int value) { return static_cast<std::uint32_t>(value); }

void TellOfStalls(Being& player, int npcId) {
    PacketWriter menu(0xb7);
    Zone::Tell(player, menu.U32(Word(npcId)).Text("Open a shop:Open a buying store:Nothing, thanks"));
}
void KeepThings(Being& player, int) { OpenStorage(player); }

struct Resident {
    int id;
    const char* name;
    int job;
    Cell cell;
    void (*meet)(Being& player, int npcId);
};
constexpr Resident kResidents[] = {
    {99990, "Guide", 46, {47, 56}, TellOfStalls},
    {99991, "Merchant", 47, {50, 56}, OfferDeal},
    {99992, "Innkeeper", 48, {53, 56}, KeepThings},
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

void Contact(Zone& zone, Being& player, ByteReader& in) {
    constexpr int kReach = 14;
    const auto resident = std::ranges::find(kResidents, in.I32(), &Resident::id);
    if (resident == std::end(kResidents) || player.place.map != zone.Find(resident->id)->place.map ||
        DistanceBetween(player.place.cell, resident->cell) > kReach)
        return;
    resident->meet(player, resident->id);
}

void ChooseStall(Zone&, Being& player, ByteReader& in) {
    enum { kShop = 1, kBuyingStore = 2 };
    in.Skip(4);
    const int choice = in.U8();
    if (choice == kShop) OfferStall(player);
    if (choice == kBuyingStore) OfferBuyingStore(player);
}

constexpr ZonePacket kPackets[] = {{0x90, Contact}, {0xb8, ChooseStall}};

}  // namespace

constinit const ZoneSubject kResidentsSubject{.packets = kPackets, .open = Open};
