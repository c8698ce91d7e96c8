// Tells what a skill does: as a hint beside the cursor, or until it is closed. `kUIDescribe` with the skill,
// whether it can be raised, its level, and 1 for a hint.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;
struct SkillInfo;

class UISkillDescribeWnd : public UIFrameWnd {
public:
    static void Open(int skillId);                 // beside the cursor
    static void ShowHint(const SkillInfo* skill);  // likewise, where the player wants hints; null: hides it

    bool ShouldDoHitTest() const override { return !m_isHint; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void PlaceAt(int cursorX, int cursorY);            // on the screen as a whole
    bool Describe(int skillId, bool isUnlearnedHint);  // false: it is shown already

    UIWindow* m_closeButton = nullptr;
    UITextViewer* m_textViewer = nullptr;
    int m_skillId = -1;
    bool m_isHint = false;
};
