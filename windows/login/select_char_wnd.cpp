/*
 * Shows the character slots of the account page by page and turns clicks and keys into login
 * steps, through `Ask`, or into packets for the character server. `m_page` and `m_position` form
 * the selection, and methods look up its character in `g_characterList` when they need it, so a
 * null result for an empty slot has to be handled. `SelectSlot` brings frames, texts, buttons and
 * the saved slot in line with a new selection. `OnProcess` notices changes that come from
 * elsewhere, such as a new name or a reserved deletion. Which buttons are visible also decides
 * what the keys may do.
 */
#include "windows/login/select_char_wnd.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/settings.h"
#include "render/mouse.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/map/map_tables.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/client_info.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/controls/button.h"
#include "ui/controls/static_ctrl.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/ask_to_quit.h"
#include "windows/login/change_name_wnd.h"
#include "windows/login/second_password_wnd.h"

namespace {

// The name of the saved slot in the user settings. With another name, the client would no longer
// find the slot that it saved before.
constexpr char kCurrentSlot[] = "CURSLOT";
constexpr int kSlotDistance = 163;  // The distance from one character to the next, in pixels.
constexpr int kButtonTop = 334;

constexpr TextColor kWarningColor = Rgb(255, 0x3c, 0x7f);  // Shows that there are too many characters.

enum class Edge { Left, Right, LeftOfCancel };

// Some buttons share a place, such as OK and Make at 525, so one has to be hidden before the other
// is shown. `name` is the path of the bitmap below the common folder.
struct ButtonRow {
    int id;
    const char* name;
    int x;
    // The edge of the button that is at `x`. `LeftOfCancel` stands for the right edge, too, but moves the
    // button to the left by the width of the cancel button.
    Edge edge;
};
// clang-format off
constexpr ButtonRow kButtons[] = {
    {UISelectCharWnd::kRename,          "login_interface\\btn_change_name", 360, Edge::Left},
    {kIdOk,                             "btn_ok",         525, Edge::Right},
    {UISelectCharWnd::kMake,            "btn_make",       525, Edge::Right},
    {kIdCancel,                         "btn_cancel",     530, Edge::Left},
    {UISelectCharWnd::kDelete,          "btn_del",        5,   Edge::Left},
    {UISelectCharWnd::kCharge,          "btn_charge",     397, Edge::LeftOfCancel},
    {UISelectCharWnd::kCharge2,         "btn_charge",     397, Edge::LeftOfCancel},
    {UISelectCharWnd::kMakePassword,    "btn_make",       200, Edge::Left},
    {UISelectCharWnd::kDeletePassword,  "btn_del",        200, Edge::Left},
    {UISelectCharWnd::kUsePassword,     "btn_big_used",   200, Edge::Left},
    {UISelectCharWnd::kReserveDeletion, "btn_del_res",    5,   Edge::Left},
    {UISelectCharWnd::kCancelDeletion,  "btn_cancel_res", 50,  Edge::Left},
};
// clang-format on

// Sends a packet that contains only one number to the character server.
void SendRequest(PacketId id, std::uint32_t value) { PacketWriter(id).U32(value).Send(); }

// Opens the keypad for an account that has no second password yet.
void AskForNewSecondPassword() {
    // This is the window that also deletes the password. Without the call of
    // `StartWithNewPassword`, it would ask for a current password, which this account doesn't
    // have.
    auto* const keypad = g_windowMgr.MakeWindow<UISecondPasswordInputWnd>(kSecondPasswordEditWnd);
    if (keypad != nullptr) keypad->StartWithNewPassword();
}

// A `deleteTime` of 0 means that no deletion is reserved. The callers test for this first, because
// 0 isn't a time to compare with.
bool IsDeletionDue(const CHARACTER_INFO& character) {
    CDateTime time;
    time.SetTime(character.deleteTime);
    return time.IsPast();
}

// The last usable slot is included. Slots are counted from 0 across all pages, so the position on
// the page must not be passed here.
bool IsUsable(int slot) { return slot <= g_characterList.lastUsableSlot; }

}  // namespace

