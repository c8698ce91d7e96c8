// The mode that runs while the player's character is on a map: one object for one stay on one map. It owns
// the world and the camera, runs the frame loop with its fixed logic ticks, and hands packets, mode messages
// and numbered commands to the subjects (`gamemode/subjects.h`), which keep here what they remember during
// the stay.
#pragma once

#include <memory>
#include <string>

#include "gamemode/map_entry/map_state.h"
#include "gamemode/names/name_cache.h"
#include "gamemode/notice_banner.h"
#include "gamemode/packet_pump.h"
#include "gamemode/sound_emitters.h"
#include "shell/mode.h"

class CMousePointer;
class CView;
class CWorld;

class CGameMode : public CMode {
public:
    CGameMode();
    ~CGameMode() override;

    void OnInit(const char* worldName) override;
    void OnExit() override;
    void OnUpdate() override;
    std::intptr_t SendMsg(int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0, std::intptr_t p3 = 0,
                          std::intptr_t p4 = 0) override;

    const std::string& GetMapName() const { return m_mapName; }  // "meadow.rsw"
    // The world, its player and the camera are there: until then only few messages are taken.
    bool IsOnMap() const { return m_isOnMap; }

    // Handlers may switch the server in the middle of a packet.
    bool IsConnected() const { return m_connected; }
    void SetConnected(bool connected) { m_connected = connected; }

    // ==== What the subjects remember. `ResetMap` begins those anew that a move on the same map ends.
    MapState m_map;
    SoundEmitters m_sounds;
    PumpState m_pump;
    NoticeBanner m_notice;
    NameCache m_names;
    int m_namePlace = 0;        // a `NamePlace`
    bool m_npcTalking = false;  // a dialogue is open: no click reaches the world

    CMousePointer* m_mousePointer = nullptr;  // on the ground; the world owns it

private:
    void PollPackets();  // packet_pump.cpp
    bool EnterMap();
    void RunLogic();
    void RunTick();
    void DrawFrame();

    std::string m_mapName;
    std::unique_ptr<CWorld> m_world;
    std::unique_ptr<CView> m_view;
    bool m_isOnMap = false;
    std::uint32_t m_lastPurge = 0;
};

CGameMode* GetGameMode();  // null while the login mode runs
