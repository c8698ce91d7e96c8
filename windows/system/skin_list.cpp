#include "windows/system/skin_list.h"

#include "ui/combo_box_window.h"
#include "ui/skin.h"
#include "ui/window_mgr.h"

void OpenSkinList(int ownerId, int x, int y) {
    constexpr int kWidth = 181, kMaxHeight = 80;
    std::vector<std::string> names{"<Basic Skin>"};
    names.insert(names.end(), g_skinMgr.GetSkins().begin(), g_skinMgr.GetSkins().end());
    UIWindow* const list = ShowDropDown(names, g_skinMgr.GetCurSkin() + 1, kWidth, kMaxHeight, ownerId);
    if (list != nullptr) list->Move(x, y);
}

void ChooseSkin(int row) {
    if (row >= 0 && row != g_skinMgr.GetCurSkin() + 1) g_skinMgr.SetSkin(row - 1);
}
