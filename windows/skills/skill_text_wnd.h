// Windows that ask for a text when the player uses a skill that leaves a text on the ground: a talking trap
// or graffiti. `CPlayer` opens them, and passes the skill, its level and the chosen cell.
#pragma once

#include "ui/frame_window.h"
#include "world/actors/actor_records.h"

class UIEditCtrl;

class UIGraffiStrboxWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    GroundSkillRecord m_skill;
    UIEditCtrl* m_text = nullptr;
};

class UITalkboxTrapInputWnd : public UIGraffiStrboxWnd {
public:
    void OnDraw() override;
};
