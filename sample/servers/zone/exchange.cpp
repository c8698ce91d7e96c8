// Trades between two players. Players controlled by the server accept every trade, and give an apple for
// whatever they get.
#include <algorithm>
#include <utility>

#include "sample/content_ids.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

// Runs a trade from the request to the transfer. A request is kept as `askedBy` on the player who
// was asked, and `BeginExchange` turns it into a pair of `Exchange` records whose `partnerId`
// point at each other. Both sides then add offers, lock them and agree, in this order, and goods
// change hands only when the second side agrees. Until then the offers are mere notes, and the
// items and zeny stay in their owner's inventory. `Step` ends trades whose two sides no longer fit
// together.
bool HasClient(const ZoneActor& actor) { return actor.peer != nullptr; }

// A null partner is written as id 0 and level 0, for answers that concern nobody in particular.
void SendExchangeAnswer(const ZoneActor& player, ExchangeAnswer answer, const ZoneActor* partner) {
    PacketWriter packet(kTellExchangeAnswerV2);
    packet.U8(answer).U32(partner == nullptr ? 0 : partner->id);
    Zone::Send(player, packet.U16(partner == nullptr ? 0 : GetLevel(*partner)));
}

// Only living players on the same map can trade.
bool CanTrade(const ZoneActor& player, const ZoneActor* other) {
    // The null check has to come first. Callers rely on it too: once this returns true, they use
    // `other` without checking it again.
    return other != nullptr && player.isOnMap && other->isOnMap &&
           player.position.map == other->position.map && player.pose != Pose::IsDead &&
           other->pose != Pose::IsDead;
}

// Refuses the trade request that `player` hasn't answered yet, because the client stops showing it. Call this
// when `next` requests a trade from `player`, or begins one with `player`. An earlier request from `next` is
// dropped without a refusal.
void RefuseFormerRequest(Zone& zone, ZoneActor& player, const ZoneActor& next) {
    // Reads and clears the request in one go, so an asker is refused at most once.
    const ZoneActor* asker = zone.Find(std::exchange(player.exchange.askedBy, 0));
    if (asker != nullptr && asker != &next) SendExchangeAnswer(*asker, kExchangeOtherAsked, &player);
}

void BeginExchange(Zone& zone, ZoneActor& player, ZoneActor& partner) {
    // Both refusals must come before the assignments below, which reset `askedBy` as well. If C
    // has asked A, and A now begins a trade with B, C would otherwise never get an answer.
    RefuseFormerRequest(zone, player, partner);
    RefuseFormerRequest(zone, partner, player);
    // Replaces the whole record, so no items, zeny or locks of an earlier trade carry over into
    // this one.
    player.exchange = {.partnerId = partner.id, .items = {}};
    partner.exchange = {.partnerId = player.id, .items = {}};
    SendExchangeAnswer(player, kExchangeAccepted, &partner);
    SendExchangeAnswer(partner, kExchangeAccepted, &player);
}

void CancelExchange(ZoneActor& player) {
    player.exchange = {};
    Zone::Send(player, PacketWriter(kTellExchangeCancelled).Skip(0));
}

void RequestExchange(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr int kReach = 10;
    ZoneActor* partner = zone.Find(in.I32());
    // `CanTrade` comes first because it rules out a null partner. Actors with a `kind` aren't
    // players and can't trade. A distance of 10 is still accepted, 11 is not.
    if (!CanTrade(player, partner) || partner == &player || partner->kind != nullptr ||
        DistanceBetween(partner->position.cell, player.position.cell) > kReach)
        return SendExchangeAnswer(player, kExchangeTooFar, nullptr);
    if (partner->exchange.partnerId != 0 || player.exchange.partnerId != 0)
        return SendExchangeAnswer(player, kExchangeOtherAsked, partner);
    // Nobody could answer the question for a player controlled by the server, so the trade begins
    // at once.
    if (!HasClient(*partner)) return BeginExchange(zone, player, *partner);
    // A player holds only one open request. A newer one from somebody else replaces it, and the
    // earlier asker is told so. Asking again just renews the same request.
    RefuseFormerRequest(zone, *partner, player);
    partner->exchange.askedBy = player.id;
    PacketWriter question(kTellExchangeAskedV2);
    Zone::Send(*partner, question.FixedText(player.name, kNameBytes).U32(player.id).U16(GetLevel(player)));
}

