/*
 * Shows the pet held in `g_session.m_pet` and offers a list of commands for it. `OnProcess` calls
 * `Refresh` when the session data differs from `m_shown`. A click on the command box or its arrow
 * goes through `OnCommand` to `OpenCommandList`, and the chosen entry comes back in
 * `OnDropDownChosen`, which sends the request. The box and the picture appear only if the pet's
 * job is a monster job, and job -1 means that there is no pet.
 */
#include "windows/companions/pet_info_wnd.h"

#include <algorithm>

#include "core/res_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/character/job_names.h"
#include "session/companions/pet_tables.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/companions/companion_texts.h"
#include "windows/companions/creature_drawing.h"

namespace {

constexpr int kIdCommand = 212;
constexpr int kAreaX = 150, kAreaY = 44, kAreaWidth = 120, kAreaHeight = 18;
constexpr CompanionNaming kPetNaming{kTextPetNameTooLong, kTextAskPetName, kModeNamePet};

struct Command {
    TextId text;
    PetCommand petCommand;
};
// The entries of the list, from top to bottom. The second value is what `OnDropDownChosen`
// receives, so the order can change without affecting the requests.
constexpr Command kCommands[] = {{kTextFeed, kPetFeed},
                                 {kTextPerform, kPetPerform},
                                 {kTextTakeOffAccessory, kPetUndress},
                                 {kTextReturnToEgg, kPetIntoEgg}};

}  // namespace

void UIPetInfoWnd::OnCreate(int width, int) {
    AddCloseButton();
    AddNameControls(24);
    // An invisible button covers the box that `OnDraw` paints. It has the same id as the arrow
    // button, so a click on either opens the list.
    m_commandArea = NewChild<UINoneVisibleButton>(kAreaX, kAreaY, kAreaWidth, kAreaHeight);
    m_commandArea->SetId(kIdCommand);
    m_dropButton =
        AddBitmapButton(this, kIdCommand, 0, kAreaY + 1, "유저인터페이스\\basic_interface\\txtbox_btn_a.bmp",
                        "유저인터페이스\\basic_interface\\txtbox_btn_b.bmp",
                        "유저인터페이스\\basic_interface\\txtbox_btn_c.bmp", "Pet Command");
    // The arrow's width is known only once the button exists. It is therefore created at 0 and
    // then moved, so that its right edge is 10 pixels from the window's.
    m_dropButton->Move(width - 10 - m_dropButton->Width(), kAreaY + 1);
    Refresh();
}

void UIPetInfoWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_pet)) Refresh();
}

void UIPetInfoWnd::Refresh() {
    PetInfo& pet = g_session.m_pet;
    // A pet without a name takes the name of its class. This is written to the session itself, so
    // renaming and drawing use it too.
    if (pet.name.empty() && pet.job != -1) pet.name = GetClassName(pet.job);
    SetNameText(pet.name);
    ShowNameControls(pet.job != -1 && !pet.isRenamed);
    for (UIWindow* control : {m_commandArea, m_dropButton}) control->SetShow(IsMonsterJob(pet.job));
}

// ---- Commands to the pet

void UIPetInfoWnd::OpenCommandList() {
    DropDown list{.items = {}, .width = kAreaWidth - 10, .maxHeight = 80};
    for (const Command& command : kCommands) {
        list.items.push_back({MsgStr(command.text), command.petCommand});
        // The list starts 110 pixels wide and grows to fit its longest label plus 8 pixels.
        list.width = std::max(list.width, GetTextWidth(list.items.back().label) + 8);
    }
    // Aligns the right edge of the list with that of the box, at 150 + 120 = 270 in the window. A
    // list 130 pixels wide starts at 140. The window's own position is added, and the width is
    // read before `list` is moved from.
    const int x = m_x + kAreaX + kAreaWidth - list.width;
    UIWindow* const opened = ShowDropDown(*this, std::move(list));
    if (opened != nullptr) opened->Move(x, m_y + kAreaY + kAreaHeight);
}

// Only feeding needs a confirmation, and refusing it sends nothing. When the pet returns to its
// egg, the window closes right after the request.
void UIPetInfoWnd::OnDropDownChosen(int petCommand) {
    if (petCommand == kPetFeed && !AskToConfirm(kTextAskFeed)) return;
    Ask(kModePetMenu, PetCommand{petCommand});
    if (petCommand == kPetIntoEgg) g_windowMgr.PostDelete(this);
}

void UIPetInfoWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCommand) return OpenCommandList();
    // Opening the command list has already returned above, so it isn't recorded here.
    if (command.id == kIdRename || command.id == kIdClose) SaveButtonEventToReplay(command);
    if (command.id == kIdRename)
        Rename(g_session.m_pet.name, g_session.m_pet.isRenamed, kPetNaming);
    else
        UICompanionWnd::OnCommand(command);
}

// ---- Drawing

void UIPetInfoWnd::DrawPicture() {
    const int job = g_session.m_pet.job;
    const std::string picture = GetPetIllustName(job);
    // The illustration is preferred. If its file doesn't exist, the creature is drawn in a box of
    // 90 by 134 pixels at the same place.
    if (GetResMgr()->IsExist(picture.c_str()))
        DrawBitmap(5, 21, picture);
    else
        DrawCreature(*this, job, 5, 21, 90, 134);
}

void UIPetInfoWnd::OnDraw() {
    constexpr int kLabelX = 100, kValueX = 155;
    constexpr TextColor kCommandColor = Rgb(0xe6, 0xe6, 0xfa);
    const PetInfo& pet = g_session.m_pet;
    DrawBackground(DrawTitleBar(false, MsgStr(kTextPetInformation)));
    DrawLowerCorners(*this);
    constexpr struct {
        int y, room;
        TextId text;
    } kLabels[] = {{24, 33, kTextName},
                   {47, 33, kTextLevel},
                   {69, 53, kTextHunger},
                   {89, 53, kTextIntimacy},
                   {119, 170, kTextAccessory}};
    for (const auto& [y, room, text] : kLabels) DrawStringInWidth(kLabelX, y, room, MsgStr(text));
    if (pet.job == -1) return;
    if (pet.isRenamed) DrawName(pet.name);
    DrawString(135, 47, std::to_string(pet.level));
    DrawString(kValueX, 69, GetFullnessText(pet.hunger));
    DrawString(kValueX, 89, GetIntimacyText(pet.intimacy, kOfPet));
    DrawString(kLabelX, 137, MsgStr(pet.accessory != 0 ? kTextWorn : kTextNone));
    // The same condition as in `Refresh`, so the painted box and the buttons over it appear
    // together.
    if (!IsMonsterJob(pet.job)) return;
    FillBox(kAreaX + 10, kAreaY, kAreaWidth - 10, kAreaHeight, kCommandColor);
    const std::string command = "< Command >";
    DrawString(206 - GetTextWidth(command) / 2, kAreaY + 4, command);
    DrawPicture();
}
