// Asks for a new name for a character, and sends it to the character server.
#pragma once

#include <cstdint>

#include "ui/frame_window.h"

class UIBitmapEditCtrl;
struct CHARACTER_INFO;

class UIChangeNameWnd : public UIFrameWnd {
public:
    void SetCharacter(const CHARACTER_INFO& character);

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void SendNewName();

    UIBitmapEditCtrl* m_nameEdit = nullptr;
    std::uint32_t m_characterId = 0;
};
