/*
 * Offers a button for each cart that the player's level permits, and asks for the one that is
 * pressed. OnCreate numbers the buttons from kFirstCart on, and SendMsg recognises them by that
 * range before it closes the window.
 */
#include "windows/npc/select_cart_wnd.h"

#include <string>

#include "render/msg_strings.h"
#include "session/player_state.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/control_look.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kFirstCart = 9000;
// Must be in ascending order, as OnCreate stops at the first level that is too high. Level 70
// gives three carts.
constexpr int kFromLevel[] = {0, 41, 66, 81, 91};

}  // namespace

void UISelectCartWnd::OnCreate(int, int) {
    constexpr int kSize = 70;
    AddCloseButton();
    int cart = 0;
    for (const int level : kFromLevel) {
        if (g_session.m_status.baseLevel < level) break;
        // The first cart's files have no number; the second's end in 1.
        const std::string name = "이팩트\\손수레" + (cart == 0 ? "" : std::to_string(cart));
        auto* const button = NewChild<UISpriteButton>(11 + kSize * cart, 28, kSize, kSize);
        button->SetSpriteName(name + ".spr");
        button->SetActName(name + ".act");
        button->SetId(kFirstCart + cart++);
    }
}

std::intptr_t UISelectCartWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                       std::intptr_t c, std::intptr_t d) {
    // The 5 has to match the number of entries in kFromLevel.
    const bool isCart = message == kUICommand && a >= kFirstCart && a < kFirstCart + 5;
    if (!isCart) return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    // Carts count from 1 here: id 9002 becomes 3.
    Ask(kModeChangeCart, a - kFirstCart + 1);
    g_windowMgr.PostDelete(this);
    return 0;
}

void UISelectCartWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(659)));
    DrawLowerCorners(*this);
}
