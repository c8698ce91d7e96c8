// Asks an operator for how many minutes somebody is banned from the chat, or gets off his ban.
#pragma once

#include <optional>

#include "render/texts/text_ids.h"
#include "windows/text_input_wnd.h"

class UIBanMinutesWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void AskPlayer(TextId caption, Request<void, int> request);

    std::optional<Request<void, int>> m_request;  // of the mode: it gets the minutes
};
