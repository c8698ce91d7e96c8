// The password of a locked chat room.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UIPasswordWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    UIEditCtrl* m_edit = nullptr;
    // The room that the password is for. It stays 0 until `OnRequest` has stored a number.
    int m_roomId = 0;
};
