// The page with the guild's skills. The guild master can raise them.
#pragma once

#include "windows/guild/guild_wnd.h"

class UISkillRows;

class UIGuildSkillWnd : public UIGuildWnd {
public:
    UIGuildSkillWnd() : UIGuildWnd(kSkills) {}

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    void OnMenuRequested(int skillId) override;
    void OnMenu(int command, int skillId);

private:
    void Refresh() override;
    void UseSelectedSkill();

    UISkillRows* m_rows = nullptr;
    // The revision of the guild's skills, and the number of skill points.
    ChangeDetector<std::uint32_t, int> m_shownSkills;
};
