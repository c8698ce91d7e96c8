// Tells what a skill does: as a hint beside the cursor, or until it is closed.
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

private:
    void Show(int skillId, bool isHint, bool isUnlearned);
    void PlaceAt(int cursorX, int cursorY);  // on the screen as a whole
    void FillDescription(int skillId, bool isUnlearned);

    UIWindow* m_closeButton = nullptr;
    UITextViewer* m_textViewer = nullptr;
    int m_skillId = -1;
    bool m_isHint = false;
};
