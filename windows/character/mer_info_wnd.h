// The player's mercenary: his strength and his contract.
#pragma once

#include "ui/shown.h"
#include "windows/character/companion_wnd.h"

// Declares the mercenary's window on top of the common companion window, with its own handling of
// creation, processing, drawing and messages, and keeps a MerInfo between these calls.
class UIMerInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void Dismiss();
    void DrawContract();

    Shown<MerInfo> m_shown;
};
