// What somebody says to the player, page by page, with a row of buttons below. The login shows its agreement
// in it: with buttons (`kUIAddButton`) and an answer (`kUISetAnswer`) of its own.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "ui/frame_window.h"

class UIBitmapButton;
class UITextViewer;

class UISayDialogWnd : public UIFrameWnd {
public:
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
    int m_answerMsg = 0;                       // the mode message that a button posts
    int m_npcId = 0;
    bool m_clearOnNextLine = false;  // the player has turned the page
};
