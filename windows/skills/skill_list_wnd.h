// The skills of the player's homunculus or mercenary.
#pragma once

#include <cstdint>

#include "ui/change_detector.h"
#include "ui/frame_window.h"

class SkillList;
class UISkillRows;

class UISkillListWnd : public UIFrameWnd {
public:
    enum Mode { kHomunculus = 1, kMercenary = 2 };
    explicit UISkillListWnd(Mode mode) : m_mode(mode) {}

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnMenuRequested(int skillId) override;
    void OnMenu(int command, int skillId);

protected:
    void OnResize() override;

private:
    const SkillList& GetSkills() const;
    int GetPoints() const;
    void RebuildList();
    void RaiseSkill(int skillId);
    void DrawHighlightedTitle();

    const Mode m_mode;
    // The revision of the skills, and the number of skill points.
    ChangeDetector<std::uint32_t, int> m_shown;
    UISkillRows* m_rows = nullptr;
    // When the number of rows has changed, another skill may be under the cursor. To avoid that the player
    // raises it by accident, for one second only the skill that was raised last can be raised.
    int m_count = -1;  // The number of rows at the last refresh. -1 before the first one.
    bool m_isChanged = false;
    std::uint32_t m_changeTime = 0;
    int m_lastRaised = 0;
};