void AnswerExchange(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The request is used up by any answer, even one that fails below, so a second answer to it
    // finds 0 and does nothing.
    const int askerId = std::exchange(player.exchange.askedBy, 0);
    const bool isWilling = in.U8() == kExchangeAccepted;
    // There is nothing to answer any more, for example because a trade has begun meanwhile.
    if (askerId == 0) return;
    ZoneActor* asker = zone.Find(askerId);
    // Things may have changed since the request was made, so the conditions are checked again. A
    // refusal of an asker who can't trade any more needs no reply.
    if (!CanTrade(player, asker)) {
        if (isWilling) SendExchangeAnswer(player, kExchangeNobodyThere, nullptr);
    } else if (!isWilling) {
        // Only here does the asker get the answer. In the two failing cases around it, the player
        // who answered is informed.
        SendExchangeAnswer(*asker, kExchangeRefused, &player);
    } else if (asker->exchange.partnerId != 0 || player.exchange.partnerId != 0) {
        SendExchangeAnswer(player, kExchangeOtherAsked, asker);
    } else {
        BeginExchange(zone, *asker, player);
    }
}

// Shows the partner what is offered. Item id 0 stands for zeny.
void SendOffer(const ZoneActor& partner, const SampleItem& item, int count) {
    PacketWriter packet(kTellExchangeOffer);
    packet.U16(item.itemId).U8(item.itemId == 0 ? 0 : GetItemType(item.itemId)).U32(count);
    WriteItemDetails(packet, item);
    Zone::Send(partner, packet);
}

void Add(Zone& zone, ZoneActor& player, ByteReader& in) {
    Exchange& own = player.exchange;
    // Index 0 stands for zeny, and `count` is then the amount. Any other index is that of an item
    // in the inventory.
    const int index = in.U16(), count = in.I32();
    ZoneActor* partner = zone.Find(own.partnerId);
    const SampleItemList& inventory = GetInventory(player);
    const SampleItem* item = GetInventory(player).Find(index);
    // An item can be offered only once, so its count can't be raised later. Zeny never enters
    // `items`, so a later amount simply replaces the former one until the offer is locked.
    const bool isOffered = std::ranges::find(own.items, index, &Exchange::Item::index) != own.items.end();
    // A player with 500 zeny may offer 0 to 500. Of a stack of 5, 1 to 5 may be offered, but not
    // 0, and only if the item can be given away.
    const bool isFine = index == 0
                            ? count >= 0 && count <= inventory.zeny
                            : item != nullptr && item->CanBeGivenAway() && count > 0 && count <= item->count;
    if (partner == nullptr || own.isLocked || isOffered || !isFine)
        return Zone::Send(player, PacketWriter(kTellExchangeAdded).U16(index).U8(kIsNotDone));
    if (index == 0)
        own.zeny = count;
    else
        own.items.push_back({index, count});
    // The player's client waits for this answer, while the partner's sees the offer only through
    // `SendOffer`.
    Zone::Send(player, PacketWriter(kTellExchangeAdded).U16(index).U8(kIsDone));
    SendOffer(*partner, index == 0 ? SampleItem{} : *item, count);
}

void LockOffer(Zone& zone, ZoneActor& player, ByteReader&) {
    ZoneActor* partner = zone.Find(player.exchange.partnerId);
    if (partner == nullptr) return;
    // From now on `Add` refuses further offers from this side, so the partner can rely on what is
    // shown.
    player.exchange.isLocked = true;
    Zone::Send(player, PacketWriter(kTellExchangeLocked).U8(kOwnSide));
    Zone::Send(*partner, PacketWriter(kTellExchangeLocked).U8(kOthersSide));
    if (HasClient(*partner)) return;
    SendOffer(player, {.index = 0, .itemId = kApple, .count = 1}, 1);
    // A server-controlled partner sends no packets, so its lock and its agreement are both set
    // here. The player's own agreement is then the second one and completes the trade at once.
    partner->exchange.isLocked = partner->exchange.isAgreed = true;
    Zone::Send(player, PacketWriter(kTellExchangeLocked).U8(kOthersSide));
}

