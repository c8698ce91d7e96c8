/*
 * Offers a picture button for each cart that the base level allows, and requests the one that is
 * pressed. The button's id carries the choice from `OnCreate` to `OnCommand`.
 */
#include "windows/skills/select_cart_wnd.h"

#include <string>

#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kFirstCart = 9000;
// Has to be in ascending order, because `OnCreate` stops at the first level that is too high.
// Level 70 gets the first three carts.
constexpr int kCartMinLevels[] = {0, 41, 66, 81, 91};

}  // namespace

void UISelectCartWnd::OnCreate(int, int) {
    constexpr int kSize = 70;
    AddCloseButton();
    int cart = 0;
    for (const int level : kCartMinLevels) {
        if (g_session.m_status.baseLevel < level) break;
        // The first cart's files have no number, and the next ones end in 1, 2 and so on.
        const std::string name = "이팩트\\손수레" + (cart == 0 ? "" : std::to_string(cart));
        auto* const button = NewChild<UISpriteButton>(11 + kSize * cart, 28, kSize, kSize);
        button->SetSpriteName(name + ".spr");
        button->SetActName(name + ".act");
        button->SetId(kFirstCart + cart++);
    }
}

void UISelectCartWnd::OnCommand(const UICommand& command) {
    const int cart = command.id - kFirstCart;
    if (cart < 0 || cart >= std::ssize(kCartMinLevels)) return UIFrameWnd::OnCommand(command);
    // Ids count from 0 but the request counts from 1, so id 9002 asks for cart 3.
    Ask(kModeChangeCart, cart + 1);
    g_windowMgr.PostDelete(this);
}

void UISelectCartWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextCarts)));
    DrawLowerCorners(*this);
}
