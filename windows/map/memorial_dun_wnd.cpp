/*
 * Draws the state of the party's dungeon from the data in `g_session.m_memorialDungeon`, which
 * also stores the window's position and whether it should be open. That data outlives the window,
 * so `Arrange` can restore what `Move` has stored. `OnProcess` compares the values with those
 * shown last and requests a new drawing only after a change.
 */
#include "windows/map/memorial_dun_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/map/memorial_dungeon.h"
#include "session/session.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kDefaultY = 310;

MemorialDungeon& Dungeon() { return g_session.m_memorialDungeon; }

}  // namespace

bool UIMemorialDunWnd::HasDungeon() { return !Dungeon().name.empty(); }

void UIMemorialDunWnd::Arrange(UIWindowRect& rect) {
    // A negative coordinate means that no position has been stored, so the window goes to the left
    // edge at `kDefaultY`.
    const bool isKept = Dungeon().windowX >= 0 && Dungeon().windowY >= 0;
    // The position may come from a recording that was made on a larger screen.
    const int maxX = g_windowMgr.ScreenWidth() - rect.width;
    const int maxY = g_windowMgr.ScreenHeight() - rect.height;
    rect.x = isKept ? std::min(Dungeon().windowX, maxX) : 0;
    rect.y = isKept ? std::min(Dungeon().windowY, maxY) : kDefaultY;
}

void UIMemorialDunWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    // Stores the members instead of the arguments, so that the position kept is the one that the
    // base class has actually set.
    Dungeon().windowX = m_x;
    Dungeon().windowY = m_y;
}

void UIMemorialDunWnd::OnCreate(int, int) {
    AddBaseButton();
    AddCloseButton("Alt+B");
}

// Splits the text to fit the window and centres each line by itself. `y` is the top of the first
// line, and the following lines are 14 pixels apart.
void UIMemorialDunWnd::DrawCentred(int y, std::string_view text) {
    constexpr int kLine = 14;
    for (const std::string& line : SplitColoredTextByWidth(text, GetTextRoom())) {
        TextColor color;
        DrawColoredString((m_width - GetColoredTextWidth(line)) / 2, y, line, 0, 12, color);
        y += kLine;
    }
}

void UIMemorialDunWnd::DrawTimeLeft(std::int64_t end) {
    constexpr int kLine = 17;
    const auto lines =
        SplitColoredTextByWidth(FormatMsg(kTextTimeLimit, FormatMsgTime(kTextDayAndTime, end)), m_width - 20);
    if (lines.size() == 1) return DrawCentred(55, lines[0]);
    // Centres the block of lines in the space below the state text. With a height of 150, two
    // lines start at (150 - 34 - 72) / 2 + 40 = 62, and three lines at 53.
    int y = (m_height - kLine * static_cast<int>(lines.size()) - 72) / 2 + 40;
    TextColor color;
    for (const std::string& line : lines) {
        DrawColoredString(10, y, line, 0, 12, color);
        y += kLine;
    }
}

void UIMemorialDunWnd::OnProcess() {
    const MemorialDungeon& dungeon = Dungeon();
    if (m_shown.UpdateIfChanged(dungeon.name, dungeon.state, dungeon.queueNumber, dungeon.closesAt,
                                dungeon.endsAt))
        Invalidate();
}

// The close button hides the window only until the player enters another map, where it opens again. But if
// the stay in the dungeon has no time limit (`kWithoutEnd`), the window stays closed.
void UIMemorialDunWnd::OnCommand(const UICommand& command) {
    UIFrameWnd::OnCommand(command);
    if (command.id == kIdClose) Dungeon().isShown = Dungeon().state != MemorialDungeon::kWithoutEnd;
}

void UIMemorialDunWnd::OnDraw() {
    const int top = DrawTitleBar(true, MsgStr(kTextMemorialDungeon));
    if (IsMinimized()) return;
    DrawBackground(top);
    const MemorialDungeon& dungeon = Dungeon();
    // The state is added to the number of the first message, so the messages must be in the same
    // order as the states.
    const std::string state =
        FormatMsg(kTextDungeonPrepared + dungeon.state, "^4169e1[" + dungeon.name + "]^000000");
    // A text that needs two lines starts 7 pixels higher, at 23 and 37, so that its middle stays
    // at the height of a single line.
    DrawCentred(GetColoredTextWidth(state) <= GetTextRoom() ? 30 : 23, state);
    if (dungeon.state == MemorialDungeon::kWaiting) {
        DrawCentred((m_height - kTitleHeight) / 2, FormatMsg(kTextQueuePlace, dungeon.queueNumber));
    } else if (dungeon.state == MemorialDungeon::kWithEnd && dungeon.endsAt != 0) {
        DrawTimeLeft(dungeon.endsAt);
    } else if (dungeon.state == MemorialDungeon::kWithoutEnd && dungeon.closesAt != 0) {
        DrawStringInWidth(10, 55, m_width - 20, MsgStr(kTextDungeonClosesAt));
        DrawCentred(75, "^ff0000" + FormatMsgTime(kTextDayAndTime, dungeon.closesAt));
    }
}
