// Chooses one of the recordings in the folder "Replay", and tells what it holds.
#pragma once

#include <array>

#include "ui/frame_window.h"
#include "ui/list_box.h"

class UIStaticText;

// Tells its parent of each press by `kUIComboBoxSelected`.
class UIReplayListBox : public UIListBox {
public:
    void OnLBtnDown(int x, int y) override;
};

class UISelectReplayDataWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void ShowFileInfo();
    void OnCommand(int id);
    void Play();

    UIReplayListBox* m_list = nullptr;
    std::array<UIStaticText*, 5> m_labels{};
};
