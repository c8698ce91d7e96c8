// The window about the player's mercenary: stats and contract.
#pragma once

#include "ui/change_detector.h"
#include "windows/companions/companion_wnd.h"

class UIMerInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void Dismiss();
    void DrawContract();

    ChangeDetector<MerInfo> m_shown;
};
