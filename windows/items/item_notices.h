// Two small windows that tell of items without being asked.
#pragma once

#include "platform/clock.h"
#include "session/item_info.h"
#include "ui/frame_window.h"

// Attack and defence of what the player wears, and what they would become with the item that he looks at in a
// shop.
class UIItemParamChangeDisplayWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    struct Strength {
        int attack = 0, defence = 0;
    };
    static Strength GetStrength(const ItemInfo& item);
    void Compare();
    void DrawChange(int x, int now, int after);

    int m_itemId = 512;  // the item that is compared
    Strength m_now, m_after;
};

// What has just come into the inventory, for five seconds.
class UINotifyItemObtainWnd : public UIFrameWnd {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void Show(const ItemInfo& item);

    ItemInfo m_item;
    bool m_isIdentified = false;
    std::uint32_t m_shownAt = timeGetTime();
};
