// The dungeon of the player's party: its place in the queue, or the time that is left.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_types.h"

class UIMemorialDunWnd : public UIFrameWnd {
public:
    static bool HasDungeon();
    static void Arrange(UIWindowRect& rect);  // where the player left it

    void Move(int x, int y) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void DrawCentred(int y, std::string_view text);
    void DrawTimeLeft(std::int64_t end);
};
