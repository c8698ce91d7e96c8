/*
 * A bar that starts and stops recordings and opens downwards to show the recording options. Its
 * look depends on one state, which ApplyState sets, together with the size, the visible controls
 * and the focus. OnCommand turns clicks into changes of state, and OnProcess keeps the clock
 * running and notices a recording that has ended. The options themselves are stored in the replay
 * manager and in the file list; the check boxes are filled from there in OnCreate and write back
 * after each click.
 */
#include "windows/replay/replay_rec_control_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "core/table_checks.h"
#include "platform/clock.h"
#include "render/texts/format_text.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// The height of the closed bar, and of the whole window while the options are shown.
constexpr int kBarHeight = 34, kOpenHeight = 200;
constexpr int kLineHeight = 15, kTitleX = 31;
constexpr char kFolder[] = "유저인터페이스\\replay_interface\\";

// The ids are consecutive and have the same order as the rows of `kButtons` and as `m_buttons`, so
// id - kStart is the index into both. A new button has to be added at the same place in each.
enum ButtonId { kStart = 362, kStop, kNameAndStart, kOpenOptions, kCloseOptions, kEnd };
struct Button {
    const char* picture;
    const char* toolTip;
    int x;
};
// Buttons with the same x can replace each other, such as Start and Stop at 110. IsSecondPress
// uses x to recognise this.
constexpr Button kButtons[] = {
    {"btn_start_", "Start", 110},
    {"btn_stop_", "Stop", 110},
    {"btn_start_", "Input FileName -> Start", 162},
    {"btn_save_", "Open Option", 136},
    {"btn_setup_", "Close Option", 162},
    {"btn_close_", "End", 162},
};

using Recorder = UIReplayRECControlWnd;
struct VisibleButton {
    Recorder::State state;
    ButtonId id;
};
// Which buttons each state shows. ApplyState shows them by this table, and IsSecondPress uses it
// to skip ids that aren't visible now.
constexpr VisibleButton kVisibleButtons[] = {
    {Recorder::kIdle, kStart},
    {Recorder::kIdle, kOpenOptions},
    {Recorder::kIdle, kEnd},
    {Recorder::kRecording, kStop},
    {Recorder::kRecording, kOpenOptions},
    {Recorder::kRecording, kEnd},
    {Recorder::kChoosesOptions, kCloseOptions},
    {Recorder::kTypesName, kNameAndStart},
};

struct Option {
    ReplayOption option;
    const char* name;
    int x, y;
    // If false, the box exists but stays hidden, so its index in `m_optionBoxes` is still valid.
    bool isOffered = true;
};
constexpr Option kOptionBoxes[] = {
    {kReplayBasicInfo, "Basicinfo", 17, 63},
    {kReplayEquip, "Equip", 17, 81},
    {kReplayItem, "Item", 17, 99},
    {kReplaySkill, "Skill", 17, 117},
    {kReplayGuild, "Guild", 0, 0, false},
    {kReplayParty, "Party", 104, 81},
    {kReplayChat, "Chatting", 104, 99},
    {kReplayShortcut, "Shotcut", 104, 117},
    {kReplayAll, "ALL", 104, 63},
};
// AddOptions, ApplyState and CheckOption use the option's number as the row index, so the rows
// must be in the order of the enum.
static_assert(IsIndexedBy(kOptionBoxes, &Option::option));

}  // namespace

void UIReplayRECControlWnd::OnCreate(int, int) {
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        m_buttons[i] = AddBitmapButton(this, kStart + static_cast<int>(i), kButtons[i].x, 5,
                                       std::string(kFolder) + kButtons[i].picture, kButtons[i].toolTip);
    }
    m_icon = NewChild<UIStaticBitmap>(6, 5, 1, 1);
    m_clock = NewChild<UIStaticText>(32, 12, 70, kLineHeight);
    m_title = NewChild<UIStaticText>(kTitleX, 12, 130, kLineHeight);
    for (UIStaticText* label : {m_clock, m_title}) label->SetTextColor(kWhite);
    m_clock->SetText("000:00:00");
    m_title->SetText("Replay Option Setting");
    AddOptions();
    m_nameEdit = NewChild<UIEditCtrl>(7, 8, 151, 18);
    m_nameEdit->SetMaxLength(80);
    m_nameEdit->SetBackColor(Rgb(232, 232, 232));
    m_nameEdit->SetHelpText(CanShowKorean() ? "파일 이름을 입력 하세요." : "Name of the recording");
    // The window may be opened while a recording is already running. This comes last because
    // ApplyState uses all the controls created above.
    ApplyState(GetReplayMgr().IsRecording() ? kRecording : kIdle);
}

