/*
 * Lays out one animated icon for each emotion in a grid and shows them in pages of 30. OnCreate
 * makes all icons once, and ShowPage only switches their visibility and moves the two page
 * buttons. An icon's index in m_icons is also the number that the Lua functions get. The mouse
 * methods find that number with GetEmotionAt, which must match the grid in OnCreate.
 */
#include "windows/chat/emotion_list_wnd.h"

#include <algorithm>

#include "core/lua_state.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/window_mgr.h"
#include "windows/chat/emotion_wnd.h"
#include "windows/chat/new_chat_wnd.h"

namespace {

// A step of 47 pixels holds an icon of 40 and a gap of 7.
constexpr int kPerPage = 30, kStep = 47, kIcon = 40, kLeft = 11, kTop = 28;
enum { kIdBack = 260, kIdForward = 261 };

int CountEmotions() {
    // Starts at 0, so that the window stays empty if Lua gives no number.
    int count = 0;
    g_session.m_lua->CallLuaFunc("GetEmotionOrderListSize", ">d", &count);
    return std::clamp(count, 0, 1000);
}

}  // namespace

// The icon ignores the mouse, so that the window itself gets all clicks, also those beside the drawn part of
// the icon.
class UIEmotionIcon : public UISpriteButton {
public:
    bool ShouldDoHitTest() const override { return false; }
};

void UIEmotionListWnd::OnCreate(int, int) {
    constexpr int kShownFrame = 5;  // The frame of each emotion's animation that its icon shows.
    AddCloseButton("Alt+L");
    const int count = CountEmotions(), columns = CountColumns();
    for (int i = 0; i < count; ++i) {
        const int cell = i % kPerPage;
        // With five columns, emotion 37 is cell 7 of its page, which is column 2 in row 1, so its
        // icon lies at x = 105 and y = 75.
        auto* icon = NewChild<UIEmotionIcon>(kLeft + cell % columns * kStep, kTop + cell / columns * kStep,
                                             kIcon, kIcon);
        icon->SetSpriteName("이팩트\\emotion.spr");
        icon->SetActName("이팩트\\emotion.act");
        // If Lua leaves the -1 or returns a negative action, the icon shows action 0.
        int action = -1;
        g_session.m_lua->CallLuaFunc("GetEmotionActionByWndIdx", "d>d", i, &action);
        icon->SetAction(std::max(action, 0), kShownFrame);
        m_icons.push_back(icon);
    }
    const auto addTurner = [&](int id, TextId text) {
        // The x position is only provisional, because ShowPage places the buttons beside the page
        // text.
        auto* button = NewChild<UITextButton>(0, m_height - 20, 1, 1);
        button->SetId(id);
        button->SetTextAndFont(MsgStr(text), Rgb(0x3f, 0x5f, 0x9f), Rgb(0, 0x30, 0x9a), Rgb(0, 0x30, 0x9a));
        return button;
    };
    m_back = addTurner(kIdBack, kTextPrevious);
    m_forward = addTurner(kIdForward, kTextNext);
    // Must come after both buttons are made, because ShowPage moves them.
    ShowPage(0);
}

// --- Pages

int UIEmotionListWnd::CountColumns() const { return (m_width - kLeft) / kStep; }

int UIEmotionListWnd::CountPages() const {
    // Rounds up: 30 icons give one page, 31 give (31 + 29) / 30 = 2.
    return (static_cast<int>(m_icons.size()) + kPerPage - 1) / kPerPage;
}

std::string UIEmotionListWnd::GetPageText() const {
    return std::to_string(m_page + 1) + " / " + std::to_string(std::max(CountPages(), 1));
}

void UIEmotionListWnd::ShowPage(int page) {
    // Without any icons the page is 0, and GetPageText then shows "1 / 1".
    m_page = std::clamp(page, 0, std::max(CountPages() - 1, 0));
    for (int i = 0; i < static_cast<int>(m_icons.size()); ++i) m_icons[i]->SetShow(i / kPerPage == m_page);
    const int textWidth = GetTextWidth(GetPageText());
    m_back->Move((m_width - textWidth) / 2 - m_back->Width() - 10, m_back->Y());
    m_back->SetShow(m_page > 0);
    m_forward->Move((m_width + textWidth) / 2 + 10, m_forward->Y());
    m_forward->SetShow(m_page + 1 < CountPages());
    // Otherwise the frame would stay around an icon of the page that was just left.
    SetHovered(-1);
    Invalidate();
}

void UIEmotionListWnd::OnProcess() {
    for (UISpriteButton* icon : m_icons) {
        if (icon->IsAnimated()) icon->Invalidate();
    }
}

// --- The mouse

int UIEmotionListWnd::GetEmotionAt(int x, int y) const {
    const int columns = CountColumns();
    const int column = (x - kLeft) / kStep, row = (y - kTop) / kStep;
    // The left and top edges need a test of their own, because integer division rounds towards
    // zero: x = 5 gives (5 - 11) / 47 = 0, which would count as the first column.
    if (x < kLeft || y < kTop || column >= columns || row * columns + column >= kPerPage) return -1;
    const int emotion = m_page * kPerPage + row * columns + column;
    // The last page may be partly filled, so a cell behind the last icon counts as no emotion.
    return emotion < static_cast<int>(m_icons.size()) ? emotion : -1;
}

void UIEmotionListWnd::SetHovered(int emotion) {
    if (emotion == m_hovered) return;
    m_hovered = emotion;
    Invalidate();
}

void UIEmotionListWnd::OnMouseHover(int x, int y) {
    SetHovered(GetEmotionAt(x, y));
    SetHandCursor(m_hovered >= 0);
}

void UIEmotionListWnd::OnLBtnDown(int x, int y) {
    const int emotion = GetEmotionAt(x, y);
    if (emotion < 0) {
        // Clicks beside the icons reach the base class only if they are on the title.
        if (y < kTitleHeight) UIFrameWnd::OnLBtnDown(x, y);
        return;
    }
    std::string word;
    g_session.m_lua->CallLuaFunc("GetEmotionMsg", "d>s", emotion, &word);
    // If the window with the shortcut texts is open, it gets the word, and the chat's text box is
    // left alone.
    if (auto* shortcuts = g_windowMgr.GetWindow<UIEmotionWnd>(kEmotionWnd))
        shortcuts->SetFocusedText(word);
    else if (auto* chat = g_windowMgr.GetWindow<UINewChatWnd>(kNewChatWnd))
        chat->SetTypedLine(word);
}

void UIEmotionListWnd::OnLBtnDblClk(int x, int y) {
    const int emotion = GetEmotionAt(x, y);
    if (emotion >= 0) g_session.m_lua->CallLuaFunc("ReqEmotionByIndex", "d", emotion);
}

void UIEmotionListWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdBack) return ShowPage(m_page - 1);
    if (command.id == kIdForward) return ShowPage(m_page + 1);
    UIFrameWnd::OnCommand(command);
}

// --- Drawing

void UIEmotionListWnd::OnDraw() {
    DrawBackground(DrawTitleBar(false, MsgStr(kTextEmotions)));
    if (m_hovered >= 0) {
        const UIWindow& icon = *m_icons[m_hovered];
        DrawRoundBox(icon.X(), icon.Y(), kIcon, kIcon, GetLineColor());
    }
    const std::string text = GetPageText();
    DrawString((m_width - GetTextWidth(text)) / 2, m_height - 20, text);
}
