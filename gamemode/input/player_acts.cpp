// Walks, turns, blows, emotions: what the player's character, the world's objects and the windows ask for, as
// packets to the server.
#include "gamemode/input/player_acts.h"

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "render/msg_strings.h"
#include "replay/replay_mgr.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/mouse_pointer.h"
#include "world/objects/player.h"
#include "world/space/packed_cells.h"

namespace {

// The last valid number, so 87 itself is still accepted.
constexpr int kLastEmotion = 87;
constexpr std::uint32_t kEmotionPause = 2500, kPickupPause = 2000;  // milliseconds

// Handlers share one signature: they take their values from the untyped `args` and return a result
// to whoever sent the message. Here `p1` and `p2` are the x and y of the cell, and the packed
// direction is 0.
std::intptr_t Walk(CGameMode&, const MessageArgs& args) {
    const PackedCellDir packed = PackCellDir(static_cast<int>(args.p1), static_cast<int>(args.p2), 0);
    PacketWriter(0x35f).Bytes(packed).Send();
    return 0;
}

std::intptr_t Turn(CGameMode&, const MessageArgs& args) {
    // The packet has the reverse order of the message: `p2` goes first with 16 bits, then `p1`
    // with 8.
    PacketWriter(0x361).U16(Word(args.p2)).U8(Word(args.p1)).Send();
    return 0;
}

std::intptr_t Act(CGameMode&, const MessageArgs& args) {
    enum Kind { kAttackOnce = 0, kKeepAttacking = 7 };
    // Both the single blow and the lasting attack are caught here. Other kinds pass through
    // unchanged, even while the player is transformed.
    const bool isAttack = args.p1 == kAttackOnce || args.p1 == kKeepAttacking;
    if (isAttack && GetWorld()->GetPlayer()->m_transformed) {
        g_windowMgr.AddChatLine(MsgStr(1885), 0x0000ff);
    } else {
        PacketWriter(0x437).U32(Word(args.p2)).U8(Word(args.p1)).Send();
    }
    return 0;
}

// Stores the value of the message. Zero ends the following, and then the hovered target and the
// repeated attack must go too, or they would outlive it.
std::intptr_t FollowAttack(CGameMode& mode, const MessageArgs& args) {
    mode.m_attackFollow = static_cast<int>(args.p1);
    if (args.p1 == 0) {
        mode.m_input.hovered = {};
        mode.m_input.attackRepeat = false;
    }
    return 0;
}

// The item may stay where it lies: others own it, or it is too heavy. So the player may ask again.
std::intptr_t PickUp(CGameMode& mode, const MessageArgs& args) {
    auto& requests = mode.m_acts.pickupRequests;
    const std::uint32_t now = timeGetTime();
    // Unsigned subtraction keeps the age right across a wrap of the clock. For a request at
    // 4294966796 and a clock that now shows 500, the age is 1000 ms, so the request stays.
    std::erase_if(requests, [now](const auto& request) { return now - request.second >= kPickupPause; });
    // The packet is sent only if the item had no entry. A refused insertion keeps the old time, so
    // the pause runs from the last request that was really sent, not from the last click.
    if (requests.try_emplace(static_cast<int>(args.p1), now).second)
        PacketWriter(0x362).U32(Word(args.p1)).Send();
    return 0;
}

std::intptr_t Restart(CGameMode& mode, const MessageArgs& args) {
    // During a replay the message is turned into another one, and its result is handed back to the
    // sender.
    if (GetReplayMgr().IsPlaying()) return mode.SendMsg(kModeLeaveReplay);
    PacketWriter(0xb2).U8(Word(args.p1)).Send();
    return 0;
}

std::intptr_t RaiseStatus(CGameMode& mode, const MessageArgs& args) {
    // One raise at a time: the flag is set before the packet goes out, and further raises are
    // dropped, not queued, until it is cleared. The dead can't raise anything.
    if (mode.m_playerDead || mode.m_acts.statusReqPending) return 0;
    mode.m_acts.statusReqPending = true;
    PacketWriter(0xbb).U16(Word(args.p1)).U8(Word(args.p2)).Send();
    return 0;
}

std::intptr_t ShowEmotion(CGameMode& mode, const MessageArgs& args) {
    PlayerActs& acts = mode.m_acts;
    const std::uint32_t now = timeGetTime();
    // `lastEmotionTime` starts a chain of pauses only once it is set. With a last time of 10000,
    // an emotion at 12500 is still refused and one at 12501 is sent.
    const bool isTooSoon = acts.lastEmotionTime != 0 && now - acts.lastEmotionTime <= kEmotionPause;
    // The tests come before any change of state, so a refused emotion neither restarts the pause
    // nor leaves `emotionPending` set.
    if (args.p1 < 0 || args.p1 > kLastEmotion || acts.emotionPending || isTooSoon) return 0;
    acts.lastEmotionTime = now;
    acts.emotionPending = true;
    PacketWriter(0xbf).U8(Word(args.p1)).Send();
    return 0;
}

// Releases the block that `ShowEmotion` set. The time is kept, so the pause still applies after a
// short emotion.
std::intptr_t EndEmotion(CGameMode& mode, const MessageArgs&) {
    mode.m_acts.emotionPending = false;
    return 0;
}

std::intptr_t CountUsers(CGameMode&, const MessageArgs&) {
    if (g_serviceType != 3 && g_serviceType != 8 && g_serviceType != 9) PacketWriter(0xc1).Send();
    return 0;
}

std::intptr_t WarpTo(CGameMode&, const MessageArgs& args) {
    // Number and text swap places: the skill from `p2` leads, and the map's name follows in a
    // field of 16 bytes.
    PacketWriter(0x11b).U16(Word(args.p2)).FixedText(args.Text(), 16).Send();
    return 0;
}

std::intptr_t ShowPointer(CGameMode& mode, const MessageArgs& args) {
    // The array lives only until this function returns, so the address in the message is valid
    // just during `SendMsg`.
    const float place[2] = {static_cast<float>(args.p1), static_cast<float>(args.p2)};
    if (mode.m_mousePointer != nullptr)
        mode.m_mousePointer->SendMsg(nullptr, kPointerShow, PtrArg(place), args.p3);
    return 0;
}

std::intptr_t HidePointer(CGameMode& mode, const MessageArgs& args) {
    if (mode.m_mousePointer != nullptr) mode.m_mousePointer->SendMsg(nullptr, kPointerHide, args.p1);
    return 0;
}

// clang-format off
constexpr GameMessage kMessages[] = {
    {kModeWalk, Walk},
    {kModeTurn, Turn},
    {kModeAction, Act},
    {kModeAttackFollow, FollowAttack},
    {kModeStopAttack, SendBare<0x118>},
    {kModePickUp, PickUp},
    {kModeRestart, Restart},
    {kModeRequestStatus, nullptr},
    {kModeRaiseStatus, RaiseStatus},
    {kModeEmotion, ShowEmotion},
    {kModeEmotionEnded, EndEmotion},
    {kModeCountUsers, CountUsers},
    {kModeWarpTo, WarpTo},
    {kModeMemo, SendBare<0x11d>},
    {kModeCursorTarget, ShowPointer},
    {kModeCursorState, HidePointer},
};
// clang-format on

}  // namespace

constinit const GameSubject kPlayerActsSubject{{}, kMessages, {}};

void SendStatRaises(CGameMode& mode) {
    // The index is added to this: the first of the six stats goes out as 13 and the last as 18.
    constexpr std::uint32_t kFirstStat = 13;  // as the server counts
    if (mode.m_playerDead) return;
    auto& pending = mode.m_acts.pendingStatRaise;
    // One point per stat and call. A count of 3 therefore takes three calls, while different stats
    // can go out in the same call. A count is lowered as its packet is sent, not when an answer
    // arrives.
    for (std::uint32_t stat = 0; stat < pending.size(); ++stat) {
        if (pending[stat] == 0) continue;
        --pending[stat];
        PacketWriter(0xbb).U16(kFirstStat + stat).U8(1).Send();
    }
}
