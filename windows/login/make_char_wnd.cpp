/*
 * Keeps one character record and one preview in step while the player edits them, and then hands
 * the record to the login mode. The constructor fills both from the remembered values, and
 * `OnCreate` builds the controls. `OnCommand` routes each click to a method that changes the
 * record and refreshes what depends on it: the labels and the hexagon, or the head. `OnProcess`
 * only turns the preview.
 */
#include "windows/login/make_char_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/sprite_paths.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/character_name.h"

namespace {

// The order matters: these values index `kStatRows`, `m_character.stats` and `m_statLabels`, and
// they are added to `kStat` to form the command ids.
enum Stat { kStr, kAgi, kVit, kInt, kDex, kLuk };
constexpr int kStats = 6;
// The sum that `RaiseStat` keeps in each pair. As no stat falls below 1, none rises above 9.
constexpr int kPairSum = 10;
// The styles run from 1 to this number, and `StepHairStyle` wraps round at both ends.
constexpr int kHairStyles = 23;
constexpr int kHairColors = 8;  // The number of hair colours, without the sprite's own colour (0).
constexpr int kDirections = 8;
// The time until the preview turns to the next direction, in milliseconds.
constexpr std::uint32_t kTurnTime = 544;

// One row for each stat, in the order of `Stat`. `opposite` must be mutual: `kStr` names `kInt`
// and `kInt` names `kStr`. Otherwise raising one stat would break the sum of another pair.
struct StatRow {
    Stat opposite;  // This stat falls by one point when the player raises the row's stat.
    const char* arrow;
    int x, y;  // The position of the arrow.
    TextId toolTip;
    // The window shows the stats as a hexagon. For each point of this stat, its corner moves this far away
    // from the centre, in ninths of a pixel.
    int cornerX, cornerY;
};
// clang-format off
constexpr StatRow kStatRows[kStats] = {
    {kInt, "arw-str", 270, 50,  kTextStrength,       0, -80},
    {kLuk, "arw-agi", 190, 104, kTextAgility,      -68, -40},
    {kDex, "arw-vit", 349, 104, kTextVitality,      68, -40},
    {kStr, "arw-int", 270, 244, kTextIntelligence,   0,  78},
    {kVit, "arw-dex", 190, 190, kTextDexterity,    -68,  40},
    {kAgi, "arw-luk", 349, 190, kTextLuck,          68,  40},
};
// clang-format on

}  // namespace

UIMakeCharWnd::UIMakeCharWnd() {
    // Begin with the values that the player has chosen last.
    const NewStats values = Ask(kLoginGetNewStats);
    // The first six values are the stats, the next is the hair colour and the last is the hair
    // style. `SaveFormValues` writes the same layout, so change both together.
    std::copy_n(values.begin(), kStats, m_character.stats);
    m_character.headPalette = static_cast<std::int16_t>(values[6]);
    m_character.head = static_cast<std::int16_t>(values[7]);
    m_character.baseLevel = 1;
    m_character.hp = m_character.maxHp = 100;
    m_character.sp = m_character.maxSp = 100;
    m_character.slot = static_cast<std::uint8_t>(g_characterList.selectedSlot);
    // This must come before `UpdateHead`, which passes the style on to the preview.
    if (g_session.GetPlayerSex() == 1 && m_character.head == 13) m_character.head = 14;

    m_preview.x = 95;
    m_preview.y = 213;
    m_preview.SetBody(0, 0);
    m_preview.imfName = GetImfName(0, g_session.GetPlayerSex());
    UpdateHead();
}

void UIMakeCharWnd::OnCreate(int, int) {
    const std::string folder = "유저인터페이스\\", login = folder + "login_interface\\";
    m_nameEdit = NewChild<UIBitmapEditCtrl>(62, 244, 1, 1);
    m_nameEdit->SetBitmap(login + "name-edit.bmp");
    m_nameEdit->SetMaxLength(sizeof m_character.name);
    // The text box shares its id with the OK button, so a command that it sends with this id also
    // leads to `Create`.
    m_nameEdit->SetId(kIdOk);
    AddOkAndCancel(93);
    for (int stat = 0; stat < kStats; ++stat) {
        const StatRow& row = kStatRows[stat];
        const std::string still = login + row.arrow + "0.bmp", lit = login + row.arrow + "1.bmp";
        // The id carries the stat: `kDex` is 4, so its arrow gets 149 + 4 = 153.
        AddBitmapButton(this, kStat + stat, row.x, row.y, still, lit, still, MsgStr(row.toolTip));
        m_statLabels[stat] = NewChild<UIStaticText>(489, 42 + 16 * stat, 60, 15);
    }
    const auto addArrow = [&](int id, int x, int y, const std::string& name, TextId toolTip) {
        AddBitmapButton(this, id, x, y, name, name, name, MsgStr(toolTip));
    };
    addArrow(kPreviousHairStyle, 48, 135, folder + "scroll1left.bmp", kTextChangeHairStyle);
    addArrow(kNextHairStyle, 130, 135, folder + "scroll1right.bmp", kTextChangeHairStyle);
    addArrow(kHairColor, 89, 101, folder + "scroll0up.bmp", kTextChangeHairColour);
    // Needs the labels that the loop above has created.
    ShowStats();
    // After a failed attempt, this is the name that the player has typed before.
    m_nameEdit->SetText(FieldText(g_characterList.newCharacter.name));
    g_windowMgr.Focus().Set(m_nameEdit);
    // With the whole name selected, typing replaces it.
    m_nameEdit->SelectAll();
}

// --- Commands

