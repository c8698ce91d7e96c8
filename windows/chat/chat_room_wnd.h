// The window of the chat room that the player is in, with its lines and its members.
#pragma once

#include <string>
#include <vector>

#include "session/chat/chat_room.h"
#include "ui/change_detector.h"
#include "ui/menu_window.h"

class UIChatEditCtrl;
class UIChatHisBox;
class UIMemberListBox;
class UIStaticText;

// While a member is selected in the list, typed lines are whispered to this member only. A right click opens
// a menu.
class UIChatRoomWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnResize() override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnMenuRequested(int) override;  // Defined in chat_room_menu.cpp.
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;
    // `member` is empty if no member was selected when the menu opened.
    void OnMenu(int command, const std::string& member);

private:
    int GetListWidth() const { return m_width / 5; }
    void ShowTitle();
    void SendLine();
    void AddLine(const std::string& text, TextColor color);
    void SaveLog(bool isReport) const;

    void RefreshMemberList();
    bool IsOwnName(const std::string& name) const;
    std::string GetChosenMember() const;  // Returns an empty string if no member is selected.

    std::vector<MenuItem> BuildMemberMenu(const std::string& chosen, bool isOwner) const;

    ChangeDetector<ChatRoomInfo> m_shownInfo;
    ChangeDetector<std::vector<ChatRoomMember>> m_shownMembers;
    UIChatEditCtrl* m_line = nullptr;
    UIChatHisBox* m_history = nullptr;
    UIMemberListBox* m_list = nullptr;
    UIStaticText *m_title = nullptr, *m_count = nullptr;
};
