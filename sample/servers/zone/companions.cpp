// What pets, homunculi and mercenaries have in common: they follow their owner to other maps, and leave the
// game together with the owner.
#include "sample/servers/zone/companions.h"

#include <algorithm>
#include <utility>

#include "sample/content_ids.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"
#include "world/space/packed_cells.h"

namespace {

// Keeps companions in step with their owners: places them beside the owner, reports their HP,
// carries out orders from the client and removes them. They are ordinary actors of the zone, tied
// to a player by `companionState.ownerId`. `SpawnCompanion` adds one, and `DismissCompanion` only
// marks it, because it is called from loops over the actor list. `Step` erases the marked ones at
// its end, so code that searches or walks through companions in between has to check
// `isDismissed`.
void SendCompanion(const ZoneActor& owner, const ZoneActor& companion) {
    if (companion.companionState.type == CompanionType::Pet)
        SendPet(owner, companion);
    else
        SendServant(owner, companion);
}

// Moves the player's companions to the cell beside the player after a map change. `Step` leaves
// companions alone while their owner is on another map, so they wait where they are until this
// runs.
void OnMapLoaded(Zone& zone, ZoneActor& player) {
    for (ZoneActor& companion : zone.GetActors()) {
        MapPosition& position = companion.position;
        if (companion.companionState.ownerId != player.id || companion.companionState.isDismissed) continue;
        // Sent while the companion still has its old position, before the assignment below
        // replaces it.
        SendVanished(zone, companion, kHasWarped);
        // The path and the target belong to the place the companion has just left, so neither may
        // survive the move.
        companion.walk.path = {};
        companion.fight.targetId = 0;
        position = {player.position.map, FindFreeCellBeside(zone, player.position)};
        SendCompanion(player, companion);
        SendActorToMap(zone, companion);
    }
}

// Removes the player's companions. A homunculus or mercenary is remembered for the player's return.
void OnLeaveGame(Zone& zone, ZoneActor& player) {
    for (ZoneActor& companion : zone.GetActors()) {
        const CompanionState& companionState = companion.companionState;
        if (companionState.ownerId != player.id || companionState.isDismissed) continue;
        if (companionState.type != CompanionType::Pet)
            GetSheet(player).servants.push_back(companionState.type);
        DismissCompanion(zone, companion);
    }
}

// Makes the pet follow its owner. The client's AI scripts move the other companions.
void MovePetToOwner(Zone& zone, ZoneActor& pet, const ZoneActor& owner) {
    // A pet at a distance of 2 stays put, and one at 3 sets off. It finishes its current path
    // before it gets a new one, so it trails behind a walking owner instead of turning at each
    // step.
    constexpr int kNear = 2;
    if (pet.walk.path.IsEmpty() && DistanceBetween(pet.position.cell, owner.position.cell) > kNear)
        WalkTo(zone, pet, FindFreeCellBeside(zone, owner.position));
}

// Moves an idle companion off its owner's cell, because two actors on one cell are hard to tell apart.
void MoveOffOwnersCell(Zone& zone, ZoneActor& companion, const ZoneActor& owner) {
    const bool isIdle = companion.fight.targetId == 0 && companion.walk.path.IsEmpty();
    if (isIdle && owner.walk.path.IsEmpty() && companion.position.cell == owner.position.cell)
        WalkTo(zone, companion, FindFreeCellBeside(zone, owner.position));
}

// Runs over all companions: dead ones are dismissed, and those on their owner's map report their
// HP and are moved if necessary. Without an owner on the same map, a living companion is left as
// it is.
void Step(Zone& zone) {
    for (ZoneActor& companion : zone.GetActors()) {
        CompanionState& companionState = companion.companionState;
        if (companionState.type == CompanionType::None || companionState.isDismissed) continue;
        const ZoneActor* owner = zone.Find(companionState.ownerId);
        if (companion.pose == Pose::IsDead) {
            DismissCompanion(zone, companion);
        } else if (owner != nullptr && owner->isOnMap && owner->position.map == companion.position.map) {
            // Stores the current HP as sent and compares them with the former value in one go. If
            // 120 were sent and the companion now has 95, the owner is informed once, and the next
            // step finds 95 on both sides and sends nothing.
            if (std::exchange(companionState.sentHp, companion.fight.hp) != companion.fight.hp)
                SendCompanion(*owner, companion);
            if (companionState.type == CompanionType::Pet) MovePetToOwner(zone, companion, *owner);
            MoveOffOwnersCell(zone, companion, *owner);
        }
    }
    // Has to wait until the loop is over, because it removes elements from the list that the loop
    // walks through.
    std::erase_if(zone.GetActors(), [](const ZoneActor& actor) { return actor.companionState.isDismissed; });
}

// ---- Orders from the client's AI scripts

ZoneActor* FindControlledCompanion(Zone& zone, const ZoneActor& player, int id) {
    ZoneActor* companion = zone.Find(id);
    // The id comes from the client, so ownership is checked here for all three orders. Pets are
    // excluded because `Step` moves them, and a dead companion takes no orders.
    const bool isHis = companion != nullptr && companion->companionState.ownerId == player.id &&
                       companion->companionState.type != CompanionType::Pet &&
                       companion->pose != Pose::IsDead;
    return isHis ? companion : nullptr;
}

void Move(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* companion = FindControlledCompanion(zone, player, in.I32());
    const CellDir to = UnpackCellDir(in.Bytes(3).first<3>());
    if (companion == nullptr) return;
    // An order to walk replaces an earlier order to attack.
    companion->fight.targetId = 0;
    WalkTo(zone, *companion, {to.x, to.y});
}

void MoveToOwner(Zone& zone, ZoneActor& player, ByteReader& in) {
    if (ZoneActor* companion = FindControlledCompanion(zone, player, in.I32()))
        WalkTo(zone, *companion, FindFreeCellBeside(zone, player.position));
}

void OrderAttack(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The packet holds the companion's id first and the target's second, so these two reads must
    // keep their order.
    ZoneActor* companion = FindControlledCompanion(zone, player, in.I32());
    const ZoneActor* target = zone.Find(in.I32());
    // Players have no `kind`, as `FindPlayer` in chat.cpp shows, so an order to attack one is
    // dropped.
    if (companion == nullptr || target == nullptr || target->kind == nullptr) return;
    companion->fight.targetId = target->id;
    companion->fight.keepsAttacking = false;
}

constexpr ZonePacket kPackets[] = {
    {kAskCompanionWalk, Move}, {kAskCompanionAttack, OrderAttack}, {kAskCompanionReturn, MoveToOwner}};

}  // namespace

