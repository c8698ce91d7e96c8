/*
 * Lists the basic skin and the installed ones, and changes the skin only if the player picks a
 * different one.
 */
#include "windows/system/skin_list.h"

#include "ui/combo_box_window.h"
#include "ui/skin.h"

void OpenSkinList(int x, int y) {
    constexpr int kBasicSkin = -1;
    DropDown list{.items = {{"<Basic Skin>", kBasicSkin}},
                  .lit = g_skinMgr.GetCurSkin(),
                  .width = 181,
                  .maxHeight = 80};
    // The numbers follow the order of GetSkins: two skins give the entries -1, 0 and 1.
    int number = 0;
    for (const std::string& name : g_skinMgr.GetSkins()) list.items.push_back({name, number++});
    UIWindow* const opened = ShowDropDown(std::move(list), [](int skin) {
        if (skin != g_skinMgr.GetCurSkin()) g_skinMgr.SetSkin(skin);
    });
    if (opened != nullptr) opened->Move(x, y);
}