void UIReplayRECControlWnd::AddOptions() {
    const auto add = [this](int x, int y, const char* name, int width, bool isChecked) {
        UICheckBox* const box = NewChild<UICheckBox>(x, y, width, kLineHeight);
        box->SetName(name);
        box->SetCheckState(isChecked);
        return box;
    };
    for (int i = 0; i < kOptions; ++i) {
        const Option& option = kOptionBoxes[i];
        m_optionBoxes[i] =
            add(option.x, option.y, option.name, 70, GetReplayMgr().GetRecordOptions()[i] != 0);
    }
    m_nameBox = add(17, 160, "User Defined File Name", 150, GetReplayFileList().m_isNamedByUser);
    m_repeatBox = add(17, 178, "Repeated File Check", 150, GetReplayFileList().m_refusesTakenNames);
}

void UIReplayRECControlWnd::OnDraw() {
    constexpr TextColor kEdges[] = {Rgb(0x63, 0x5a, 0x94), Rgb(0xad, 0xc6, 0xf7), kWhite,
                                    Rgb(0x84, 0x7b, 0xad)};
    FillBox(1, 1, m_width - 2, kBarHeight - 2, Rgb(0x99, 0xb8, 0xf5));
    // Draws four frames inside each other, each one pixel further in: the second starts at 1, 1
    // and is 2 pixels narrower and lower than the first.
    for (int i = 0; i < 4; ++i) DrawRoundBox(i, i, m_width - 2 * i, kBarHeight - 2 * i, kEdges[i]);
    // Everything below belongs to the opened part, under the bar.
    if (m_state != kChoosesOptions) return;
    constexpr TextColor kTitle = Rgb(0, 0x3c, 0x7f);
    FillBox(0, kBarHeight, m_width, m_height - kBarHeight, Rgb(0xde, 0xde, 0xde));
    FillBox(4, 38, m_width - 8, 95, kWhite);
    FillBox(4, 138, m_width - 8, 57, kWhite);
    DrawStringOutline(10, 42, "Set Replay Save Data ", kTitle, kWhite, 0, 12, true);
    DrawStringOutline(10, 142, "Set Rec Option", kTitle, kWhite, 0, 12, true);
}

// Sets everything that depends on the state, so that no control is left over from the previous
// one. Change the state through this method instead of assigning `m_state`.
void UIReplayRECControlWnd::ApplyState(State state) {
    m_state = state;
    Resize(m_width, state == kChoosesOptions ? kOpenHeight : kBarHeight);
    // Needs the new height, so it follows Resize. On a screen with a height of 768, a bar at y =
    // 700 moves up to 568 when the options open. It stays there when they close.
    Move(m_x, std::min(m_y, g_windowMgr.ScreenHeight() - m_height));
    // Hides all buttons first, because the table only lists those to show.
    for (UIBitmapButton* button : m_buttons) button->SetShow(false);
    for (const VisibleButton& shown : kVisibleButtons) {
        if (shown.state == state) m_buttons[shown.id - kStart]->SetShow(true);
    }
    // During a recording, these two are visible but can't be used.
    for (const ButtonId id : {kOpenOptions, kEnd}) m_buttons[id - kStart]->SetDisabled(state == kRecording);
    const bool showsOptions = state == kChoosesOptions, typesName = state == kTypesName;
    m_icon->SetShow(!typesName);
    m_clock->SetShow(!typesName && !showsOptions);
    m_nameEdit->SetShow(typesName);
    for (int i = 0; i < kOptions; ++i) m_optionBoxes[i]->SetShow(showsOptions && kOptionBoxes[i].isOffered);
    m_title->SetShow(showsOptions);
    m_nameBox->SetShow(showsOptions);
    m_repeatBox->SetShow(showsOptions);
    // The window has an OK and a cancel command only while a name is typed. In the other states
    // both are off.
    m_okId = typesName ? static_cast<int>(kNameAndStart) : static_cast<int>(kIdNone);
    m_cancelId = typesName ? kIdCancel : kIdNone;
    // The edit box was made visible above, and now gets the focus so that the player can type at
    // once.
    if (typesName) g_windowMgr.Focus().Set(m_nameEdit);
    UpdateClock();
    InvalidateAll();
}

void UIReplayRECControlWnd::OnProcess() {
    // The recording may have ended by itself, because the disk is full.
    if (m_state == kRecording && GetReplayMgr().GetMode() == ReplayMode::kNormal) ApplyState(kIdle);
    if (m_state == kRecording) UpdateClock();
    UIFrameWnd::OnProcess();
}