void UIMakeCharWnd::OnCommand(const UICommand& command) {
    // The text box can send `kIdOk` too, so the sound depends on the sender and not on the id.
    if (dynamic_cast<const UIButton*>(command.control) != nullptr) PlayButtonSound();
    switch (command.id) {
        case kIdOk: Create(); break;
        case kIdCancel:
            g_windowMgr.PostDelete(this);
            Ask(kLoginGoTo, kStepSelectCharacter);
            break;
        case kNextHairStyle: StepHairStyle(1); break;
        case kPreviousHairStyle: StepHairStyle(-1); break;
        case kHairColor: StepHairColor(); break;
        default:
            // Turns the id back into a stat: 149 to 154 become 0 to 5, and other ids are ignored.
            if (command.id >= kStat && command.id < kStat + kStats) RaiseStat(command.id - kStat);
    }
}

// A name that is too long or reserved ends the attempt before anything is saved. With any other
// result the form values are saved, but the window closes only if the name is good.
void UIMakeCharWnd::Create() {
    const NameCheck check = CheckCharacterName(*m_nameEdit, g_serviceType == kEnglishService);
    if (check == NameCheck::kTooLong || check == NameCheck::kReserved) return;
    if (check == NameCheck::kGood) {
        SetFieldText(m_character.name, m_nameEdit->GetText());
        // The request below has no arguments, so the finished record, including the name, must be
        // stored here first.
        g_characterList.newCharacter = m_character;
        Ask(kLoginMakeCharacter);
    }
    SaveFormValues();
    if (check == NameCheck::kGood) g_windowMgr.PostDelete(this);
}

void UIMakeCharWnd::SaveFormValues() const {
    Ask(kLoginSetNewName, m_nameEdit->GetText());
    NewStats values;
    std::ranges::copy(m_character.stats, values.begin());
    values[kStats] = m_character.headPalette;
    values[kStats + 1] = m_character.head;
    Ask(kLoginSetNewStats, values);
}

// --- Stats and hair

void UIMakeCharWnd::RaiseStat(int stat) {
    std::uint8_t& raised = m_character.stats[stat];
    std::uint8_t& lowered = m_character.stats[kStatRows[stat].opposite];
    // Keeps every stat at 1 or more. With 9 and 1, for example, the higher stat can't rise any
    // further.
    if (lowered < 2) return;
    ++raised;
    --lowered;
    // Repairs a pair that began with another sum. From 3 and 4, the step gives 4 and 3, which
    // makes 7, so both become 5. A normal step from 5 and 5 gives 6 and 4 and stays as it is.
    if (raised + lowered != kPairSum) raised = lowered = kPairSum / 2;
    ShowStats();
}

void UIMakeCharWnd::ShowStats() {
    for (int stat = 0; stat < kStats; ++stat)
        m_statLabels[stat]->SetTextAndFitWidth(std::to_string(m_character.stats[stat]));
    // The hexagon is drawn from the same stats, so it has to be redrawn along with the labels.
    Invalidate();
}

void UIMakeCharWnd::StepHairStyle(int direction) {
    const int style = m_character.head + direction;
    // 23 + 1 gives 24, which wraps to 1, and 1 - 1 gives 0, which wraps to 23.
    m_character.head = static_cast<std::int16_t>(style > kHairStyles ? 1 : style < 1 ? kHairStyles : style);
    UpdateHead();
}

void UIMakeCharWnd::StepHairColor() {
    // The remainder of a division by 9 includes colour 0, so 8 is followed by 0.
    m_character.headPalette = static_cast<std::int16_t>((m_character.headPalette + 1) % (kHairColors + 1));
    UpdateHead();
}

void UIMakeCharWnd::UpdateHead() {
    // Stores the style that `SetHead` returns, so that the record agrees with the preview.
    m_character.head =
        static_cast<std::int16_t>(m_preview.SetHead(m_character.head, m_character.headPalette));
    Invalidate();
}

// --- Drawing

void UIMakeCharWnd::OnProcess() {
    // The value 0 makes the first call turn the preview at once. The unsigned subtraction stays
    // right when the clock overflows: from 0xffffff00 to 0x120 it gives 544.
    if (m_turnedAt != 0 && timeGetTime() - m_turnedAt < kTurnTime) return;
    m_turnedAt = timeGetTime();
    m_preview.action = (m_preview.action + 1) % kDirections;
    Invalidate();
}

void UIMakeCharWnd::OnDraw() {
    DrawBitmap(0, 0, "유저인터페이스\\login_interface\\win_make.bmp");
    DrawStatHexagon();
    DrawCharacter(*this, m_preview, 0);
}

void UIMakeCharWnd::DrawStatHexagon() {
    constexpr int kCentreX = 288, kCentreY = 166;
    // The corners in clockwise order on the screen, beginning at the top. Neighbours here must be
    // neighbours in the hexagon, or the triangles would overlap and leave gaps.
    constexpr Stat kAround[] = {kStr, kVit, kLuk, kInt, kDex, kAgi};
    // Multiplies before it divides, to lose less in the integer division. A vitality of 5 gives 68
    // * 5 / 9 = 37, so the corner lies at x = 325. A stat of 9 reaches the full distance.
    const auto cornerX = [&](Stat stat) {
        return kCentreX + kStatRows[stat].cornerX * m_character.stats[stat] / 9;
    };
    const auto cornerY = [&](Stat stat) {
        return kCentreY + kStatRows[stat].cornerY * m_character.stats[stat] / 9;
    };
    for (std::size_t i = 0; i < std::size(kAround); ++i) {
        // The remainder closes the shape: the last triangle joins `kAgi` to `kStr`.
        const Stat from = kAround[i], to = kAround[(i + 1) % std::size(kAround)];
        DrawTriangle(kCentreX, kCentreY, cornerX(from), cornerY(from), cornerX(to), cornerY(to),
                     Rgb(0x7c, 0x97, 0xce));
    }
}
