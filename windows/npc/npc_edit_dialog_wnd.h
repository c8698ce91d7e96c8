// What somebody who talks to the player wants to know of him: a number, or a text.
#pragma once

#include "windows/text_input_wnd.h"

class UINpcEditDialogWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

protected:
    virtual bool SubmitAnswer(const std::string& text);  // false: it isn't sent

    int m_npcId = -1;
};

class UINpcTextEditDialogWnd : public UINpcEditDialogWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    bool SubmitAnswer(const std::string& text) override;
};
