// Asks the player to wait while a server hasn't responded yet.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIBitmapButton;
class UITextViewer;

class UIWaitWnd : public UIFrameWnd {
public:
    // If `canGiveUp` is true, the cancel button is visible.
    void Show(const std::string& text, bool canGiveUp);

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    UITextViewer* m_text = nullptr;
    UIBitmapButton* m_cancelButton = nullptr;
};