constinit const ZoneHandlers kZoneCompanionHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded, .onLeaveGame = OnLeaveGame};

// Skips dismissed companions, which can stay in the list until the next `Step`. A successor of the
// same type can thus be told apart from the one it replaces.
ZoneActor* FindCompanion(Zone& zone, const ZoneActor& owner, CompanionType type) {
    const auto companion = std::ranges::find_if(zone.GetActors(), [&](const ZoneActor& actor) {
        return actor.companionState.type == type && actor.companionState.ownerId == owner.id &&
               !actor.companionState.isDismissed;
    });
    return companion == zone.GetActors().end() ? nullptr : &*companion;
}

// Creates a companion beside its owner and shows it to the owner and to the map. The returned
// reference is to the actor in the zone, not to the local one, which has been moved from.
ZoneActor& SpawnCompanion(Zone& zone, const ZoneActor& owner, CompanionType type, int job,
                          const std::string& name) {
    constexpr int kHp = 120, kSpeed = 140;
    ZoneActor companion;
    companion.id = zone.MakeId();
    companion.name = name;
    companion.position = companion.home = {owner.position.map, FindFreeCellBeside(zone, owner.position)};
    companion.look.job = job;
    companion.walk.speed = kSpeed;
    companion.fight.hp = companion.fight.maxHp = kHp;
    // `sentHp` starts at the full HP because `SendCompanion` below already reports them. Otherwise
    // the first `Step` would send them again.
    companion.companionState = {.type = type, .ownerId = owner.id, .sentHp = kHp, .requested = {}};
    ZoneActor& added = zone.Add(std::move(companion));
    SendCompanion(owner, added);
    SendActorToMap(zone, added);
    return added;
}

// Tells the clients at once but leaves the actor in the list, so references and loops over the
// actors stay valid until `Step` erases it.
void DismissCompanion(Zone& zone, ZoneActor& companion) {
    SendVanished(zone, companion, kHasLeftSight);
    companion.companionState.isDismissed = true;
}

bool FeedCompanion(ZoneActor& owner, CompanionRecord& record, PacketId answer) {
    constexpr int kMeal = 25, kThanks = 40;
    const auto& items = GetInventory(owner).items;
    // Takes whichever of the two foods comes first in the inventory.
    const auto food = std::ranges::find_if(
        items, [](const SampleItem& item) { return item.itemId == kClover || item.itemId == kApple; });
    // Copied before `TakeItem`, so the answer doesn't depend on `food` afterwards. Without any
    // food, the answer names an apple.
    const int itemId = food == items.end() ? kApple : food->itemId;
    const bool isFed = food != items.end() && TakeItem(owner, food->index, 1);
    Zone::Send(owner, PacketWriter(answer).U8(isFed).U16(itemId));
    if (!isFed) return false;
    // Both values are capped. A new record with hunger 60 rises to 85 and, with the next meal, to
    // 100 rather than 110, while its intimacy goes from 300 to 340 and 380.
    record.hunger = std::min(record.hunger + kMeal, 100);
    record.intimacy = std::min(record.intimacy + kThanks, 1000);
    return true;
}
