// Lists the recordings in the folder "Replay", and shows details of the selected one.
#pragma once

#include <array>

#include "ui/controls/list_box.h"
#include "ui/frame_window.h"

class UIStaticText;

// Calls `OnListChoice` of its parent when a row is pressed, as drop-down lists do.
class UIReplayListBox : public UIListBox {
public:
    void OnLBtnDown(int x, int y) override;
};

class UISelectReplayDataWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnListChoice(const UIWindow*, int) override { ShowFileInfo(); }

private:
    void ShowFileInfo();
    void Play();

    UIReplayListBox* m_list = nullptr;
    std::array<UIStaticText*, 5> m_labels{};
};
