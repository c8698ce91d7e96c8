// What an item is for, by its type: what a double click on it does, or its key.
#pragma once

struct ItemInfo;

enum class ItemUse { Nothing, Use, UseAfterConfirmation, Wear, Load, Insert };

ItemUse GetItemUse(const ItemInfo& item);
void ActivateItem(const ItemInfo& item);
