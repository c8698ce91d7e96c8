// What the player puts on and takes off. The server may tell of a new piece before it tells of the one that
// makes room for it.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/subjects.h"
#include "gamemode/system/reports.h"
#include "platform/clock.h"
#include "render/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kAmmoLocation = 0x8000;
constexpr int kCannotWear = 372, kMayNotWear = 1953;

// ---- Requests

void SendWear(CGameMode& mode, int index, int location) {
    mode.m_itemActs.lastActTime = timeGetTime();
    PacketWriter(0xa9).U16(index).U16(location).Send();
}

ItemInfo GetWorn(int slot, bool isSecondSet) {
    return isSecondSet ? g_session.GetSecondEquipItem(slot) : g_session.GetEquipItem(slot);
}

ItemInfo GetWornAt(int location) {
    std::array<int, 3> slots;
    CSession::GetEquipSlots(location, slots);
    return GetWorn(slots[0], CSession::IsSecondEquipLocation(location));
}

void Wear(CGameMode& mode, int index, int location) {
    if (RefusesInTrade() || !MayActOnItems(mode)) return;
    if (GetWornAt(location).m_damaged) {
        g_windowMgr.AddChatLine(MsgStr(699), kRefusalColor);
        return;
    }
    constexpr int kBindsWhenWorn = 1, kAskToBind = 91;
    if (g_session.GetItemInfoByIndex(index).m_kind != kBindsWhenWorn) {
        SendWear(mode, index, location);
    } else if (UIWindow* question = g_windowMgr.MakeWindow(kYourItemWnd)) {
        mode.m_itemActs.lastActTime = timeGetTime();
        question->SendMsg(nullptr, kAskToBind, index, location);
    }
}

void WearByShortcut(CGameMode& mode, int index, int location) {
    if (MayActOnItems(mode)) SendWear(mode, index, location);
}

bool TakeOff(CGameMode& mode, int slot, bool ofSecondSet) {
    if (RefusesInTrade()) return false;
    const std::uint32_t now = timeGetTime();
    if (now - mode.m_itemActs.lastTakeOffTime < ItemActs::kPause || mode.m_playerDead) return false;
    const ItemInfo item = GetWorn(slot, ofSecondSet);
    if (item.m_itemIndex == 0 || item.m_count <= 0) return false;
    mode.m_itemActs.lastTakeOffTime = now;
    PacketWriter(0xab).U16(Word(item.m_itemIndex)).Send();
    return true;
}

void ShowEquipment(CGameMode&, bool isShown) { PacketWriter(0x2d8).U32(0).U32(isShown).Send(); }

// ---- Answers

void PutOffAt(int location) {
    if (CSession::IsSecondEquipLocation(location))
        g_session.TakeOffSecondEquip(location);
    else
        g_session.TakeOffEquip(location);
}

// What is still worn at the places of a new piece goes back into the inventory: it isn't lost under it.
void MakeRoomAt(int location) {
    std::array<int, 3> slots;
    CSession::GetEquipSlots(location, slots);
    for (const int slot : slots) {
        const ItemInfo worn = GetWorn(slot, CSession::IsSecondEquipLocation(location));
        if (worn.m_count != 0) PutOffAt(worn.m_wearState);
    }
}

void PutOn(int index, int location, int look) {
    ItemInfo item = g_session.GetItemInfoByIndex(index);
    if (item.m_itemIndex == 0) return;
    if (location == kAmmoLocation) return g_session.SetAmmoIndex(index);
    MakeRoomAt(location);
    item.m_wearState = location;
    item.m_extraWord = look;
    g_session.EquipItemFromPacket(item);
}

// The two packets count the other way round.
struct WearAnswer {
    int worn;
    int refusals[2];
    int message;
};
constexpr WearAnswer kWearAnswer{1, {0, 2}, kCannotWear};
constexpr WearAnswer kNewWearAnswer{0, {1, 1}, kMayNotWear};

template <WearAnswer answer>
void OnWorn(CGameMode& mode, ByteReader& in) {
    mode.m_itemActs.EndWearPause(timeGetTime());
    const int index = in.U16(), location = in.U16(), look = in.U16(), result = in.U8();
    if (result == answer.worn) return PutOn(index, location, look);
    if (std::ranges::find(answer.refusals, result) != std::end(answer.refusals))
        g_windowMgr.AddChatLine(MsgStr(answer.message), kRefusalColor, kEquipmentLine);
}

void PutOff(int index, int location) {
    // Another piece has taken its place already.
    if (location != 0 && GetWornAt(location).m_itemIndex == index) PutOffAt(location);
}

template <bool isNew>
void OnTakenOff(CGameMode& mode, ByteReader& in) {
    mode.m_itemActs.lastTakeOffTime = timeGetTime() - ItemActs::kPause;
    const int index = in.U16(), location = in.U16(), result = in.U8();
    const bool isDone = isNew ? result == 0 : result != 0;
    if (isDone) return PutOff(index, location);
    if (isNew && result == 1) g_windowMgr.AddChatLine(MsgStr(kMayNotWear), kRefusalColor, kEquipmentLine);
}

// ---- Damage

std::string DescribeDamage(int location, int actorId) {
    if (actorId == g_session.m_accountId) return FormatMsg(1300, GetWornAt(location).GetItemFullName());
    const std::string part = location == 2 || location == 32 ? MsgStr(1302)
                             : location == 16                ? MsgStr(1303)
                                                             : "";
    if (!g_session.IsPartyMemberId(actorId, false)) return {};
    return FormatMsg(1301, g_session.GetPartyMemberById(actorId).m_name, part);
}

void OnDamaged(CGameMode&, ByteReader& in) {
    const int location = in.U16();
    const std::string line = location == 0 ? std::string() : DescribeDamage(location, in.I32());
    if (!line.empty()) Report(line, kRefusalColor, kDamagedItemLine);
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x0aa, 9, OnWorn<kWearAnswer>},
    {0x8d0, 9, OnWorn<kNewWearAnswer>},
    {0x0ac, 7, OnTakenOff<false>},
    {0x8d1, 7, OnTakenOff<true>},
    {0x2bb, 8, OnDamaged},
};
constexpr GameMessage kMessages[] = {
    On<kModeWearItem, Wear>,
    On<kModeWearByShortcut, WearByShortcut>,
    On<kModeTakeOffItem, TakeOff>,
    On<kModeShowEquipment, ShowEquipment>,
};
// clang-format on

}  // namespace

constinit const GameSubject kWearingSubject{kPackets, kMessages, {}};
