// Lists chat commands, so that the player can click them instead of typing them. The first tab contains the
// commands that switch an option, the second one other commands.
#pragma once

#include <vector>

#include "ui/change_detector.h"
#include "windows/chat/switch_list_wnd.h"

class UITab;
struct ChatCommand;

class UICommandListWnd : public UISwitchListWnd {
public:
    UICommandListWnd() : UISwitchListWnd(2) {}

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnMouseHover(int x, int y) override;
    void OnTab(int) override { RecalcScroll(); }

protected:
    std::string GetCaption() const override;
    int CountEntries() const override;
    Entry GetEntry(int index) const override;
    void Choose(int index) override;

private:
    const std::vector<ChatCommand>& GetCommands() const;
    void ShowHelp(int index) const;

    UITab* m_tabs = nullptr;
    ChangeDetector<std::vector<bool>> m_shown;  // Which options are on.
};