// Characters beyond the permitted number still get slots: 11 characters with 9 permitted slots
// result in 11 slots. There is at least one page, even without slots, because `Step` divides by
// the number of places. `m_pageCount` is calculated from `m_slotCount`, which therefore has to be
// declared first in the class.
UISelectCharWnd::UISelectCharWnd()
    : m_slotCount(std::max(g_characterList.characterCount, g_characterList.totalSlots)),
      m_pageCount(std::max(1, (m_slotCount + kSlotsPerPage - 1) / kSlotsPerPage)),
      m_isOverCapacity(g_characterList.characterCount > g_characterList.totalSlots),
      m_startTime(timeGetTime()) {
    m_okId = kIdOk;
}

// --- Creation

void UISelectCharWnd::OnCreate(int, int) {
    // The order matters. The frames and texts depend on the selection, `UpdateInfoTexts` needs the
    // labels and the rename button, and `ShowSlotButtons` needs all buttons of the table.
    // `OnProcess` comes last and adds what depends on the state of the second password.
    LoadCurrentSlot();
    g_characterList.selectedSlot = GetSelectedSlot();
    AddSlotFrames();
    AddButtons();
    UpdateInfoTexts();
    FillSlots();
    ShowSlotButtons();
    OnProcess();
}

void UISelectCharWnd::LoadCurrentSlot() {
    const auto saved = platform::UserSettings().GetNumber(g_clientInfo.registryKey, kCurrentSlot);
    // Keeps the low 16 bits, so the slot can't be negative, whatever the settings contain.
    int slot = static_cast<int>(saved.value_or(0) & 0xffff);
    // If the saved slot is empty now, select the first character. Otherwise Enter would create a character
    // instead of entering the game.
    const auto& characters = g_characterList.characters;
    if (g_characterList.FindCharacterInSlot(slot) == nullptr && !characters.empty())
        slot = std::ranges::min(characters, {}, &CHARACTER_INFO::slot).slot;
    // Without characters, the saved slot may be on a page that no longer exists. The first page is
    // used then, but the position on the page is kept.
    m_page = slot / kSlotsPerPage < m_pageCount ? slot / kSlotsPerPage : 0;
    m_position = slot % kSlotsPerPage;
}

void UISelectCharWnd::SaveCurrentSlot() const {
    platform::UserSettings().SetNumber(g_clientInfo.registryKey, kCurrentSlot, GetSelectedSlot());
}

void UISelectCharWnd::AddSlotFrames() {
    for (int i = 0; i < kSlotsPerPage; ++i) {
        auto* frame = NewChild<UISlotBitmap>(56 + kSlotDistance * i, 40, 1, 1);
        frame->SetBitmap("유저인터페이스\\login_interface\\box_select.bmp");
        // All frames send the same command. `SelectSlot` recognizes the clicked one by its
        // pointer.
        frame->SetId(kSlot);
        frame->SetChosen(i == m_position);
        m_frames[i] = frame;
    }
    for (int i = 0; i < static_cast<int>(m_labels.size()); ++i) {
        // Fills columns of six: label 7 is at 69 + 144 = 213, 206 + 16 = 222. The left column gets
        // the name, job, level, experience, HP and SP, the right one the six stats.
        // `UpdateInfoTexts` relies on this order.
        m_labels[i] = NewChild<UIStaticText>(69 + 144 * (i / 6), 206 + 16 * (i % 6), 90, 15);
    }
}

void UISelectCharWnd::AddButtons() {
    // These two buttons aren't added to `m_buttons`, so `FindButton` doesn't find them.
    if (m_pageCount > 1) {
        const std::string left = "유저인터페이스\\scroll1left.bmp",
                          right = "유저인터페이스\\scroll1right.bmp";
        AddBitmapButton(this, kPrevious, 44, 110, left, left, left);
        AddBitmapButton(this, kNext, 520, 110, right, right, right);
    }
    // The buttons are created hidden and at 0, because the final position can depend on the width
    // of the button itself and on that of the cancel button. Only when all exist can they be
    // placed.
    for (const ButtonRow& row : kButtons) {
        m_buttons.push_back(
            AddBitmapButton(this, row.id, 0, kButtonTop, std::string("유저인터페이스\\") + row.name));
        m_buttons.back()->SetShow(false);
    }
    m_passwordCaption = NewChild<UIStaticText>(0, 0, 50, 15);
    m_passwordCaption->SetShow(false);
    m_passwordCaption->SetTextAndFitWidth(MsgStr(kTextSecurityPassword));
    // The two buttons for reserving are shown here only to be placed. `UpdateDeleteButtons`
    // switches them on and off without moving them, and `OnCreate` calls it through
    // `ShowSlotButtons` afterwards.
    for (const int id : {int{kIdCancel}, int{kCharge}, int{kReserveDeletion}, int{kCancelDeletion}})
        PlaceAndShowButton(id);
}

