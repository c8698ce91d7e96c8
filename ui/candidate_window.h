// The input method's list of characters to choose from, below the entry that is typed into.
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
    void ShowFor(const UIWindow* entry, const platform::Event& list);  // null: at the screen's corner

private:
    std::vector<std::string> m_lines;
    int m_chosen = 0;  // of the lines
};
