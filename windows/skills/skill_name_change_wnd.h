// Asks the player for a new name for a skill.
#pragma once

#include "windows/text_input_wnd.h"

class UISkillNameChangeWnd : public UITextInputWnd {
public:
    void SetSkill(int skillId);

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

private:
    int m_skillId = -1;
};
