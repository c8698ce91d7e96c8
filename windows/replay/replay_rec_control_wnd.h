// Starts and ends a recording, under a name that the player types or the next free number, and chooses what
// the recording holds.
#pragma once

#include <array>

#include "replay/replay_mgr.h"
#include "ui/frame_window.h"
#include "windows/replay/double_click.h"

class UICheckBox;
class UIEditCtrl;
class UIStaticBitmap;
class UIStaticText;

class UIReplayRECControlWnd : public UIFrameWnd {
public:
    enum State { kIdle, kRecording, kChoosesOptions, kTypesName };

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    static constexpr int kOptions = kReplayAll + 1;

    void AddOptions();
    void ApplyState(State state);
    void UpdateClock();
    bool IsSecondPress(int button);
    void Start();
    void StartWithName();
    void OnCheck(const UIWindow* box, bool isChecked);
    void CheckOption(int option, bool isChecked);

    State m_state = kIdle;
    std::array<UIBitmapButton*, 6> m_buttons{};  // in the order of their ids
    UIStaticBitmap* m_icon = nullptr;
    UIStaticText* m_clock = nullptr;
    UIStaticText* m_title = nullptr;
    std::array<UICheckBox*, kOptions> m_optionBoxes{};
    UICheckBox* m_nameBox = nullptr;    // the player names his files
    UICheckBox* m_repeatBox = nullptr;  // a name that is taken is refused
    UIEditCtrl* m_nameEdit = nullptr;
    int m_shownIcon = 0;
    DoubleClick m_doubleClick;
};
