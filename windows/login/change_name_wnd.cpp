#include "windows/login/change_name_wnd.h"

#include "core/text_utils.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/connection.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/character_name.h"

void UIChangeNameWnd::OnCreate(int, int) {
    AddOkAndCancel(93);
    m_nameEdit = NewChild<UIBitmapEditCtrl>(60, 44, 1, 1);
    m_nameEdit->SetBitmap("유저인터페이스\\login_interface\\name-edit.bmp");
    m_nameEdit->SetMaxLength(sizeof CHARACTER_INFO::name);
    m_nameEdit->SetId(kIdOk);
    g_windowMgr.SetFocusEdit(m_nameEdit);
    m_cancelId = kIdCancel;
}

void UIChangeNameWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\login_interface\\change_name.bmp"); }

void UIChangeNameWnd::SetCharacter(const CHARACTER_INFO& character) {
    m_characterId = character.characterId;
    m_nameEdit->SetText(FieldText(character.name));
}

void UIChangeNameWnd::OnCommand(const UICommand& command) {
    if (dynamic_cast<const UIButton*>(command.control) != nullptr) PlayButtonSound();
    if (command.id == kIdOk) SendNewName();
    if (command.id == kIdCancel) g_windowMgr.PostDelete(this);
}

void UIChangeNameWnd::SendNewName() {
    if (CheckCharacterName(*m_nameEdit) != NameCheck::kGood) return;
#pragma pack(push, 1)
    struct {
        std::uint16_t id = kAskCheckNewName;
        std::uint32_t accountId = static_cast<std::uint32_t>(g_session.m_accountId);
        std::uint32_t characterId;
        char newName[24] = {};
    } packet{.characterId = m_characterId};
#pragma pack(pop)
    g_pendingRename.characterId = m_characterId;
    SetFieldText(g_pendingRename.newName, m_nameEdit->GetText());
    SetFieldText(packet.newName, m_nameEdit->GetText());
    GetConnection()->SendPacket(sizeof packet, &packet);
    g_windowMgr.PostDelete(this);
}
