// What the player sees while a server takes its time.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIBitmapButton;
class UITextViewer;

class UIWaitWnd : public UIFrameWnd {
public:
    void Show(const std::string& text, bool canGiveUp);  // by a button

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    UITextViewer* m_text = nullptr;
    UIBitmapButton* m_cancelButton = nullptr;
};
