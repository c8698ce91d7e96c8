// The input method's list of characters to choose from, below the entry that is typed into.
#pragma once

#include "ui/window.h"

class UICandidateWnd : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
    void ShowFor(const UIWindow* entry);  // the list as it is now; null: at the screen's corner

private:
    std::vector<std::string> GetPage(int& selected) const;
};
