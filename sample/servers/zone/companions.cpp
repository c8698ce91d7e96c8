// What all who follow players have in common: they come along from map to map, and go with their owner.
#include "sample/servers/zone/companions.h"

#include <algorithm>
#include <utility>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "world/space/packed_cells.h"

namespace {

void TellOwner(const Being& owner, const Being& companion) {
    if (companion.service.type == CompanionType::Pet)
        TellPet(owner, companion);
    else
        TellServant(owner, companion);
}

void Arrive(Zone& zone, Being& player) {
    for (Being& companion : zone.Beings()) {
        Place& place = companion.place;
        if (companion.service.ownerId != player.id || companion.service.isOver) continue;
        TellVanished(zone, companion, kHasWarped);
        companion.walk.path = {};
        companion.fight.targetId = 0;
        place = {player.place.map, FindCellBeside(zone, player.place)};
        TellOwner(player, companion);
        ShowToAll(zone, companion);
    }
}

// They go with him.
void Leave(Zone& zone, Being& player) {
    for (Being& companion : zone.Beings()) {
        const Service& service = companion.service;
        if (service.ownerId != player.id || service.isOver) continue;
        if (service.type != CompanionType::Pet) SheetOf(player).servants.push_back(service.type);
        SendAway(zone, companion);
    }
}

// Scripts lead the others.
void FollowAsPet(Zone& zone, Being& pet, const Being& owner) {
    constexpr int kNear = 2;
    if (pet.walk.path.IsEmpty() && DistanceBetween(pet.place.cell, owner.place.cell) > kNear)
        WalkTo(zone, pet, FindCellBeside(zone, owner.place));
}

// Two on one cell can't be told apart.
void MakeRoom(Zone& zone, Being& companion, const Being& owner) {
    const bool isIdle = companion.fight.targetId == 0 && companion.walk.path.IsEmpty();
    if (isIdle && owner.walk.path.IsEmpty() && companion.place.cell == owner.place.cell)
        WalkTo(zone, companion, FindCellBeside(zone, owner.place));
}

void Step(Zone& zone) {
    for (Being& companion : zone.Beings()) {
        Service& service = companion.service;
        if (service.type == CompanionType::None || service.isOver) continue;
        const Being* owner = zone.Find(service.ownerId);
        if (companion.pose == Pose::IsDead) {
            SendAway(zone, companion);
        } else if (owner != nullptr && owner->isOnMap && owner->place.map == companion.place.map) {
            if (std::exchange(service.toldHp, companion.fight.hp) != companion.fight.hp)
                TellOwner(*owner, companion);
            if (service.type == CompanionType::Pet) FollowAsPet(zone, companion, *owner);
            MakeRoom(zone, companion, *owner);
        }
    }
    std::erase_if(zone.Beings(), [](const Being& being) { return being.service.isOver; });
}

// ---- What the client's scripts ask for

Being* FindLed(Zone& zone, const Being& player, int id) {
    Being* companion = zone.Find(id);
    const bool isHis = companion != nullptr && companion->service.ownerId == player.id &&
                       companion->service.type != CompanionType::Pet && companion->pose != Pose::IsDead;
    return isHis ? companion : nullptr;
}

void Move(Zone& zone, Being& player, ByteReader& in) {
    Being* companion = FindLed(zone, player, in.I32());
    const CellDir to = UnpackCellDir(in.Bytes(3).first<3>());
    if (companion == nullptr) return;
    companion->fight.targetId = 0;
    WalkTo(zone, *companion, {to.x, to.y});
}

void MoveToOwner(Zone& zone, Being& player, ByteReader& in) {
    if (Being* companion = FindLed(zone, player, in.I32()))
        WalkTo(zone, *companion, FindCellBeside(zone, player.place));
}

void Attack(Zone& zone, Being& player, ByteReader& in) {
    Being* companion = FindLed(zone, player, in.I32());
    const Being* target = zone.Find(in.I32());
    if (companion == nullptr || target == nullptr || target->kind == nullptr) return;
    companion->fight.targetId = target->id;
    companion->fight.keepsOn = false;
}

constexpr ZonePacket kCompanionsPackets[] = {
    {kAskCompanionWalk, Move}, {kAskCompanionAttack, Attack}, {kAskCompanionReturn, MoveToOwner}};

}  // namespace

constinit const ZoneSubject kCompanionsSubject{
    .packets = kCompanionsPackets, .step = Step, .arrive = Arrive, .leave = Leave};

Being* FindCompanion(Zone& zone, const Being& owner, CompanionType type) {
    const auto companion = std::ranges::find_if(zone.Beings(), [&](const Being& being) {
        return being.service.type == type && being.service.ownerId == owner.id && !being.service.isOver;
    });
    return companion == zone.Beings().end() ? nullptr : &*companion;
}

Being& CallCompanion(Zone& zone, const Being& owner, CompanionType type, int job, const std::string& name) {
    constexpr int kHp = 120, kSpeed = 140;
    Being companion;
    companion.id = zone.NextId();
    companion.name = name;
    companion.place = companion.home = {owner.place.map, FindCellBeside(zone, owner.place)};
    companion.look.job = job;
    companion.walk.speed = kSpeed;
    companion.fight.hp = companion.fight.maxHp = kHp;
    companion.service = {.type = type, .ownerId = owner.id, .toldHp = kHp, .wanted = {}};
    Being& added = zone.Add(std::move(companion));
    TellOwner(owner, added);
    ShowToAll(zone, added);
    return added;
}

void SendAway(Zone& zone, Being& companion) {
    TellVanished(zone, companion, kHasLeftSight);
    companion.service.isOver = true;
}

bool FeedCompanion(Being& owner, Tamed& tamed, PacketId answer) {
    constexpr int kMeal = 25, kThanks = 40;
    const auto& items = BagOf(owner).items;
    const auto food = std::ranges::find_if(
        items, [](const BagItem& item) { return item.itemId == kClover || item.itemId == kApple; });
    const int itemId = food == items.end() ? kApple : food->itemId;
    const bool isFed = food != items.end() && Take(owner, food->index, 1);
    Zone::Tell(owner, PacketWriter(answer).U8(isFed).U16(itemId));
    if (!isFed) return false;
    tamed.hunger = std::min(tamed.hunger + kMeal, 100);
    tamed.intimacy = std::min(tamed.intimacy + kThanks, 1000);
    return true;
}
