// Labels and bitmaps. The mouse ignores them, except for `UISlotBitmap`, which the player can select.
#pragma once

#include <string>

#include "ui/window.h"

class UIStaticText : public UIWindow {
public:
    void SetText(const std::string& text, bool outline = false);
    const std::string& GetText() const { return m_text; }
    void SetTextColor(TextColor color);
    void SetBackColor(TextColor color);  // By default the label has no background.
    void SetFont(int fontType, int height);
    void SetTextAndFitWidth(const std::string& text);  // Also makes the label 2 pixels wider than the text.

    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    std::string m_text;
    TextColor m_textColor = kBlack, m_backColor = kTransparentFill;
    int m_fontType = 0, m_fontHeight = 12;
    bool m_hasOutline = false;
};

class UIStaticBitmap : public UIWindow {
public:
    void SetBitmap(const std::string& name);  // The control gets the size of the bitmap.
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    std::string m_name;
};

// A bitmap that marks a slot as selected, such as the frame around a character in the login. Add one such
// control for each slot, and call `SetChosen` for all of them when the player selects another slot. Only the
// control of the selected slot draws its bitmap. A click calls `OnCommand` of the parent with the id of the
// control, a double click with `kIdOk`.
class UISlotBitmap : public UIWindow {
public:
    void SetBitmap(const std::string& name);  // The control gets the size of the bitmap.
    void SetChosen(bool isChosen);

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;

private:
    std::string m_name;
    bool m_isChosen = true;
};
