// What the player is about to make, what that takes, and how it turned out.
#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "ui/frame_window.h"

// Names the product and its materials. Up to three pieces may be added, which change what comes
// of it: they leave the bag when they are dropped here, and go back when the player gives up.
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
    void AddMaterial(const ItemInfo& item);
    void ReturnMaterial(ItemInfo& slot);
    void ReturnMaterials(int itemIndex = kEveryItem);

    int m_productId = 0;
    std::array<ItemInfo, 3> m_slots;  // an empty one has the index 0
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