void UISelectCharWnd::FillSlots() {
    // There is an entry for each place on each page, not just for each slot, because `DrawSlot`
    // also reads the places after the last slot. If a page had 3 places, 10 slots would need 12
    // entries.
    m_drawings.resize(m_pageCount * kSlotsPerPage);
    for (int slot = 0; slot < m_slotCount; ++slot) {
        CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(slot);
        if (character == nullptr) continue;
        CharSlotDrawInfo& drawing = m_drawings[slot].emplace();
        drawing.x = slot % kSlotsPerPage * kSlotDistance + 124;
        drawing.y = 157;
        drawing.SetCharacter(*character);
    }
}

// --- Buttons

UIBitmapButton* UISelectCharWnd::FindButton(int id) const {
    const auto button = std::ranges::find(m_buttons, id, &UIWindow::Id);
    return button == m_buttons.end() ? nullptr : *button;
}

bool UISelectCharWnd::IsButtonShown(int id) const {
    const UIBitmapButton* button = FindButton(id);
    return button != nullptr && button->IsShown();
}

void UISelectCharWnd::PlaceAndShowButton(int id) {
    const auto row = std::ranges::find(kButtons, id, &ButtonRow::id);
    UIBitmapButton* button = FindButton(id);
    if (row == std::end(kButtons) || button == nullptr) return;
    // If this button and the cancel button are both 42 pixels wide, `Right` with 525 gives 483,
    // and `LeftOfCancel` with 397 gives 397 - 42 - 42 = 313.
    int x = row->x;
    if (row->edge != Edge::Left) x -= button->Width();
    if (row->edge == Edge::LeftOfCancel) x -= FindButton(kIdCancel)->Width();
    button->Move(x, kButtonTop);
    button->SetShow(true);
}

// Hides just this button, whatever its id. `HideButton` also hides the caption that belongs to it
// and refuses to hide some buttons.
void UISelectCharWnd::HideSingleButton(int id) {
    if (UIBitmapButton* button = FindButton(id)) button->SetShow(false);
}

void UISelectCharWnd::ShowButton(int id) {
    switch (id) {
        case kIdOk:
        case kDelete: HideSingleButton(kMake); break;
        case kMake:
            HideSingleButton(kIdOk);
            HideSingleButton(kDelete);
            break;
        case kUsePassword: {
            // A long text begins further to the left, but doesn't cover the buttons for deletion.
            constexpr int kLeft = 140, kRight = 196, kDeletionEnd = 90;
            // A caption of 40 pixels starts at 140. One of 120 is cut to 196 - 90 = 106 and starts
            // at 90, where the space for the deletion buttons ends.
            const int width = std::min(m_passwordCaption->Width(), kRight - kDeletionEnd);
            m_passwordCaption->Resize(width, m_passwordCaption->Height());
            const int y = kButtonTop + 10 - GetTextHeight(m_passwordCaption->GetText()) / 2;
            m_passwordCaption->Move(std::min(kLeft, kRight - width), y);
            m_passwordCaption->SetShow(true);
            break;
        }
        default: break;
    }
    PlaceAndShowButton(id);
}

void UISelectCharWnd::HideButton(int id) {
    // These buttons don't depend on the selected slot, so a request to hide them has no effect.
    if (id == kIdCancel || id == kCharge || id == kCharge2) return;
    if (id == kUsePassword) m_passwordCaption->SetShow(false);
    HideSingleButton(id);
}

