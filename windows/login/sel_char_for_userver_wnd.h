// After two servers were merged, an account may have more characters than it can keep. In this window, the
// player selects the characters to keep.
#pragma once

#include <cstdint>
#include <vector>

#include "shell/character_info.h"
#include "ui/controls/balloon_text.h"
#include "ui/frame_window.h"
#include "windows/character/character_drawing.h"

class UICheckBox;
class UIScrollBar;

// Draws pairs of lines side by side: the first is the label, the second its value.
class UICharInfoBalloonText : public UITransBalloonText {
public:
    void OnDraw() override;

protected:
    void FitToText() override;
};

class UISelCharForUServerWnd : public UIFrameWnd {
public:
    static int GetNeededWidth();

    UISelCharForUServerWnd();

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnMouseMove(int x, int y) override;
    void OnMouseLeave() override { HideCharInfo(); }
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    struct CharacterSlot {
        CHARACTER_INFO character;
        CharSlotDrawInfo drawing;
        UICheckBox* checkBox = nullptr;
        bool isVisible = false;
    };

    int ScrollBy(int rows);  // Returns by how many rows the window has really scrolled.
    const CHARACTER_INFO* GetCharacterAt(int x, int y) const;
    void ShowCharInfo(int x, int y, TextColor color);
    void MakeInfoBalloon(const CHARACTER_INFO& character, TextColor color);
    void HideCharInfo();
    void OnCheckBoxClicked(const UIWindow* box);
    void OnOk();

    std::vector<CharacterSlot> m_slots;  // The characters, row by row.
    int m_columns;
    int m_firstRow = 0;
    UIScrollBar* m_scrollBar = nullptr;
    std::uint32_t m_startTime;
    // Null if the cursor is on no character.
    UIRef<UICharInfoBalloonText> m_infoBalloon;
    const CHARACTER_INFO* m_infoCharacter = nullptr;  // The character that the balloon is about.
};
