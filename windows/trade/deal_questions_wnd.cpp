/*
 * Asks the two questions that come before a deal. Each window first receives its subject through
 * `OnRequest`, and later turns the pressed button into a request to the game mode. For recordings,
 * each window also saves a small state, from which it can be set up without the server.
 */
#include "windows/trade/deal_questions_wnd.h"

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/trade/player_code.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/controls/list_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"

namespace {

enum { kSell = 167, kBuy = 168 };
constexpr std::uint16_t kDealState = 20850, kExchangeState = 21650;

}  // namespace

// --- UIChooseSellBuyWnd: whether the player wants to buy from an NPC or sell to it

void UIChooseSellBuyWnd::OnCreate(int, int) {
    AddQuestion();
    m_question->AddText(MsgStr(kTextAskWhatToDo), 38);
    AddBarButton(kBuy, 136, "btn_buy");
    AddBarButton(kSell, 91, "btn_sell");
    AddBarButton(kIdCancel, 46, "btn_cancel");
    // Enter presses the button in `m_okId`, so here it chooses buying.
    m_okId = kBuy;
}

// The window stays open until the server has sent the list of items. Meanwhile, the player can't act in the
// world.
void UIChooseSellBuyWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id == kIdCancel) {
        g_session.m_npcShop = {};
        Ask(kModeCloseShops);
    } else if ((command.id == kBuy || command.id == kSell) && !m_listRequest.IsWaiting()) {
        // From here on, further clicks on Buy or Sell are ignored while the request is waiting,
        // but cancel still works.
        m_listRequest.Begin();
        Ask(command.id == kBuy ? kModeOpenBuying : kModeOpenSelling, m_npcId);
    }
}

void UIChooseSellBuyWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferDeal, [this](int npcId) { m_npcId = npcId; });
}

std::vector<std::uint8_t> UIChooseSellBuyWnd::GetReplayData() { return MakeEmptyState(kDealState); }

void UIChooseSellBuyWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    if (!HasState(state, kDealState)) return;
    // The recorded state contains no NPC, so the id is reset. Shop windows that are still open
    // belong to an earlier deal and are closed.
    m_npcId = 0;
    for (const int id : {kItemShopWnd, kItemPurchaseWnd, kItemSellWnd}) g_windowMgr.CloseWindow(id);
}

// --- UIExchangeAcceptWnd: another player's request to trade

void UIExchangeAcceptWnd::ShowPartner(const std::string& name, int id, int level) {
    constexpr int kWidth = 138, kHighestLevel = 99;
    m_name = name;
    m_question->ClearItems();
    m_question->AddText("(" + name + ")" + MsgStr(kTextWantsToTrade), kWidth);
    // The second line needs a real id and a level from 1 to 99. `RestoreReplayData` passes 0 for
    // both, because a recording contains only the name, and so it gets just the first line.
    if (id <= 0 || level < 1 || level > kHighestLevel) return;
    const std::string code =
        g_serviceType == kIndonesianService ? std::string() : "PN : " + GetPlayerCode(id);
    m_question->AddText(
        code + (g_serviceType == kPortugueseService ? "     Nv." : "     Lv.") + std::to_string(level),
        kWidth);
}

void UIExchangeAcceptWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    // Other commands must not get further, because everything except OK would count as a refusal
    // below.
    if (command.id != kIdOk && command.id != kIdCancel) return;
    g_windowMgr.DeleteWindow(kExchangeAcceptWnd);
    Ask(kModeAnswerExchange, command.id == kIdOk);
}

void UIExchangeAcceptWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferExchange, this, &UIExchangeAcceptWnd::ShowPartner);
}

std::vector<std::uint8_t> UIExchangeAcceptWnd::GetReplayData() {
    return MakeTextState(kExchangeState, m_name);
}

void UIExchangeAcceptWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    const auto name = ReadTextState(state, kExchangeState);
    if (!name) return;
    ShowPartner(*name, 0, 0);
    // The game mode has its own copy of the name, which must match the restored question.
    if (CGameMode* mode = GetGameMode()) mode->m_trade.requesterName = *name;
}
