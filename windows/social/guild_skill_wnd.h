// What the guild has learned. The master spends its points here; everybody may use what it can do.
#pragma once

#include "windows/social/guild_wnd.h"

class UISkillRows;

class UIGuildSkillWnd : public UIGuildWnd {
public:
    UIGuildSkillWnd() : UIGuildWnd(kSkills) {}

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnMenu(int command, int skillId);

private:
    void Refresh() override;

    UISkillRows* m_rows = nullptr;
    Shown<std::uint32_t, int> m_shownSkills;  // and the points for them
};
