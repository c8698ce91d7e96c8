/*
 * Finds the status icon under the mouse by calculation and keeps one balloon beside it.
 * `UpdateStatusTooltip` turns the mouse position into a slot number and looks that up in the list
 * of shown icons. When the status changes, the whole text is fetched from Lua; while it stays the
 * same, just the line with the remaining time is written again. All state is in the mode's
 * `StatusTooltip`, which is reset when the mouse leaves the icons.
 */
#include "gamemode/hud/status_tooltip.h"

#include <algorithm>

#include "core/lua_state.h"
#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/status_icons.h"
#include "ui/window_mgr.h"

namespace {

// Ends the loop even if the script never returns an empty line.
constexpr int kMaxLines = 30;

// The positions of the status icons. Columns are counted from the right edge of the screen, and there are
// gaps between the icons.
constexpr int kRight = 18, kTop = 168;
constexpr int kColumnWidth = 45, kRowHeight = 35, kColumnGap = 15, kRowGap = 5;

struct IconSlot {
    int slot = -1;
    int x = 0, y = 0;  // The top left corner of the icon.
};

// Slots are numbered down a column, then on to the next column on the left. On a screen 800 wide
// with 5 rows, the point (720, 250) is 62 from the right and 82 from the top: column 1, row 2, so
// slot 7 at (737, 241).
IconSlot FindIconSlotAt(int x, int y) {
    const int right = g_windowMgr.ScreenWidth() - kRight;
    const int rows = CountStatusIconRows(g_windowMgr.ScreenHeight());
    const int fromRight = right - x, fromTop = y - kTop;
    if (fromRight < 0 || fromTop < 0 || fromTop >= rows * kRowHeight) return {};
    // The gaps do not count as icons: 82 from the right leaves 37 within the column, which is more
    // than 30.
    if (fromRight % kColumnWidth > kColumnWidth - kColumnGap || fromTop % kRowHeight < kRowGap) return {};
    const int column = fromRight / kColumnWidth, row = fromTop / kRowHeight;
    return {column * rows + row, right - column * kColumnWidth, kTop + 3 + row * kRowHeight};
}

struct DescribedLine {
    std::string text;
    TextColor color;
};

DescribedLine GetDescriptionLine(int statusId, int line) {
    DescribedLine described;
    int red = 0, green = 0, blue = 0;
    g_session.m_lua->CallLuaFunc("GetStateIconDescript", "dd>sddd", statusId, line, &described.text, &red,
                                 &green, &blue);
    described.color = Rgb(red, green, blue);
    return described;
}

void FillTooltip(StatusTooltip& tip, int statusId) {
    int isLimited = 0, timeLine = -1;
    g_session.m_lua->CallLuaFunc("GetTimeLimitInfo", "d>dd", statusId, &isLimited, &timeLine);
    tip.statusId = statusId;
    tip.timeLine = isLimited != 0 ? timeLine : -1;
    tip.window->SetColoredText({}, kBlack);
    for (int line = 1; line <= kMaxLines; ++line) {
        DescribedLine described = GetDescriptionLine(statusId, line);
        if (described.text.empty()) break;
        if (line == tip.timeLine) {
            // The unfilled text is kept, so that later frames can insert the new time without
            // calling Lua.
            tip.timeFormat = described.text;
            described.text = FormatText(tip.timeFormat, GetStatusIconTimeText(statusId));
        }
        if (line == 1) {
            tip.window->SetColoredText(described.text, described.color);
        } else {
            tip.window->AddColoredText(described.text, described.color);
        }
    }
}

void Open(StatusTooltip& tip) {
    auto window = std::make_unique<UITransBalloonText>();
    window->Create(50, 50);
    window->SetTextSize(11);
    window->SetBackColor(Rgb(0xc0, 0xc0, 0xc0));
    tip.window = g_windowMgr.AddWindow(std::move(window), UILayer::Hints);
}

std::string FormatTimePart(int number, TextId unit) {
    return number == 0 ? std::string() : FormatText("%d %s", number, MsgStr(unit));
}

}  // namespace

std::string GetStatusIconTimeText(int statusId) {
    // A status without an end counts as 0 seconds, and all parts are then empty. Parts that are 0
    // are left out: 3605 seconds give just the hours and the seconds.
    const int seconds = GetStatusSecondsLeft(statusId).value_or(0);
    std::string text;
    for (const std::string& part :
         {FormatTimePart(seconds / 3600, kTextHour), FormatTimePart(seconds / 60 % 60, kTextMinutes),
          FormatTimePart(seconds % 60, kTextSeconds)}) {
        if (!text.empty() && !part.empty()) text += ' ';
        text += part;
    }
    return text;
}

void UpdateStatusTooltip(CGameMode& mode, int mouseX, int mouseY) {
    StatusTooltip& tip = mode.m_statusTooltip;
    const IconSlot place = g_session.m_options.isStateInfoOn ? FindIconSlotAt(mouseX, mouseY) : IconSlot{};
    const std::vector<ShownStatusIcon> icons =
        place.slot < 0 ? std::vector<ShownStatusIcon>() : ListStatusIcons();
    // A slot of -1 becomes a huge number in this cast, so one comparison covers both no slot and a
    // slot behind the last icon.
    if (static_cast<std::size_t>(place.slot) >= icons.size()) {
        g_windowMgr.PostDelete(tip.window);
        tip = {};
        return;
    }
    const int statusId = icons[place.slot].statusId;
    if (!tip.window) Open(tip);
    // A new tool tip has the status -1, so it is filled right after it was opened.
    if (tip.statusId != statusId) {
        FillTooltip(tip, statusId);
    } else if (tip.timeLine > 0) {
        tip.window->SetLine(tip.timeLine - 1, FormatText(tip.timeFormat, GetStatusIconTimeText(statusId)));
    }
    tip.window->SetShow(!tip.window->GetLine(0).empty());
    // The tool tip stands to the left of the icon and is moved up if it would reach below the
    // screen.
    tip.window->Move(place.x - tip.window->Width() - 30,
                     std::min(place.y, g_windowMgr.ScreenHeight() - tip.window->Height()));
}
