// What somebody who talks to the player wants to know of him: a number, or a text.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UINpcEditDialogWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

protected:
    void AddEntry(int maxLength);
    virtual bool Post(const std::string& text);  // false: it isn't sent

    UIEditCtrl* m_edit = nullptr;
    int m_npcId = -1;
};

class UINpcTextEditDialogWnd : public UINpcEditDialogWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;

protected:
    bool Post(const std::string& text) override;
};
