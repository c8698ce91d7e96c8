// The player's pet: how it fares, and what he wants of it.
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
    void Refresh();  // the name may have come meanwhile
    void OpenCommandList();
    void DrawPicture();

    UIWindow *m_commandArea = nullptr, *m_dropButton = nullptr;

    ChangeDetector<PetInfo> m_shown;
};
