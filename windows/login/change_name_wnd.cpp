/*
 * Lets the player type a new name for one character and sends it to the server. After `OnCreate`
 * has made the text box, `SetCharacter` fills in the character's id and present name. OK runs
 * `SendNewName`, which records the pending rename, sends the request and closes the window.
 */
#include "windows/login/change_name_wnd.h"

#include "core/text_utils.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/packet_writer.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/character_name.h"

void UIChangeNameWnd::OnCreate(int, int) {
    AddOkAndCancel(93);
    m_nameEdit = NewChild<UIBitmapEditCtrl>(60, 44, 1, 1);
    m_nameEdit->SetBitmap("유저인터페이스\\login_interface\\name-edit.bmp");
    m_nameEdit->SetMaxLength(sizeof CHARACTER_INFO::name);
    m_nameEdit->SetId(kIdOk);
    g_windowMgr.Focus().Set(m_nameEdit);
    m_cancelId = kIdCancel;
}

void UIChangeNameWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\login_interface\\change_name.bmp"); }

void UIChangeNameWnd::SetCharacter(const CHARACTER_INFO& character) {
    // Call this only after `OnCreate`, because `m_nameEdit` is null until then.
    m_characterId = character.characterId;
    m_nameEdit->SetText(FieldText(character.name));
}

void UIChangeNameWnd::OnCommand(const UICommand& command) {
    // The text box has the same id as the OK button, so the id can't tell them apart. The cast
    // makes only real buttons sound.
    if (dynamic_cast<const UIButton*>(command.control) != nullptr) PlayButtonSound();
    if (command.id == kIdOk) SendNewName();
    if (command.id == kIdCancel) g_windowMgr.PostDelete(this);
}

void UIChangeNameWnd::SendNewName() {
    // Any result but `kGood` keeps the window open for another try, even a reserved name, for
    // which no message appears.
    if (CheckCharacterName(*m_nameEdit) != NameCheck::kGood) return;
    const std::string name = m_nameEdit->GetText();
    // Recorded before the packet is sent, so the id and name are in place before an answer can
    // arrive.
    g_pendingRename.characterId = m_characterId;
    SetFieldText(g_pendingRename.newName, name);
    PacketWriter(kAskCheckNewName)
        .U32(g_session.m_accountId)
        .U32(m_characterId)
        .FixedText(name, kNameBytes)
        .Send();
    g_windowMgr.PostDelete(this);
}
