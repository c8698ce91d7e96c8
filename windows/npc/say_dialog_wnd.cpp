/*
 * Runs the text window of a conversation. OnRequest takes in what the NPC does: text goes to
 * AddText, and an offer puts up a button and stores in m_answer the request that a press will
 * send. OnCommand records the press, turns the page and passes the answer on, to the custom
 * handler if there is one. A turned page isn't cleared until the next text arrives, which
 * m_clearOnNextLine remembers. The last two methods save and restore the text and that flag for
 * recordings.
 */
#include "windows/npc/say_dialog_wnd.h"

#include <algorithm>
#include <array>

#include "core/tagged_record.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/npc/answers.h"

namespace {

// The id of the "Next" button and of the "Close" button. There is never more than one of them.
constexpr int kIdContinue = 162;
constexpr int kGap = 4, kRowFromBottom = 24;
constexpr std::uint16_t kState = 22500, kLine = 22503, kPageTurned = 22504;

// Returns one of the two requests that this window sends, or an empty one. The number comes from a recording,
// and is untrusted.
Request<void, int> GetRecordedAnswer(int number) {
    // A number that matches neither request gives an empty one with number 0, for which OnCommand
    // sends nothing.
    for (const Request<void, int> answer : {kModeNextPage, kModeCloseDialogue}) {
        if (answer.number == number) return answer;
    }
    return {};
}

}  // namespace

void UISayDialogWnd::OnCreate(int width, int height) {
    m_textList = NewChild<UITextViewer>(10, 10, width - 20, height - 40);
}

// Escape ends the dialogue while there is neither a button nor a question. Otherwise, the player would be
// stuck if the server never sends one.
void UISayDialogWnd::OnProcess() {
    // The buttons have set their own keys and answer, which the lines below would overwrite in
    // every frame.
    if (!m_buttonRow.empty()) return;
    const bool isAsked = std::ranges::any_of(std::array{kChooseWnd, kNpcEditDialogWnd, kNpcTextEditDialogWnd},
                                             [](int id) { return g_windowMgr.GetWindow(id) != nullptr; });
    // All text up to the question counts as old, so the window scrolls to whatever comes after the
    // answer.
    if (isAsked) m_firstNewRow = m_textList->GetItemCount();
    // OnCommand ignores kIdNone, so Escape can't end the dialogue from here while a question is
    // open.
    m_cancelId = isAsked ? kIdNone : kIdClose;
    m_answer = kModeCloseDialogue;
}

void UISayDialogWnd::OnResize() {
    if (m_textList != nullptr) m_textList->Resize(m_width - 20, m_height - 40);
}

void UISayDialogWnd::OnRequest(RequestCall& call) {
    call.Answer(kNpcSays, [this](int npcId, const std::string& text) {
        m_npcId = npcId;
        AddText(text, UITextViewer::kUsualWidth);
    });
    call.Answer(kNpcOffersNextPage, this, &UISayDialogWnd::ShowNextButton);
    call.Answer(kNpcOffersToClose, this, &UISayDialogWnd::ShowCloseButton);
    call.Answer(kNpcHasAsked, this, &UISayDialogWnd::EndPage);
    // No button is involved here: the request to close goes out at once.
    call.Answer(kEndNpcDialogue, [this] { Ask(kModeCloseDialogue, m_npcId); });
}

void UISayDialogWnd::AddText(const std::string& text, int width) {
    constexpr bool kHonoursLineEnds = true;
    // The old page stays readable until its replacement is there. The row must go back to 0
    // because the rows it counted are gone.
    if (m_clearOnNextLine) {
        m_textList->ClearItems();
        m_firstNewRow = 0;
    }
    m_clearOnNextLine = false;
    m_textList->AddText(text, width, kHonoursLineEnds);
    // Show the new text, but don't scroll back if the player has already scrolled beyond its beginning.
    m_textList->SetFirstRow(std::max(m_firstNewRow, m_textList->GetFirstRow()));
}

void UISayDialogWnd::EndPage() {
    RemoveAnswerButton();
    // The count is also the index of the next row to be added: with rows 0 to 4 present, it is 5.
    m_firstNewRow = m_textList->GetItemCount();
}

