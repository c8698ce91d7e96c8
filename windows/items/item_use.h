// What a double click on an item or its shortcut key does. This depends on the item's type.
#pragma once

struct ItemInfo;

enum class ItemUse { Nothing, Use, UseAfterConfirmation, Wear, Load, Insert };

ItemUse GetItemUse(const ItemInfo& item);
void ActivateItem(const ItemInfo& item);
