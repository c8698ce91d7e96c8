// The game mode, which runs while the player's character is on a map. A new object is created for each map.
// It owns the world and the camera, and runs the frames and the logic ticks. Packets, requests and commands
// go to their handlers, which are sorted by topics such as "party" or "storage"
// (`gamemode/handler_tables.h`). What the handlers have to remember while the player is on the map is kept
// here.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "gamemode/actors/skill_units.h"
#include "gamemode/chat/chat_rooms.h"
#include "gamemode/chat/flood_control.h"
#include "gamemode/hud/hud.h"
#include "gamemode/hud/notice_banner.h"
#include "gamemode/hud/npc_picture.h"
#include "gamemode/hud/status_tooltip.h"
#include "gamemode/hud/targeting_texts.h"
#include "gamemode/input/actor_menu.h"
#include "gamemode/input/input_state.h"
#include "gamemode/input/player_actions.h"
#include "gamemode/items/item_actions.h"
#include "gamemode/map/map_marks.h"
#include "gamemode/map/map_settings.h"
#include "gamemode/map/sound_emitters.h"
#include "gamemode/names/name_cache.h"
#include "gamemode/names/name_display.h"
#include "gamemode/packet_pump.h"
#include "gamemode/party/proposals.h"
#include "gamemode/system/leaving.h"
#include "gamemode/trade/trade_state.h"
#include "shell/mode.h"
#include "ui/actor_windows.h"

class CMousePointer;
class CView;
class CWorld;
enum NamePosition : int;  // gamemode/names/name_balloon.h

class CGameMode : public CMode {
public:
    CGameMode();
    ~CGameMode() override;

    int Run() override;
    void OnInit(const char* worldName) override;
    void OnExit() override;
    void OnUpdate() override;
    void Answer(RequestCall& call) override;

    void RunTick();

    const std::string& GetWorldFile() const { return m_mapName; }  // For example "meadow.rsw".
    // Returns whether the world, the player and the camera exist. Until then, only a few requests are
    // accepted.
    bool IsOnMap() const { return m_isOnMap; }

    // False while there is no connection, and in a replay. Packet handlers change this when they disconnect
    // or switch to another server.
    bool IsConnected() const { return m_connected; }
    void SetConnected(bool connected) { m_connected = connected; }

    // --- What the handlers remember. `ResetMap` clears most of it when the player arrives on a map, and also
    // when the player is moved to another cell of the same map.
    MapSettings m_mapSettings;
    SoundEmitters m_sounds;
    KeepAliveState m_pump;
    NoticeBanner m_notice;
    std::optional<ExitMessage> m_exitMessage;
    PendingExit m_pendingExit;
    NameCache m_names;
    // By character id: guild members who went online (true) or offline. They are announced when their names
    // arrive.
    std::map<int, bool> m_pendingGuildNotices;
    std::string m_partnerName;  // The name of the character's spouse, for the shout of `kCallPartnerSkill`.
    PendingProposals m_proposals;
    NameDisplay m_nameDisplay;
    NamePosition m_namePosition{};
    MapMarks m_marks;
    // The guilds whose emblems will be requested from the server, one at a time.
    std::vector<int> m_emblemRequests;
    ChatRooms m_chatRooms;
    RecentChat m_recentChat;
    int m_banTargetId = 0;  // The account that the chat ban windows are about.
    SkillUnits m_skillUnits;
    int m_shopOwnerId = 0;  // The owner of the shop that the player is visiting.

    bool m_playerDead = false;  // True until the character is revived.

    InputState m_input;
    TargetMode m_targetMode;
    PlayerActions m_actions;
    // The times of the sitting player's last five head shakes, the oldest first. `CountHeadShake` informs the
    // server if they follow each other quickly.
    std::array<std::uint32_t, 5> m_headShakes{};
    ItemActions m_itemActions;
    TradeState m_trade;
    PendingMenuAction m_menu;
    using CMode::m_cursorCenterX, CMode::m_cursorCenterY;

    NpcPicture m_illust;
    TargetingTexts m_targetingTexts;
    StatusTooltip m_statusTooltip;
    UIRef<UIPlayerGage> m_playerGauge;

    CMousePointer* m_mousePointer = nullptr;  // The marker on the ground. Owned by the world.

private:
    void PollPackets();  // Defined in packet_pump.cpp.
    bool EnterMap();
    void RunLogic();
    void DrawFrame();

    std::string m_mapName;  // With extension, unlike the map name in the session.
    std::unique_ptr<CWorld> m_world;
    std::unique_ptr<CView> m_view;
    bool m_isOnMap = false;
    std::uint32_t m_lastPurge = 0;
};

CGameMode* GetGameMode();  // Returns null while the login mode runs.
