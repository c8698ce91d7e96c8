// The mode that runs while the player's character is on a map: one object for one stay on one map. It owns
// the world and the camera, runs the frame loop with its fixed logic ticks, and hands packets, mode messages
// and numbered commands to the subjects (`gamemode/subjects.h`), which keep here what they remember during
// the stay.
#pragma once

#include <memory>
#include <string>

#include "shell/mode.h"

class CMousePointer;
class CView;
class CWorld;

class CGameMode : public CMode {
public:
    CGameMode();
    ~CGameMode() override;

    int Run() override;
    void OnInit(const char* worldName) override;
    void OnExit() override;
    void OnUpdate() override;
    std::intptr_t SendMsg(int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0, std::intptr_t p3 = 0,
                          std::intptr_t p4 = 0) override;

    CWorld& GetWorld() { return *m_world; }
    CView& GetView() { return *m_view; }
    // "meadow.rsw"
    const std::string& GetMapName() const { return m_mapName; }

private:
    std::string m_mapName;
    std::unique_ptr<CWorld> m_world;
    std::unique_ptr<CView> m_view;
    CMousePointer* m_mousePointer = nullptr;  // the world owns it
};

CGameMode* GetGameMode();  // null while the login mode runs
