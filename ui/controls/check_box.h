// Check boxes and radio buttons.
#pragma once

#include <string>

#include "ui/window.h"

// A box that is on or off. A click toggles the box and calls `OnCommand` of the parent with the new state.
class UICheckBox : public UIWindow {
public:
    UICheckBox() { SetId(kIdCheckBox); }

    void SetBitmaps(const std::string& checked, const std::string& unchecked);
    void SetBitmapsAndName(const std::string& checked, const std::string& unchecked, const std::string& name);
    void SetName(const std::string& name);  // Sets the text beside the box, and the usual bitmaps.
    void SetCheck(bool checked);            // Calls `OnCommand` of the parent, as a click does.
    void SetCheckState(bool checked);       // Doesn't call `OnCommand`.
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

// One button of a group. A click calls `OnCommand` of the parent, which then has to call `SetChosen` for all
// buttons of the group.
class UIRadioBtn : public UIWindow {
public:
    UIRadioBtn() { SetId(kIdRadioButton); }

    void SetText(const std::string& text);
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
