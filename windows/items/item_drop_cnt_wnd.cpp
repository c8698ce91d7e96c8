/*
 * Carries a question about the dragged stack to the player and brings one number back.
 * `AskForCount` shows the window and then sends it `kEnterCount`, whose handler stores the
 * callback and the question's number for recordings. OK passes the count to the callback, while
 * hiding the window with the callback still set is recorded as a cancel. So `m_answer` also tells
 * whether a question is open.
 */
#include "windows/items/item_drop_cnt_wnd.h"

#include <algorithm>
#include <utility>

#include "replay/replay_mgr.h"
#include "session/chat/typed_texts.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/drag_record.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// The `value` of a command that comes from a recording and not from the player.
constexpr int kRecorded = 100;

// Limits the amount in 64 bits before the cast, so that 5,000,000,000 becomes 999999 and doesn't
// overflow an `int`. A negative amount becomes 0.
int ReadCount(const UIEditCtrl& entry) {
    constexpr std::int64_t kMost = 999999;  // The largest number that can be entered, for any item.
    return static_cast<int>(std::clamp<std::int64_t>(ParseAmount(entry.GetText()), 0, kMost));
}

}  // namespace

void UIItemDropCntWnd::AskForCount(int recordedAs, Answer answer) {
    g_windowMgr.SetWindowShow(kItemDropCntWnd, true);
    g_windowMgr.Ask(kItemDropCntWnd, kEnterCount, recordedAs, std::move(answer));
}

void UIItemDropCntWnd::OnRequest(RequestCall& call) {
    call.Answer(kEnterCount, [this](int recordedAs, const Answer& answer) {
        m_recordedAs = recordedAs;
        m_answer = answer;
    });
}

void UIItemDropCntWnd::OnCreate(int, int) {
    AddTextBox({.maxLength = kMaxAmountLength, .width = 80});
    m_entry->EnableAmountMode();
    m_cancelId = kIdCancel;
    ShowDraggedItem();
}

void UIItemDropCntWnd::ShowDraggedItem() {
    ItemInfo item;
    item.itemName = g_drag.item.itemName;
    item.identified = g_drag.item.identified;
    const std::string name = item.itemName.empty() ? std::string() : item.GetItemFullName();
    SetCaption(name);
    m_entry->SetText(std::to_string(g_drag.item.count));
    g_windowMgr.Focus().Set(m_entry);
    m_entry->SelectAll();
}

void UIItemDropCntWnd::SetShow(bool show) {
    UIFrameWnd::SetShow(show);
    if (show) {
        g_windowMgr.MoveToTop(this);
        ShowDraggedItem();
    } else if (std::exchange(m_answer, nullptr) != nullptr) {
        SaveButtonEventToReplay(kIdCancel);
    }
}

void UIItemDropCntWnd::OnCommand(const UICommand& command) {
    const bool isRecorded = GetReplayMgr().IsInPlayback() && command.value == kRecorded;
    // An empty box keeps both the window and the drag open. A recorded command skips this check,
    // because its count is in `recorded[0]` and not in the box.
    if (command.id == kIdOk && !isRecorded && m_entry->GetText().empty()) return;
    if (command.id == kIdOk) AnswerWithCount(isRecorded ? command.recorded[0] : ReadCount(*m_entry));
    // OK and cancel both end the drag, but only after the callback has run, so the callback can
    // still use the dragged item.
    Ask(kModeEndDrag);
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
}

void UIItemDropCntWnd::AnswerWithCount(int count) {
    SaveButtonEventToReplay(kIdOk, kRecorded, count, m_recordedAs);
    // Clear `m_answer` before the call. If it were still set when the window is hidden, `SetShow` would
    // record that the player has cancelled.
    const Answer answer = std::exchange(m_answer, nullptr);
    if (answer != nullptr) answer(count);
}
