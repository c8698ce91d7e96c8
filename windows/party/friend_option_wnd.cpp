/*
 * Shows a check box for each entry of kOptions and writes a click straight into the session's
 * options. The boxes are made in the order of the table, and OnCommand finds the option by
 * counting them in that order.
 */
#include "windows/party/friend_option_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/controls/check_box.h"

namespace {

struct Option {
    TextId label;
    // A pointer to a member lets the same table serve for reading in OnCreate and writing in
    // OnCommand.
    bool PlayerOptions::* value;
};
constexpr Option kOptions[] = {
    {kTextOpenWhispers, &PlayerOptions::opensWhispers},
    {kTextOpenFriendWhispers, &PlayerOptions::opensFriendWhispers},
    {kTextSoundForWhispers, &PlayerOptions::soundsWhispers},
};

}  // namespace

void UIFriendOptionWnd::OnCreate(int width, int) {
    int y = 21;
    for (const Option& option : kOptions) {
        const std::string label = MsgStr(option.label);
        // Long labels are cut to the window: at width 200, a text of 250 pixels gets a box of 185.
        auto* box = NewChild<UICheckBox>(6, y, std::min(GetTextWidth(label) + 13, width - 15), 12);
        box->SetName(label);
        box->SetCheckState(g_session.m_options.*option.value);
        y += 16;
    }
    AddCloseButton("Alt+I");
}

void UIFriendOptionWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextFriendSettings)));
    const int barTop = m_height - DrawButtonBar(0);
    FillBox(0, barTop - 1, m_width, 1, Rgb(0xc0, 0xc0, 0xc0));
}

void UIFriendOptionWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdCheckBox) return UIFrameWnd::OnCommand(command);
    std::size_t place = 0;
    for (const auto& child : Children()) {
        // Children of other kinds must not be counted, or the place would no longer match
        // kOptions. For the same reason, another check box outside the table would break the
        // match.
        if (child->Id() != kIdCheckBox) continue;
        if (child.get() == command.control) g_session.m_options.*kOptions[place].value = command.value != 0;
        ++place;
    }
}
