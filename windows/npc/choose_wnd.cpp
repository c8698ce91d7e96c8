/*
 * Fills a list with entries from a request, and sends the player's choice to the game mode. The
 * base class owns the list and turns OK and Cancel into `Choose` and `Cancel`, while the derived
 * classes remember what each row stands for. Requests and restored recordings both go through
 * `AddEntry`, which keeps the rows and these memories in step. Code that adds a row in another way
 * would make `Choose` send the wrong entry.
 */
#include "windows/npc/choose_wnd.h"

#include <algorithm>

#include "core/tagged_record.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/map/map_tables.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/list_box.h"
#include "ui/controls/static_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/npc/answers.h"
#include "windows/npc/say_dialog_wnd.h"

namespace {

constexpr std::uint16_t kMenuState = 21900, kMenuRow = 21903;
constexpr std::uint16_t kWarpState = 21950, kWarpRow = 21953;
constexpr char kCancelName[] = "cancel";

// Returns the text of an answer. If the answer is a link to an item, this is only the item's name.
std::string GetRowText(const std::string& entry) {
    constexpr std::string_view kLink = "^nItemID^";
    if (!entry.starts_with(kLink) || entry.size() == kLink.size() || !IsHexDigit(entry[kLink.size()]))
        return entry;
    // The id 0, as in "^nItemID^0", gives an empty text. The caller still adds a row for it, so
    // the row numbers stay aligned.
    if (std::atoi(entry.c_str() + kLink.size()) == 0) return {};
    return WrapViewerText(entry, static_cast<int>(entry.size()), false).front();
}

std::string GetDestinationText(const std::string& name) {
    // These two names aren't maps, so they are handled before the lookup. Only the shown text
    // changes; the answer sends the original name.
    if (name == "Random") return MsgStr(kTextRandomPlace);
    if (name == kCancelName) return MsgStr(kTextCancel);
    return GetMapDisplayName(GetRswName(name));
}

}  // namespace

// --- UIChoiceWnd, the base of both lists

void UIChoiceWnd::OnCreate(int width, int height) {
    m_list = NewChild<UIListBox>(12, 26, std::max(width - 24, 20), std::max(height - 55, 30));
    m_list->SetBackColor(Rgb(240, 240, 240));
    // With the id of the OK button, a command from the list itself also ends in `Choose`.
    m_list->SetId(kIdOk);
    AddOkAndCancel(92);
}

void UIChoiceWnd::AddRow(const std::string& text) {
    m_list->AddItem(text);
    // The first row is selected as soon as it exists, so OK works without a click on the list.
    if (m_list->GetItemCount() == 1) m_list->SetCurSel(0);
}

void UIChoiceWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id == kIdOk) Choose(m_list->GetCurSel());
    if (command.id == kIdCancel) Cancel();
}

// --- UIChooseWnd: answers to an NPC

void UIChooseWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferAnswers, [this](int npcId, const std::vector<std::string>& answers) {
        m_npcId = npcId;
        for (const std::string& answer : answers) AddEntry(answer);
    });
    call.Answer(kEndNpcDialogue, [this] { Cancel(); });
}

void UIChooseWnd::AddEntry(const std::string& text) {
    // Hidden entries are counted too. If the second of three answers is hidden, `m_entryIndex` is
    // {0, 2}, and choosing row 1 sends 2 + 1 = 3.
    ++m_nextIndex;
    // The check for an empty text below matters: `find` finds an empty string in every entry,
    // which would hide them all.
    const std::string notEquipped = GetMsgStringRaw(kTextNotEquipped);
    // An entry that contains this text offers a piece of equipment that the player doesn't wear. Such entries
    // aren't shown.
    if (!notEquipped.empty() && text.find(notEquipped) != text.npos) return;
    m_entryIndex.push_back(m_nextIndex);
    AddRow(GetRowText(text));
}

void UIChooseWnd::Choose(int row) {
    if (!AllowAnswerToNpc()) return;
    // This comes before the check of `row`: if all entries are hidden, no row can be selected, and
    // OK would do nothing.
    if (m_entryIndex.empty()) return Cancel();
    if (row < 0) return;
    Ask(kModeChooseAnswer, m_entryIndex[row] + 1, m_npcId);
    g_windowMgr.PostDelete(this);
}

// `kModeCloseShops` closes the windows of all dialogues and deals, and so also this one.
void UIChooseWnd::Cancel() {
    Ask(kModeChooseAnswer, kNoAnswerChosen, m_npcId);
    Ask(kModeCloseShops);
}

std::vector<std::uint8_t> UIChooseWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kMenuState);
    for (int i = 0; i < m_list->GetItemCount(); ++i) AppendTaggedText(list, kMenuRow, m_list->GetItem(i));
    // The rows stand between the tags 21900 and 21901, and each has the tag 21903.
    AppendTaggedRecord(list, kMenuState + 1);
    return list;
}

void UIChooseWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    const int end = ReadTaggedList(state, kMenuState, [this](const TaggedRecord& record) {
        if (record.tag == kMenuRow) AddEntry(record.Text());
    });
    auto* const dialogue = g_windowMgr.GetWindow<UISayDialogWnd>(kSayDialogWnd);
    if (end >= 0 && dialogue != nullptr) dialogue->EndPage();
}

// --- UIChooseWarpWnd: destinations of a warp

void UIChooseWarpWnd::OnCreate(int width, int height) {
    UIChoiceWnd::OnCreate(width, height);
    NewChild<UIStaticText>(12, 9, width - 30, 15)->SetText(MsgStr(kTextAskWarpPlace));
}

void UIChooseWarpWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferDestinations, [this](int skillId, const std::vector<std::string>& maps) {
        m_warpCode = skillId;
        for (const std::string& map : maps) AddEntry(map);
    });
}

void UIChooseWarpWnd::AddEntry(const std::string& text) {
    m_destinations.push_back(text);
    AddRow(GetDestinationText(text));
}

void UIChooseWarpWnd::Choose(int row) {
    // No destination is hidden, so the row is also the index in `m_destinations`.
    if (row >= 0) Answer(m_destinations[row]);
}

void UIChooseWarpWnd::Cancel() { Answer(kCancelName); }

void UIChooseWarpWnd::Answer(const std::string& destination) {
    Ask(kModeWarpTo, destination, m_warpCode);
    g_windowMgr.PostDelete(this);
}

std::vector<std::uint8_t> UIChooseWarpWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kWarpState);
    // Records the original names and not the shown texts, because `AddEntry` needs them to rebuild
    // both the rows and the destinations.
    for (const std::string& name : m_destinations) AppendTaggedText(list, kWarpRow, name);
    AppendTaggedRecord(list, kWarpState + 1);
    return list;
}

void UIChooseWarpWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    ReadTaggedList(state, kWarpState, [this](const TaggedRecord& record) {
        if (record.tag == kWarpRow) AddEntry(record.Text());
    });
}