// --- Buttons

void UISayDialogWnd::AddButton(int id, const std::string& name) {
    int right = m_width - kGap;
    // Each earlier button takes its width and a gap. In a window 280 wide, the first button ends
    // at 276. If it is 60 wide, the second ends at 276 - 64 = 212.
    for (const UIBitmapButton* button : m_buttonRow) right -= button->Width() + kGap;
    UIBitmapButton* const button =
        AddBitmapButton(this, id, 0, m_height - kRowFromBottom, "유저인터페이스\\" + name);
    // The button is made at x = 0 and moved afterwards, because its width is known only once it
    // exists.
    button->Move(right - button->Width(), button->Y());
    m_buttonRow.push_back(button);
}

void UISayDialogWnd::AddCustomButton(int id, const std::string& name) {
    AddButton(id, name);
    (id == kIdClose ? m_cancelId : m_okId) = id;
}

void UISayDialogWnd::RemoveButton(int id) {
    const auto button = std::ranges::find(m_buttonRow, id, &UIBitmapButton::Id);
    if (button == m_buttonRow.end()) return;
    // The row holds plain pointers, so the entry has to go together with the button.
    DeleteChild(*button);
    m_buttonRow.erase(button);
}

void UISayDialogWnd::ShowNextButton(int npcId) {
    m_npcId = npcId;
    // Must come before the new key is set, since it resets both keys. It also keeps a second offer
    // from adding a second button.
    RemoveAnswerButton();
    m_okId = kIdContinue;
    m_answer = kModeNextPage;
    AddButton(kIdContinue, "btn_next");
}

void UISayDialogWnd::ShowCloseButton(int npcId) {
    m_npcId = npcId;
    EndPage();
    // The keys give kIdClose while the button has kIdContinue. Both send m_answer, but only
    // kIdContinue turns the page and removes the button in OnCommand.
    m_okId = m_cancelId = kIdClose;
    m_answer = kModeCloseDialogue;
    AddButton(kIdContinue, "btn_close");
}

void UISayDialogWnd::RemoveAnswerButton() {
    m_okId = m_cancelId = kIdNone;
    RemoveButton(kIdContinue);
}

void UISayDialogWnd::OnCommand(const UICommand& command) {
    const int id = command.id;
    // Comes before the checks and before m_answer can be replaced, so the recording gets ignored
    // presses too, with the answer that was set at that moment.
    SaveButtonEventToReplay(id, command.value, command.recorded[0], m_answer.number);
    if (GetReplayMgr().IsInPlayback()) m_answer = GetRecordedAnswer(command.recorded[1]);
    // If the answer isn't allowed now, the button and m_answer stay as they are, and the player
    // can press again.
    if (id == kIdNone || (id == kIdContinue && !AllowAnswerToNpc())) return;
    if (id == kIdContinue) {
        m_clearOnNextLine = true;
        // With the button gone, the same offer can't be answered twice by clicking.
        RemoveAnswerButton();
    }
    if (m_answerHandler)
        m_answerHandler(id);
    else if (m_answer.number != 0)
        Ask(m_answer, m_npcId);
}

// --- Recordings

std::vector<std::uint8_t> UISayDialogWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kState);
    for (int i = 0; i < m_textList->GetItemCount(); ++i)
        AppendTaggedText(list, kLine, m_textList->GetItem(i));
    AppendTaggedValue(list, kPageTurned, std::int32_t{m_clearOnNextLine});
    AppendTaggedRecord(list, kState + 1);
    return list;
}

void UISayDialogWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    ReadTaggedList(state, kState, [this](const TaggedRecord& record) {
        // Uses AddItem and not AddText, because the saved rows have already been broken into
        // lines.
        if (record.tag == kLine) m_textList->AddItem(record.Text());
        // Starts with the current value, so that records with other tags leave the flag unchanged.
        std::int32_t isTurned = m_clearOnNextLine;
        if (record.tag == kPageTurned) record.To(isTurned);
        m_clearOnNextLine = isTurned != 0;
    });
}
