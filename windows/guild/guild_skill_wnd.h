// What the guild has learned. The master spends its points here; everybody may use what it can do.
#pragma once

#include "windows/guild/guild_wnd.h"

class UISkillRows;

class UIGuildSkillWnd : public UIGuildWnd {
public:
    UIGuildSkillWnd() : UIGuildWnd(kSkills) {}

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnMenuRequested(int skillId) override;
    void OnMenu(int command, int skillId);

private:
    void Refresh() override;
    void UseSelectedSkill();

    UISkillRows* m_rows = nullptr;
    ChangeDetector<std::uint32_t, int> m_shownSkills;  // and the points for them
};
