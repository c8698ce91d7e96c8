// The settings for sharing experience and items in a party. The player chooses them for a new party, and the
// leader can change them later.
#pragma once

#include <array>

#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

class UIRadioBtn;

// Without a party, the row for experience is missing: this setting can be changed only after the party was
// founded.
class UIPartySettingWnd : public UIFrameWnd {
public:
    // Sets the height of the window: it is smaller if the row for experience is missing.
    static void Arrange(UIWindowRect& rect);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void UseLayout(WndInfo& layout) override;
    void OnCommand(const UICommand& command) override;

private:
    static constexpr int kOptions = 3;  // Sharing experience, picking up items, and sharing items.

    bool HasExperienceRow() const { return m_buttons[0][0] != nullptr; }
    void UpdateRadioButtons();
    void Choose(const UIWindow* button);
    void Confirm() const;

    using Values = std::array<int, kOptions>;
    Values m_values{};
    ChangeDetector<Values> m_shown;  // The settings of the player's party.
    std::array<std::array<UIRadioBtn*, 2>, kOptions> m_buttons{};
};
