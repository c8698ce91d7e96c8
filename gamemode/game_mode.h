// The mode that runs while the player's character is on a map: one object for one stay on one map. It owns
// the world and the camera, runs the frame loop with its fixed logic ticks, and hands packets, mode messages
// and numbered commands to the subjects (`gamemode/handler_tables.h`), which keep here what they remember
// during the stay.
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

    void RunTick();  // one step of the world

    const std::string& GetWorldFile() const { return m_mapName; }  // "meadow.rsw"
    // The world, its player and the camera are there: until then only few messages are taken.
    bool IsOnMap() const { return m_isOnMap; }

    // Handlers may switch the server in the middle of a packet.
    bool IsConnected() const { return m_connected; }
    void SetConnected(bool connected) { m_connected = connected; }

    // ==== What the subjects remember. `ResetMap` begins those anew that a move on the same map ends.
    MapSettings m_map;
    SoundEmitters m_sounds;
    KeepAliveState m_pump;
    NoticeBanner m_notice;
    std::optional<ExitMessage> m_exitMessage;
    PendingExit m_pendingExit;
    NameCache m_names;
    std::map<int, bool> m_pendingGuildNotices;  // by character, whose name is awaited: whether he came
    std::string m_partnerName;                  // who proposed a marriage or an adoption
    PendingProposals m_proposals;
    NameDisplay m_nameDisplay;
    NamePosition m_namePosition{};
    MapMarks m_marks;
    std::vector<int> m_emblemRequests;  // guilds, in the order in which they were met
    ChatRooms m_chatRooms;
    RecentChat m_recentChat;
    int m_banTargetId = 0;  // whose chat ban the open windows are about
    SkillUnits m_skillUnits;
    int m_shopOwnerId = 0;  // whose shop the player looks at

    bool m_playerDead = false;  // until somebody revives him

    InputState m_input;
    TargetMode m_targetMode;
    PlayerActions m_actions;
    std::array<std::uint32_t, 5> m_headShakes{};  // when the sitting player last shook his head
    ItemActions m_itemActions;
    TradeState m_trade;
    PendingMenuAction m_menu;
    using CMode::m_cursorCenterX, CMode::m_cursorCenterY;

    NpcPicture m_illust;
    TargetingTexts m_targetingTexts;
    StatusTooltip m_statusTooltip;
    UIRef<UIPlayerGage> m_playerGauge;

    CMousePointer* m_mousePointer = nullptr;  // on the ground; the world owns it

private:
    void PollPackets();  // packet_pump.cpp
    bool EnterMap();
    void RunLogic();
    void DrawFrame();

    std::string m_mapName;  // with extension, unlike the session's
    std::unique_ptr<CWorld> m_world;
    std::unique_ptr<CView> m_view;
    bool m_isOnMap = false;
    std::uint32_t m_lastPurge = 0;
};

CGameMode* GetGameMode();  // null while the login mode runs
