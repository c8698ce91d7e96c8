// Texts and pictures that only show something: the mouse goes through them to the window below. And the
// picture that a slot is chosen with.
#pragma once

#include <string>

#include "ui/window.h"

class UIStaticText : public UIWindow {
public:
    void SetText(const std::string& text, bool outline = false);
    const std::string& GetText() const { return m_text; }
    void SetTextColor(TextColor color);
    void SetBackColor(TextColor color);  // none at first
    void SetFont(int fontType, int height);
    void SetTextAndFitWidth(const std::string& text);  // the label takes the text's width + 2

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
    void SetBitmap(const std::string& name);  // the control takes its size
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    std::string m_name;
};

// One of several pictures of which the parent shows the chosen one alone. A press tells its parent,
// a double click tells it `kIdOk`.
class UISlotBitmap : public UIWindow {
public:
    void SetBitmap(const std::string& name);  // the control takes its size
    void SetChosen(bool isChosen);

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;

private:
    std::string m_name;
    bool m_isChosen = true;
};
