// Asks for a number and posts it to the mode.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;
class UIStaticText;

// `kUISetAnswer` tells the mode message that gets the number, `kUIAddText` the caption, `kUISetNumber` what
// stands there at first.
class UICntWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    int m_answer = 0;
    UIEditCtrl* m_number = nullptr;
    UIStaticText* m_caption = nullptr;
};