// Shows the buttons for the state of the selected character. After a deletion was reserved, the character can
// be deleted only once the waiting time is over.
void UISelectCharWnd::UpdateDeleteButtons() {
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    const bool isReserved = character != nullptr && character->deleteTime != 0;
    // An empty slot shows none of the three buttons, a normal character only the one for
    // reserving, and a character with a reserved deletion the other two. `FindButton` can't return
    // null here, because the table contains these ids.
    FindButton(kReserveDeletion)->SetShow(character != nullptr && !isReserved);
    FindButton(kCancelDeletion)->SetShow(isReserved);
    HideSingleButton(kDelete);
    if (!isReserved) return;
    PlaceAndShowButton(kDelete);
    FindButton(kDelete)->SetDisabled(!IsDeletionDue(*character));
}

// --- Selection

void UISelectCharWnd::Step(int direction) {
    if (g_windowMgr.IsModalOpen() || m_isBusy) return;
    const int places = m_pageCount * kSlotsPerPage;
    // Wraps around at both ends. Adding `places` keeps the dividend from being negative: with 9
    // places, a step back from slot 0 gives (0 - 1 + 9) % 9 = 8.
    const int slot = (GetSelectedSlot() + direction + places) % places;
    m_page = slot / kSlotsPerPage;
    m_position = slot % kSlotsPerPage;
    // `m_page` and `m_position` are already set. `SelectSlot` finds the same position again from
    // the frame and updates everything that depends on it.
    SelectSlot(m_frames[m_position]);
}

void UISelectCharWnd::SelectSlot(const UIWindow* frame) {
    if (g_windowMgr.IsModalOpen()) return;
    Invalidate();
    const auto pressed = std::ranges::find(m_frames, frame);
    // If the pointer is none of the frames, the position stays as it was and only the display is
    // updated.
    if (pressed != m_frames.end()) m_position = static_cast<int>(pressed - m_frames.begin());
    for (int i = 0; i < kSlotsPerPage; ++i) m_frames[i]->SetChosen(i == m_position);
    // The login steps are requested without a slot number, so this shared value has to follow each
    // change of the selection.
    g_characterList.selectedSlot = GetSelectedSlot();
    UpdateInfoTexts();
    ShowSlotButtons();
    SaveCurrentSlot();
}

void UISelectCharWnd::ShowSlotButtons() {
    // This test comes first: a character in a slot that can't be used gets no OK button either.
    if (!IsUsable(GetSelectedSlot())) {
        HideButton(kIdOk);
        HideButton(kMake);
    } else if (g_characterList.FindCharacterInSlot(GetSelectedSlot()) == nullptr) {
        ShowButton(kMake);
    } else {
        ShowButton(kIdOk);
    }
    // Has to come after `ShowButton`, which hides the delete button for an empty slot but never
    // decides whether a character's deletion is due.
    UpdateDeleteButtons();
}

void UISelectCharWnd::UpdateInfoTexts() {
    // Hide the button first, so that it is gone if the slot is empty or the character can't be
    // renamed.
    HideSingleButton(kRename);
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    if (character == nullptr) {
        for (UIStaticText* label : m_labels) label->SetText("");
        return;
    }
    if (character->renameFlag == 0 && !m_isOverCapacity) PlaceAndShowButton(kRename);
    m_labels[0]->SetText(FieldText(character->name));
    m_labels[1]->SetText(GetClassName(character->job));
    const int numbers[] = {character->baseLevel, character->baseExp,  character->hp,
                           character->sp,        character->stats[0], character->stats[1],
                           character->stats[2],  character->stats[3], character->stats[4],
                           character->stats[5]};
    // The ten numbers go to labels 2 to 11, after the name and the job, so `m_labels` needs at
    // least 12 elements.
    for (std::size_t i = 0; i < std::size(numbers); ++i) m_labels[2 + i]->SetText(std::to_string(numbers[i]));
}

// --- Commands and keys

void UISelectCharWnd::OnKeyCommand(UIKey key) {
    if (IsKeypadOpen()) return;
    switch (key) {
        case UIKey::Left: Step(-1); break;
        case UIKey::Right: Step(1); break;
        case UIKey::Delete: DeleteCharacter(); break;
        default: UIFrameWnd::OnKeyCommand(key);
    }
}

