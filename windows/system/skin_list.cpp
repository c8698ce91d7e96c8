#include "windows/system/skin_list.h"

#include <algorithm>

#include "ui/skin.h"
#include "ui/window_mgr.h"

void OpenSkinList(int ownerId, int x, int y) {
    constexpr int kWidth = 181, kRowHeight = 16, kMostRows = 5;
    g_windowMgr.CloseWindow(kComboBoxWnd);
    UIWindow* const list = g_windowMgr.MakeWindow(kComboBoxWnd);
    if (list == nullptr) return;
    list->SendMsg(nullptr, kUIAddEntry, PtrArg("<Basic Skin>"));
    for (const std::string& skin : g_skinMgr.GetSkins()) list->SendMsg(nullptr, kUIAddEntry, PtrArg(skin));
    list->SendMsg(nullptr, kUISelect, g_skinMgr.GetCurSkin() + 1);
    const int rows = static_cast<int>(g_skinMgr.GetSkins().size()) + 1;
    list->Resize(kWidth, std::min(rows, kMostRows) * kRowHeight);
    list->SendMsg(nullptr, kUISetOwner, ownerId);
    list->Move(x, y);
}

void ChooseSkin(int row) {
    if (row >= 0 && row != g_skinMgr.GetCurSkin() + 1) g_skinMgr.SetSkin(row - 1);
}
