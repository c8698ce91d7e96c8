// A small box in which the player types one line. It has a caption, a text box and an OK button.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIEditCtrl;

class UITextInputWnd : public UIFrameWnd {
public:
    void OnDraw() override;

protected:
    struct TextBoxLook {
        int maxLength;
        int width = 0;   // With 0, the text box extends up to the OK button.
        int okTop = 32;  // The distance from the lower edge of the window to the top of the OK button.
    };
    // Call this in `OnCreate`. The text box gets the focus, and Enter presses OK.
    void AddTextBox(const TextBoxLook& look);
    void SetCaption(const std::string& caption);

    UIEditCtrl* m_entry = nullptr;

private:
    std::string m_caption;
    // The width available for the caption. If the OK button is beside the caption, the caption ends before
    // it.
    int m_captionRoom = 0;
};