void UISelectCharWnd::OnCommand(const UICommand& command) {
    if (IsKeypadOpen()) return;
    // `EnterGame` plays the sound itself, but only after its checks, so OK is left out here. A
    // command without a control makes no sound, because the cast of a null pointer is null.
    if (command.id != kIdOk && dynamic_cast<const UIButton*>(command.control) != nullptr) PlayButtonSound();
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    switch (command.id) {
        case kIdOk: EnterGame(); break;
        case kIdCancel: AskToQuit(this); break;
        case kMake: MakeCharacter(); break;
        case kSlot: SelectSlot(command.control); break;
        case kDelete: DeleteCharacter(); break;
        case kPrevious: Step(-1); break;
        case kNext: Step(1); break;
        case kCharge:
        case kCharge2: ShowPremiumTime(); break;
        case kRename: RenameCharacter(character); break;
        case kReserveDeletion:
            // Only sends the request. The buttons change when `OnProcess` sees another
            // `deleteTime` in the character list.
            if (character != nullptr) SendRequest(kAskReserveDeletion, character->characterId);
            break;
        case kCancelDeletion:
            if (character != nullptr) SendRequest(kAskCancelDeletion, character->characterId);
            break;
        case kMakePassword: AskForNewSecondPassword(); break;
        case kDeletePassword: g_windowMgr.MakeWindow(kSecondPasswordEditWnd); break;
        case kUsePassword: SendRequest(kAskUseSecondPassword, g_session.m_accountId); break;
        default: break;
    }
}

// Returns true if the caller has to stop. Entering the game and creating a character are blocked
// in this way, but `DeleteCharacter` doesn't ask, so the player can still reduce the number of
// characters.
bool UISelectCharWnd::WarnIfOverCapacity() const {
    if (m_isOverCapacity) g_windowMgr.ErrorMsg(FormatMsg(kTextTooManyCharacters, g_characterList.totalSlots));
    return m_isOverCapacity;
}

bool UISelectCharWnd::WarnIfBlocked(const CHARACTER_INFO& character) {
    const BlockedCharacter* blocked = g_characterList.FindBlockedCharacter(character.characterId);
    if (blocked == nullptr) return false;
    g_windowMgr.ErrorMsg(FormatMsg(kTextCharacterBlocked, FieldText(blocked->text)));
    return true;
}

void UISelectCharWnd::EnterGame() {
    if (WarnIfOverCapacity()) return;
    // Without an OK button, the slot is empty or can't be used. `MakeCharacter` makes its own
    // checks, so in a slot that can't be used nothing happens.
    if (!IsButtonShown(kIdOk)) {
        MakeCharacter();
        return;
    }
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    if (character == nullptr || character->deleteTime > 0) return;
    // Keeps `Step` from changing the selection while the message is open. If the character may
    // enter, the flag stays set, so the arrow keys can't select another one while the login
    // continues.
    m_isBusy = true;
    if (WarnIfBlocked(*character)) {
        m_isBusy = false;
        return;
    }
    PlayButtonSound();
    Ask(kLoginGoTo, kStepEnterGame);
}

void UISelectCharWnd::MakeCharacter() {
    // Enter can lead here through `EnterGame` without a click on the button, so its visibility has
    // to be tested.
    if (!IsButtonShown(kMake) || WarnIfOverCapacity()) return;
    if (g_characterList.FindCharacterInSlot(GetSelectedSlot()) != nullptr || !IsUsable(GetSelectedSlot()))
        return;
    Ask(kLoginGoTo, kStepMakeCharacter);
    g_windowMgr.PostDelete(this);
}

