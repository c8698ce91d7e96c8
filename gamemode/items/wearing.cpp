// Putting on and taking off equipment. The server may report the new piece before it reports that the old one
// was taken off.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/requests.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr TextColor kPutOnColor = Rgb(0, 255, 0xc8);

// --- Requests

void SendWearRequest(CGameMode& mode, int index, int location) {
    // Notes the time of the request. `OnWorn` allows the next action as soon as the answer is
    // there.
    mode.m_itemActions.lastActTime = timeGetTime();
    PacketWriter(kAskWear).U16(index).U16(location).Send();
}

// Looks only at the first slot of the location, so the location must have at least one slot.
ItemInfo GetItemWornAt(int location) {
    return GetWornItem(GetEquipSlots(location)[0], IsCostumeLocation(location));
}

// Returns true if the request must not be sent. The damage check is about the piece that is worn
// there now, not about the new one: a damaged piece can't be replaced.
bool RejectWearing(const CGameMode& mode, int location) {
    if (RejectWhileTrading() || !CanActOnItems(mode)) return true;
    if (!GetItemWornAt(location).damaged) return false;
    Report(MsgStr(kTextCannotChangeDamaged), kRefusalColor);
    return true;
}

void Wear(CGameMode& mode, int index, int location) {
    if (RejectWearing(mode, location)) return;
    const ItemInfo* const item = g_session.m_inventory.Find(index);
    // An item that isn't in the inventory list is still requested, and the server decides. For an
    // item that would be bound by wearing it, the player is asked first, and nothing is sent until
    // the answer arrives through `WearAndBind`.
    if (item == nullptr || item->binding != kBindsWhenWorn)
        SendWearRequest(mode, index, location);
    else if (UIWindow* question = g_windowMgr.MakeWindow(kYourItemWnd))
        Ask(*question, kConfirmBinding, index, location);
}

// Call this when the player has agreed that the item will be bound to their character.
void WearAndBind(CGameMode& mode, int index, int location) {
    // Checks everything again, because a trade may have begun or the worn piece may have been
    // damaged while the question was open.
    if (!RejectWearing(mode, location)) SendWearRequest(mode, index, location);
}

void WearByShortcut(CGameMode& mode, int index, int location) {
    if (CanActOnItems(mode)) SendWearRequest(mode, index, location);
}

// Returns true only if a request was sent.
bool TakeOff(CGameMode& mode, int slot, bool isCostume) {
    if (RejectWhileTrading()) return false;
    const std::uint32_t now = timeGetTime();
    // The unsigned subtraction stays right when the clock wraps around: from 0xfffffff0 to 0x10 it
    // gives 32 milliseconds.
    if (now - mode.m_itemActions.lastTakeOffTime < ItemActions::kPause || mode.m_playerDead) return false;
    const ItemInfo item = GetWornItem(slot, isCostume);
    if (item.IsEmpty() || item.count <= 0) return false;
    // Stored only after all checks have passed, so a rejected attempt doesn't start a new pause.
    mode.m_itemActions.lastTakeOffTime = now;
    PacketWriter(kAskTakeOff).U16(item.itemIndex).Send();
    return true;
}

void RequestEquipmentVisibility(CGameMode&, bool isShown) {
    PacketWriter(kAskShowEquipment).U32(0).U32(isShown).Send();
}

// --- Responses

void AddEquipmentLine(const ItemInfo& item, TextId text, TextColor color) {
    GetChat().AddLine(item.GetItemFullName() + MsgStr(text), color, kEquipmentLine);
}

// Puts the item that is worn at this location back into the inventory.
void TakeOffItemAt(int location) {
    // Ammunition stays in the inventory while it is in use, and only its index is remembered. So
    // there is nothing to put back.
    if (location == kAmmoLocation) {
        g_session.m_equipment.ammoIndex = 0;
        return;
    }
    // A copy, because it is still needed for the inventory while the equipment slot is emptied.
    ItemInfo item = GetItemWornAt(location);
    if (item.count == 0) return;
    AddEquipmentLine(item, kTextTakenOff, kRefusalColor);
    item.wearState = 0;
    g_session.m_inventory.Add(item);
    g_session.m_equipment.GetSetFor(location).TakeOff(location);
}

// Takes off all items that the new one replaces, so that they aren't lost.
void TakeOffReplacedItems(int location) {
    // Each piece is taken off at its own `wearState` and not at the new location, because it may
    // cover more than the new one does, such as a two-handed weapon that makes way for a
    // one-handed one.
    for (const int slot : GetEquipSlots(location)) {
        const ItemInfo worn = GetWornItem(slot, IsCostumeLocation(location));
        if (worn.count != 0) TakeOffItemAt(worn.wearState);
    }
}

