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
    void OnCommand(const UICommand& command) override;

private:
    void SendNewName();

    UIBitmapEditCtrl* m_nameEdit = nullptr;
    std::uint32_t m_characterId = 0;
};
