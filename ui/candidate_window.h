// The list of characters that the input method offers for what the player types. It opens below the text box.
#pragma once

#include <string>
#include <vector>

#include "ui/window.h"

namespace platform {
struct Event;
}

class UICandidateWnd : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
    // `entry` is the text box in which the player types. If it is null, the list is shown in the upper left
    // corner of the screen.
    void ShowFor(const UIWindow* entry, const platform::Event& list);

private:
    std::vector<std::string> m_lines;
    int m_chosen = 0;  // An index into `m_lines`.
};
