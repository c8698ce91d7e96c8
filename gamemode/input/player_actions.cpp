// Sends packets for the actions of the player's character: walking, turning, attacking, emotions and others.
#include "gamemode/input/player_actions.h"

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/actor_marks.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/mouse_pointer.h"
#include "world/space/packed_cells.h"

namespace {

constexpr std::uint32_t kEmotionPause = 2500, kPickupPause = 2000;  // In milliseconds.

// A walk has no direction of its own to tell, so the third value that is packed with the cell is
// 0.
void SendWalk(CGameMode&, int x, int y) {
    const PackedCellDir packed = PackCellDir(x, y, 0);
    PacketWriter(kAskWalk).Bytes(packed).Send();
}

void RequestTurn(CGameMode&, int body, int head) { PacketWriter(kAskTurn).U16(head).U8(body).Send(); }

// Both kinds of attack are refused here while the player is transformed, so no packet leaves for
// them. Other actions, such as sitting down, skip that test and go straight to the server.
void SendAction(CGameMode&, PlayerAction act, int target) {
    const bool isAttack = act == kAttackOnce || act == kAttackOn;
    if (isAttack && GetWorld()->GetPlayer()->m_transformed) {
        GetWorld()->GetPlayer()->EndAction();  // Otherwise the character would keep trying to attack.
        Report(MsgStr(kTextCannotAttackRiding), kRefusalColor);
    } else {
        PacketWriter(kAskAct).U32(target).U8(act).Send();
    }
}

// Asks the server for an item on the ground. The server may refuse, because the item belongs to others or is
// too heavy. So the player can ask again after a pause.
void PickUp(CGameMode& mode, int item) {
    auto& requests = mode.m_actions.pickupRequests;
    const std::uint32_t now = timeGetTime();
    // Requests are forgotten after the pause, which also keeps the map small. The unsigned
    // difference stays right when the clock wraps around to 0.
    std::erase_if(requests, [now](const auto& request) { return now - request.second >= kPickupPause; });
    // `try_emplace` leaves an existing entry and its time alone, so impatient clicks don't prolong
    // the pause. After a request at 10000, a click at 11500 finds the entry and sends nothing. At
    // 12000 the entry is erased above, and the click sends a new request.
    if (requests.try_emplace(item, now).second) PacketWriter(kAskPickUp).U32(item).Send();
}

void RequestRestart(CGameMode& mode, RestartChoice place) {
    // A recording has no server to answer a restart, so the player is led out of the replay
    // instead.
    if (GetReplayMgr().IsInPlayback()) return Ask(kModeLeaveReplay);
    if (place == kRestartAtCharacters) return RequestCharacterSelection(mode);
    PacketWriter(kAskRestart).U8(place).Send();
}

void RaiseStat(CGameMode& mode, int status, int amount) {
    // `Begin` must come before the packet, so that a second click finds the request waiting and is
    // dropped.
    if (mode.m_playerDead || mode.m_actions.statRaise.IsWaiting()) return;
    mode.m_actions.statRaise.Begin();
    PacketWriter(kAskRaiseStat).U16(status).U8(amount).Send();
}

void SendEmotion(CGameMode& mode, int number) {
    PlayerActions& acts = mode.m_actions;
    const std::uint32_t now = timeGetTime();
    // A time of 0 means that no emotion was sent yet. Without that test, the first one could be
    // refused while the clock is still below 2500. The pause itself is inclusive: 2500 ms after
    // the last emotion is too soon, 2501 ms is not.
    const bool isTooSoon = acts.lastEmotionTime != 0 && now - acts.lastEmotionTime <= kEmotionPause;
    // Besides the pause, the previous emotion must have ended. `EndEmotion` reports that, so a
    // long emotion blocks the next one for longer than the pause.
    if (number < 0 || number > kLastEmotion || acts.emotion.IsWaiting() || isTooSoon) return;
    acts.lastEmotionTime = now;
    acts.emotion.Begin();
    PacketWriter(kAskEmotion).U8(number).Send();
}

void EndEmotion(CGameMode& mode) { mode.m_actions.emotion.End(); }

void RequestUserCount(CGameMode&) {
    if (g_serviceType != kChineseService && g_serviceType != kService8 && g_serviceType != kService9)
        PacketWriter(kAskUserCount).Send();
}

void WarpTo(CGameMode&, const std::string& map, int skill) {
    // The name of the map fills a field of fixed width, 16 bytes, whatever its length.
    PacketWriter(kAskWarp).U16(skill).FixedText(map, 16).Send();
}

void ShowPointer(CGameMode& mode, int x, int z, bool isRed) {
    if (mode.m_mousePointer != nullptr)
        mode.m_mousePointer->Show({static_cast<float>(x), static_cast<float>(z)}, isRed);
}

void HidePointer(CGameMode& mode, int ticks) {
    if (mode.m_mousePointer != nullptr) mode.m_mousePointer->HideAfter(ticks);
}

// clang-format off
constexpr GameMessage kPlayerActionsMessages[] = {
    On<kModeWalk, SendWalk>,
    On<kModeTurn, RequestTurn>,
    On<kModeAction, SendAction>,
    On<kModeStopAttack, SendEmptyPacket<kAskStopAttack>>,
    On<kModePickUp, PickUp>,
    On<kModeRestart, RequestRestart>,
    On<kModeRaiseStatus, RaiseStat>,
    On<kModeEmotion, SendEmotion>,
    On<kModeEmotionEnded, EndEmotion>,
    On<kModeCountUsers, RequestUserCount>,
    On<kModeWarpTo, WarpTo>,
    On<kModeMemorizePosition, SendEmptyPacket<kAskMemo>>,
    On<kModeShowCursorTarget, ShowPointer>,
    On<kModeHideCursorTarget, HidePointer>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kPlayerActionsHandlers{{}, kPlayerActionsMessages, {}};

void SendStatRaises(CGameMode& mode) {
    if (mode.m_playerDead) return;
    auto& pending = mode.m_actions.pendingStatRaise;
    // Each stat is raised by at most one point per call, and the rest waits for later calls. With
    // pending counts of 2, 0 and 1, the first call sends raises for stats 0 and 2, and the second
    // call sends one more for stat 0. Counts survive the player's death, since the function
    // returns before it touches them.
    for (std::uint32_t stat = 0; stat < pending.size(); ++stat) {
        if (pending[stat] == 0) continue;
        --pending[stat];
        PacketWriter(kAskRaiseStat).U16(kValueFirstStat + stat).U8(1).Send();
    }
}
