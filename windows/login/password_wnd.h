// The password of a locked chat room.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UIPasswordWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnRequest(RequestCall& call) override;

private:
    UIEditCtrl* m_edit = nullptr;
    int m_roomId = 0;
};
