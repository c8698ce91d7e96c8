/*
 * Asks for the text of a skill that is cast on a cell, and passes both on together. The opener
 * first hands over the skill through the request `kEnterSkillText`. `OnCommand` then sends it with
 * the typed text on OK, and either button closes the window.
 */
#include "windows/skills/skill_text_wnd.h"

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

void UIGraffiStrboxWnd::OnCreate(int, int) {
    m_text = NewChild<UIEditCtrl>(22, 50, 240, 16);
    m_text->SetMaxLength(78, AddCharsetCodeIfNeeded);
    m_text->SetBackColor(Rgb(242, 242, 242));
    AddOkAndCancel(91);
    g_windowMgr.Focus().Set(m_text);
}

void UIGraffiStrboxWnd::OnCommand(const UICommand& command) {
    // `m_skill` has to be filled by `OnRequest` before this. The text is read before the window is
    // posted for deletion.
    if (command.id == kIdOk) Ask(kModeSkillOnCellWithText, m_skill, m_text->GetText());
    if (command.id == kIdOk || command.id == kIdCancel) g_windowMgr.PostDelete(this);
}

void UIGraffiStrboxWnd::OnRequest(RequestCall& call) {
    call.Answer(kEnterSkillText, [this](const GroundSkillRecord& skill) { m_skill = skill; });
}

void UIGraffiStrboxWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, {}));
    DrawButtonBar(2);
    constexpr int kLeft = 16, kTop = 22;
    const std::string question = FitText(kLeft, kTop, m_width - kLeft, MsgStr(kTextAskTalkieBoxMessage));
    DrawStringShadow(kLeft, kTop, question, kBlack, kWhite);
}

void UITalkboxTrapInputWnd::OnDraw() {
    // The base class draws the title bar, so the title has to come after it.
    UIGraffiStrboxWnd::OnDraw();
    DrawStringShadow(16, 2, MsgStr(kTextTalkieBoxTitle), kBlack, kWhite);
}
