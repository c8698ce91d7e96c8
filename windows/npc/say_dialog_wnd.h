// What somebody says to the player, page by page, with a row of buttons below. The login shows its agreement
// in it, with buttons and an answer of its own.
#pragma once

#include <functional>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "shell/request.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UITextViewer;

class UISayDialogWnd : public UIFrameWnd {
public:
    void AddText(const std::string& text, int width);  // in bytes
    // A button of who opened it, and what it leads to. Enter presses it, or Escape where its id is
    // `kIdClose`.
    void AddCustomButton(int id, const std::string& name);
    void SetAnswer(std::function<void(int button)> answer) { m_ownAnswer = std::move(answer); }
    void EndPage();  // the player is asked something: what comes next is read from its first line

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    void OnResize() override;

private:
    void AddButton(int id, const std::string& name);
    void RemoveButton(int id);
    void ShowNextButton(int npcId);
    void ShowCloseButton(int npcId);
    void RemoveAnswerButton();

    UITextViewer* m_textList = nullptr;
    std::vector<UIBitmapButton*> m_buttonRow;  // the first is the rightmost
    int m_newFrom = 0;                         // the first row since the player was asked something
    Request<void, int> m_answer{};             // to whom speaks; number 0: none
    std::function<void(int)> m_ownAnswer;
    int m_npcId = 0;
    bool m_clearOnNextLine = false;  // the player has turned the page
};
