// What follows from the id of an item, or from its type.
#pragma once

int GetWeaponClass(int itemId);  // -1 when it is no weapon
int GetDualWeaponClass(int firstId, int secondId);
int GetShieldClass(int itemId);    // 0 when it is no shield
int DrawnShieldClass(int shield);  // the look of a character holds an item id, or the class itself
bool IsPetEggItem(int itemId);

// As servers number them. Those that differ only in their number do nothing else that the client knows of.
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
    kCashItem = 18,  // used once the player has said yes
    kAmmunitionItem4 = 19,
    kLateEquipmentItem = 20,
};

// They fall into three groups, each with a tab of the inventory.
bool IsUsableItemType(int type);
bool IsEquipItemType(int type);
bool IsEtcItemType(int type);
bool IsAmmunitionType(int type);  // of the last group
