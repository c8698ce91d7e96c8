// Two forms: one opens a chat room, the other changes the settings of the player's own room.
#pragma once

#include "render/texts/text_ids.h"
#include "session/chat/chat_room.h"
#include "shell/request.h"
#include "ui/frame_window.h"

class UIComboBoxDefWnd;
class UIEditCtrl;
class UIRadioBtn;

class UIChatRoomMakeWnd : public UIFrameWnd {
public:
    UIChatRoomMakeWnd();
    // Returns false and tells the player so if their character can't open a room, because it plays dead.
    static bool MayOpen();

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

protected:
    UIChatRoomMakeWnd(TextId caption, Request<void, ChatRoomInfo> answer)
        : m_caption(caption), m_answer(answer) {}

    void SetPublic(bool isPublic);

    UIEditCtrl *m_title = nullptr, *m_password = nullptr;
    UIComboBoxDefWnd* m_limit = nullptr;

private:
    void Submit();
    TextId FindInputError() const;  // Returns `kNoText` if the input is valid.

    TextId m_caption;
    Request<void, ChatRoomInfo> m_answer;
    UIRadioBtn *m_public = nullptr, *m_private = nullptr;
};

class UIChatRoomChangeWnd : public UIChatRoomMakeWnd {
public:
    UIChatRoomChangeWnd();
    void Show(const ChatRoomInfo& room);
};
