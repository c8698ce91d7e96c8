// The window about the player's pet: its hunger and intimacy, and a list of commands.
#pragma once

#include "ui/change_detector.h"
#include "windows/companions/companion_wnd.h"

class UIPetInfoWnd : public UICompanionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnDropDownChosen(int request);

private:
    void Refresh();  // Called when the pet has changed, for example its name.
    void OpenCommandList();
    void DrawPicture();

    UIWindow *m_commandArea = nullptr, *m_dropButton = nullptr;

    ChangeDetector<PetInfo> m_shown;
};
