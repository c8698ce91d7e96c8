// What the player is dragging with the mouse: an item, or a list entry such as a skill. Windows begin a drag.
// The game mode draws and ends it, and passes the record to the window on which it was dropped.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/items/item_info.h"

enum DragSource : int {
    kDragNone = 0,
    kDragInventory = 1,
    kDragEquipment = 2,
    kDragNpcShop = 3,
    kDragNpcPurchase = 4,
    kDragNpcSell = 5,
    kDragStorage = 6,
    kDragShortcut = 7,
    kDragSkill = 8,
    kDragCart = 9,
    kDragShopSetup = 10,
    kDragCartMirror = 11,
    kDragShopVisited = 12,
    kDragShopPurchase = 13,
    kDragMaterial = 14,
    kDragMail = 15,
    kDragQuickSlot = 16,
    kDragBuyingSetup = 17,
    kDragBuyingMirror = 18,
    kDragBuyingSale = 19,
    kDragBuyingSaleMirror = 20,
};

struct DragRecord {
    DragSource source = kDragNone;
    // For a list entry, such as a skill, only `index` (its id) and `itemName` (the same as `entryName`) are
    // set.
    DraggedItem item;
    int slot = -1;  // The slot from which the item or entry was dragged, or -1.
    bool isEntry = false;
    int entryValue = 0;     // For a skill, its level.
    std::string entryName;  // Empty for an item.
    std::string iconName;   // The sprite that is drawn at the cursor.
};

extern DragRecord g_drag;  // The current drag. Its `source` is `kDragNone` if nothing is being dragged.

// These begin a drag. `slot` is where the item or entry was, if the source has slots. An empty item doesn't
// begin a drag.
void SetDragItem(DragSource source, const ItemInfo& item, int count, int slot = -1);
void SetDragEntry(DragSource source, int id, const std::string& name, int value, int slot = -1);
void ClearDrag();

class ByteReader;

// --- The format in recordings
std::vector<std::uint8_t> PackDragRecord(const DragRecord& drag);
DragRecord ReadDragRecord(ByteReader& in);
