// The window in which the player edits the ten chat lines that Alt and a digit send.
#pragma once

#include <array>
#include <string>

#include "ui/frame_window.h"

class UIEditCtrl;

// Enter saves the lines, and so does closing the window. The list of emotions is `UIEmotionListWnd`.
class UIEmotionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void StoreInfo() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;

    void SetFocusedText(const std::string& text);  // Sets the text of the line that has the focus.

private:
    void SaveShortcuts() const;

    std::array<UIEditCtrl*, 10> m_lines{};
};
