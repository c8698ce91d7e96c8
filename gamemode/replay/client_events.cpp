// Plays the player's actions in windows from a recording, because the server's packets don't contain them.
// Recordings may come from anybody, so only windows that record such actions receive them.
#include <algorithm>

#include "core/byte_reader.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "replay/client_event.h"
#include "replay/replay_mgr.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

namespace {

// Windows that record dropped items, in addition to those with the trait `kIsRecorded` or `kRecordsTexts`.
constexpr int kDropWindows[] = {
    kItemWnd,      kEquipWnd,        kShortCutWnd,           kQuickSlotWnd,        kItemShopWnd,
    kItemShopWnd2, kMerchantItemWnd, kMerchantMirrorItemWnd, kBuyingStoreMirrorWnd};

UIWindow* FindDropWindow(int id) {
    UIWindow* const window = g_windowMgr.GetWindow(id);
    if (window == nullptr) return nullptr;
    const bool takesDrops = window->HasTrait(kIsRecorded) || window->HasTrait(kRecordsTexts) ||
                            std::ranges::find(kDropWindows, id) != std::end(kDropWindows);
    return takesDrops ? window : nullptr;
}

void PressButton(CGameMode&, ByteReader& in) {
    int windowId = in.I32();
    const int a = in.I32(), b = in.I32(), c = in.I32(), d = in.I32();
    // The recorded packets already show the new shop, so pressing OK must not request it again. In the window
    // for a buying store, OK does nothing. In the window for a shop, OK only closes the window.
    if (windowId == kBuyingStoreMakeWnd && a == kIdOk) return;
    const int id = windowId == kMerchantShopMakeWnd && a == kIdOk ? static_cast<int>(kIdCancel) : a;
    const UIWindowRow* const row = g_windowMgr.FindRow(windowId);
    if (row == nullptr) return;
    if (row->RecordsButtons()) {
        if (UIWindow* window = g_windowMgr.GetWindow(windowId))
            window->OnCommand({.id = id, .value = b, .recorded = {c, d}});
    } else if (id == kIdClose && windowId == kIllustWnd) {
        // The game mode opens this window again as long as there is a picture. So this removes the picture.
        Ask(kModeShowIllustration, "", PictureLayout::None);
    } else if (id == kIdClose && row->owner != kItemStoreWnd) {
        // The viewer's settings decide which small windows of the storage are open, so those are left alone.
        g_windowMgr.RepeatClosing(windowId, b);
    }
}

// If the player is asked for a number, the drag continues until the number is entered.
void ReplayDrop(CGameMode&, ByteReader& in) {
    constexpr int kNoWindow = -1;
    const int windowId = in.I32(), x = in.I32(), y = in.I32();
    g_drag = ReadDragRecord(in);
    if (!in.Ok()) return ClearDrag();
    // A skill was dragged off its bar.
    if (windowId == kNoWindow && g_drag.isEntry) {
        const int bar = g_drag.source == kDragShortcut ? kShortCutWnd : kQuickSlotWnd;
        if (UIWindow* window = g_windowMgr.GetWindow(bar)) window->DragAndDrop(kNoWindow, kNoWindow, g_drag);
    } else if (UIWindow* window = FindDropWindow(windowId)) {
        window->DragAndDrop(x, y, g_drag);
    }
    const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
    if (question == nullptr || !question->IsShown()) Ask(kModeEndDrag);
}

void RestoreTexts(CGameMode&, ByteReader& in) {
    UIWindow* const window = g_windowMgr.GetWindow(in.I32());
    in.Skip(4);
    if (window != nullptr && window->HasTrait(kRecordsTexts)) window->RestoreEditTexts(in);
}

void ReplayOffer(CGameMode& mode, ByteReader& in) {
    mode.m_trade.pendingOffers.push_back({TradeState::Offer::kAnyItem, in.I32()});
}

void ReplayChatRoom(CGameMode& mode, ByteReader& in) {
    const std::uint32_t titleSize = in.U32();
    in.Skip(4);  // The length of the password, which isn't recorded.
    ChatRoomInfo room;
    room.type = static_cast<ChatRoomInfo::Type>(in.I32());
    room.memberCount = in.I32();
    room.memberLimit = in.I32();
    room.roomId = in.I32();
    room.title = in.FixedText(titleSize);
    if (!in.Ok()) return;
    mode.m_chatRooms.wanted = room;
    ChatRoomInfo& own = g_session.m_chat.room.info;
    const bool wasThereBefore = g_windowMgr.GetWindow(kChatRoomWnd) != nullptr;
    if (wasThereBefore && own.title.empty()) own = room;
    // A chat room window that was restored from the recording may not know the id of its room.
    if (wasThereBefore && own.roomId == -1) own.roomId = room.roomId;
}

// Repeats only the requests whose results aren't in the recorded packets.
void ReplayRequest(CGameMode&, ByteReader& in) {
    const int request = in.I32(), first = in.I32(), second = in.I32(), third = in.I32();
    if (!in.Ok()) return;
    if (request == kModeSkillOnActor.number && first == kTargetTaming) {
        Ask(kModeSkillOnActor, kTargetTaming, second, third, false);
        Ask(kModeEndTargeting);
    } else if (request == kModePetMenu.number && first == kPetIntoEgg) {
        Ask(kModePetMenu, kPetIntoEgg);
    } else if (request == kModeAskExchange.number) {
        Ask(kModeAskExchange, first);
    } else if (request == kModeAttachToMail.number) {
        Ask(kModeAttachToMail, first, second);
    } else if (request == kModeTakeMailItems.number) {
        Ask(kModeTakeMailItems, first);
    }
}

void ReplaySentWhisper(CGameMode&, ByteReader& in) {
    SentWhisper whisper;
    whisper.target = in.FixedText(kNameBytes);
    whisper.isGreeting = in.U8() != 0;
    whisper.text = in.FixedText(220);
    g_session.m_chat.whispers.Add(whisper);
}

void ReplayShopTitle(CGameMode&, ByteReader& in) {
    const int windowId = in.I32();
    in.Skip(4);
    if (windowId == kMerchantShopMakeWnd || windowId == kBuyingStoreMakeWnd)
        g_session.m_ownShop.title = in.FixedText(100);
}

struct Event {
    ClientEvent::Kind kind;
    void (*play)(CGameMode&, ByteReader& in);
};

constexpr Event kEvents[] = {
    {ClientEvent::kButton, PressButton},        {ClientEvent::kDrop, ReplayDrop},
    {ClientEvent::kTextBoxTexts, RestoreTexts}, {ClientEvent::kOffer, ReplayOffer},
    {ClientEvent::kChatRoom, ReplayChatRoom},   {ClientEvent::kRequest, ReplayRequest},
    {ClientEvent::kWhisper, ReplaySentWhisper}, {ClientEvent::kShopTitle, ReplayShopTitle},
};

// Client events are only valid in recordings, so those from a server are ignored.
void OnClientEvent(CGameMode& mode, ByteReader& in) {
    if (!GetReplayMgr().IsInPlayback()) return;
    in.Seek(2);  // The kind of the event is where other packets have their length.
    const auto* event = std::ranges::find(kEvents, in.U16(), &Event::kind);
    in.Skip(2);
    if (event != std::end(kEvents)) event->play(mode, in);
}

constexpr GamePacket kClientEventsPackets[] = {{ClientEvent::kPacketId, OnClientEvent}};

}  // namespace

constinit const GameHandlers kClientEventsHandlers{kClientEventsPackets, {}, {}};