void TransferOffer(ZoneActor& from, ZoneActor& to) {
    // The apple is created here and not taken from an inventory. It matches the one that
    // `LockOffer` has shown.
    if (!HasClient(from)) return GiveItem(to, kApple, 1);
    for (const Exchange::Item& offer : from.exchange.items) {
        const SampleItem* found = GetInventory(from).Find(offer.index);
        // The item may have left the inventory since it was offered. It is then skipped, and the
        // rest of the offer still goes through.
        if (found == nullptr) continue;
        // Copied before `TakeItem` changes the inventory, so that the item keeps its details. The
        // count becomes the offered one: of a stack of 5 with 2 offered, the partner gets 2.
        SampleItem item = *found;
        item.count = offer.count;
        // The item is given only if it could be taken. A recipient without a client gets nothing,
        // so what a player gives to one simply disappears.
        if (TakeItem(from, offer.index, offer.count) && HasClient(to)) GiveItem(to, item);
    }
    // The player may have spent some of the offered zeny meanwhile.
    const int zeny = std::min(from.exchange.zeny, GetInventory(from).zeny);
    Pay(from, zeny);
    if (HasClient(to)) Pay(to, -zeny);
}

void ConcludeExchange(Zone& zone, ZoneActor& player, ByteReader&) {
    ZoneActor* partner = zone.Find(player.exchange.partnerId);
    // Agreement counts only once both offers are locked, so nobody agrees to something that can
    // still change.
    if (partner == nullptr || !player.exchange.isLocked || !partner->exchange.isLocked) return;
    player.exchange.isAgreed = true;
    // The first side to agree only leaves its mark. The second finds it and carries out the
    // transfer for both.
    if (!partner->exchange.isAgreed) return;
    TransferOffer(player, *partner);
    TransferOffer(*partner, player);
    for (ZoneActor* trader : {&player, partner}) {
        // Clearing both records in the same call keeps `Step` from taking the finished trade for a
        // broken one and reporting it as cancelled.
        trader->exchange = {};
        Zone::Send(*trader, PacketWriter(kTellExchangeEnded).U8(kIsDone));
    }
}

void CancelForBoth(Zone& zone, ZoneActor& player, ByteReader&) {
    if (ZoneActor* partner = zone.Find(player.exchange.partnerId)) CancelExchange(*partner);
    CancelExchange(player);
}

// Ends the trade of players whose partner has left, has died or trades with somebody else.
void Step(Zone& zone) {
    for (ZoneActor& actor : zone.GetActors()) {
        const int partnerId = actor.exchange.partnerId;
        const ZoneActor* partner = partnerId == 0 ? nullptr : zone.Find(partnerId);
        // `CanTrade` also rejects a missing partner, so the access after it is sound. The last
        // condition catches a one-sided trade: if 7 still points at 9, but 9 now trades with 12 or
        // with nobody, the trade of 7 is cancelled.
        if (partnerId != 0 && (!CanTrade(actor, partner) || partner->exchange.partnerId != actor.id))
            CancelExchange(actor);
    }
}

constexpr ZonePacket kPackets[] = {{kAskExchange, RequestExchange},
                                   {kAskAnswerExchange, AnswerExchange},
                                   {kAskAddToExchange, Add},
                                   {kAskLockExchange, LockOffer},
                                   {kAskConcludeExchange, ConcludeExchange},
                                   {kAskCancelExchange, CancelForBoth}};

}  // namespace

// No hook for leaving the game is registered here. When a trader leaves, `Step` notices that the
// partner can't be found and ends the trade for the one who stays.
constinit const ZoneHandlers kZoneExchangeHandlers{.packets = kPackets, .step = Step};
