// Shows the dungeon that is reserved for the player's party, with the party's position in the queue or the
// dungeon's time limit.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

class UIMemorialDunWnd : public UIFrameWnd {
public:
    static bool HasDungeon();
    static void Arrange(UIWindowRect& rect);  // Places the window where the player left it.

    void Move(int x, int y) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    int GetTextRoom() const { return m_width - 10; }
    void DrawCentred(int y, std::string_view text);
    void DrawTimeLeft(std::int64_t end);

    // All values that `OnDraw` reads.
    ChangeDetector<std::string, int, int, std::int64_t, std::int64_t> m_shown;
};
