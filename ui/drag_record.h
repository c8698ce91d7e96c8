// What the mouse is dragging: an item, or an entry of a list such as a skill. Windows begin a drag; the game
// mode draws it and ends it, and a window gets the record when something is dropped on it.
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
    DraggedItem item;  // of an entry: its id as `index` and its name as `itemName`
    int slot = -1;     // the slot it came from; -1: none
    bool isEntry = false;
    int entryValue = 0;     // a skill's use level
    std::string entryName;  // empty for an item
    std::string iconName;   // the sprite at the cursor
};

extern DragRecord g_drag;  // the one drag; `kDragNone` is its source while there is none

// `slot` is where it came from, where that counts. Nothing begins with an empty record.
void SetDragItem(DragSource source, const ItemInfo& item, int count, int slot = -1);
void SetDragEntry(DragSource source, int id, const std::string& name, int value, int slot = -1);
void ClearDrag();

class ByteReader;

// How a recording keeps it.
std::vector<std::uint8_t> PackDragRecord(const DragRecord& drag);
DragRecord ReadDragRecord(ByteReader& in);
