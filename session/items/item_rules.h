// What the client can tell from an item's id or type.
#pragma once

int GetWeaponClass(int itemId);  // Returns -1 if the item is no weapon.
int GetDualWeaponClass(int firstId, int secondId);
int GetShieldClass(int itemId);  // Returns 0 if the item is no shield.
// Takes the shield of a character's appearance, which is either an item id or a shield class.
int GetDrawnShieldClass(int shield);
bool IsPetEggItem(int itemId);

// The types have the numbers that servers use. Types whose names differ only in a number are treated alike.
enum ItemType : int {
    kHealingItem = 0,
    kUsableItem = 1,
    kUsableItem2 = 2,
    kPlainItem = 3,
    kArmourItem = 4,
    kWeaponItem = 5,
    kCardItem = 6,
    kPetEggItem = 7,
    kWeaponItem2 = 8,
    kWeaponItem3 = 9,
    kAmmunitionItem = 10,
    kArmourItem2 = 11,
    kArmourItem3 = 12,
    kArmourItem4 = 13,
    kArmourItem5 = 14,
    kWeaponItem4 = 15,
    kAmmunitionItem2 = 16,
    kAmmunitionItem3 = 17,
    kCashItem = 18,  // Is used only after the player has confirmed it.
    kAmmunitionItem4 = 19,
    kLateEquipmentItem = 20,
};

// The inventory has a tab for usable items, one for equipment, and one for all other items ("etc").
bool IsUsableItemType(int type);
bool IsEquipItemType(int type);
bool IsEtcItemType(int type);  // Includes ammunition.

bool IsAmmunitionType(int type);
