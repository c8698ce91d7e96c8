// The player's pet: how it fares, and what he wants of it.
#pragma once

#include "ui/shown.h"
#include "windows/character/companion_wnd.h"

class UIPetInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnDropDown(int request);

private:
    void Refresh();  // the name may have come meanwhile
    void OpenCommands();
    void DrawPicture();

    UIWindow *m_commandArea = nullptr, *m_dropButton = nullptr;

    Shown<PetInfo> m_shown;
};
