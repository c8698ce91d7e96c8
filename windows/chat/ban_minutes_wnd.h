// Asks an operator for a number of minutes, by which the chat ban of a player becomes longer or shorter.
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

    std::optional<Request<void, int>> m_request;  // The request that sends the minutes to the game mode.
};
