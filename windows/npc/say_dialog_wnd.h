// What somebody says to the player, page by page, with a row of buttons below. The login shows its agreement
// in it: with buttons (`kUIAddButton`) and an answer of its own.
#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "shell/request.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UITextViewer;

class UISayDialogWnd : public UIFrameWnd {
public:
    // What the buttons lead to that who opened it has added.
    void SetAnswer(std::function<void(int button)> answer) { m_ownAnswer = std::move(answer); }
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    void OnResize() override;

private:
    void AddLine(const char* text, int width);
    void AddButton(int id, const std::string& name);
    void RemoveButton(int id);
    void OfferNext();
    void OfferClose();
    void DropOffer();
    void Press(int id);
    void Restore(std::span<const std::uint8_t> state);

    UITextViewer* m_textList = nullptr;
    std::vector<UIBitmapButton*> m_buttonRow;  // the first is the rightmost
    int m_newFrom = 0;                         // the first row since the player was asked something
    Request<void, int> m_answer{};             // to whom speaks; number 0: none
    std::function<void(int)> m_ownAnswer;
    int m_npcId = 0;
    bool m_clearOnNextLine = false;  // the player has turned the page
};
