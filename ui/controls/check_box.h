// Boxes that are on or off, and buttons of which one is chosen.
#pragma once

#include <string>

#include "ui/window.h"

// A click toggles it and tells its parent its new state.
class UICheckBox : public UIWindow {
public:
    UICheckBox() { SetId(kIdCheckBox); }

    void SetBitmaps(const std::string& checked, const std::string& unchecked);
    void SetBitmapsAndName(const std::string& checked, const std::string& unchecked, const std::string& name);
    void SetName(const std::string& name);  // beside the usual pictures
    void SetCheck(bool checked);            // tells the parent as a click does
    void SetCheckState(bool checked);       // silently
    bool IsChecked() const { return m_isChecked; }
    void SetToolTip(const std::string& text) { m_toolTip = text; }

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseShape(int x, int y) override;

private:
    std::string m_checkedBitmap, m_uncheckedBitmap, m_name, m_toolTip;
    bool m_isChecked = false;
};

// One of a group. A press tells its parent, which tells the whole group which one is chosen.
class UIRadioBtn : public UIWindow {
public:
    UIRadioBtn() { SetId(kIdRadioButton); }

    void SetText(const std::string& text);  // beside the box
    void SetDisabled(bool disabled);
    void SetChosen(bool isChosen);
    bool IsChosen() const { return m_isChosen; }

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseShape(int x, int y) override;

private:
    std::string m_text;
    bool m_isChosen = false;
    bool m_isDisabled = false;
};
