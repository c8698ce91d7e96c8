// Starts and ends a recording, and sets what is recorded. The file name is typed by the player, or is the
// next free number.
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
    std::array<UIBitmapButton*, 6> m_buttons{};  // In the order of their ids.
    UIStaticBitmap* m_icon = nullptr;
    UIStaticText* m_clock = nullptr;
    UIStaticText* m_title = nullptr;
    std::array<UICheckBox*, kOptions> m_optionBoxes{};
    UICheckBox* m_nameBox = nullptr;  // Whether the player types the file names.
    // Whether a name is refused if there is already a file with that name.
    UICheckBox* m_repeatBox = nullptr;
    UIEditCtrl* m_nameEdit = nullptr;
    int m_shownIcon = 0;
    DoubleClick m_doubleClick;
};
