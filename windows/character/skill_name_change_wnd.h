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
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void SetName(const std::string& name);

    UIEditCtrl* m_nameEdit = nullptr;
    int m_skillId = -1;
    std::string m_skillName;
};
