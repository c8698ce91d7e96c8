#include "windows/party/request_wnds.h"

#include "render/texts/msg_strings.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/controls/list_box.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"

// --- All questions

void UIRequestWnd::ShowQuestion(const std::string& text) {
    constexpr int kWidth = 38;  // The longest line, in bytes.
    m_question->ClearItems();
    m_question->AddText(text, kWidth);
}

void UIRequestWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowProposal, [&](int id, const std::string& name) {
        if (CanAskNowOrQueue(id, call)) AskPlayer(id, name);
    });
}

bool UIRequestWnd::CanAskNowOrQueue(int id, const RequestCall& question) {
    if (m_id == 0 || m_id == id) return true;
    std::erase_if(m_waiting, [id](const auto& other) { return other.first == id; });
    m_waiting.emplace_back(id, question);
    return false;
}

void UIRequestWnd::AskPlayer(int id, const std::string& name) {
    m_id = id;
    m_subject = name;
    const std::string question = MsgStr(m_request.question);
    ShowQuestion(m_subject.empty() ? question : "(" + m_subject + ")" + question);
}

void UIRequestWnd::Answer(bool isYes) { Ask(m_request.answer, m_id, isYes); }

void UIRequestWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id != kIdOk && command.id != kIdCancel) return;
    // The window still exists until the next input is processed, so it can be used below.
    g_windowMgr.PostDelete(this);
    // The window of the next question opens by itself. This scope prevents it from taking the focus while the
    // player is typing.
    const UIFocus::ServerActionScope byServer;
    Answer(command.id == kIdOk);
    if (m_waiting.empty()) return;
    UIWindow* const next = g_windowMgr.MakeWindow(Id());
    for (auto& [id, question] : m_waiting) next->OnRequest(question);
}

std::vector<std::uint8_t> UIRequestWnd::GetReplayData() {
    if (m_request.state == 0) return {};
    return MakeTextState(m_request.state, m_subject);
}

void UIRequestWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    if (const auto subject = ReadTextState(state, m_request.state)) Restore(*subject);
}

// --- Questions from other players

void UIBabyAcceptWnd::Answer(bool isYes) {
    if (!isYes) return UIRequestWnd::Answer(false);
    if (UIWindow* second = g_windowMgr.MakeWindow(kBabyAcceptWnd2)) Ask(*second, kShowProposal, m_id, {});
}

void UIJoinFriendAcceptWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowFriendRequest, [&](int account, int character, const std::string& name) {
        if (CanAskNowOrQueue(account, call)) AskForFriendship(account, character, name);
    });
}
void UIJoinFriendAcceptWnd::AskForFriendship(int account, int character, const std::string& name) {
    m_id = account;
    m_characterId = character;
    m_subject = name;
    ShowQuestion(FormatMsg(m_request.question, m_subject));
}
void UIJoinFriendAcceptWnd::Answer(bool isYes) { Ask(kModeAnswerFriend, m_id, m_characterId, isYes); }

// --- Questions from the game

void UIStarPlaceAcceptWnd::OnRequest(RequestCall& call) {
    call.Answer(kConfirmStarPlace, this, &UIStarPlaceAcceptWnd::AskAbout);
}
void UIStarPlaceAcceptWnd::AskAbout(int kind) {
    constexpr int kTarget = 10;
    m_id = static_cast<std::int8_t>(kind);
    m_subject = static_cast<char>(kind);
    ShowQuestion(MsgStr(m_id == kTarget ? kTextAskChooseTarget : m_request.question));
}
void UIStarPlaceAcceptWnd::Answer(bool isYes) {
    if (isYes) Ask(kModeAcceptStarPlace, m_id);
}

// If the player agrees that the chosen items are used up, closes the windows for the conversion. Sends
// nothing to the server, so no items are converted. Nothing opens this question at present, because
// `UIItemSellWnd2` asks the player itself.
void UIMixAcceptWnd::Answer(bool isYes) {
    if (!isYes) return;
    for (const int id : {kItemShopWnd2, kItemSellWnd2}) g_windowMgr.CloseWindow(id);
    g_session.m_npcShop = {};
}

void UIYourItemWnd::OnRequest(RequestCall& call) {
    call.Answer(kConfirmBinding, [this](int index, int location) {
        m_id = index;
        m_location = location;
        const ItemInfo* const item = g_session.m_inventory.Find(index);
        m_subject = item != nullptr ? item->itemName : std::string();
        ShowQuestion(MsgStr(m_request.question));
    });
}
// Another item may have got this index while the question was open. That item must not be bound.
void UIYourItemWnd::Answer(bool isYes) {
    if (isYes && g_session.m_inventory.Find(m_id, m_subject) != nullptr)
        Ask(kModeBindAndWearItem, m_id, m_location);
}