void UISelectCharWnd::DeleteCharacter() {
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    // The Delete key comes here directly. The state of the button therefore has to be tested: it
    // is hidden without a reserved deletion and disabled until the waiting time is over.
    if (character == nullptr || !IsButtonShown(kDelete) || FindButton(kDelete)->IsDisabled()) return;
    if (WarnIfBlocked(*character) ||
        g_windowMgr.ErrorMsg(MsgStr(kTextAskDeleteCharacter), kBoxYesNo) != kIdYes)
        return;
    m_isBusy = true;
    if (g_windowMgr.DoModalEmailBox() == kIdOk) {
        Ask(kLoginGoTo, kStepDeleteCharacter);
        g_windowMgr.PostDelete(this);
    }
    // Also reached if the player cancels the box, so that the arrow keys work again.
    m_isBusy = false;
}

void UISelectCharWnd::RenameCharacter(const CHARACTER_INFO* character) {
    // Close an old window first, even if no new one follows. Otherwise it could remain open for a
    // character that was selected before.
    g_windowMgr.DeleteWindow(kChangeNameWnd);
    if (character == nullptr || character->renameFlag != 0) return;
    if (auto* window = g_windowMgr.MakeWindow<UIChangeNameWnd>(kChangeNameWnd))
        window->SetCharacter(*character);
}

// Search for the character by its id, because the player may have selected another one meanwhile.
void UISelectCharWnd::AskForNameAgain() {
    RenameCharacter(g_characterList.Find(g_pendingRename.characterId));
}

void UISelectCharWnd::ShowPremiumTime() const { g_windowMgr.ErrorMsg(Ask(kLoginGetPremiumTime)); }

// --- Drawing

std::array<UISelectCharWnd::Deletion, UISelectCharWnd::kSlotsPerPage> UISelectCharWnd::ListDeletions() const {
    // Places without a reserved deletion keep the default value. The second part of an entry
    // changes when the waiting time ends, so `OnProcess` notices this moment although `deleteTime`
    // stays the same.
    std::array<Deletion, kSlotsPerPage> deletions;
    for (int position = 0; position < kSlotsPerPage; ++position) {
        const CHARACTER_INFO* character =
            g_characterList.FindCharacterInSlot(m_page * kSlotsPerPage + position);
        if (character != nullptr && character->deleteTime != 0)
            deletions[position] = {character->deleteTime, IsDeletionDue(*character)};
    }
    return deletions;
}

void UISelectCharWnd::OnProcess() {
    // Head gear only moves when the window is redrawn. While the left mouse button is held, this happens in
    // each frame; at other times, only when something has changed.
    if (g_mouse.Left() != CMouse::kUp) Invalidate();
    // `UpdateIfChanged` also remembers the new value, so the buttons are only touched once for
    // each change, not in each frame.
    if (m_shownPassword.UpdateIfChanged(g_secondPwState)) {
        if (g_secondPwState == SecondPasswordState::Unused)
            ShowButton(kUsePassword);
        else
            HideButton(kUsePassword);
    }
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot());
    if (character != nullptr &&
        m_shownName.UpdateIfChanged(FieldText(character->name), character->renameFlag))
        UpdateInfoTexts();
    // Turning the page changes this list too. Code that has to run in each frame must stand before
    // this line, because it usually returns here.
    if (!m_shownDeletions.UpdateIfChanged(ListDeletions())) return;
    Invalidate();
    UpdateDeleteButtons();
}

void UISelectCharWnd::OnDraw() {
    DrawBitmap(0, 0, "유저인터페이스\\login_interface\\win_select2.bmp");
    if (m_isOverCapacity)
        DrawString(15, 23, FormatMsg(kTextTooManyCharacters, g_characterList.totalSlots), 0, 11, kRed);
    DrawSlotCounter();
    DrawPageNumber();
    if (const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(GetSelectedSlot())) {
        const std::string map = GetRswName(FieldText(character->map));
        DrawString(70, 302, GetMapDisplayName(map), 0, 12, kBlack);
    }
    for (int position = 0; position < kSlotsPerPage; ++position) DrawSlot(position);
}

