// What a skill has found out about a monster.
#pragma once

#include "session/workshop_records.h"
#include "ui/frame_window.h"

// Keeps one MonsterInfo in the window itself, so that the separate steps for values and
// resistances can draw from it without parameters.
class UIMonsterInfoWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnRequest(RequestCall& call) override;

private:
    void DrawValues();
    void DrawResistances();

    MonsterInfo m_monster;
};
