// The input method's list of characters to choose from, below the entry that is typed into.
#pragma once

#include "ui/window.h"

class UICandidateWnd : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
    // `kUIRefresh`: the list changed; the sender is the entry.
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    std::vector<std::string> GetPage(int& selected) const;
};
