#include "windows/social/request_wnds.h"

#include "core/tagged_record.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

namespace {

constexpr int kWidth = 38;  // of a line, in bytes

// clang-format off
constexpr RequestRow kParty     {kUIInviteParty,    94,   kModeAnswerParty,    21750};
constexpr RequestRow kGuild     {kUIInviteGuild,    377,  kModeAnswerGuild,    21800};
constexpr RequestRow kAlliance  {kUIInviteAlliance, 393,  kModeAnswerAlliance};
constexpr RequestRow kMarriage  {kUIInviteMarriage, 737,  kModeAnswerMarriage};
constexpr RequestRow kAdoption  {kUIInviteAdoption, 794,  kModeAnswerAdoption, 21500};
constexpr RequestRow kAdoption2 {kUIInviteAdoption, 888,  kModeAnswerAdoption, 21550};
constexpr RequestRow kFriend    {kUIInviteFriend,   818,  kModeAnswerFriend,   21600};
constexpr RequestRow kStarPlace {kUIInviteAdoption, 1028, kModeStarPlace,      21700};
constexpr RequestRow kMix       {kUIInviteAdoption, 1584, 0};
constexpr RequestRow kYourItem  {kUIInviteAdoption, 1327, 0};
// clang-format on

}  // namespace

// --- What they have in common

void UIRequestWnd::ShowQuestion(const std::string& text) {
    ClearQuestion();
    AddQuestion(text, kWidth);
}

void UIRequestWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t) {
    m_askingId = static_cast<int>(a);
    m_askingName = b != 0 ? ArgPtr(b) : "";
    ShowQuestion("(" + m_askingName + ")" + MsgStr(m_request.question));
}

void UIRequestWnd::Answer(bool isYes) { g_modeMgr.SendMsg(m_request.answer, m_askingId, isYes); }

std::intptr_t UIRequestWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                    std::intptr_t c, std::intptr_t d) {
    if (message == m_request.request) {
        OnRequest(a, b, c);
    } else if (message == kUICommand) {
        if (m_request.state != 0) SaveButtonEventToReplay(a, b, c, d);
        if (a != kIdOk && a != kIdCancel) return 0;
        g_windowMgr.PostDelete(this);  // it lives until the next input pass
        Answer(a == kIdOk);
    } else if (message == kUIRestoreReplay) {
        ReadTaggedList(GetState(a, b), m_request.state, [this](const TaggedRecord& record) {
            if (record.tag != m_request.state + 2) return;
            Restore({reinterpret_cast<const char*>(record.payload.data()), record.payload.size()});
        });
    } else {
        return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    }
    return 0;
}

std::vector<std::uint8_t> UIRequestWnd::GetReplayData() {
    if (m_request.state == 0) return {};
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, m_request.state);
    AppendTaggedRecord(list, m_request.state + 2,
                       {reinterpret_cast<const std::uint8_t*>(m_askingName.data()), m_askingName.size()});
    AppendTaggedRecord(list, m_request.state + 1);
    return list;
}

// --- Those of other players

UIJoinPartyAcceptWnd::UIJoinPartyAcceptWnd() : UIRequestWnd(kParty) {}
UIJoinGuildAcceptWnd::UIJoinGuildAcceptWnd() : UIRequestWnd(kGuild) {}
UIAllyGuildAcceptWnd::UIAllyGuildAcceptWnd() : UIRequestWnd(kAlliance) {}
UICoupleAcceptWnd::UICoupleAcceptWnd() : UIRequestWnd(kMarriage) {}

UIBabyAcceptWnd::UIBabyAcceptWnd() : UIRequestWnd(kAdoption) {}
void UIBabyAcceptWnd::Answer(bool isYes) {
    if (!isYes) return UIRequestWnd::Answer(false);
    if (UIWindow* second = g_windowMgr.MakeWindow(kBabyAcceptWnd2))
        second->SendMsg(this, kUIInviteAdoption, kIdOk);
}

