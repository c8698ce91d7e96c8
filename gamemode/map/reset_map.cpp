// Resets the game when the player arrives on a new map, or at another place of the same map.
#include <utility>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/map/map_entry.h"
#include "gamemode/replay/replay.h"
#include "gamemode/trade/trade_offer.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/map/map_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/drag_record.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/shortcut_settings.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/map/world.h"
#include "world/objects/mouse_pointer.h"
#include "world/paths/path_finder.h"
#include "world/view/view.h"

namespace {

// The server has opened these windows, and they stay open when the map changes.
void ReopenServerWindows() {
    const UIFocus::ServerActionScope byServer;
    if (g_session.m_memorialDungeon.isShown) g_windowMgr.MakeWindow(kMemorialDunWnd);
    for (const int id : {kSeekPartyWnd, kSearchStoreInfoWnd}) {
        if (g_windowMgr.WasOpen(id)) g_windowMgr.MakeWindow(id);
    }
}

void OpenInitialWindows() {
    g_windowMgr.RemoveAllWindowsExceptChat();
    g_windowMgr.SetWallPaper(nullptr);
    g_windowMgr.MakeWindow(kBasicInfoWnd);
    g_windowMgr.MakeWindow(kMinimapZoomWnd);
    g_windowMgr.SetWindowShow(kShortCutWnd, g_session.m_options.showsShortcutBars);
    GetChat().Open();
    ReopenServerWindows();
    GetChat().TakeFocus();
}

// Clears what the player had begun, and what was shown on actors that are gone.
void ClearModeState(CGameMode& mode) {
    ForgetStatePackets(false);
    mode.HideBalloonText();
    mode.m_nameDisplay = {.hovered = {}, .target = {}, .copyNameMode = mode.m_nameDisplay.copyNameMode};
    mode.m_notice = {};
    mode.m_sounds.Clear();
    mode.m_marks = {};
    mode.m_emblemRequests.clear();
    mode.m_chatRooms = {};
    g_session.m_chat.room = {};
    mode.m_skillUnits = {};
    mode.m_shopOwnerId = 0;
    mode.m_menu = {};
    mode.m_proposals = {};
    mode.m_actions = {};
    mode.m_itemActions = {};
    mode.m_trade = {};
    mode.m_illust = {};
    mode.m_targetingTexts = {};
    mode.m_statusTooltip = {};
    mode.m_playerGauge = {};
    mode.m_targetMode = {};
    g_supportSkillTarget = false;
    mode.m_playerDead = false;
    mode.m_cursorCenterX = mode.m_cursorCenterY = 0;
    g_mouse.ClearButtons();
    mode.m_input = {};
    mode.m_input.cursorX = g_mouse.X();
    mode.m_input.cursorY = g_mouse.Y();
    ClearDrag();
}

// Clears what the server sends again on each map.
void ClearServerLists() {
    g_session.m_inventory.Clear();
    g_session.m_equipment.worn.Clear();
    g_session.m_equipment.costume.Clear();
    g_session.m_storage = {};
    g_session.m_npcShop = {};
    g_session.m_cart.items.Clear();
    g_session.m_ownShop.setUp.Clear();
    g_session.m_ownShop.offered.Clear();
    g_session.m_visitedShop.ClearLists();
    g_session.m_exchange = {};
    g_session.m_mail.sending.End();
    g_session.m_mail.taking.clear();
    g_session.m_mail.attaching.clear();
    g_session.m_auction = {};
    g_session.m_party.health.clear();
    g_session.m_pet.chosenEgg = 0;
    g_session.m_homun.isPresent = g_session.m_mer.isPresent = false;
    g_session.m_homun.actorId = g_session.m_mer.actorId = -1;
    g_session.m_homun.order = {};
    g_session.m_mer.order = {};
}

// Sends the names that the player has blocked. Each server has to receive them once.
void SendIgnoredNames(bool isFirstMap) {
    static std::pair<std::string, int> lastServer;
    const std::pair server(g_session.m_zoneAddress, g_session.m_zonePort);
    if (!isFirstMap && lastServer == server) return;
    lastServer = server;
    // The former server won't answer pending requests any more.
    g_session.m_chat.ClearPendingRequests();
    for (const std::string& name : g_session.m_chat.ignoredNames) {
        g_session.m_chat.ignoring[kStartIgnoring].Add({});
        PacketWriter(kAskIgnore).FixedText(name, kNameBytes).U8(kStartIgnoring).Send();
    }
}

void SetUpAfterLogin(CGameMode&) {
    const bool isFirstMap = std::exchange(g_session.m_map.isFirstAfterLogin, false);
    SendIgnoredNames(isFirstMap);
    if (!isFirstMap) return;
    StopFollowing();
    g_guild.Edit().Reset();
    LoadShortcutSettings();
    if (g_serviceType == kKoreanService) {
        Ask(kModeCommand, kSlashHelp, {});
        Ask(kModeRequestPaymentPlan);
    }
    Report(MsgStr(kTextWelcome), Rgb(0xe6, 0xe6, 255));
    // The messages above have made the chat visible. `Open` hides it again if the player had hidden it
    // before.
    GetChat().Open();
}

void CreateMousePointer(CGameMode& mode) {
    mode.m_mousePointer = GetWorld()->AddObject(std::make_unique<CMousePointer>());
}

}  // namespace

void ResetMap(CGameMode& mode) {
    // This must come first, because it does nothing once the window of the trade is closed.
    TakeBackOffers();
    OpenInitialWindows();
    ReopenReplayWindows();
    ClearModeState(mode);
    if (mode.m_mousePointer == nullptr) CreateMousePointer(mode);
    g_pathFinder.SetAttr(GetWorld()->GetAttr());
    g_soundMgr.SetListenerAngle(GetView()->m_targetLongitude);
    Ask(kModeTogglePlayerGauge);
    ClearServerLists();
    SetUpAfterLogin(mode);
    PacketWriter(kAskMapLoaded).Send();
    SendKeepAlive(mode, true);
    StartSkyAndWeather(mode);
}

void RebuildWorldObjects(CGameMode& mode) {
    mode.m_mousePointer = nullptr;
    mode.m_names.ForgetFullNames();
    g_effectMgr.DeleteAll();  // The map starts its own effects again.
    CWorld& world = *GetWorld();
    world.ClearObjects();
    world.CreatePlayer();
    world.LoadEffectsAndSounds();
    GetView()->m_targetAt = world.GetPlayer()->m_pos;
    GetView()->JumpToTargets();
}
