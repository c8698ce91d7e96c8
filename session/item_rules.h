// What follows from the id of an item, or from its type.
#pragma once

int GetWeaponClass(int itemId);  // -1 when it is no weapon
int GetDualWeaponClass(int firstId, int secondId);
int GetShieldClass(int itemId);    // 0 when it is no shield
int DrawnShieldClass(int shield);  // the look of a character holds an item id, or the class itself
bool IsPetEggItem(int itemId);

// The types of items fall into three groups, each with a tab of the inventory.
bool IsUsableItemType(int type);
bool IsEquipItemType(int type);
bool IsEtcItemType(int type);
bool IsAmmunitionType(int type);  // of the last group
