/*
 * Turns mouse events into button states and clicks, and draws buttons as bitmaps, sprites or text.
 * A press captures the mouse, moves update the pressed look while the capture lasts, and a release
 * on the button ends in OnClick, which by default sends the id to the parent. The subclasses
 * supply the looks: bitmap and text buttons choose theirs by GetState, while a sprite button looks
 * the same in every state.
 */
#include "ui/controls/button.h"

#include <algorithm>

#include "core/act_res.h"
#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "render/dc.h"
#include "ui/controls/control_look.h"
#include "ui/mouse.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

// The size of a button whose bitmaps are all missing, so that the player can still see and click it.
constexpr int kPlainWidth = 42;
constexpr int kPlainHeight = 20;

}  // namespace

// --- UIButton

void UIButton::SetDisabled(bool disabled) {
    if (disabled == m_isDisabled) return;
    m_isDisabled = disabled;
    // Drops a press in progress. The capture stays until the release, which makes no click while
    // the button is disabled.
    m_isPressed = false;
    Invalidate();
}

UIButton::State UIButton::GetState() const {
    // Disabled wins over pressed, and pressed wins over hovered.
    if (m_isDisabled) return kDisabled;
    return m_isPressed ? kPressed : m_isHovered ? kHover : kNormal;
}

void UIButton::OnLBtnDown(int, int) {
    if (m_isDisabled) return;
    // The capture marks this button as the one where the press began. OnLBtnUp and OnMouseMove
    // test it.
    g_windowMgr.Mouse().SetCapture(this);
    m_isPressed = true;
    Invalidate();
}

void UIButton::OnLBtnUp(int x, int y) {
    // A press that began elsewhere, or while the button was disabled, set no capture here, so its
    // release is no click.
    if (g_windowMgr.Mouse().GetCapture() != this) return;
    g_windowMgr.Mouse().SetCapture(nullptr);
    const bool isClick = Contains(x, y) && !m_isDisabled;
    m_isPressed = false;
    Invalidate();
    // Comes last, after the capture and the state are reset, so that the parent's handler finds
    // the button released.
    if (isClick) OnClick();
}

void UIButton::OnClick() { SendCommandToParent(Id()); }

void UIButton::OnMouseMove(int x, int y) {
    const bool isOnIt = Contains(x, y);
    SetHovered(isOnIt);
    // During a press, the button looks pressed only while the cursor is on it. Dragging off and
    // back switches the look each time, but clicks nothing.
    if (g_windowMgr.Mouse().GetCapture() != this || isOnIt == m_isPressed || m_isDisabled) return;
    m_isPressed = isOnIt;
    Invalidate();
}

void UIButton::OnMouseHover(int, int) {
    SetHovered(true);
    ShowToolTip(*this, m_toolTip);
}

void UIButton::OnMouseLeave() { SetHovered(false); }

void UIButton::OnMouseShape(int, int) { SetHandCursor(!m_isDisabled); }

void UIButton::SetHovered(bool hovered) {
    // Mouse moves and hovering call this again and again. Only a change gets past here, so the
    // parent gets one report per change.
    if (hovered == m_isHovered) return;
    m_isHovered = hovered;
    Invalidate();
    if (m_reportsHover) SendCommandToParent(kIdHover, hovered);
}

// --- UIBitmapButton

void UIBitmapButton::SetBitmapName(const std::string& name, int state) {
    // The state must be from 0 to 3, as in UIButton::State, because it is used as an index.
    m_names[state] = name;
    // Measures all the bitmaps again and takes the largest width and height separately: 40 x 20
    // and 30 x 25 give 40 x 25.
    int width = 0, height = 0;
    for (const std::string& picture : m_names) {
        const CBitmapRes* bitmap = GetUIBitmap(picture);
        if (bitmap == nullptr) continue;
        width = std::max(width, bitmap->GetWidth());
        height = std::max(height, bitmap->GetHeight());
    }
    Invalidate();
    // If no bitmap was found, the button keeps its size, which is 42 x 20 when it comes from
    // AddBitmapButton.
    if (width > 0 && height > 0) Resize(width, height);
}