void UISelectCharWnd::DrawSlotCounter() {
    constexpr int kGap = 10, kTop = 195, kHeight = 20;
    const std::string caption = CanShowKorean() ? "(캐릭터/총 슬롯)" : "(Characters/Slots)";
    const std::string count =
        std::to_string(g_characterList.characterCount) + " / " + std::to_string(g_characterList.totalSlots);
    // The layout goes from right to left. In a window of 600 pixels, with a caption of 120 and a
    // count of 40, the caption starts at 590 - 120 = 470 and the count at 470 - 10 - 40 = 420. The
    // box then reaches from 410 to 590.
    const int right = m_width - kGap;
    const int captionLeft = right - GetTextWidth(caption);
    const int countLeft = captionLeft - kGap - GetTextWidth(count);
    // Centers the text in the box and rounds up: a height of 11 gives 195 + (20 - 11 + 1) / 2 =
    // 200.
    const int textTop = kTop + (kHeight - GetTextHeight(count, 0, 11) + 1) / 2;
    DrawRoundBox(countLeft - kGap, kTop, right - countLeft + kGap, kHeight, Rgb(0xc5, 0xcf, 0xe3));
    DrawString(captionLeft, textTop, caption, 0, 11, Rgb(0x5c, 0x5c, 0x5c));
    DrawStringOutline(countLeft, textTop, count, m_isOverCapacity ? kWarningColor : Rgb(0x5a, 0x6f, 0x99),
                      kWhite, 0, 11);
}

void UISelectCharWnd::DrawPageNumber() {
    constexpr int kTop = 187;
    const std::string page = std::to_string(m_page + 1), pages = " / " + std::to_string(m_pageCount);
    const int pageWidth = GetTextWidth(page, 0, 11);
    // The two parts have different colors and are drawn separately, but their total width is
    // centered. With widths of 6 and 24 in a window of 600, they start at 285 and 291.
    const int left = (m_width - pageWidth - GetTextWidth(pages, 0, 11)) / 2;
    DrawStringOutline(left, kTop, page, kWarningColor, kWhite, 0, 11);
    DrawStringOutline(left + pageWidth, kTop, pages, Rgb(0x66, 0x66, 0x66), kWhite, 0, 11);
}

void UISelectCharWnd::DrawSlot(int position) {
    const int slot = m_page * kSlotsPerPage + position, left = position * kSlotDistance;
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(slot);
    // The premium slots reach from `firstPremiumSlot` to the last usable slot. Their texts are
    // drawn before the character, so the character covers them where they overlap.
    if (slot >= g_characterList.firstPremiumSlot && IsUsable(slot)) {
        // Only an empty slot has space for this text. In other slots, the character is drawn here.
        if (character == nullptr) DrawString(left + 66, 107, "Premium Service", 1, 18, kBlack);
        DrawString(left + 136, 50, "Premium ", 1, 15, kRed);
        DrawString(left + 142, 63, "Service", 1, 15, kRed);
    }
    auto& drawing = m_drawings[slot];
    // Both are necessary. The drawings are made once in `FillSlots`, while the character list can
    // change later, so either can exist without the other.
    if (character != nullptr && drawing) {
        // Set at each drawing, so that the character sits down or stands up as soon as a deletion
        // is reserved or cancelled.
        drawing->action = character->deleteTime != 0 ? CharSlotDrawInfo::kSitting : 0;
        DrawCharacter(*this, *drawing, m_startTime, {.isScaled = true, .hasExtraParts = true});
    }
    if (!IsUsable(slot)) DrawString(left + 82, 107, "Not Available", 1, 18, kBlack);
    if (character == nullptr || character->deleteTime == 0) return;
    const platform::LocalTime time = platform::ToLocalTime(character->deleteTime);
    const std::string text = FormatText(CanShowKorean() ? "%d월 %d일 %d시 %d분 %d초" : "%d/%d %02d:%02d:%02d",
                                        time.month, time.day, time.hour, time.minute, time.second);
    constexpr int kFieldWidth = 126;
    // A text that is too wide for the field gets the smaller font. It is then centered with its
    // new width: 100 pixels start at 64 + (126 - 100) / 2 = 77 from the left of the slot.
    const int height = GetTextWidth(text, 0, 11) <= kFieldWidth ? 11 : 10;
    DrawString(left + 64 + (kFieldWidth - GetTextWidth(text, 0, height)) / 2, 68, text, 0, height,
               IsDeletionDue(*character) ? kBlue : kRed);
}
