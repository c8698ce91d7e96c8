// The player's own advertisement in the party search. It shows for how long the player has been looking for a
// party, with an animated creature, and has buttons for changing and withdrawing the advertisement.
#pragma once

#include "ui/frame_window.h"

class UISeekPartyWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    std::string GetTitle();
    void ToggleCollapsed();

    int m_companion = 0;
    int m_frame = 1;
    std::uint32_t m_seconds = 0;
};

// The jobs in the advertisement. The player selects the ones that are still wanted.
class UIJobListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void Rebuild();  // Creates the check boxes from `g_seekPartyJobFilter`.

private:
    void Confirm();

    std::vector<class UICheckBox*> m_boxes;
};
