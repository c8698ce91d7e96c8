// Which kinds of lines a tab of the chat shows.
#pragma once

#include "windows/chat/switch_list_wnd.h"

class UICheckBox;
struct ChatTabInfo;
enum class TabOptionsEvent;

// Of one tab at a time, that in the chat window or a floating one (`NotifyTabOptions`).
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
    ChatTabInfo* GetTab() const;  // null: none is shown
    void UpdateCheckBoxes();

    int m_tab = -1;
    bool m_isInChat = true;
    UICheckBox* m_allBox = nullptr;
};
