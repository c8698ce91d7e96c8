// Identifying, inserting cards, refining, repairing and making items. The server sends a list, a window lets
// the player choose from it, and the choice goes back to the server.
#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_notices.h"
#include "gamemode/requests.h"
#include "gamemode/trade/trade_offer.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/items/crafting_records.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// --- Requests

void RequestCardTargets(CGameMode& mode, int card) {
    // The list that comes back is only passed on with this stored index, so OnCardTargets can tell
    // the window which card the targets belong to.
    mode.m_itemActions.cardIndex = card;
    SendU16<kAskCardTargets>(mode, card);
}

// The packet has the card's index first and the item's second, the reverse of the parameters.
void InsertCard(CGameMode&, int item, int card) { PacketWriter(kAskInsertCard).U16(card).U16(item).Send(); }

// Returns false, without sending anything, while an earlier request for an item still waits for
// its response. An `itemId` of 0 is sent even then, and it leaves the waiting request and its
// materials alone.
bool MakeItem(CGameMode& mode, int itemId, const std::array<ItemInfo, 3>& added) {
    ItemActions& acts = mode.m_itemActions;
    if (itemId != 0 && acts.making.IsWaiting()) return false;
    PacketWriter packet(kAskMake);
    packet.U16(itemId);
    for (const ItemInfo& piece : added) packet.U16(piece.GetItemId());
    packet.Send();
    if (itemId == 0) return true;
    // If the last request got no response, its materials come back.
    ReturnUsedMaterials(mode);
    // This overwrites all three entries, so materials that are still owed to the player must be
    // back in the inventory before it. The copy is kept until the server answers, because
    // ReturnUsedMaterials restores the pieces from it.
    acts.usedUp = added;
    acts.making.Begin();
    return true;
}

// Without an entry, the packet holds just 0xffff in place of the index, with no item id or further
// bytes. The entry of an earlier request then stays remembered.
void Repair(CGameMode& mode, const std::optional<RepairEntry>& entry) {
    PacketWriter packet(kAskRepair);
    if (entry) {
        mode.m_itemActions.repair = *entry;
        packet.U16(entry->itemIndex).U16(entry->itemId).Bytes(entry->rest);
    } else {
        packet.U16(0xffff);
    }
    packet.Send();
}

// The kind goes before the item id in the packet, the reverse of the parameters.
void Cook(CGameMode&, int itemId, int kind) { PacketWriter(kAskCook).U16(kind).U16(itemId).Send(); }

// --- Lists to choose from

std::vector<int> ReadNumbers(ByteReader& in) {
    // Takes two bytes at a time until fewer than two are left, so 7 bytes give 3 numbers and the
    // last byte stays unread. Without any data, the result is empty.
    std::vector<int> numbers;
    while (in.BytesLeft() >= 2) numbers.push_back(in.U16());
    return numbers;
}

void OnIdentifyList(CGameMode&, ByteReader& in) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kItemIdentifyWnd))
        Ask(*window, kOfferItems, ReadNumbers(in));
}

void OnCardTargets(CGameMode& mode, ByteReader& in) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kItemCompositionWnd))
        Ask(*window, kOfferCardTargets, mode.m_itemActions.cardIndex, ReadNumbers(in));
}

// Opens a new window for a list with entries of `entrySize` bytes. If the list is empty, tells the player so
// and returns null.
UIWindow* OpenListWindow(int windowId, ByteReader& in, std::size_t entrySize) {
    // Less than one whole entry counts as an empty list. The check comes before the old window is
    // closed, so an empty list leaves that window as it is.
    if (in.BytesLeft() < entrySize) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNothingToMake));
        return nullptr;
    }
    g_windowMgr.CloseWindow(windowId);
    return g_windowMgr.MakeWindow(windowId);
}

void OnProducts(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntry = 8;
    // The player may have chosen materials for an item from the last list. This puts them back into the
    // inventory.
    ReturnChosenMaterials();
    // This happens before the new list is checked, so the window closes even if there turns out to
    // be nothing to make.
    g_windowMgr.CloseWindow(kMakeTargetProcessWnd);
    UIWindow* const window = OpenListWindow(kMakeTargetListWnd, in, kEntry);
    if (window == nullptr) return;
    std::vector<int> itemIds;
    while (in.BytesLeft() >= kEntry) {
        itemIds.push_back(in.U16());
        // Only the item id at the start of an entry is used. The skip covers the other 6 of its 8
        // bytes, so that the next read begins at the next entry.
        in.Skip(kEntry - 2);
    }
    Ask(*window, kOfferProducts, std::move(itemIds));
}

// Two bytes for the index, two for the item id and nine for `rest`. The size of `rest` must agree
// with this, or each entry after the first is read from the wrong place.
constexpr std::size_t kRepairEntry = 13;

