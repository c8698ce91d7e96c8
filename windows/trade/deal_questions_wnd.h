// Small boxes with one question, which close after the answer: whether the player wants to buy from an NPC or
// sell to it, and whether they want to trade with another player.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "session/pending_request.h"
#include "windows/question_wnd.h"

class UIChooseSellBuyWnd : public UIQuestionWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    int m_npcId = 0;
    PendingRequest<Repeat::IsFree> m_listRequest;
};

class UIExchangeAcceptWnd : public UIQuestionWnd {
public:
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    void ShowPartner(const std::string& name, int id, int level);

    std::string m_name;
};
