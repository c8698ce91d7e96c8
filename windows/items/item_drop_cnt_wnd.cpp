#include "windows/items/item_drop_cnt_wnd.h"

#include <algorithm>
#include <utility>

#include "replay/replay_mgr.h"
#include "session/typed_texts.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/drag_record.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/static_ctrl.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kRecorded = 100;  // marks a press that a recording brings back

int ReadCount(const UIEditCtrl& entry) {
    constexpr std::int64_t kMost = 999999;  // of anything
    return static_cast<int>(std::clamp<std::int64_t>(ReadAmount(entry.GetText()), 0, kMost));
}

}  // namespace

void UIItemDropCntWnd::AskPlayer(int recordedAs, Answer answer) {
    g_windowMgr.SetWindowShow(kItemDropCntWnd, true);
    g_windowMgr.Ask(kItemDropCntWnd, kAskCount, recordedAs, std::move(answer));
}

void UIItemDropCntWnd::OnRequest(RequestCall& call) {
    call.Answer(kAskCount, [this](int recordedAs, const Answer& answer) {
        m_recordedAs = recordedAs;
        m_answer = answer;
    });
}

void UIItemDropCntWnd::OnCreate(int width, int height) {
    m_count = NewChild<UIEditCtrl>(15, 22, 80, 16);
    m_count->SetBackColor(232, 232, 232);
    m_count->SetMaxLength(kAmountLength);
    m_name = NewChild<UIStaticText>(15, 6, width - 30, 15);
    AddBitmapButton(this, kIdOk, width - 55, height - 32, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    m_cancelId = kIdCancel;
    ShowDragged();
}

void UIItemDropCntWnd::ShowDragged() {
    ItemInfo item;
    item.itemName = g_drag.item.itemName;
    item.identified = g_drag.item.identified;
    m_name->SetShortenedText(item.itemName.empty() ? std::string() : item.GetItemFullName());
    m_count->SetText(std::to_string(g_drag.item.count));
    g_windowMgr.SetFocusEdit(m_count);
    m_count->SelectAll();
}

void UIItemDropCntWnd::SetShow(bool show) {
    UIFrameWnd::SetShow(show);
    if (show) {
        g_windowMgr.MoveToTop(this);
        ShowDragged();
        return;
    }
    m_answer = nullptr;
}

void UIItemDropCntWnd::OnCommand(const UICommand& command) {
    const bool isRecorded = GetReplayMgr().IsPlaying() && command.value == kRecorded;
    if (command.id == kIdOk && !isRecorded && m_count->GetText().empty()) return;
    if (command.id == kIdOk) Tell(isRecorded ? command.recorded[0] : ReadCount(*m_count));
    Ask(kModeEndDrag);
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
}

void UIItemDropCntWnd::Tell(int count) {
    SaveButtonEventToReplay(kIdOk, kRecorded, count, m_recordedAs);
    const Answer answer = m_answer;  // whoever asked may end the drag, and with it the question
    if (answer != nullptr) answer(count);
}
