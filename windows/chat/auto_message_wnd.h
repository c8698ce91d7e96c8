// The answer that whispers get while the player is away.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UIAutoMessageWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    UIEditCtrl* m_text = nullptr;
};
