/*
 * Displays one monster's values and resistances next to its picture. The data arrives through
 * `OnRequest`, which stores a copy in `m_monster` and asks for a redraw. `OnDraw` then builds all
 * texts from that copy. Numbers for race, size and element are turned into names by the helpers
 * below, which give an empty text for numbers they don't know.
 */
#include "windows/companions/monster_info_wnd.h"

#include "render/texts/msg_strings.h"
#include "ui/controls/control_look.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/companions/creature_drawing.h"

namespace {

// The number of elements, such as water and fire. The ids of their names begin with `kTextNeutral`.
constexpr int kElements = 10;

const char* GetRaceName(int race) {
    constexpr const char* kNames[] = {"Unknown", "Undead", "Animal", "Plant", "Insect",
                                      "Marine",  "Devil",  "Human",  "Angel", "Dragon"};
    return race >= 0 && race < std::ssize(kNames) ? kNames[race] : "";
}
const char* GetSizeName(int size) { return size >= 0 && size <= 2 ? MsgStr(kTextSmall + size) : ""; }

// `value` contains an element and its level: the number of the element plus 20 for each level.
const char* GetElementName(int value) {
    // The remainder drops the level: 43 is element 3 at level 2, since 43 % 20 = 3. Remainders
    // from 10 to 19 and negative ones name no element and give an empty text.
    constexpr int kLevel = 20;
    const int element = value % kLevel;
    return element >= 0 && element < kElements ? MsgStr(kTextNeutral + element) : "";
}

}  // namespace

void UIMonsterInfoWnd::OnCreate(int, int) {
    AddBarButton(kIdOk, 46, "btn_ok");
    m_okId = kIdOk;
}

void UIMonsterInfoWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    g_windowMgr.PostDelete(this);
}

void UIMonsterInfoWnd::OnRequest(RequestCall& call) {
    // The monster is copied, so the window can be redrawn after the caller's object is gone.
    call.Answer(kShowMonster, [this](const MonsterInfo& monster) {
        m_monster = monster;
        Invalidate();
    });
}

void UIMonsterInfoWnd::OnDraw() {
    constexpr int kPictureWidth = 110, kPictureHeight = 152;
    DrawBackground(DrawTitleBar(false, MsgStr(kTextMonsterInformation)));
    DrawButtonBar(2);
    DrawCreature(*this, m_monster.job, 2, 19, kPictureWidth, kPictureHeight);
    DrawValues();
    DrawResistances();
}

void UIMonsterInfoWnd::DrawValues() {
    constexpr int kTop = 30, kStep = 20, kLabelToValue = 54, kColumn = 140;
    // Two columns of four rows. In the left one, a label has 52 pixels from 120, and its value has
    // 140 - 54 - 2 = 84 pixels from 174. It thus ends at 258, just before the second column at
    // 260.
    const struct {
        int x, row;
        TextId label;
        std::string value;
    } kValues[] = {
        {120, 0, kTextName, "Monster"},
        {120, 1, kTextLevel, std::to_string(m_monster.level)},
        {120, 2, kTextHp, std::to_string(m_monster.hp)},
        {120, 3, kTextDefenceOfItem, std::to_string(m_monster.defence)},
        {260, 0, kTextMonsterSize, GetSizeName(m_monster.size)},
        {260, 1, kTextRace, GetRaceName(m_monster.race)},
        {260, 2, kTextMdef, std::to_string(m_monster.magicDefence)},
        {260, 3, kTextElement, GetElementName(m_monster.element)},
    };
    for (const auto& [x, row, label, value] : kValues) {
        const int y = kTop + row * kStep;
        DrawStringInWidth(x, y, kLabelToValue - 2, MsgStr(label));
        DrawStringInWidth(x + kLabelToValue, y, kColumn - kLabelToValue - 2, value);
    }
}

void UIMonsterInfoWnd::DrawResistances() {
    constexpr int kLeft = 120, kTop = 110, kColumn = 80, kRow = 18, kWidth = 76, kHeight = 16, kRows = 3;
    // Cells are filled downwards, three to a column. Index 4 is in column 1 and row 1, so its
    // corner is at x = 120 + 80 = 200 and y = 110 + 18 = 128.
    for (int i = 0; i < static_cast<int>(m_monster.resistances.size()); ++i) {
        const int x = kLeft + i / kRows * kColumn, y = kTop + i % kRows * kRow;
        // The second box is one pixel smaller on each side, so the first one remains visible as a
        // border.
        FillBox(x, y, kWidth, kHeight, GetAccentColor());
        FillBox(x + 1, y + 1, kWidth - 2, kHeight - 2, GetFaceColor());
        // The resistances leave out the neutral element: index 0 belongs to the element after it,
        // hence the 1 in the text id.
        const std::string text = FormatText("%s:%d", MsgStr(kTextNeutral + 1 + i), m_monster.resistances[i]);
        const std::string shown = FitText(x + 2, y + 2, kWidth - 4, text);
        DrawString(x + (kWidth - GetTextWidth(shown)) / 2, y + 2, shown, 0, 12, GetAccentColor());
    }
}
