// Plays, pauses and ends a recording, and jumps forward in it.
#pragma once

#include "ui/controls/bar_graph.h"
#include "ui/frame_window.h"
#include "windows/replay/double_click.h"

class UIStaticText;

// Shows how much of the recording was played. After a click, the parent gets the command `kIdSeek` with the
// clicked position, in thousandths of the length.
class UIReplayBarGraph : public UIBarGraph4 {
public:
    static constexpr int kIdSeek = 349;

    UIReplayBarGraph() { m_warns = false; }
    void OnMouseHover(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
};

class UIReplayControlWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void RefreshTexts();
    void Seek(int thousandths);

    UIBitmapButton* m_playButton = nullptr;
    UIBitmapButton* m_pauseButton = nullptr;
    UIStaticText* m_timeLabel = nullptr;
    UIStaticText* m_speedLabel = nullptr;
    UIStaticText* m_placeLabel = nullptr;
    int m_playTime = 0, m_length = 0;  // In milliseconds.
    DoubleClick m_doubleClick;
};
