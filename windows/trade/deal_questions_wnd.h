// Small boxes with one question, which go by themselves once the player has answered: what he wants of a
// merchant, and whether he trades with another player. The box is the base of all others that ask so.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "session/awaited.h"
#include "ui/frame_window.h"

class UITextViewer;

class UIChooseSellBuyWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    void AddViewer();
    void AddQuestion(const std::string& text, int width);
    void ClearQuestion();

private:
    UITextViewer* m_viewer = nullptr;
    int m_npcId = 0;
    Awaited m_listRequest;
};

class UIExchangeAcceptWnd : public UIChooseSellBuyWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    void ShowPartner(const std::string& name, int id, int level);

    std::string m_name;
};
