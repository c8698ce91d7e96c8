/*
 * Small helpers that add buttons to a window, read an amount of money from an edit box, draw a
 * title and show the name of an attached item. They keep no state: each works on the window or
 * control that it is given.
 */
#include "windows/post/post_controls.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "session/items/item_info.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"

UIBitmapButton* AddBasicInterfaceButton(UIWindow& window, int id, int x, int y, const std::string& name,
                                        const std::string& toolTip) {
    const std::string path = "유저인터페이스\\basic_interface\\" + name;
    return AddBitmapButton(&window, id, x, y, path + ".bmp", path + "_a.bmp", path + "_a.bmp", toolTip);
}

UITextButton* AddPageButton(UIWindow& window, int id, TextId text, TextColor color) {
    // The button starts at 0, 0, so the caller has to place it.
    auto* const button = window.NewChild<UITextButton>(0, 0, 1, 1);
    button->SetId(id);
    button->SetTextAndFont(MsgStr(text), color, kHoveredLinkColor, kHoveredLinkColor);
    button->SetToolTip(MsgStr(text));
    return button;
}

void SetAllShown(bool areShown, std::initializer_list<UIWindow*> controls) {
    for (UIWindow* control : controls) control->SetShow(areShown);
}

int ReadZeny(const UIEditCtrl& entry) {
    // The value is limited while it has 64 bits, before the cast to int. 5000000000 becomes
    // 999999999 instead of a wrapped number, and a negative amount becomes 0.
    return static_cast<int>(std::clamp<std::int64_t>(ParseAmount(entry.GetText()), 0, kMaxZeny));
}

void DrawShadowedTitle(UIWindow& window, int x, int y, std::string_view title) {
    window.DrawStringShadow(x, y, title, kBlack, kWhite);
}

void ShowMailItemName(const UIWindow& window, const ItemInfo& item, TextColor color) {
    CMode* const mode = g_modeMgr.GetCurrent();
    if (mode == nullptr) return;
    int x = kMailItemX, y = kMailItemY;
    // Changes x and y in place, from positions in the window to positions on the screen.
    window.GetGlobalCoor(x, y);
    mode->ShowBalloonText(FormatMsg(kTextNameAndPieces, item.GetItemFullName(), item.count), x, y, color);
}
