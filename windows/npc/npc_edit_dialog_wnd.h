// What somebody who talks to the player wants to know of him: a number, or a text.
#pragma once

#include "windows/entry_wnd.h"

class UINpcEditDialogWnd : public UIEntryWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

protected:
    virtual bool Post(const std::string& text);  // false: it isn't sent

    int m_npcId = -1;
};

class UINpcTextEditDialogWnd : public UINpcEditDialogWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    bool Post(const std::string& text) override;
};