UIBabyAcceptWnd2::UIBabyAcceptWnd2() : UIRequestWnd(kAdoption2) {}
void UIBabyAcceptWnd2::OnRequest(std::intptr_t a, std::intptr_t, std::intptr_t) {
    m_askingId = static_cast<int>(a);
    ShowQuestion(MsgStr(m_request.question));
}
std::vector<std::uint8_t> UIBabyAcceptWnd2::GetReplayData() { return GetEmptyState(m_request.state); }

UIJoinFriendAcceptWnd::UIJoinFriendAcceptWnd() : UIRequestWnd(kFriend) {}
void UIJoinFriendAcceptWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) {
    m_askingId = static_cast<int>(a);
    m_characterId = static_cast<int>(b);
    m_askingName = c != 0 ? ArgPtr(c) : "";
    ShowQuestion(FormatMsg(m_request.question, m_askingName));
}
void UIJoinFriendAcceptWnd::Answer(bool isYes) {
    g_modeMgr.SendMsg(m_request.answer, m_askingId, m_characterId, isYes);
}

// --- Those of the game

UIStarPlaceAcceptWnd::UIStarPlaceAcceptWnd() : UIRequestWnd(kStarPlace) {}
void UIStarPlaceAcceptWnd::OnRequest(std::intptr_t a, std::intptr_t, std::intptr_t) {
    constexpr int kTarget = 10;
    m_askingId = static_cast<std::int8_t>(a);
    ShowQuestion(MsgStr(m_askingId == kTarget ? 1263 : m_request.question));
}
void UIStarPlaceAcceptWnd::Answer(bool isYes) {
    if (isYes) g_modeMgr.SendMsg(m_request.answer, m_askingId);
}
std::intptr_t UIStarPlaceAcceptWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                            std::intptr_t c, std::intptr_t d) {
    if (message != kUIRestoreReplay) return UIRequestWnd::SendMsg(sender, message, a, b, c, d);
    ReadTaggedList(GetState(a, b), m_request.state, [this](const TaggedRecord& record) {
        std::int8_t kind = 0;
        record.To(kind);
        if (record.tag == m_request.state + 2) OnRequest(kind, 0, 0);
    });
    return 0;
}
std::vector<std::uint8_t> UIStarPlaceAcceptWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, m_request.state);
    AppendTaggedValue(list, m_request.state + 2, static_cast<std::int8_t>(m_askingId));
    AppendTaggedRecord(list, m_request.state + 1);
    return list;
}

// The list of what is converted posts the conversion itself.
UIMixAcceptWnd::UIMixAcceptWnd() : UIRequestWnd(kMix) {}
void UIMixAcceptWnd::OnRequest(std::intptr_t, std::intptr_t, std::intptr_t) {
    ShowQuestion(MsgStr(m_request.question));
}
void UIMixAcceptWnd::Answer(bool isYes) {
    if (!isYes) return;
    for (const int id : {kItemShopWnd2, kItemSellWnd2}) g_windowMgr.CloseWindow(id);
    g_session.ClearShopLists();
}

UIYourItemWnd::UIYourItemWnd() : UIRequestWnd(kYourItem) {}
void UIYourItemWnd::OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t) {
    m_askingId = static_cast<int>(a);
    m_location = static_cast<int>(b);
    m_askingName = g_session.GetItemInfoByIndex(m_askingId).m_itemName;
    ShowQuestion(MsgStr(m_request.question));
}
// Another item may have got the index meanwhile: that one isn't to be bound.
void UIYourItemWnd::Answer(bool isYes) {
    if (g_session.GetItemInfoByIndex(m_askingId).m_itemName != m_askingName) return;
    const auto index = static_cast<std::uint32_t>(m_askingId),
               location = static_cast<std::uint32_t>(m_location);
    if (isYes) PacketWriter(0xa9).U16(index).U16(location).Send();
}