std::vector<RepairEntry> ReadRepairEntries(ByteReader& in) {
    std::vector<RepairEntry> entries;
    while (in.BytesLeft() >= kRepairEntry) {
        // The braces matter: they guarantee that the two reads run from left to right, so the
        // index is read before the item id. Arguments in parentheses would have no fixed order.
        RepairEntry& entry = entries.emplace_back(RepairEntry{in.U16(), in.U16()});
        in.Copy(entry.rest.data(), entry.rest.size());
    }
    return entries;
}

void OnRepairList(CGameMode&, ByteReader& in) {
    UIWindow* const window = OpenListWindow(kItemRepairWnd, in, kRepairEntry);
    if (window != nullptr) Ask(*window, kOfferRepairs, ReadRepairEntries(in));
}

// The entries have the same layout as those for repairs, so both lists share the entry size and
// the reader.
void OnRefineList(CGameMode&, ByteReader& in) {
    UIWindow* const window = OpenListWindow(kWeaponRefineWnd, in, kRepairEntry);
    if (window != nullptr) Ask(*window, kOfferRefining, ReadRepairEntries(in));
}

// Handles two packets: the list of materials for arrows, and the list of dishes that the player can cook.
// Only the packet with dishes begins with a number for the kind of the list.
template <bool hasKind>
void OnMakeList(CGameMode&, ByteReader& in) {
    constexpr int kArrows = 2;
    UIWindow* const window = g_windowMgr.MakeWindow(kMakingArrowListWnd);
    if (window == nullptr) return;
    // The kind must be read in a statement of its own. As an argument beside ReadNumbers, it might
    // be read after the list has used up the packet, because C++ doesn't fix the order of
    // arguments.
    const int kind = hasKind ? in.U16() : kArrows;
    Ask(*window, kOfferGoods, kind, ReadNumbers(in));
}

// --- Results

// Calls `change` for each item that the player carries or wears, costumes included.
void EditAllItems(const std::function<void(ItemInfo&)>& change) {
    g_session.m_inventory.EditAll(change);
    g_session.m_equipment.worn.EditAll(change);
    g_session.m_equipment.costume.EditAll(change);
}

void LaunchPlayerEffect(int effect) { GetWorld()->GetPlayer()->LaunchEffect(effect); }

// A result that is neither of the two known values changes nothing and shows no text.
void OnIdentified(CGameMode&, ByteReader& in) {
    const int index = in.U16(), result = in.U8();
    if (result == kIsNotDone) Report(MsgStr(kTextItemNotIdentified), kRefusalColor);
    if (result != kIsDone) return;
    Report(MsgStr(kTextItemIdentified), kCyanColor);
    g_session.m_inventory.Edit(index, [](ItemInfo& item) { item.identified = true; });
}

void OnCardInserted(CGameMode&, ByteReader& in) {
    const int index = in.U16(), cardIndex = in.U16(), result = in.U8();
    if (result == kIsNotDone) Report(MsgStr(kTextCardNotInserted), kRefusalColor);
    if (result != kIsDone) return;
    Report(MsgStr(kTextCardInserted), kCyanColor);
    const ItemInfo* const card = g_session.m_inventory.Find(cardIndex);
    if (card == nullptr) return;
    // The id is copied first, because `card` points into the inventory and may no longer be valid
    // once the card is removed.
    const int cardId = card->GetItemId();
    RemoveFromInventory(cardIndex, 1);
    g_session.m_inventory.Edit(index, [cardId](ItemInfo& item) {
        // A 0 marks a free slot, and the first one is filled: with card 9, slots that begin 5, 0,
        // 0 become 5, 9, 0. If there is no 0, the item stays unchanged.
        const auto slot = std::ranges::find(item.cards, 0);
        if (slot != item.cards.end()) *slot = cardId;
    });
}

// The packet doesn't say which item was repaired, so the request was remembered.
void OnRepaired(CGameMode& mode, ByteReader& in) {
    in.Skip(2);
    const int result = in.U8();
    if (result == kIsNotDone) Report(MsgStr(kTextRepairFailed), kRefusalColor);
    if (result != kIsDone) return;
    Report(MsgStr(kTextItemRepaired), kCyanColor);
    // Leaves an empty record behind, so a repeated response doesn't match the same item again.
    // After a failure, the record is kept, because the function has returned by then.
    const RepairEntry repaired = std::exchange(mode.m_itemActions.repair, {});
    EditAllItems([&](ItemInfo& item) {
        // The index alone isn't enough, since another item may have taken it after the request was
        // sent.
        if (item.itemIndex == repaired.itemIndex && item.GetItemId() == repaired.itemId) item.damaged = false;
    });
}

