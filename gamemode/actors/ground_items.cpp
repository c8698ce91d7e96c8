// Packets about items on the ground: an item falls, already lies there, or disappears.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "world/map/world.h"
#include "world/objects/item.h"

namespace {

// An id that is already on the map reuses its object, so a repeated packet updates the item
// instead of adding a second one.
void ShowItem(const ItemDropRecord& record) {
    CItem* item = GetWorld()->GetItemById(record.objectId);
    if (item == nullptr) item = GetWorld()->AddItem(std::make_unique<CItem>());
    item->InitFromRecord(record);
}

struct ItemFields {
    bool falls;
    bool hasType;
    bool countsFirst;  // Whether the number of pieces is sent before `subX` and `subY`, not after them.
};

// The reads must stay in the order of the packet. `fields` is known at compile time, so each of
// the three layouts becomes a handler of its own.
template <ItemFields fields>
void OnItem(CGameMode&, ByteReader& in) {
    ItemDropRecord record;
    record.falls = fields.falls;
    record.objectId = in.I32();
    // The item's number becomes its name as decimal text: 501 gives "501".
    record.name = std::to_string(in.U16());
    if (fields.hasType) record.extraType = in.U16();
    record.isIdentified = in.U8() != 0;
    record.spot.x = in.I16();
    record.spot.y = in.I16();
    if (fields.countsFirst) record.count = in.I16();
    record.spot.subX = in.U8();
    record.spot.subY = in.U8();
    if (!fields.countsFirst) record.count = in.I16();
    ShowItem(record);
}

void OnItemGone(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    GetWorld()->RemoveItemById(id);
    // Drops the pickup request for this item too, so that none stays behind for an id that is
    // gone.
    mode.m_actions.pickupRequests.erase(id);
}

constexpr ItemFields kLyingItem{.falls = false, .hasType = false, .countsFirst = true};
constexpr ItemFields kFallingItem{.falls = true, .hasType = false, .countsFirst = false};
constexpr ItemFields kFallingItemWithType{.falls = true, .hasType = true, .countsFirst = false};

// clang-format off
constexpr GamePacket kGroundItemsPackets[] = {
    {kTellItemLies,    OnItem<kLyingItem>},
    {kTellItemFallsV1, OnItem<kFallingItem>},
    {kTellItemFallsV2, OnItem<kFallingItemWithType>},
    {kTellItemGone,    OnItemGone},
};
// clang-format on

}  // namespace

constinit const GameHandlers kGroundItemsHandlers{kGroundItemsPackets, {}, {}};
