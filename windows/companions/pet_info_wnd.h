// The player's pet: how it fares, and what he wants of it.
#pragma once

#include "ui/shown.h"
#include "windows/companions/companion_wnd.h"

class UIPetInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnDropDown(int request);

private:
    void Refresh();  // the name may have come meanwhile
    void OpenCommands();
    void DrawPicture();

    UIWindow *m_commandArea = nullptr, *m_dropButton = nullptr;

    Shown<PetInfo> m_shown;
};
