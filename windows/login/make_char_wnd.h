// Makes a new character: name, six stats in three opposed pairs, hair style and colour, with a preview that
// turns.
#pragma once

#include <array>

#include "shell/character_info.h"
#include "ui/frame_window.h"
#include "windows/login/character_drawing.h"

class UIBitmapEditCtrl;
class UIStaticText;

class UIMakeCharWnd : public UIFrameWnd {
public:
    // What `kUICommand` takes beside `kIdOk` and `kIdCancel`. The ids of the six stats begin at `kStat`.
    enum Command : int { kStat = 149, kNextHairStyle = 170, kPreviousHairStyle = 171, kHairColor = 223 };

    UIMakeCharWnd();

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void OnCommand(UIWindow* sender, int id);
    void Create();
    void KeepValues() const;
    void RaiseStat(int stat);
    void ShowStats();
    void StepHairStyle(int direction);
    void StepHairColor();
    void UpdateHead();
    void DrawStatHexagon();

    CHARACTER_INFO m_character;
    CharSlotDrawInfo m_preview;
    int m_frameCount = 0;
    UIBitmapEditCtrl* m_nameEdit = nullptr;
    std::array<UIStaticText*, 6> m_statLabels{};
};