void PutOn(int index, int location, int look) {
    const ItemInfo* const held = g_session.m_inventory.Find(index);
    if (held == nullptr) return;
    if (location == kAmmoLocation) {
        g_session.m_equipment.ammoIndex = index;
        return;
    }
    // Copies the item before the replaced pieces go back into the inventory. Adding them changes
    // the list, so `held` may no longer be valid afterwards.
    ItemInfo item = *held;
    TakeOffReplacedItems(location);
    item.wearState = location;
    item.extraWord = look;
    AddEquipmentLine(item, kTextPutOn, kPutOnColor);
    // Wearing has bound the item. With the new value, `Wear` doesn't ask about it again after it
    // was taken off.
    if (item.binding == kBindsWhenWorn) item.binding = kBoundItem;
    g_session.m_equipment.GetSetFor(location).Wear(item);
    // Only one piece leaves the inventory, and only after the equipment holds its copy.
    RemoveFromInventory(index, 1);
}

// In the older packet, the result 1 means success, in the newer one 0.
struct WearResultCodes {
    int worn;
    int refusals[2];
    TextId refusal;
};
constexpr WearResultCodes kOldWearResults{1, {0, 2}, kTextCannotWear};
// There is just one refusal code here, so it fills both places. A result of 1 therefore means worn
// in the old packet and refused in this one.
constexpr WearResultCodes kNewWearResults{0, {1, 1}, kTextMayNotWear};

// Results that are neither success nor a listed refusal change nothing and show no message.
template <WearResultCodes answer>
void OnWorn(CGameMode& mode, ByteReader& in) {
    // Comes before the result is checked, so that the player can act again after a refusal too.
    mode.m_itemActions.AllowNextAction(timeGetTime());
    const int index = in.U16(), location = in.U16(), look = in.U16(), result = in.U8();
    if (result == answer.worn) return PutOn(index, location, look);
    if (std::ranges::find(answer.refusals, result) != std::end(answer.refusals))
        Report(MsgStr(answer.refusal), kRefusalColor, kEquipmentLine);
}

// Suppose the item with index 5 was worn and 9 has replaced it. `PutOn` has already put 5 back, so
// a late report about 5 finds 9 here and must leave it alone. Location 0 is sorted out before any
// slot is looked up.
void TakeOffWornItem(int index, int location) {
    // If another piece is worn there by now, the old one has already been taken off.
    if (location != 0 && GetItemWornAt(location).itemIndex == index) TakeOffItemAt(location);
}

template <bool isNew>
void OnTakenOff(CGameMode& mode, ByteReader& in) {
    // Moves the last time back by a full pause, so that `TakeOff` accepts the next request at once
    // instead of waiting for the rest of the pause.
    mode.m_itemActions.lastTakeOffTime = timeGetTime() - ItemActions::kPause;
    const int index = in.U16(), location = in.U16(), result = in.U8();
    // The two packets use opposite codes: a result of 1 means done in the old one and refused in
    // the new one.
    const bool isDone = isNew ? result == 0 : result != 0;
    if (isDone) return TakeOffWornItem(index, location);
    if (isNew && result == 1) Report(MsgStr(kTextMayNotWear), kRefusalColor, kEquipmentLine);
}

// --- Damage

std::string DescribeDamage(int location, int actorId) {
    // For the player's own gear, the item can be named, because it is in the equipment slots. For
    // others, only the part of the body is known from the location.
    if (IsMe(actorId)) return FormatMsg(kTextOwnGearDamaged, GetItemWornAt(location).GetItemFullName());
    const std::string part = location == kRightHandLocation || location == kLeftHandLocation
                                 ? MsgStr(kTextWeaponPart)
                             : location == kBodyLocation ? MsgStr(kTextArmourPart)
                                                         : "";
    // Gives an empty text for actors outside the party, and `OnDamaged` then shows nothing.
    const PartyMemberInfo* member = g_session.m_party.members.Find(actorId);
    return member == nullptr ? std::string() : FormatMsg(kTextMembersGearDamaged, member->name, part);
}

void OnDamaged(CGameMode&, ByteReader& in) {
    const int location = in.U16();
    // With location 0, the actor id isn't even read, and no line appears.
    const std::string line = location == 0 ? std::string() : DescribeDamage(location, in.I32());
    if (!line.empty()) Report(line, kRefusalColor, kDamagedItemLine);
}

// clang-format off
constexpr GamePacket kWearingPackets[] = {
    {kTellWornV1,      OnWorn<kOldWearResults>},
    {kTellWornV2,      OnWorn<kNewWearResults>},
    {kTellTakenOffV1,  OnTakenOff<false>},
    {kTellTakenOffV2,  OnTakenOff<true>},
    {kTellItemDamaged, OnDamaged},
};
constexpr GameMessage kWearingMessages[] = {
    On<kModeWearItem, Wear>,
    On<kModeBindAndWearItem, WearAndBind>,
    On<kModeWearByShortcut, WearByShortcut>,
    On<kModeTakeOffItem, TakeOff>,
    On<kModeShowEquipment, RequestEquipmentVisibility>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kWearingHandlers{kWearingPackets, kWearingMessages, {}};
