/*
 * Keeps the one current drag in a global record and converts such records to and from a block of
 * bytes. Both functions that begin a drag first hide the item count window and reset the record,
 * so nothing from an earlier drag survives. Packing and reading go through the fields in the same
 * order, so a change to one needs the same change in the other.
 */
#include "ui/drag_record.h"

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "session/items/item_pictures.h"
#include "ui/window_mgr.h"

namespace {

// The layout of a drag in a recording: eight 32-bit integers, a byte (whether the item is identified), three
// strings of 100 bytes, the 32-bit `entryValue`, four 32-bit card ids, and a byte (`isEntry`).
constexpr std::size_t kTextSize = 100;

}  // namespace

DragRecord g_drag;

void ClearDrag() { g_drag = {}; }

void SetDragItem(DragSource source, const ItemInfo& item, int count, int slot) {
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
    ClearDrag();
    // The reset comes first, so an empty item also ends a drag that was in progress.
    if (item.IsEmpty()) return;
    g_drag.source = source;
    g_drag.slot = slot;
    g_drag.iconName = GetItemSprName(item.itemName, item.identified);
    DraggedItem& dragged = g_drag.item;
    dragged.index = item.itemIndex;
    dragged.price = item.price;
    dragged.price2 = item.price2;
    dragged.type = item.type;
    dragged.identified = item.identified;
    dragged.itemName = item.itemName;
    dragged.count = count;
    dragged.refineLevel = item.refineLevel;
    dragged.cards = item.cards;
}

void SetDragEntry(DragSource source, int id, const std::string& name, int value, int slot) {
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
    ClearDrag();
    g_drag.source = source;
    g_drag.slot = slot;
    g_drag.isEntry = true;
    g_drag.entryValue = value;
    g_drag.entryName = name;
    g_drag.iconName = GetItemSprNameByRes(name);
    g_drag.item.index = id;
    g_drag.item.itemName = name;
}

std::vector<std::uint8_t> PackDragRecord(const DragRecord& drag) {
    const DraggedItem& item = drag.item;
    ByteWriter out;
    // With four cards, a record takes 32 + 1 + 300 + 4 + 16 + 1 = 354 bytes.
    for (const int value : {int{drag.source}, item.index, item.price, item.price2, item.count, drag.slot,
                            item.type, item.refineLevel})
        out.U32(value);
    out.U8(item.identified);
    for (const std::string* text : {&drag.iconName, &item.itemName, &drag.entryName})
        out.FixedText(*text, kTextSize);
    return out.U32(drag.entryValue).Records(item.cards).U8(drag.isEntry).GetBytes();
}

DragRecord ReadDragRecord(ByteReader& in) {
    DragRecord drag;
    DraggedItem& item = drag.item;
    // Read apart from the other seven integers, because an `int*` can't point to an enum. It must
    // stay first.
    drag.source = DragSource{in.I32()};
    for (int* value :
         {&item.index, &item.price, &item.price2, &item.count, &drag.slot, &item.type, &item.refineLevel})
        *value = in.I32();
    item.identified = in.U8() != 0;
    for (std::string* text : {&drag.iconName, &item.itemName, &drag.entryName})
        *text = in.FixedText(kTextSize);
    drag.entryValue = in.I32();
    for (int& card : item.cards) card = in.I32();
    drag.isEntry = in.U8() != 0;
    return drag;
}
