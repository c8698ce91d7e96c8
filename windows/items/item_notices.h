// Two small windows that tell of items without being asked.
#pragma once

#include "platform/clock.h"
#include "session/items/item_info.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

// Attack and defence of what the player wears, and what they would become with the item that he looks at in a
// shop.
class UIItemParamChangeDisplayWnd : public UIFrameWnd {
public:
    void CompareWith(int itemId);

    void OnProcess() override;
    void OnDraw() override;

private:
    struct Strength {
        int attack = 0, defence = 0;
    };
    static Strength GetStrength(const ItemInfo& item);
    void Compare();
    void DrawChange(int x, int now, int after);

    int m_itemId = 512;  // the item that is compared
    Strength m_now, m_after;
    ChangeDetector<std::uint32_t> m_shown;  // what is worn
};

// What has just come into the inventory, for five seconds.
class UINotifyItemObtainWnd : public UIFrameWnd {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnProcess() override;
    void OnDraw() override;
    void OnRequest(RequestCall& call) override;

private:
    void Show(const ItemInfo& item);

    ItemInfo m_item;
    std::uint32_t m_shownAt = timeGetTime();
};
