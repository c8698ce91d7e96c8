// The player's homunculus: its strength and how it fares.
#pragma once

#include "ui/shown.h"
#include "windows/character/companion_wnd.h"

class UIHomunInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void Refresh();  // the name may have come meanwhile
    void DeleteHomunculus();
    void DrawCondition();

    Shown<HomunInfo> m_shown;
};