// While recording, the icon changes between four images, each for a quarter of a second.
void UIReplayRECControlWnd::UpdateClock() {
    const bool isRecording = m_state == kRecording;
    // At 730 milliseconds within the second, 730 / 250 is 2, so image 3 is shown. Without a
    // recording, the image is 5 for the options and 1 otherwise.
    const int icon =
        isRecording ? static_cast<int>(timeGetTime() % 1000 / 250) + 1 : (m_state == kChoosesOptions ? 5 : 1);
    // Loads the image only when it changes. `m_shownIcon` starts at 0, which is no image's number,
    // so the first call always sets one.
    if (icon != m_shownIcon) m_icon->SetBitmap(kFolder + FormatText("replay_recrun_%d.bmp", icon));
    m_shownIcon = icon;
    // The clock isn't reset here, so after a recording it still shows the last time.
    if (!isRecording) return;
    const std::uint32_t seconds = GetReplayMgr().GetRecordTime() / 1000;
    // 3725 seconds become "001:02:05".
    const std::string time = FormatText("%03d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    if (time != m_clock->GetText()) m_clock->SetText(time);
}

// Tells whether a click hits a button that has just replaced another one. For example, "Close
// Option" and "End" share x = 162, so a double click on the first would otherwise close the window
// too. The table is searched first: this keeps other ids, such as those of the check boxes, from
// being used as an index into `kButtons`, and from changing the remembered click.
bool UIReplayRECControlWnd::IsSecondPress(int button) {
    const bool isShown = std::ranges::any_of(
        kVisibleButtons, [&](const VisibleButton& row) { return row.state == m_state && row.id == button; });
    return isShown && m_doubleClick.IsSecondClick(kButtons[button - kStart].x);
}

void UIReplayRECControlWnd::OnCommand(const UICommand& command) {
    if (IsSecondPress(command.id)) return;
    switch (command.id) {
        case kIdCheckBox: OnCheck(command.control, command.value != 0); break;
        case kStart:
            // If the player names the files, the recording doesn't start yet: the edit box
            // appears, and `kNameAndStart` goes on from there.
            if (GetReplayFileList().m_isNamedByUser)
                ApplyState(kTypesName);
            else
                Start();
            break;
        case kStop:
            ApplyState(kIdle);
            Ask(kModeStopRecording);
            break;
        case kNameAndStart: StartWithName(); break;
        case kIdCancel: ApplyState(kIdle); break;
        case kOpenOptions: ApplyState(kChoosesOptions); break;
        case kCloseOptions: ApplyState(kIdle); break;
        case kEnd: g_windowMgr.DeleteWindow(kReplayRECControlWnd); break;
        default: break;
    }
}

// If the file can't be created, nothing is recorded, and the window doesn't change.
void UIReplayRECControlWnd::Start() {
    Ask(kModeStartRecording);
    // Success is read from the manager right after the request, so this relies on the request
    // being finished when Ask returns.
    if (GetReplayMgr().IsRecording()) ApplyState(kRecording);
}

void UIReplayRECControlWnd::StartWithName() {
    const std::string name = m_nameEdit->GetText();
    // Without a name, the edit box stays open for another try.
    if (name.empty()) {
        g_windowMgr.ErrorMsg(CanShowKorean() ? "이름을 입력 하십시오" : "Please type a name.");
        return;
    }
    // The name has to be set before Start, which passes no name itself.
    GetReplayFileList().SetTypedName(name);
    m_nameEdit->SetText("");
    Start();
}

void UIReplayRECControlWnd::OnCheck(const UIWindow* box, bool isChecked) {
    if (box == m_nameBox) GetReplayFileList().m_isNamedByUser = isChecked;
    if (box == m_repeatBox) GetReplayFileList().m_refusesTakenNames = isChecked;
    // The two boxes handled above aren't in this array, so for them the search finds nothing and
    // the recorded options stay as they are.
    const auto option = std::ranges::find(m_optionBoxes, box);
    if (option != m_optionBoxes.end())
        CheckOption(static_cast<int>(option - m_optionBoxes.begin()), isChecked);
}

// Checking "All" checks all boxes. All other options need the basic information: if the player checks one of
// them, the box of the basic information is checked, too. If the player unchecks the basic information, all
// boxes are unchecked.
void UIReplayRECControlWnd::CheckOption(int option, bool isChecked) {
    // True in two cases: "ALL" was checked, or the basic information was unchecked. Unchecking
    // "ALL" itself clears just that box and leaves the others.
    const bool changesAll = option == (isChecked ? kReplayAll : kReplayBasicInfo);
    for (int i = 0; changesAll && i < kOptions; ++i) m_optionBoxes[i]->SetCheckState(isChecked);
    if (isChecked) m_optionBoxes[kReplayBasicInfo]->SetCheckState(true);
    // Once one option is missing, "ALL" is no longer true. If all boxes are checked, unchecking
    // "Item" clears "Item" and "ALL" and keeps the rest.
    if (!isChecked) m_optionBoxes[kReplayAll]->SetCheckState(false);
    // One click can change several boxes, so the whole set is read again and stored. This includes
    // the hidden guild box, which "ALL" also checks.
    std::array<std::uint8_t, kOptions> options{};
    std::ranges::transform(m_optionBoxes, options.begin(),
                           [](const UICheckBox* box) { return static_cast<std::uint8_t>(box->IsChecked()); });
    GetReplayMgr().SetRecordOptions(options);
}
