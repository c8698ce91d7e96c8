// Shows what an NPC says, page by page, with a row of buttons below. The login also uses it to show its
// agreement, with other buttons.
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
    void AddText(const std::string& text, int width);  // `width` is the maximum length of a line, in bytes.
    // Adds a button for a text that doesn't come from an NPC. Enter presses it, or Escape if its id is
    // `kIdClose`. The function that is set with `SetAnswerHandler` gets the id of the pressed button.
    void AddCustomButton(int id, const std::string& name);
    void SetAnswerHandler(std::function<void(int button)> answer) { m_answerHandler = std::move(answer); }
    // Call this when the NPC has asked the player something, or has finished. Removes the "Next" or "Close"
    // button. When more text is added later, the window scrolls to the beginning of that text.
    void EndPage();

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
    std::vector<UIBitmapButton*> m_buttonRow;  // From right to left.
    // The window scrolls to this row when text is added. It is the first row that was added after the NPC's
    // last question, or 0.
    int m_firstNewRow = 0;
    // The request that the "Next" or "Close" button sends, or Escape while there is no button. If its number
    // is 0, nothing is sent.
    Request<void, int> m_answer{};
    std::function<void(int)> m_answerHandler;
    int m_npcId = 0;
    // Whether the player has turned the page. Then the next text replaces the current one.
    bool m_clearOnNextLine = false;
};
