// Asks for another name for a skill.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIEditCtrl;

class UISkillNameChangeWnd : public UIFrameWnd {
public:
    void SetSkill(int skillId);

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void SetName(const std::string& name);

    // Null until `OnCreate`, so `SetSkill` can't be called earlier.
    UIEditCtrl* m_nameEdit = nullptr;
    // While this is -1, OK closes the window without a request.
    int m_skillId = -1;
    std::string m_skillName;
};
