// The window in which the player chooses what kinds of lines a chat tab shows.
#pragma once

#include "windows/chat/switch_list_wnd.h"

class UICheckBox;
struct ChatTabInfo;
enum class TabOptionsEvent;

// Shows the options of one tab at a time. This is a tab of the chat window, or one that the player has moved
// into a window of its own. `NotifyTabOptions` selects the tab. "BattleMsg" in the name is misleading: the
// options concern all lines, not only those about fights.
class UIBattleMsgOptionWnd : public UISwitchListWnd {
public:
    UIBattleMsgOptionWnd() : UISwitchListWnd(1) {}

    void OnTabEvent(int tab, bool isInChat, TabOptionsEvent call);

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    std::string GetCaption() const override;
    int CountEntries() const override;
    Entry GetEntry(int index) const override;
    void Choose(int index) override;

private:
    ChatTabInfo* GetTab() const;  // Returns null if no tab is chosen.
    void UpdateCheckBoxes();

    int m_tab = -1;
    bool m_isInChat = true;
    UICheckBox* m_allBox = nullptr;
};
