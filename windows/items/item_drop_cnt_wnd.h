// Asks the player how many pieces of the dragged stack they mean, and passes the number to the caller. The
// drag stays active until the player has answered.
#pragma once

#include <functional>

#include "windows/text_input_wnd.h"

class UIItemDropCntWnd : public UITextInputWnd {
public:
    using Answer = std::function<void(int count)>;
    // Opens the window. `recordedAs` is the number of this question in recordings. The game mode can't call
    // this function, because the windows are in a higher layer. It sends the request `kEnterCount` instead.
    static void AskForCount(int recordedAs, Answer answer);

    void SetShow(bool show) override;
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void ShowDraggedItem();
    void AnswerWithCount(int count);

    int m_recordedAs = 0;
    Answer m_answer;
};
