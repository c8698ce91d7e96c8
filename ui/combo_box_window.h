// The opened list of a drop-down box. One is open at a time; a press beside it closes it.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"
#include "ui/window_ids.h"

class UIComboBox;

// All messages go to the list: `kUIAddEntry` adds a line, `kUISelect` chooses one. `kUIComboBoxSelected`
// comes back to the control given to `SetOwner`, or to the window of the id that `kUISetOwner` names.
class UIComboBoxWnd : public UIFrameWnd {
public:
    void SetOwner(UIWindow* owner);  // null changes nothing

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIComboBox* m_list = nullptr;
    UIRef<> m_owner;
};

// Opens it with these lines in place of an open one, as high as they are, but no higher than told. Whoever
// asks moves it to its place. Without lines none opens: null.
UIComboBoxWnd* ShowDropDown(const std::vector<std::string>& lines, int chosen, int width, int maxHeight,
                            int ownerId = kWindowIds);
