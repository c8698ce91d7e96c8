// The window in which the player creates a character: name, six stats in three pairs, hair style and colour.
// In each pair, one stat falls when the other one rises. A preview of the character turns round.
#pragma once

#include <array>

#include "shell/character_info.h"
#include "ui/frame_window.h"
#include "windows/character/character_drawing.h"

class UIBitmapEditCtrl;
class UIStaticText;

class UIMakeCharWnd : public UIFrameWnd {
public:
    // The commands in addition to `kIdOk` and `kIdCancel`. The ids of the six stats begin at `kStat`.
    enum Command : int { kStat = 149, kNextHairStyle = 170, kPreviousHairStyle = 171, kHairColor = 223 };

    UIMakeCharWnd();

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void Create();
    void SaveFormValues() const;
    void RaiseStat(int stat);
    void ShowStats();
    void StepHairStyle(int direction);
    void StepHairColor();
    void UpdateHead();
    void DrawStatHexagon();

    CHARACTER_INFO m_character;
    CharSlotDrawInfo m_preview;
    std::uint32_t m_turnedAt = 0;  // When the preview was last turned, in milliseconds, or 0.
    UIBitmapEditCtrl* m_nameEdit = nullptr;
    std::array<UIStaticText*, 6> m_statLabels{};
};
