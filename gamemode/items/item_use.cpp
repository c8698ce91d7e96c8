// Items that the player uses by a double click, such as potions and scrolls.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/items/item_use_effects.h"
#include "gamemode/trade/trade_offer.h"
#include "render/texts/msg_strings.h"
#include "session/companions/companions.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/actor_states.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// These items take the player to another place. A sitting player can't use them.
constexpr int kNotWhileSitting[] = {601, 602, 605, 606, 611};

// Index 0 stands for no item. A use or a drop that still waits for its answer blocks the next use,
// and `Drop` makes the same two checks, so the two requests can't overlap while one is waiting.
bool CanUseItem(const CGameMode& mode, int index) {
    const CPlayer& player = *GetWorld()->GetPlayer();
    const BodyState bodyState = player.GetCurrentBodyState();
    const bool isStoneOrAsleep = bodyState == kBodyStone || bodyState == kBodyAsleep;
    const bool isHidden = (player.m_option & kOptionHidden) != 0;
    return index != 0 && !mode.m_playerDead && !isStoneOrAsleep && !isHidden &&
           !mode.m_actions.itemUse.IsWaiting() && !mode.m_actions.drop.IsWaiting();
}

// The trade is checked first because it explains itself in the chat, while a refusal by
// `CanUseItem` is silent.
void UseItem(CGameMode& mode, int index) {
    if (RejectWhileTrading() || !CanUseItem(mode, index)) return;
    const ItemInfo* const item = g_session.m_inventory.Find(index);
    if (GetWorld()->GetPlayer()->m_state == kStateSit && item != nullptr &&
        std::ranges::find(kNotWhileSitting, item->GetItemId()) != std::end(kNotWhileSitting)) {
        Report(MsgStr(kTextNotWhileSitting), kRefusalColor);
        return;
    }
    // From here on `CanUseItem` refuses further double clicks while the request is waiting.
    mode.m_actions.itemUse.Begin();
    PacketWriter(kAskUseItem).U16(index).U32(g_session.m_accountId).Send();
}

// Call this with the number of pieces that are left according to the server.
void SetRemainingCount(int index, int left) {
    // If the player offers more pieces in a trade than are left, the offer is taken back.
    if (left < CountOffered(index)) TakeBackOffer(index);
    // The server's number includes the pieces on offer, but the inventory's doesn't. With 7 in the
    // inventory, 3 on offer and 9 left, 7 + 3 - 9 = 1 piece is removed. The count is read after
    // the offer may have been taken back, because that changes both numbers.
    int removed = g_session.m_inventory.CountOf(index);
    AddSaturated(removed, std::int64_t{CountOffered(index)} - left);
    RemoveFromInventory(index, removed);
}

void OnItemUsed(CGameMode& mode, ByteReader& in) {
    // Ends the wait even if the use failed, so that the player can try again.
    mode.m_actions.itemUse.End();
    const int index = in.U16(), left = in.I16();
    if (in.U8() == 0) return;
    const ItemInfo* const item = g_session.m_inventory.Find(index);
    // Must be found out before `SetRemainingCount`, which may remove the last piece and with it
    // the item that the pointer refers to.
    const bool isPotion = item != nullptr && item->IsPotion();
    SetRemainingCount(index, left);
    if (isPotion) GetWorld()->GetPlayer()->LaunchEffect(kHealCylinderEffect);
}

// This packet can be about any actor. The index and the number left concern the inventory of the
// one who used the item, so they are applied only if that is the player. The effect is played for
// others too.
void OnItemUsedByActor(CGameMode& mode, ByteReader& in) {
    const int index = in.U16(), itemId = in.U16(), actorId = in.I32(), left = in.U16();
    const bool isDone = in.U8() != 0, isPlayer = IsMe(actorId);
    if (isPlayer) mode.m_actions.itemUse.End();
    if (!isDone) return;
    if (isPlayer) SetRemainingCount(index, left);
    PlayItemUseEffect(itemId, actorId);
}

constexpr GamePacket kItemUsePackets[] = {{kTellItemUsedV1, OnItemUsed},
                                          {kTellItemUsedV2, OnItemUsedByActor}};
constexpr GameMessage kItemUseMessages[] = {On<kModeUseItem, UseItem>};

}  // namespace

constinit const GameHandlers kItemUseHandlers{kItemUsePackets, kItemUseMessages, {}};
