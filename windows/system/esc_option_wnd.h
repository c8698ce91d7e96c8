// The menu that opens with Escape. It contains settings and the ways to leave the game. If the player is
// dead, it contains the ways back to life instead.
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

    static void Arrange(UIWindowRect& rect);  // Sets the height for the current number of buttons.

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
