// Trades between two players. The neighbour is always willing, and gives an apple for whatever he gets.
#include <algorithm>
#include <utility>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Lets two beings trade items and zeny in steps: ask, answer, offer, lock, agree. Both sides keep
// an Exchange that names the other as partner, and a partnerId of 0 means that there is no trade.
// Add just notes offers; nothing leaves a bag until both have locked and agreed, and then HandOver
// runs once in each direction. Step ends trades whose two sides can't meet any more or no longer
// name each other. A partner whom nobody plays accepts, locks and agrees by himself.
bool IsPlayed(const Being& being) { return being.peer != nullptr; }

void TellAnswer(const Being& player, ExchangeAnswer answer, const Being* partner) {
    PacketWriter packet(kTellExchangeAnswerV2);
    packet.U8(answer).U32(partner == nullptr ? 0 : partner->id);
    Zone::Tell(player, packet.U16(partner == nullptr ? 0 : LevelOf(*partner)));
}

// Between the living on one map only
bool CanMeet(const Being& player, const Being* other) {
    return other != nullptr && player.isOnMap && other->isOnMap && player.place.map == other->place.map &&
           player.pose != Pose::IsDead && other->pose != Pose::IsDead;
}

// Clients ask for whoever came last, and for nobody any more once a trade has begun.
void DisappointAsker(Zone& zone, Being& player, const Being& next) {
    // The question is cleared even if the asker has left. If he is the one who trades or asks
    // next, he isn't turned down.
    const Being* asker = zone.Find(std::exchange(player.exchange.askedBy, 0));
    if (asker != nullptr && asker != &next) TellAnswer(*asker, kExchangeOtherAsked, &player);
}

void Begin(Zone& zone, Being& player, Being& partner) {
    // Both have to be called before the exchanges are replaced below, which would wipe askedBy and
    // leave other askers without an answer.
    DisappointAsker(zone, player, partner);
    DisappointAsker(zone, partner, player);
    // Starting from a fresh exchange also clears offers, locks and agreement on both sides.
    player.exchange = {.partnerId = partner.id, .items = {}};
    partner.exchange = {.partnerId = player.id, .items = {}};
    TellAnswer(player, kExchangeAccepted, &partner);
    TellAnswer(partner, kExchangeAccepted, &player);
}

void Cancel(Being& player) {
    player.exchange = {};
    Zone::Tell(player, PacketWriter(kTellExchangeCancelled).Skip(0));
}

void Ask(Zone& zone, Being& player, ByteReader& in) {
    constexpr int kReach = 10;
    Being* partner = zone.Find(in.I32());
    // A distance of 10 is still allowed, 11 is too far. Distance counts for asking alone; a trade
    // that has begun goes on when the two walk apart on the same map.
    if (!CanMeet(player, partner) || partner == &player || partner->kind != nullptr ||
        DistanceBetween(partner->place.cell, player.place.cell) > kReach)
        return TellAnswer(player, kExchangeTooFar, nullptr);
    if (partner->exchange.partnerId != 0 || player.exchange.partnerId != 0)
        return TellAnswer(player, kExchangeOtherAsked, partner);
    if (!IsPlayed(*partner)) return Begin(zone, player, *partner);
    // If A has asked and now B asks the same player, A is told that another was faster, and B
    // takes his place in askedBy.
    DisappointAsker(zone, *partner, player);
    partner->exchange.askedBy = player.id;
    PacketWriter question(kTellExchangeAskedV2);
    Zone::Tell(*partner, question.FixedText(player.name, kNameBytes).U32(player.id).U16(LevelOf(player)));
}

void AnswerIt(Zone& zone, Being& player, ByteReader& in) {
    // Taken out at once, so a question can be answered one time, whatever the answer is.
    const int askerId = std::exchange(player.exchange.askedBy, 0);
    const bool isWilling = in.U8() == kExchangeAccepted;
    if (askerId == 0) return;  // they have come together otherwise
    Being* asker = zone.Find(askerId);
    if (!CanMeet(player, asker)) {
        if (isWilling) TellAnswer(player, kExchangeNobodyThere, nullptr);
    } else if (!isWilling) {
        TellAnswer(*asker, kExchangeRefused, &player);
    } else if (asker->exchange.partnerId != 0 || player.exchange.partnerId != 0) {
        TellAnswer(player, kExchangeOtherAsked, asker);
    } else {
        Begin(zone, *asker, player);
    }
}

// An item number of 0 stands for zeny.
void ShowOffered(const Being& partner, const BagItem& item, int count) {
    // The count is passed apart from the item, because the stack in the bag may be larger than the
    // offer: 3 out of 10 are shown as 3.
    PacketWriter packet(kTellExchangeOffer);
    packet.U16(item.itemId).U8(item.itemId == 0 ? 0 : TypeOf(item.itemId)).U32(count);
    DescribeCondition(packet, item);
    Zone::Tell(partner, packet);
}

