// Asks how many pieces of the dragged stack are meant, and gives the number to whoever asked. The drag waits
// for it, and ends with the answer.
#pragma once

#include <functional>

#include "windows/text_input_wnd.h"

class UIItemDropCntWnd : public UITextInputWnd {
public:
    using Answer = std::function<void(int count)>;
    // Recordings call the question `recordedAs`. Who isn't a window asks by `kEnterCount`.
    static void AskPlayer(int recordedAs, Answer answer);

    void SetShow(bool show) override;
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void ShowDragged();
    void AnswerWithCount(int count);

    int m_recordedAs = 0;
    Answer m_answer;
};
