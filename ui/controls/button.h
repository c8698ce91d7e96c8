// Everything that is pressed. A release inside a button tells its parent its id, by `OnCommand`.
#pragma once

#include <string>

#include "core/res.h"
#include "ui/window.h"

class CActRes;
class CSprRes;

class UIButton : public UIWindow {
public:
    enum State { kNormal = 0, kHover = 1, kPressed = 2, kDisabled = 3 };

    void SetDisabled(bool disabled);  // greyed, and deaf to clicks
    bool IsDisabled() const { return m_isDisabled; }
    void SetToolTip(const std::string& text) { m_toolTip = text; }
    // The parent also gets a command with `kIdHover` and whether the cursor is on the button.
    void SetReportsHover(bool reports) { m_reportsHover = reports; }

    void OnLBtnDown(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnMouseHover(int x, int y) override;  // shows the tool tip
    void OnMouseLeave() override;
    void OnMouseShape(int x, int y) override;

protected:
    virtual void OnClick();  // a press ended inside
    State GetState() const;

    bool m_isDisabled = false;
    bool m_isPressed = false;  // and the cursor is still on it
    bool m_isHovered = false;

private:
    void SetHovered(bool hovered);

    std::string m_toolTip;
    bool m_reportsHover = false;
};

// Drawn from a picture for each state, and as large as the largest of them. What has no picture looks like
// the normal state, greyed while it is disabled.
class UIBitmapButton : public UIButton {
public:
    void SetBitmapName(const std::string& name, int state);
    void OnDraw() override;

private:
    std::string m_names[4];
};

// Adds a button that is sized to its pictures. The pressed state looks like the hovered one without a third
// name.
UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& normal,
                                const std::string& hover, const std::string& pressed,
                                const std::string& toolTip = {});
// The same from the part that the three names share: "btn_ok" stands for "btn_ok.bmp", "btn_ok_a.bmp" and
// "btn_ok_b.bmp"; one that ends in "_" for "a.bmp" (normal and hovered) and "b.bmp" after it.
UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& baseName,
                                const std::string& toolTip = {});

// Drawn from one motion of a sprite.
class UISpriteButton : public UIButton {
public:
    void SetSpriteName(const std::string& name);  // ".spr"
    void SetActName(const std::string& name);     // ".act"
    void SetAction(int action, int motion = 0);
    void SetAnimated(bool animated);  // each redraw shows the next motion
    bool IsAnimated() const { return m_isAnimated; }
    int GetSpriteWidth() const;  // of its first image
    int GetSpriteHeight() const;
    void OnDraw() override;

private:
    ResRef<CSprRes> m_sprite;
    ResRef<CActRes> m_act;
    int m_action = 0, m_motion = 0;
    bool m_isAnimated = false;
};

// A place to click that shows nothing.
class UINoneVisibleButton : public UIButton {};

// A word to click, in a colour for each state.
class UITextButton : public UIButton {
public:
    // The button takes the size of the text.
    void SetTextAndFont(const std::string& text, TextColor color, TextColor hoverColor,
                        TextColor pressedColor, int fontHeight = 12, bool bold = false);
    const std::string& GetText() const { return m_text; }
    void FitToWidth(int width);  // shortens the text with "..."
    void OnDraw() override;

private:
    std::string m_text;
    TextColor m_colors[3] = {};
    int m_fontHeight = 12;
    bool m_isBold = false;
};
