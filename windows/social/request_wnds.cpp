/*
 * Runs the small yes-or-no boxes from the request to the answer. `SendMsg` takes the message named
 * in the box's `RequestRow` to `OnRequest`, which keeps the id and the subject and shows the
 * question; OK or Cancel then leads to `Answer`. The derived boxes replace these two steps where
 * their arguments or their answers differ. For recordings, `GetReplayData` stores the subject, and
 * `SendMsg` gives it to `Restore` when it is played back.
 */
#include "windows/social/request_wnds.h"

#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

// --- What they have in common

void UIRequestWnd::ShowQuestion(const std::string& text) {
    constexpr int kWidth = 38;  // of a line, in bytes
    // A box can get a second request while it is open; without this its text would be added below
    // the first.
    ClearQuestion();
    AddQuestion(text, kWidth);
}

void UIRequestWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t) {
    m_id = static_cast<int>(a);
    m_subject = b != 0 ? ArgPtr(b) : "";
    const std::string question = MsgStr(m_request.question);
    // The subject "Guild" gives "(Guild)" and the question behind it; without a subject there are
    // no empty brackets.
    ShowQuestion(m_subject.empty() ? question : "(" + m_subject + ")" + question);
}

void UIRequestWnd::Answer(bool isYes) { Ask(m_request.answer, m_id, isYes); }

std::intptr_t UIRequestWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                    std::intptr_t c, std::intptr_t d) {
    if (message == m_request.request) {
        OnRequest(a, b, c);
    } else if (message == kUICommand) {
        // Saved before the id is checked, so presses of other buttons are recorded as well.
        if (m_request.state != 0) SaveButtonEventToReplay(a, b, c, d);
        if (a != kIdOk && a != kIdCancel) return 0;
        g_windowMgr.PostDelete(this);  // it lives until the next input pass
        Answer(a == kIdOk);
    } else if (message == kUIRestoreReplay) {
        if (const auto subject = ReadTextState(a, b, m_request.state)) Restore(*subject);
    } else {
        return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    }
    return 0;
}

std::vector<std::uint8_t> UIRequestWnd::GetReplayData() {
    if (m_request.state == 0) return {};
    return GetTextState(m_request.state, m_subject);
}

// --- Those of other players

void UIBabyAcceptWnd::Answer(bool isYes) {
    // Only a No is answered here. A Yes opens the second question and sends the mode nothing yet.
    if (!isYes) return UIRequestWnd::Answer(false);
    if (UIWindow* second = g_windowMgr.MakeWindow(kBabyAcceptWnd2))
        second->SendMsg(this, kUIInviteAdoption, kIdOk);
}

void UIJoinFriendAcceptWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) {
    m_id = static_cast<int>(a);
    m_characterId = static_cast<int>(b);
    m_subject = c != 0 ? ArgPtr(c) : "";
    // The name is put into the text itself, not in brackets before it, and the request has a
    // character id between id and name.
    ShowQuestion(FormatMsg(m_request.question, m_subject));
}
void UIJoinFriendAcceptWnd::Answer(bool isYes) { Ask(kModeAnswerFriend, m_id, m_characterId, isYes); }

// --- Those of the game

void UIStarPlaceAcceptWnd::OnRequest(std::intptr_t a, std::intptr_t, std::intptr_t) {
    constexpr int kTarget = 10;
    m_id = static_cast<std::int8_t>(a);
    // Becomes a string of one character with the code `a`, so the number itself is what a
    // recording keeps as the subject.
    m_subject = static_cast<char>(a);
    ShowQuestion(MsgStr(m_id == kTarget ? 1263 : m_request.question));
}
void UIStarPlaceAcceptWnd::Answer(bool isYes) {
    // A No sends nothing; the box just goes.
    if (isYes) Ask(kModeStarPlace, m_id);
}

// The list of what is converted posts the conversion itself.
void UIMixAcceptWnd::Answer(bool isYes) {
    if (!isYes) return;
    for (const int id : {kItemShopWnd2, kItemSellWnd2}) g_windowMgr.CloseWindow(id);
    g_session.ClearShopLists();
}

void UIYourItemWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t) {
    m_id = static_cast<int>(a);
    m_location = static_cast<int>(b);
    // The name is kept to recognise the item again when the answer comes.
    m_subject = g_session.GetItemInfoByIndex(m_id).m_itemName;
    ShowQuestion(MsgStr(m_request.question));
}
// Another item may have got the index meanwhile: that one isn't to be bound.
void UIYourItemWnd::Answer(bool isYes) {
    if (!isYes || g_session.GetItemInfoByIndex(m_id).m_itemName != m_subject) return;
    // Index first, then location, each cut to 16 bits.
    PacketWriter(0xa9)
        .U16(static_cast<std::uint32_t>(m_id))
        .U16(static_cast<std::uint32_t>(m_location))
        .Send();
}
