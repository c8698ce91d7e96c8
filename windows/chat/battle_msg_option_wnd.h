// Which kinds of lines a tab of the chat shows.
#pragma once

#include "windows/chat/switch_list_wnd.h"

class UICheckBox;
struct ChatTabInfo;
enum class TabOptionsCall;

// Of one tab at a time, that in the chat window or a floating one (`TellTabOptions`).
class UIBattleMsgOptionWnd : public UISwitchListWnd {
public:
    UIBattleMsgOptionWnd() : UISwitchListWnd(1) {}

    void HearOfTab(int tab, bool isInChat, TabOptionsCall call);

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    std::string GetCaption() const override;
    int CountEntries() const override;
    Entry GetEntry(int index) const override;
    void Choose(int index) override;

private:
    ChatTabInfo* GetTab() const;  // null: none is shown
    void ShowState();

    int m_tab = -1;
    bool m_isInChat = true;
    UICheckBox* m_allBox = nullptr;
};
