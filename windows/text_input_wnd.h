// A small box that asks the player for one line: what it is about, an entry, and OK.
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
        int width = 0;   // 0: as far as OK leaves room
        int okTop = 32;  // from the lower edge
    };
    // For `OnCreate`. The entry has the focus, and Enter presses OK.
    void AddEntry(const TextBoxLook& look);
    void SetCaption(const std::string& caption);

    UIEditCtrl* m_entry = nullptr;

private:
    std::string m_caption;
    int m_captionRoom = 0;  // beside OK, where that reaches up to it
};
