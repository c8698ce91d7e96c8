// Asks the player for a number or a text that an NPC wants to know.
#pragma once

#include "windows/text_input_wnd.h"

class UINpcEditDialogWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

protected:
    virtual bool SubmitAnswer(const std::string& text);  // Returns false if the text wasn't sent.

    int m_npcId = -1;
};

class UINpcTextEditDialogWnd : public UINpcEditDialogWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    bool SubmitAnswer(const std::string& text) override;
};
