/*
 * Lets the player tick the characters that the account keeps and sends their ids to the server.
 * The constructor copies the character list, sorted by slot, into `m_slots`, `OnCreate` gives each
 * entry a check box, and `ScrollBy` places drawings and boxes in a grid of which two rows are
 * visible. `GetCharacterAt` turns a mouse position back into an entry of that grid, so both must
 * use the same measures. The balloon keeps a pointer into `m_slots`, which therefore must not grow
 * or be sorted again once the window exists.
 */
#include "windows/login/sel_char_for_userver_wnd.h"

#include <algorithm>

#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/packet_writer.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scroll_bar.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/button_sound.h"
#include "windows/login/second_password_wnd.h"

namespace {

constexpr std::size_t kMaxKeptCharacters = 9;
constexpr std::size_t kMaxNarrow = 12;  // The window has to be wide if there are more characters.
// Six columns need 2 * 26 + 6 * 81 = 538 pixels, and nine need 781. A change of `kSlotWidth` or
// `kEdge` has to be made here too.
constexpr int kNarrowWidth = 540, kWideWidth = 783;
constexpr int kSlotWidth = 81, kSlotHeight = 149;
constexpr int kEdge = 26;  // The space on the left and on the right of the characters, in pixels.
constexpr struct {
    int top, bottom;
} kCharacterRows[] = {{95, 210}, {250, 364}};  // The upper and lower ends of the two visible rows.

// Positions in the balloon with the information about a character.
constexpr int kLabelX = 6, kValueX = 50, kInfoTop = 6, kInfoGap = 4;

constexpr int kVisibleRows = static_cast<int>(std::size(kCharacterRows));

// On a screen that is too small for the wide window, even a long list gets six columns, and the
// player has to scroll. The width, the columns and the background all depend on this answer, so it
// must stay the same while the window is open.
bool IsNarrow() {
    return g_characterList.characters.size() <= kMaxNarrow || g_windowMgr.ScreenWidth() < kWideWidth;
}

}  // namespace

void UICharInfoBalloonText::FitToText() {
    // Labels are measured as if they stood in the value column, so the width is at least
    // sufficient for them. The gap lies only between rows: 12 rows with a line height of 15 need 2
    // * 6 + 12 * 19 - 4 = 236 pixels.
    constexpr int kMinWidth = 140, kMinHeight = 200, kRight = 10;
    int width = kMinWidth;
    for (const Line& line : m_lines)
        width = std::max(width, kValueX + GetTextWidth(line.text, m_fontType, m_fontHeight) + kRight);
    const int rows = GetLineCount() / 2;
    Resize(width, std::max(kMinHeight, 2 * kInfoTop + rows * (GetLineHeight() + kInfoGap) - kInfoGap));
}

void UICharInfoBalloonText::OnDraw() {
    int y = kInfoTop;
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        const bool isValue = i % 2 == 1;
        DrawStringShadow(isValue ? kValueX : kLabelX, y, m_lines[i].text, m_textColor, m_shadowColor,
                         m_fontType, m_fontHeight);
        // Only a value ends the row. Its label, drawn just before, has the same `y`.
        if (isValue) y += GetLineHeight() + kInfoGap;
    }
}

int UISelCharForUServerWnd::GetNeededWidth() { return IsNarrow() ? kNarrowWidth : kWideWidth; }

UISelCharForUServerWnd::UISelCharForUServerWnd() : m_columns(IsNarrow() ? 6 : 9), m_startTime(timeGetTime()) {
    // Sort a copy, because other windows use the order of the shared list.
    auto characters = g_characterList.characters;
    std::ranges::stable_sort(characters, {}, &CHARACTER_INFO::slot);
    for (CHARACTER_INFO& character : characters) {
        CharacterSlot& slot = m_slots.emplace_back();
        slot.drawing.SetCharacter(character);
        slot.character = character;
    }
    m_okId = kIdOk;
}

