/*
 * Shows and changes the graphics settings and four options of the mouse. The graphics settings
 * live in a copy, `m_details`, which is handed over whole after each change, while the mouse
 * options are read and written directly in the session. Clicks come in through `OnCommand` and go
 * on to `Switch`; `OnProcess` works the other way and brings the boxes up to date with the
 * options.
 */
#include "windows/system/detail_level_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scroll_bar.h"
#include "ui/skin.h"
#include "ui/window_mgr.h"
#include "windows/system/skin_list.h"
#include "windows/system/slider.h"

namespace {

constexpr int kHighest = 2;
constexpr int kFieldX = 58, kFieldWidth = 181, kSkinY = 97, kSkinHeight = 16;

// The options of `m_playBoxes`, in the same order.
constexpr bool PlayerOptions::* kPlayOptions[] = {&PlayerOptions::snapsWithoutSkill,
                                                  &PlayerOptions::snapsWithSkill,
                                                  &PlayerOptions::snapsToItems, &PlayerOptions::isNoCtrl};

}  // namespace

void UIDetailLevelWnd::OnCreate(int width, int height) {
    AddBaseButton();
    AddCloseButton("Alt+D");
    // Must come before the sliders and the trilinear box, which take their first values from it.
    m_details = GetDetailSettings();
    AddLevelSlider(38, &DetailSettings::spriteMode);
    AddLevelSlider(70, &DetailSettings::textureMode);
    m_trilinearBox = AddCheckBox(6, height - 20, width / 2, "Trilinear");
    m_trilinearBox->SetCheckState(m_details.isTrilinear);
    auto* const skin = NewChild<UINoneVisibleButton>(kFieldX, kSkinY, kFieldWidth, kSkinHeight);
    skin->SetId(kIdSkin);
    skin->SetToolTip("Select Skin");
    m_playBoxes = {AddCheckBox(60, 125, 48, "attack"), AddCheckBox(110, 125, 40, "skill"),
                   AddCheckBox(152, 125, 48, "item"), AddCheckBox(width - 55, height - 20, 52, "NoCtrl")};
    // Sets the four boxes at once instead of in the next frame. They must all exist by now,
    // because it goes through the whole array.
    OnProcess();
}

// The member pointer says which level the slider belongs to, so both share this code. The lambda
// keeps it by value, because it runs long after this method has returned.
void UIDetailLevelWnd::AddLevelSlider(int y, int DetailSettings::* level) {
    auto* const slider = NewChild<UISlider>(kFieldX, y, kFieldWidth, UIScrollBar::kThickness);
    slider->Setup(kHighest, 1, [this, level](int value) {
        m_details.*level = value;
        SetDetailSettings(m_details);
    });
    slider->SetValue(m_details.*level);
}

UICheckBox* UIDetailLevelWnd::AddCheckBox(int x, int y, int width, const char* label) {
    auto* const box = NewChild<UICheckBox>(x, y, width, 12);
    box->SetName(label);
    return box;
}

// Updates the check boxes, because typed commands can change these options, too.
void UIDetailLevelWnd::OnProcess() {
    std::array<bool, 4> options;
    std::ranges::transform(kPlayOptions, options.begin(),
                           [](auto option) { return g_session.m_options.*option; });
    // One changed option sets all four boxes again; without a change they are left alone.
    if (!m_shown.UpdateIfChanged(options)) return;
    for (std::size_t i = 0; i < options.size(); ++i) m_playBoxes[i]->SetCheckState(options[i]);
}

void UIDetailLevelWnd::OnDraw() {
    const int top = DrawTitleBar(true, MsgStr(kTextGraphicsSettings));
    // A minimized window consists of its title bar only.
    if (IsMinimized()) return;
    DrawBackground(top);
    DrawButtonBar(2);
    // A label above its field may reach to the field's right end, 58 + 181 = 239, and so gets 221
    // pixels from x 18. One beside it must end at 57 and gets 39.
    constexpr int kLabelX = 18, kAbove = kFieldX + kFieldWidth, kBeside = kFieldX - 1;
    constexpr struct {
        int y, right;
        TextId text;
    } kLabels[] = {{22, kAbove, kTextSprites},
                   {54, kAbove, kTextTextures},
                   {100, kBeside, kTextSkin},
                   {125, kBeside, kTextSnap}};
    for (const auto& label : kLabels)
        DrawStringInWidth(kLabelX, label.y, label.right - kLabelX, MsgStr(label.text));
    DrawBox(kFieldX, kSkinY, kFieldWidth, 18, Rgb(0xc0, 0xc0, 0xc0));
    constexpr int kSkinX = 61, kArrowX = 221;
    DrawBitmap(kArrowX, kSkinY, "유저인터페이스\\basic_interface\\txtbox_btn_a.bmp");
    // Taller fonts start higher, so that they fit into the box.
    const int textY = std::min(101, kSkinY + (18 - GetTextHeight("A")) / 2);
    // The name has 221 - 61 = 160 pixels, so that it doesn't run into the arrow.
    DrawStringInWidth(kSkinX, textY, kArrowX - kSkinX, g_skinMgr.GetCurSkinName());
}

void UIDetailLevelWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    // Without the Lua state the options aren't saved; the window's own information is stored in
    // either case.
    if (g_session.m_lua != nullptr) g_session.m_options.Save();
}

void UIDetailLevelWnd::Switch(const UIWindow* box, bool isOn) {
    if (box == m_trilinearBox) {
        m_details.isTrilinear = isOn;
        SetDetailSettings(m_details);
    }
    // The position of the box in `m_playBoxes` is that of its option in `kPlayOptions`: the third
    // box, "item", switches `snapsToItems`. The trilinear box isn't in the array and finds nothing
    // here.
    const auto option = std::ranges::find(m_playBoxes, box);
    if (option != m_playBoxes.end()) g_session.m_options.*kPlayOptions[option - m_playBoxes.begin()] = isOn;
}

void UIDetailLevelWnd::OnCommand(const UICommand& command) {
    // All check boxes share this id, so `Switch` tells them apart by their pointers.
    if (command.id == kIdCheckBox) return Switch(command.control, command.value != 0);
    if (command.id != kIdSkin) return UIFrameWnd::OnCommand(command);
    // Just below the field, at 59 and 97 + 16 + 1 = 114 in the window. `GetGlobalCoor` turns both
    // into screen coordinates in place, which the list needs.
    int x = kFieldX + 1, y = kSkinY + kSkinHeight + 1;
    GetGlobalCoor(x, y);
    OpenSkinList(x, y);
}
