// Asks for a number, and gives it to whoever asked (`kAskNumber`).
#pragma once

#include <functional>
#include <string>

#include "ui/frame_window.h"

class UIEditCtrl;
class UIStaticText;

class UICntWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    using Answer = std::function<void(int number)>;
    void AskPlayer(const std::string& caption, int atFirst, const Answer& answer);

    // Empty until AskPlayer stores a callback. OnCommand tests for this, because calling an empty
    // std::function throws.
    Answer m_answer;
    // Null until OnCreate has made the control, so AskPlayer must not run earlier.
    UIEditCtrl* m_number = nullptr;
    UIStaticText* m_caption = nullptr;
};
