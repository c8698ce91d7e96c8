/*
 * Reads what the player typed and sends it to the game mode together with the id of the NPC.
 * `OnCommand` of the base class handles OK for both windows and calls the virtual `SubmitAnswer`,
 * which differs for numbers and texts. `kSetNpcToAnswer` has to arrive before the answer, since
 * `m_npcId` is -1 until then.
 */
#include "windows/npc/npc_edit_dialog_wnd.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "render/texts/word_filter.h"
#include "replay/replay_mgr.h"
#include "session/chat/typed_texts.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

// --- UINpcEditDialogWnd: asks for a number

void UINpcEditDialogWnd::OnCreate(int, int) {
    SetCaption(g_serviceType == kPortugueseService   ? "Insira o Numero"
               : g_serviceType == kVietnameseService ? MsgStr(kTextAskNumber)
                                                     : "Input number ");
    AddTextBox({.maxLength = kMaxAmountLength});
    m_entry->EnableAmountMode();
    m_entry->SetText("0");
    // The zero is selected, so the first digit typed replaces it.
    m_entry->SelectAll();
}

void UINpcEditDialogWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    const std::string text = m_entry->GetText();
    // An empty box or a refused answer leaves the window open for another try.
    if (command.id == kIdOk && !text.empty() && SubmitAnswer(text)) g_windowMgr.PostDelete(this);
}

void UINpcEditDialogWnd::OnRequest(RequestCall& call) {
    call.Answer(kSetNpcToAnswer, [this](int npcId) { m_npcId = npcId; });
    call.Answer(kEndNpcDialogue, [this] { Ask(kModeCloseDialogue, m_npcId); });
}

bool UINpcEditDialogWnd::SubmitAnswer(const std::string& text) {
    const bool isBelowZero = text.front() == '-';
    const std::size_t start = isBelowZero ? 1 : 0;
    // Keeps the part up to the first character that can't belong to an amount: "12abc" becomes
    // "12", and "-1,250" becomes "1,250" with the sign set aside.
    const std::size_t end = std::min(text.find_first_not_of("0123456789,.' ", start), text.size());
    const std::int64_t amount = ParseAmount(text.substr(start, end - start));
    // The size is limited before the sign returns, so the result lies between -2147483647 and
    // 2147483647.
    const auto number = std::clamp<long long>(amount, 0, std::numeric_limits<std::int32_t>::max());
    Ask(kModeEnterNumber, m_npcId, isBelowZero ? -number : number);
    return true;
}

// --- UINpcTextEditDialogWnd: asks for a text

void UINpcTextEditDialogWnd::OnCreate(int, int) { AddTextBox({.maxLength = 70}); }

void UINpcTextEditDialogWnd::OnCommand(const UICommand& command) {
    // Recordings don't contain the texts that were typed here, because they may be secret. So playback shows
    // another text.
    if (GetReplayMgr().IsInPlayback()) m_entry->SetText(CanShowKorean() ? "임시" : "(a text)");
    // The replacement must be in the box before this call, which reads the box and submits its
    // text.
    UINpcEditDialogWnd::OnCommand(command);
}

bool UINpcTextEditDialogWnd::SubmitAnswer(const std::string& text) {
    if (g_wordFilter.HasForbiddenWord(text)) {
        m_entry->SetTextColor(kRed);
        Report(MsgStr(kTextForbiddenWord), kRefusalColor);
        return false;
    }
    Ask(kModeEnterText, m_npcId, text);
    return true;
}
