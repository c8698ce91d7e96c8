// The lines that Alt and a digit send.
#pragma once

#include <array>
#include <string>

#include "ui/frame_window.h"

class UIEditCtrl;

// Enter keeps them, and so does closing.
class UIEmotionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void StoreInfo() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;

    void SetFocusedText(const std::string& text);  // of the line that the player is in

private:
    void SaveShortcuts() const;

    std::array<UIEditCtrl*, 10> m_lines{};
};
