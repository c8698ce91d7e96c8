// How items are shown: the names of their bitmaps and sprites, and the colour of their names. `itemName` is
// the item id as text.
#pragma once

#include <string>
#include <string_view>

#include "render/text_color.h"

struct ItemInfo;

std::string GetItemResName(std::string_view itemName, bool isIdentified);
std::string GetItemBmpName(std::string_view resName);
std::string GetItemBmpNameById(std::string_view itemName, bool isIdentified);
std::string GetItemSprName(std::string_view itemName, bool isIdentified);  // Without extension.
std::string GetItemSprNameByRes(std::string_view resName);

// The colour for light text on a dark background, as in balloons.
TextColor GetItemNameColor(const ItemInfo& item);
