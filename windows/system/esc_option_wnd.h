// The menu of the Escape key: settings and the ways out. A dead player finds the ways back to life.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_types.h"

class UIEscOptionWnd : public UIFrameWnd {
public:
    enum ChoiceId : int {
        kLeaveGame = 195,
        kRevive = 297,
        kDetailLevel = 312,
        kSound = 313,
        kKeys = 314,
        kToCharacters = 315,
        kToSavePoint = 316,
    };

    static void Arrange(UIWindowRect& rect);  // as high as its choices

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
