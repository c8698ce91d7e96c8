/*
 * Shows the player's stats and the values derived from them, and sends requests to raise a stat.
 * `OnProcess` compares the status and the guild's revision with those last seen; on a change,
 * `ShowButtons` shows the raise buttons that the player can afford and has the window redrawn. The
 * drawing methods read the session directly. A click only sends a request, so the numbers stay as
 * they are until the session's status changes.
 */
#include "windows/character/status_wnd.h"

#include "render/texts/format_text.h"
#include "session/character/player_rules.h"
#include "session/guild/guild.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"

namespace {

// The six buttons have the IDs 149 to 154, so `OnCommand` gets the stat by subtraction.
constexpr int kIdFirstRaise = 149;
constexpr int kFirstStatNumber = 13;  // The server's number for the first stat.
constexpr int kTop = 6, kRowHeight = 16;
constexpr int kFont = 1, kTextHeight = 14;

const std::string kFolder = "유저인터페이스\\basic_interface\\";

bool CanRaise(int stat) {
    const PlayerStatus& status = g_session.m_status;
    const int cost = status.stats.raiseCost[stat];
    // A cost of 0 means that the stat can't be raised, however many points there are. Otherwise 5
    // points are enough for a cost of 5, but not for 6.
    return cost != 0 && status.statusPoints >= cost;
}

using enum DerivedStat;
// Marks a value that is drawn without a bonus. It isn't a valid index into `derived`, so it has to
// be tested for before any lookup.
constexpr DerivedStat kNoBonus{-1};

// `right` is the x at which the text ends, since these values are aligned to the right.
struct DerivedPlace {
    int right, y;
    DerivedStat value, bonus;
};
// clang-format off
constexpr DerivedPlace kDerived[] = {
    {192, 4,  Attack,       AttackBonus},
    {192, 20, MagicAttack,  MagicAttackBonus},
    {192, 36, Hit,          kNoBonus},
    {192, 52, Critical,     kNoBonus},
    {273, 4,  Defence,      DefenceBonus},
    {273, 20, MagicDefence, MagicDefenceBonus},
    {273, 36, Flee,         FleeBonus},
};

constexpr int kLabelWidth = 28, kLabelHeight = 13;
// `row` counts from 0: row 4 begins at y = 11 + 4 * 16 = 75.
constexpr UIHelpArea Label(int x, int row, TextId text) {
    return {x, 11 + row * kRowHeight, kLabelWidth, kLabelHeight, text};
}
constexpr UIHelpArea kLabels[] = {
    Label(9, 0, kTextStrength),
    Label(9, 1, kTextAgility),
    Label(9, 2, kTextVitality),
    Label(9, 3, kTextIntelligence),
    Label(9, 4, kTextDexterity),
    Label(9, 5, kTextLuck),
    Label(102, 0, kTextAttackPower),
    Label(102, 1, kTextMagicAttackPower),
    Label(102, 2, kTextHitRate),
    Label(102, 3, kTextCriticalRate),
    Label(102, 4, kTextStatusPoints),
    Label(102, 5, kTextGuild),
    Label(183, 0, kTextDefence),
    Label(183, 1, kTextMagicDefence),
    Label(183, 2, kTextFleeRate),
    Label(183, 3, kTextAttackSpeed),
};
// clang-format on

}  // namespace

void UIStatusWnd::OnCreate(int, int) {
    const std::string arrow = kFolder + "arw_right.bmp";
    for (int stat = 0; stat < kStats; ++stat)
        m_raiseButtons[stat] =
            AddBitmapButton(this, kIdFirstRaise + stat, 79, kTop + stat * kRowHeight, arrow, arrow, arrow);
    ShowButtons();
}

void UIStatusWnd::OnProcess() {
    // The guild is watched because `DrawDerivedStats` draws its name.
    if (m_shown.UpdateIfChanged(g_session.m_status, g_guild.Revision())) ShowButtons();
}

void UIStatusWnd::ShowButtons() {
    for (int stat = 0; stat < kStats; ++stat) m_raiseButtons[stat]->SetShow(CanRaise(stat));
    Invalidate();
}

void UIStatusWnd::OnCommand(const UICommand& command) {
    const int stat = command.id - kIdFirstRaise;
    if (stat < 0 || stat >= kStats) return UIFrameWnd::OnCommand(command);
    // Command 151 is stat 2 and is sent as number 15. The cost is checked again, because the
    // status may have changed since the button was last shown.
    if (CanRaise(stat)) Ask(kModeRaiseStatus, kFirstStatNumber + stat, 1);
    ShowButtons();
}

void UIStatusWnd::OnMouseHover(int x, int y) { ShowHelpText(*this, x, y, kLabels); }

void UIStatusWnd::OnDraw() {
    DrawBitmap(0, 0, kFolder + "statwin_bg.bmp", false);
    for (int stat = 0; stat < kStats; ++stat) DrawStat(stat);
    DrawDerivedStats();
}

void UIStatusWnd::DrawStat(int stat) {
    constexpr int kThreeDigits = 100;
    const PlayerStats& stats = g_session.m_status.stats;
    const int y = kTop + stat * kRowHeight, value = stats.base[stat], bonus = stats.bonus[stat];
    DrawString(38, y - 1, std::to_string(value), kFont, kTextHeight);
    // A value of three digits needs more room, so the plus sign moves from x = 51 to 56, and the
    // bonus from 58 to 62 in a smaller size.
    if (bonus != 0 && value >= kThreeDigits) {
        DrawString(56, y + 1, "+", kFont, 10);
        DrawString(62, y + 1, std::to_string(bonus), kFont, 12);
    } else if (bonus != 0) {
        DrawString(51, y - 1, "+", kFont, kTextHeight);
        DrawString(58, y - 1, std::to_string(bonus), kFont, kTextHeight);
    }
    DrawStringRight(103, y - 1, std::to_string(stats.raiseCost[stat]), kFont, kTextHeight);
}

void UIStatusWnd::DrawDerivedStats() {
    constexpr int kRight = 273;
    const PlayerStatus& status = g_session.m_status;
    const auto value = [&](DerivedStat which) { return status.derived[static_cast<std::size_t>(which)]; };
    for (const auto& [right, y, first, bonus] : kDerived) {
        // An attack of 120 with a bonus of 30 gives "120 + 30". Unlike in `DrawStat`, a bonus of 0
        // is still written, as "120 + 0".
        const std::string text = bonus == kNoBonus ? std::to_string(value(first))
                                                   : FormatText("%d + %d", value(first), value(bonus));
        DrawStringRight(right, y, text, kFont, kTextHeight);
    }
    // Not in `kDerived`, because the delay has to be converted before it is drawn.
    DrawStringRight(kRight, 52, std::to_string(GetShownAttackSpeed(value(AttackDelay))), kFont, kTextHeight);
    DrawStringRight(kRight, 68, std::to_string(status.statusPoints), kFont, kTextHeight);
    // The guild's name is drawn to the right of its label, and is shortened to this width.
    constexpr int kGuildWidth = 125;
    // The name has the space from x = 273 - 125 = 148 to x = 273.
    DrawStringRight(kRight, 84, FitText(kRight - kGuildWidth, 84, kGuildWidth, g_guild->name));
}
