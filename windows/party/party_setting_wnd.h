// How a party shares experience and items: chosen for a new party, or changed by the leader of one.
#pragma once

#include <array>

#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

class UIRadioBtn;

// Experience can be shared in another way only once there are members.
class UIPartySettingWnd : public UIFrameWnd {
public:
    static void Arrange(UIWindowRect& rect);  // lower without the experience

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void UseLayout(WndInfo& layout) override;
    void OnCommand(const UICommand& command) override;

private:
    static constexpr int kOptions = 3;  // experience, pickup of items, their owners

    bool HasExperienceRow() const { return m_buttons[0][0] != nullptr; }
    void UpdateRadioButtons();
    void Choose(const UIWindow* button);
    void Confirm() const;

    using Values = std::array<int, kOptions>;
    Values m_values{};
    ChangeDetector<Values> m_shown;  // of the session
    std::array<std::array<UIRadioBtn*, 2>, kOptions> m_buttons{};
};
