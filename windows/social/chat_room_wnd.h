// The chat room that the player is in: what is said there, and who is there.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "ui/chat_room_info.h"
#include "ui/menu_window.h"

class UIChatEditCtrl;
class UIChatHisBox;
class UIMemberListBox;
class UIStaticText;

// While a member is chosen in the list, what is typed is whispered to him. A right click there opens the
// menu.
class UIChatRoomWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnResize() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnMenuAsked(int) override;  // chat_room_menu.cpp
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;
    void OnMenu(int command, const std::string& member);  // empty: it was about nobody

private:
    int GetListWidth() const { return m_width / 5; }
    void SetRoom(const ChatRoomInfo& room);
    void SendLine();
    void AddLine(const std::string& text, std::uint32_t color);
    void SaveLog(bool isReport) const;

    void Enter(const ChatRoomInfo& room, const std::vector<ChatRoomMember>& members);
    void AddMember(const ChatRoomMember& member);
    void RemoveMember(const std::string& name);
    void SetRole(const std::string& name, ChatRoomRole role);
    void ListMember(const std::string& name, ChatRoomRole role);
    void ListMembers();
    bool IsOwn(const std::string& name) const;
    std::string GetChosen() const;  // empty: nobody

    std::vector<MenuItem> ListMemberEntries(const std::string& chosen, bool isOwner) const;

    ChatRoomInfo m_room;
    std::map<std::string, ChatRoomRole> m_members;
    UIChatEditCtrl* m_line = nullptr;
    UIChatHisBox* m_history = nullptr;
    UIMemberListBox* m_list = nullptr;
    UIStaticText* m_title = nullptr;
};
