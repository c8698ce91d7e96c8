// Shows what the player has learned about a monster by a skill.
#pragma once

#include "session/items/crafting_records.h"
#include "ui/frame_window.h"

class UIMonsterInfoWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void DrawValues();
    void DrawResistances();

    MonsterInfo m_monster;
};