void UIBitmapButton::OnDraw() {
    const State state = GetState();
    if (const CBitmapRes* own = GetUIBitmap(m_names[state])) {
        DrawBitmap(0, 0, own);
        return;
    }
    constexpr int kGrey = 0;
    // Without a normal bitmap to fall back on, a plain box fills the window, and only the pressed
    // state looks different.
    CBitmapRes* const normal = GetUIBitmap(m_names[kNormal]);
    if (normal == nullptr)
        DrawButtonBox(*this, 0, 0, m_width, m_height, state == kPressed);
    else if (state == kDisabled)
        DrawSprite(0, 0, normal, kGrey);
    else
        DrawBitmap(0, 0, normal);
}

UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& normal,
                                const std::string& hover, const std::string& pressed,
                                const std::string& toolTip) {
    auto* const button = parent->NewChild<UIBitmapButton>(x, y, kPlainWidth, kPlainHeight);
    button->SetId(id);
    button->SetBitmapName(normal, UIButton::kNormal);
    button->SetBitmapName(hover, UIButton::kHover);
    button->SetBitmapName(pressed.empty() ? hover : pressed, UIButton::kPressed);
    button->SetToolTip(toolTip);
    return button;
}

UIBitmapButton* AddBitmapButton(UIWindow* parent, int id, int x, int y, const std::string& baseName,
                                const std::string& toolTip) {
    // Passing three names and a tool tip selects the overload above, so this function doesn't call
    // itself.
    if (baseName.ends_with('_'))
        return AddBitmapButton(parent, id, x, y, baseName + "a.bmp", baseName + "a.bmp", baseName + "b.bmp",
                               toolTip);
    return AddBitmapButton(parent, id, x, y, baseName + ".bmp", baseName + "_a.bmp", baseName + "_b.bmp",
                           toolTip);
}

// --- UISpriteButton

void UISpriteButton::SetSpriteName(const std::string& name) {
    m_sprite = GetResMgr()->Get<CSprRes>(name.c_str());
    Invalidate();
}

void UISpriteButton::SetActName(const std::string& name) {
    m_act = GetResMgr()->Get<CActRes>(name.c_str());
    Invalidate();
}

void UISpriteButton::SetAction(int action, int motion) {
    m_action = action;
    m_motion = motion;
    Invalidate();
}

void UISpriteButton::SetAnimated(bool animated) {
    m_isAnimated = animated;
    Invalidate();
}

int UISpriteButton::GetSpriteWidth() const {
    // The size is 0 as long as there is no sprite or the sprite lacks this image.
    const SprImage* image = m_sprite == nullptr ? nullptr : m_sprite->GetImage(kPaletteImage, 0);
    return image == nullptr ? 0 : image->DrawnWidth();
}

int UISpriteButton::GetSpriteHeight() const {
    const SprImage* image = m_sprite == nullptr ? nullptr : m_sprite->GetImage(kPaletteImage, 0);
    return image == nullptr ? 0 : image->DrawnHeight();
}

void UISpriteButton::OnDraw() {
    if (m_sprite == nullptr || m_act == nullptr) return;
    // Advances only when drawn, so the pace depends on how often the button is redrawn. With four
    // motions, 3 is followed by 0.
    if (m_isAnimated) m_motion = (m_motion + 1) % m_act->GetMotionCount(m_action);
    Surface().DrawActFrame(m_width / 2, m_height / 2, *m_sprite, m_act->GetMotion(m_action, m_motion),
                           m_sprite->GetPalette());
}

// --- UITextButton

void UITextButton::SetTextAndFont(const std::string& text, TextColor color, TextColor hoverColor,
                                  TextColor pressedColor, int fontHeight, bool bold) {
    m_text = text;
    m_colors[kNormal] = color;
    m_colors[kHover] = hoverColor;
    m_colors[kPressed] = pressedColor;
    m_fontHeight = fontHeight;
    m_isBold = bold;
    Resize(GetTextWidth(text, 0, fontHeight, bold), GetTextHeight(text, 0, fontHeight, bold));
}

void UITextButton::FitToWidth(int width) {
    // Replaces the text for good: GetText then returns the short form, and a larger width later
    // doesn't bring the rest back.
    m_text = GetShortenedText(m_text, width, 0, m_fontHeight, m_isBold);
    Resize(GetTextWidth(m_text, 0, m_fontHeight, m_isBold), m_height);
}

void UITextButton::OnDraw() {
    constexpr TextColor kGrey = Rgb(0x80, 0x80, 0x80);
    const State state = GetState();
    // m_colors has no entry for kDisabled, so that state must be tested before the state is used
    // as an index.
    DrawString(0, 0, m_text, 0, m_fontHeight, state == kDisabled ? kGrey : m_colors[state], m_isBold);
}