void OnWeaponRefined(CGameMode&, ByteReader& in) {
    struct Result {
        int effect;
        TextId text;
    };
    constexpr Result kResults[] = {{kRefiningSuccessEffect, kTextRefiningDone},
                                   {kRefiningFailureEffect, kTextRefiningFailed},
                                   {kRefiningFailureEffect, kTextRefiningWithoutSuccess}};
    // The result is an index into the table: 0 is success, while 1 and 2 share the failure effect
    // but differ in text. From 3 on there is neither effect nor text.
    const std::size_t result = in.U16();
    const int index = in.U16(), level = in.U16();
    if (result < std::size(kResults)) {
        LaunchPlayerEffect(kResults[result].effect);
        Report(MsgStr(kResults[result].text), kCyanColor);
    }
    // The level in the packet is the new value and not a difference. It is applied whatever the
    // result was.
    EditAllItems([=](ItemInfo& item) {
        if (item.itemIndex == index) item.refineLevel = level;
    });
}

// Ends the waiting, so a new item can be requested. `usedUp` is deliberately not returned here:
// ConsumeUsedMaterials compares it with the removals that the server reports up to five seconds
// after `madeTime`.
void OnMade(CGameMode& mode, ByteReader& in) {
    mode.m_itemActions.making.End();
    mode.m_itemActions.madeTime = timeGetTime();
    constexpr int kEffects[] = {kRefiningSuccessEffect, kRefiningFailureEffect, kBrewingSuccessEffect,
                                kBrewingFailureEffect};
    const int result = in.U16();
    // Even results are successes and odd ones failures, in the same order as in `kEffects`.
    const bool isMade = result == 0 || result == 2;
    // A result above 3 uses the last effect, so 7 is treated like 3 and can't reach past the
    // table.
    GetWorld()->GetPlayer()->RestartEffect(kEffects[std::min(result, 3)]);
    Report(GetItemNameById(in.U16()) + MsgStr(isMade ? kTextHasBeenMade : kTextNotMade),
           isMade ? kCyanColor : kRefusalColor);
}

// Shows what a skill has found out about a monster.
void OnMonsterInfo(CGameMode&, ByteReader& in) {
    constexpr int kHiddenMonsters[] = {1285, 1286, 1287, 1829, 1830};
    MonsterInfo info;
    // The pointers stand in the order of the packet. This group is unsigned and the later one
    // signed, so the bytes ff ff give 65535 here but -1 there.
    for (int* word : {&info.job, &info.level, &info.size}) *word = in.U16();
    info.hp = in.I32();
    for (int* word : {&info.defence, &info.race, &info.magicDefence, &info.element}) *word = in.I16();
    in.Copy(info.resistances.data(), info.resistances.size());
    if (std::ranges::find(kHiddenMonsters, info.job) != std::end(kHiddenMonsters)) return;
    if (UIWindow* window = g_windowMgr.MakeWindow(kMonsterInfoWnd)) Ask(*window, kShowMonster, info);
}

// clang-format off
constexpr GamePacket kCraftingPackets[] = {
    {kTellUnidentified,   OnIdentifyList},
    {kTellIdentified,     OnIdentified},
    {kTellCardTargets,    OnCardTargets},
    {kTellCardInserted,   OnCardInserted},
    {kTellRefined,        OnWeaponRefined},
    {kTellMonster,        OnMonsterInfo},
    {kTellProducts,       OnProducts},
    {kTellMade,           OnMade},
    {kTellArrowMaterials, OnMakeList<false>},
    {kTellRepairable,     OnRepairList},
    {kTellRepaired,       OnRepaired},
    {kTellRefinable,      OnRefineList},
    {kTellDishes,         OnMakeList<true>},
};
// Messages that carry a single number go straight into a packet. The others need a function,
// because they remember something for the response or write several values.
constexpr GameMessage kCraftingMessages[] = {
    On<kModeIdentifyItem, SendU16<kAskIdentify>>,
    On<kModeListCardTargets, RequestCardTargets>,
    On<kModeInsertCard, InsertCard>,
    On<kModeMakeItem, MakeItem>,
    On<kModeMakeArrow, SendU16<kAskMakeArrow>>,
    On<kModeRepairItem, Repair>,
    On<kModeRefineItem, SendU32<kAskRefine>>,
    On<kModeCookItem, Cook>,
};
// clang-format on

}  // namespace

// The tables are ready at compile time, so they don't depend on the order in which other global
// objects are initialised.
constinit const GameHandlers kCraftingHandlers{kCraftingPackets, kCraftingMessages, {}};

// Does nothing unless a request was still waiting, so a second call can't add the materials twice.
void ReturnUsedMaterials(CGameMode& mode) {
    if (!mode.m_itemActions.making.End()) return;
    for (ItemInfo& piece : mode.m_itemActions.usedUp) {
        // Entries can be empty because fewer than three materials were added, or because the
        // server has already reported their removal.
        if (!piece.IsEmpty()) g_session.m_inventory.Add(std::exchange(piece, {}));
    }
}

// Ending the request also lets MakeItem accept the next one.
void CancelMakingAfterTimeout(CGameMode& mode) {
    if (mode.m_itemActions.making.HasTimedOut()) ReturnUsedMaterials(mode);
}
