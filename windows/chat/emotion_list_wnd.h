// Pages with all emotions that the player's character can show. A click puts the command for the emotion into
// the chat's text box, a double click shows the emotion.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"

class UISpriteButton;
class UITextButton;

class UIEmotionListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override { SetHovered(-1); }
    void OnCommand(const UICommand& command) override;

private:
    int CountColumns() const;
    int CountPages() const;
    void ShowPage(int page);  // The first page is 0.
    int GetEmotionAt(int x, int y) const;
    void SetHovered(int emotion);
    std::string GetPageText() const;

    std::vector<UISpriteButton*> m_icons;
    UITextButton *m_back = nullptr, *m_forward = nullptr;
    int m_page = 0;
    int m_hovered = -1;
};
