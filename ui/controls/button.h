// Buttons. A click on a button calls `OnCommand` of its parent with the button's id.
#pragma once

#include <string>

#include "core/res.h"
#include "ui/window.h"

class CActRes;
class CSprRes;

class UIButton : public UIWindow {
public:
    enum State { kNormal = 0, kHover = 1, kPressed = 2, kDisabled = 3 };

    void SetDisabled(bool disabled);  // A disabled button is greyed and ignores clicks.
    bool IsDisabled() const { return m_isDisabled; }
    void SetToolTip(const std::string& text) { m_toolTip = text; }
    // Also calls `OnCommand` of the parent with the id `kIdHover` when the cursor enters (value 1) or leaves
    // (value 0) the button.
    void SetReportsHover(bool reports) { m_reportsHover = reports; }

    void OnLBtnDown(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnMouseHover(int x, int y) override;  // Shows the tool tip.
    void OnMouseLeave() override;
    void OnMouseShape(int x, int y) override;

protected:
    virtual void OnClick();  // Called when the mouse button was pressed and released on this button.
    State GetState() const;

    bool m_isDisabled = false;
    bool m_isPressed = false;  // False while the cursor is dragged off the button.
    bool m_isHovered = false;

private:
    void SetHovered(bool hovered);

    std::string m_toolTip;
    bool m_reportsHover = false;
};

// A button with a bitmap for each state. The button is as large as its largest bitmap. If a state has no
// bitmap, the bitmap for `kNormal` is drawn, in grey if the button is disabled.
class UIBitmapButton : public UIButton {
public:
    void SetBitmapName(const std::string& name, int state);
    void OnDraw() override;

private:
    std::string m_names[4];
};

// Adds a button that is as large as its bitmaps. If `pressed` is empty, the pressed button looks like the
// hovered one.
UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& normal,
                                const std::string& hover, const std::string& pressed,
                                const std::string& toolTip = {});
// Builds the three file names from `baseName`: "btn_ok" becomes "btn_ok.bmp", "btn_ok_a.bmp" (hovered) and
// "btn_ok_b.bmp" (pressed). A name that ends in "_" has only two: "btn_a.bmp" (normal and hovered) and
// "btn_b.bmp" (pressed).
UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& baseName,
                                const std::string& toolTip = {});

// A button that is drawn from a sprite.
class UISpriteButton : public UIButton {
public:
    void SetSpriteName(const std::string& name);  // A ".spr" file.
    void SetActName(const std::string& name);     // An ".act" file.
    void SetAction(int action, int motion = 0);
    void SetAnimated(bool animated);  // If true, each redraw shows the next frame of the animation.
    bool IsAnimated() const { return m_isAnimated; }
    int GetSpriteWidth() const;  // The size of the sprite's first image.
    int GetSpriteHeight() const;
    void OnDraw() override;

private:
    ResRef<CSprRes> m_sprite;
    ResRef<CActRes> m_act;
    int m_action = 0, m_motion = 0;
    bool m_isAnimated = false;
};

// An invisible area that can be clicked.
class UINoneVisibleButton : public UIButton {};

// A clickable text, with a colour for each state.
class UITextButton : public UIButton {
public:
    // Also resizes the button to the size of the text.
    void SetTextAndFont(const std::string& text, TextColor color, TextColor hoverColor,
                        TextColor pressedColor, int fontHeight = 12, bool bold = false);
    const std::string& GetText() const { return m_text; }
    void FitToWidth(int width);  // If the text is too wide, shortens it and adds "...".
    void OnDraw() override;

private:
    std::string m_text;
    TextColor m_colors[3] = {};
    int m_fontHeight = 12;
    bool m_isBold = false;
};