void Add(Zone& zone, Being& player, ByteReader& in) {
    Exchange& own = player.exchange;
    const int index = in.U16(), count = in.I32();
    Being* partner = zone.Find(own.partnerId);
    const Bag& bag = BagOf(player);
    const BagItem* item = BagOf(player).Find(index);
    // An item can be offered once and not changed later. Zeny isn't in this list, so a second
    // amount replaces the first: 500 and then 300 leaves 300.
    const bool isOffered = std::ranges::find(own.items, index, &Exchange::Item::index) != own.items.end();
    const bool isFine = index == 0 ? count >= 0 && count <= bag.zeny
                                   : item != nullptr && item->IsLoose() && count > 0 && count <= item->count;
    // Nothing can be added after locking, so what the partner has seen stays as it is when he
    // agrees.
    if (partner == nullptr || own.isLocked || isOffered || !isFine)
        return Zone::Tell(player, PacketWriter(kTellExchangeAdded).U16(index).U8(kIsNotDone));
    if (index == 0)
        own.zeny = count;
    else
        own.items.push_back({index, count});
    Zone::Tell(player, PacketWriter(kTellExchangeAdded).U16(index).U8(kIsDone));
    ShowOffered(*partner, index == 0 ? BagItem{} : *item, count);
}

void Lock(Zone& zone, Being& player, ByteReader&) {
    Being* partner = zone.Find(player.exchange.partnerId);
    if (partner == nullptr) return;
    player.exchange.isLocked = true;
    Zone::Tell(player, PacketWriter(kTellExchangeLocked).U8(kOwnSide));
    Zone::Tell(*partner, PacketWriter(kTellExchangeLocked).U8(kOthersSide));
    if (IsPlayed(*partner)) return;
    ShowOffered(player, {.index = 0, .itemId = kApple, .count = 1}, 1);
    // Being locked and agreed already, he completes the trade as soon as the player agrees. The
    // apple is shown before that, while HandOver gives it.
    partner->exchange.isLocked = partner->exchange.isAgreed = true;
    Zone::Tell(player, PacketWriter(kTellExchangeLocked).U8(kOthersSide));
}

void HandOver(Being& from, Being& to) {
    // An unplayed partner gives his apple, whatever he was offered, and has no list to go through.
    if (!IsPlayed(from)) return Give(to, kApple, 1);
    for (const Exchange::Item& offer : from.exchange.items) {
        const BagItem* found = BagOf(from).Find(offer.index);
        if (found == nullptr) continue;
        // Copied before Take, because the pointer refers to the bag that is about to change.
        BagItem item = *found;
        item.count = offer.count;
        // If the bag no longer yields the offered count, the item is passed over. An unplayed
        // partner keeps nothing, so what he is given just disappears.
        if (Take(from, offer.index, offer.count) && IsPlayed(to)) Give(to, item);
    }
    // With 500 offered and 200 left, 200 change hands.
    const int zeny = std::min(from.exchange.zeny, BagOf(from).zeny);  // he may have spent some since
    Pay(from, zeny);
    if (IsPlayed(to)) Pay(to, -zeny);
}

void Agree(Zone& zone, Being& player, ByteReader&) {
    Being* partner = zone.Find(player.exchange.partnerId);
    if (partner == nullptr || !player.exchange.isLocked || !partner->exchange.isLocked) return;
    player.exchange.isAgreed = true;
    // The first to agree stops here, and the second one carries out the trade for both.
    if (!partner->exchange.isAgreed) return;
    HandOver(player, *partner);
    HandOver(*partner, player);
    for (Being* trader : {&player, partner}) {
        // Both are cleared in the same call, so another request to agree finds no partner, and
        // Step has nothing to cancel.
        trader->exchange = {};
        Zone::Tell(*trader, PacketWriter(kTellExchangeEnded).U8(kIsDone));
    }
}

void CancelBoth(Zone& zone, Being& player, ByteReader&) {
    // Without a partner the player still gets his own cancellation.
    if (Being* partner = zone.Find(player.exchange.partnerId)) Cancel(*partner);
    Cancel(player);
}

// Whoever lost his partner is free again.
void Step(Zone& zone) {
    for (Being& being : zone.Beings()) {
        const int partnerId = being.exchange.partnerId;
        const Being* partner = partnerId == 0 ? nullptr : zone.Find(partnerId);
        // When one side is cancelled, the other still names him but is no longer named in return,
        // so it is cancelled too, in this pass or the next.
        if (partnerId != 0 && (!CanMeet(being, partner) || partner->exchange.partnerId != being.id))
            Cancel(being);
    }
}

constexpr ZonePacket kTradesPackets[] = {{kAskExchange, Ask},           {kAskAnswerExchange, AnswerIt},
                                         {kAskAddToExchange, Add},      {kAskLockExchange, Lock},
                                         {kAskConcludeExchange, Agree}, {kAskCancelExchange, CancelBoth}};

}  // namespace

constinit const ZoneSubject kTradesSubject{.packets = kTradesPackets, .step = Step};