void UISelCharForUServerWnd::OnCreate(int width, int) {
    AddBarButton(kIdOk, 46, "btn_ok");
    for (CharacterSlot& slot : m_slots) {
        slot.checkBox = NewChild<UICheckBox>(0, 0, 10, 10);
        slot.checkBox->SetBitmaps("유저인터페이스\\checkbox_1.bmp", "유저인터페이스\\checkbox_0.bmp");
    }
    m_scrollBar = NewChild<UIScrollBar>(width - kEdge + 6, kCharacterRows[0].top, UIScrollBar::kThickness,
                                        kCharacterRows[1].bottom - kCharacterRows[0].top);
    // The check boxes were all created at 0, 0. This call moves them into place and hides those
    // below the second row. It needs the scroll bar, so it has to come last.
    ScrollBy(0);
}

// --- Scrolling. Two rows are visible.

int UISelCharForUServerWnd::ScrollBy(int rows) {
    const int count = static_cast<int>(m_slots.size());
    // Rounds up, so that a partly filled last row counts: 20 characters in 9 columns give 28 / 9 =
    // 3 rows.
    const int total = (count + m_columns - 1) / m_columns;
    const int before = m_firstRow;
    m_firstRow += rows;
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, kVisibleRows, total));
    for (int i = 0; i < count; ++i) {
        CharacterSlot& slot = m_slots[i];
        // The row is counted from the first visible one and is negative above it. With 6 columns
        // and `m_firstRow` 1, character 14 is in row 2 - 1 = 1 and column 2, so it is drawn at
        // 230, 340.
        const int row = i / m_columns - m_firstRow;
        slot.isVisible = row >= 0 && row < kVisibleRows;
        slot.drawing.x = i % m_columns * kSlotWidth + 68;
        slot.drawing.y = row * kSlotHeight + 191;
        slot.checkBox->Move(slot.drawing.x - 5, slot.drawing.y - 114);
        slot.checkBox->SetShow(slot.isVisible);
    }
    // Another character may be under the cursor now. The balloon returns with the next mouse
    // movement.
    HideCharInfo();
    Invalidate();
    return m_firstRow - before;
}

int UISelCharForUServerWnd::OnScroll(const UIScroll& scroll) {
    return ScrollBy(scroll.ToRows(kVisibleRows - 1));
}
void UISelCharForUServerWnd::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, kVisibleRows)); }

void UISelCharForUServerWnd::OnDraw() {
    DrawBitmap(0, 0,
               IsNarrow() ? "유저인터페이스\\login_interface\\selCharForIntergration.bmp"
                          : "유저인터페이스\\login_interface\\selCharForIntergration2.bmp");
    for (const CharacterSlot& slot : m_slots) {
        if (slot.isVisible) DrawCharacter(*this, slot.drawing, m_startTime);
    }
}

// --- The balloon about the character under the cursor

const CHARACTER_INFO* UISelCharForUServerWnd::GetCharacterAt(int x, int y) const {
    if (x <= kEdge || x >= m_width - kEdge) return nullptr;
    // The gap between the two rows, from 211 to 249, belongs to no character.
    const auto row =
        std::ranges::find_if(kCharacterRows, [&](const auto& r) { return y >= r.top && y <= r.bottom; });
    // The division can give one column too many at the right edge: in the narrow window, x = 513
    // results in 486 / 81 = 6, but the last column is 5. The next line rejects it.
    const int column = (x - kEdge - 1) / kSlotWidth;
    if (row == std::end(kCharacterRows) || column >= m_columns) return nullptr;
    const auto index = static_cast<std::size_t>((m_firstRow + row - kCharacterRows) * m_columns + column);
    // The last row may be partly filled, so a position in the grid can lie beyond the last
    // character.
    return index < m_slots.size() ? &m_slots[index].character : nullptr;
}

void UISelCharForUServerWnd::OnMouseMove(int x, int y) {
    ShowCharInfo(x, y, kWhite);
    UIFrameWnd::OnMouseMove(x, y);
}

