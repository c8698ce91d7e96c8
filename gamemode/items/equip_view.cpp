// Another player's equipment, which the player asked to see.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "session/character/player_state.h"
#include "session/items/equipment.h"
#include "session/session.h"
#include "ui/window_mgr.h"

namespace {

// The older packet doesn't contain the robe.
template <bool hasRobe>
void OnEquipment(CGameMode&, ByteReader& in) {
    ViewedPlayer& player = g_session.m_viewedPlayer;
    player.name = in.FixedText(kNameBytes);
    player.job = in.I16();
    player.head = in.I16();
    for (int& accessory : player.accessories) accessory = in.I16();
    // The robe lies in the middle of the packet, so `hasRobe` also decides where the palettes, the
    // sex and the items begin.
    player.robe = hasRobe ? in.I16() : 0;
    player.headPalette = in.I16();
    player.bodyPalette = in.I16();
    player.sex = in.U8() != 0 ? 1 : 0;

    EquipmentSet &usual = g_session.m_equipment.viewed, &costume = g_session.m_equipment.viewedCostume;
    // Both sets must be emptied first, or slots that this player leaves free would still show the
    // items of the player viewed before.
    usual.Clear();
    costume.Clear();
    for (const ItemInfo& item : ReadItems(in, kFullEquipFormat)) {
        // An item with a wear state of 0 isn't worn anywhere and is left out. The location decides
        // which of the two sets gets the others.
        if (item.wearState != 0) (IsCostumeLocation(item.wearState) ? costume : usual).Wear(item);
    }
    if (!g_windowMgr.CloseWindow(kOtherEquipWnd)) g_windowMgr.MakeWindow(kOtherEquipWnd);
}

constexpr GamePacket kEquipViewPackets[] = {{kTellEquipmentOfOtherV2, OnEquipment<true>},
                                            {kTellEquipmentOfOtherV1, OnEquipment<false>}};

}  // namespace

constinit const GameHandlers kEquipViewHandlers{kEquipViewPackets, {}, {}};
