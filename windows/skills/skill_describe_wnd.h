// Describes a skill. The window is either a hint beside the cursor, or stays open until the player closes it.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;
struct SkillInfo;

class UISkillDescribeWnd : public UIFrameWnd {
public:
    static void Open(int skillId);  // Opens the window beside the cursor.
    // Shows a hint beside the cursor if the player has turned on such hints. Null hides it.
    static void ShowHint(const SkillInfo* skill);

    bool ShouldDoHitTest() const override { return !m_isHint; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;

private:
    void Show(int skillId, bool isHint, bool isUnlearned);
    // Places the window beside the cursor so that it lies completely on the screen.
    void PlaceAt(int cursorX, int cursorY);
    void FillDescription(int skillId, bool isUnlearned);

    UIWindow* m_closeButton = nullptr;
    UITextViewer* m_textViewer = nullptr;
    int m_skillId = -1;
    bool m_isUnlearned = false;  // Whether the text says what the skill needs.
    bool m_isHint = false;
};