void UISelCharForUServerWnd::ShowCharInfo(int x, int y, TextColor color) {
    const CHARACTER_INFO* character = GetCharacterAt(x, y);
    if (character == nullptr) {
        HideCharInfo();
        return;
    }
    // While the cursor stays on one character, the balloon only moves. Both tests are necessary,
    // because `HideCharInfo` leaves `m_infoCharacter` unchanged.
    if (m_infoBalloon == nullptr || character != m_infoCharacter) MakeInfoBalloon(*character, color);
    constexpr int kOverlap = 3;  // The balloon may extend beyond the edge of the screen by so many pixels.
    x += 20;
    GetGlobalCoor(x, y);
    const int lastX = g_windowMgr.ScreenWidth() - m_infoBalloon->Width() + kOverlap;
    const int lastY = g_windowMgr.ScreenHeight() - m_infoBalloon->Height() + kOverlap;
    m_infoBalloon->Move(std::clamp(x, -kOverlap, lastX), std::clamp(y, -kOverlap, lastY));
}

void UISelCharForUServerWnd::MakeInfoBalloon(const CHARACTER_INFO& character, TextColor color) {
    const auto* stats = character.stats;
    // Label and value become two successive lines. `UICharInfoBalloonText` tells them apart only
    // by even and odd index, so no single line may be added between them.
    const std::pair<const char*, std::string> lines[] = {
        {"Name", FieldText(character.name)},
        {"Job", GetClassName(character.job)},
        {"Lv. ", std::to_string(character.baseLevel)},
        {"EXP", std::to_string(character.baseExp)},
        {"HP", std::to_string(character.hp)},
        {"SP", std::to_string(character.sp)},
        {"STR", std::to_string(stats[0])},
        {"AGI", std::to_string(stats[1])},
        {"VIT", std::to_string(stats[2])},
        {"INT", std::to_string(stats[3])},
        {"DEX", std::to_string(stats[4])},
        {"LUK", std::to_string(stats[5])},
    };
    HideCharInfo();
    m_infoCharacter = &character;
    m_infoBalloon = g_windowMgr.AddWindow(std::make_unique<UICharInfoBalloonText>());
    m_infoBalloon->SetOwner(this);
    m_infoBalloon->SetTextColor(color);
    for (const auto& [label, value] : lines) {
        m_infoBalloon->AddColoredText(label, color);
        m_infoBalloon->AddColoredText(value, color);
    }
}

void UISelCharForUServerWnd::HideCharInfo() {
    g_windowMgr.PostDelete(m_infoBalloon);
    m_infoBalloon = nullptr;
}

// --- Choosing the characters

void UISelCharForUServerWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk && !IsKeypadOpen()) OnOk();
    if (command.id == kIdCheckBox) OnCheckBoxClicked(command.control);
}

void UISelCharForUServerWnd::OnCheckBoxClicked(const UIWindow* box) {
    const auto slot = std::ranges::find(m_slots, box, &CharacterSlot::checkBox);
    // The count includes the box that was just clicked. The tenth tick therefore causes the
    // message, and that box is the one that is cleared.
    const auto ticked =
        std::ranges::count_if(m_slots, [](const CharacterSlot& p) { return p.checkBox->IsChecked(); });
    if (slot == m_slots.end() || static_cast<std::size_t>(ticked) <= kMaxKeptCharacters) return;
    g_windowMgr.ErrorMsg(MsgStr(kTextAtMostNineCharacters));
    slot->checkBox->SetCheckState(false);
}

void UISelCharForUServerWnd::OnOk() {
    PlayButtonSound();
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskFinishMerge), kBoxYesNo) != kIdYes) return;
    std::vector<std::uint32_t> kept;
    for (const CharacterSlot& slot : m_slots) {
        if (slot.checkBox->IsChecked()) kept.push_back(slot.character.characterId);
    }
    if (kept.empty()) {
        g_windowMgr.ErrorMsg(MsgStr(kTextChooseACharacter));
        return;
    }
    PacketWriter packet(kAskKeepCharacters);
    // The packet holds the account, the number of characters and then exactly that many ids, 32
    // bits each.
    packet.U32(g_session.m_accountId).U32(kept.size());
    for (const std::uint32_t characterId : kept) packet.U32(characterId);
    packet.Send();
    constexpr bool kCanGiveUp = true;
    if (UIWindow* wait = g_windowMgr.MakeWindow(kWaitWnd))
        Ask(*wait, kShowWaiting, MsgStr(kTextPleaseWait), kCanGiveUp);
    // The choice has been sent, so this window closes even if no waiting window could be created.
    g_windowMgr.PostDelete(this);
}
