// The windows for making an item: its materials, and the result.
#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "ui/frame_window.h"

// Shows the product and its materials. The player can add up to three further materials, which change the
// result. They leave the inventory when they are dropped here, and return if the player cancels.
class UIMakeTargetProcessWnd : public UIFrameWnd {
public:
    void SetProduct(int itemId);
    void ReturnLastMaterial(const std::string& itemName);

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    bool HasSlots() const;
    bool IsOkMeantForList() const;
    void AddMaterial(const ItemInfo& item);
    void ReturnMaterial(ItemInfo& slot);
    void ReturnMaterials(int itemIndex = kEveryItem);

    int m_productId = 0;
    std::array<ItemInfo, 3> m_slots;  // The added materials. In an empty slot, `itemIndex` is 0.
};

class UIMakeTargetResultWnd : public UIFrameWnd {
public:
    void Show(int productId, bool isMade);

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand&) override;

private:
    int m_productId = 0;
    bool m_isMade = false;
};
