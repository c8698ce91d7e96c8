// The player's homunculus: its strength and how it fares.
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
    void Refresh();  // the name may have come meanwhile
    void DeleteHomunculus();
    void DrawCondition();

    ChangeDetector<HomunInfo> m_shown;
};
