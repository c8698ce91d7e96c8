// The window about the player's homunculus: its stats, hunger and intimacy, and buttons for feeding, renaming
// and deleting it.
#pragma once

#include "ui/change_detector.h"
#include "windows/companions/companion_wnd.h"

class UIHomunInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void Refresh();  // Called when the homunculus has changed, for example its name.
    void DeleteHomunculus();
    void DrawCondition();

    ChangeDetector<HomunInfo> m_shown;
};
