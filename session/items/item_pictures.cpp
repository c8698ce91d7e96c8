/*
 * Turns an item id, given as text, into the names of its bitmap and sprite, and picks the colour
 * of its name. The id leads to a resource name in the item tables, which is then put into a path.
 */
#include "session/items/item_pictures.h"

#include "session/items/item_info.h"
#include "session/items/item_tables.h"

std::string GetItemResName(std::string_view itemName, bool isIdentified) {
    // A temporary item serves to convert the text into the numeric id that the tables need.
    ItemInfo item;
    item.itemName = itemName;
    return GetItemTableEntry(item.GetItemId()).Texts(isIdentified).resName;
}

std::string GetItemBmpName(std::string_view resName) {
    return "유저인터페이스\\item\\" + std::string(resName) + ".bmp";
}

std::string GetItemBmpNameById(std::string_view itemName, bool isIdentified) {
    return GetItemBmpName(GetItemResName(itemName, isIdentified));
}

std::string GetItemSprName(std::string_view itemName, bool isIdentified) {
    return GetItemSprNameByRes(GetItemResName(itemName, isIdentified));
}

std::string GetItemSprNameByRes(std::string_view resName) { return "아이템\\" + std::string(resName); }

TextColor GetItemNameColor(const ItemInfo& item) {
    if (!item.identified) return Rgb(0xaa, 0xaa, 0xaa);
    // A card colour goes before the yellow of bound items.
    if (const TextColor color = item.GetNameColor(); color != kNoColor) return color;
    return item.binding == kBoundItem ? Rgb(255, 255, 0) : kWhite;
}
