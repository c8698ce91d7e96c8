// Two small windows about items, which open by themselves.
#pragma once

#include "platform/clock.h"
#include "session/items/item_info.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

// Shows the attack and defence of the player's equipment, and what they would become with the item that is
// selected in a shop.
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

    // The item that is compared with the equipment. Until the player has selected one, this is an item
    // without attack and defence.
    int m_itemId = 512;
    Strength m_now, m_after;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the worn items.
};

// Shows for five seconds which item the player has just received.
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
