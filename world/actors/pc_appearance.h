// The appearance of a player's character, and the files for it.
#pragma once

#include <array>
#include <string>

#include "core/res.h"

class CActRes;
class CImfRes;
class CPaletteRes;
class CSprRes;

// The numbers select files. 0 stands for none.
struct PcAppearance {
    int m_headNum = 0;      // The hair style.
    int m_headPalette = 0;  // 0 keeps the colours of the sprite.
    int m_weapon = 0;  // A weapon class, or the items in both hands, packed into one number by `PackHands`.
    int m_accessory1 = 0, m_accessory2 = 0, m_accessory3 = 0;  // The lower, upper and middle headgear.
    int m_shield = 0;                                          // The class of the shield.
    int m_shoes = 0;                                           // Shoes aren't drawn.
    int m_robe = -1;
};

// One sprite of a character. If a file is missing, nothing is drawn, and there is no error message.
struct PcLayer {
    void Load(const std::string& act, const std::string& spr);
    void Load(const std::string& path) { Load(path + ".act", path + ".spr"); }  // `path` has no extension.
    bool IsLoaded() const;

    ResRef<CActRes> act;
    ResRef<CSprRes> spr;
};

enum PcLayerIndex : int {
    kLayerBody,
    kLayerHead,
    kLayerAccessory1,
    kLayerAccessory2,
    kLayerAccessory3,
    kLayerWeapon,
    kLayerTrail,  // The trail of the weapon, or its glow.
    kLayerShield,
    kPcLayers,
};

// The files are looked up when the appearance changes, and kept until it changes again.
struct PcSprites {
    std::array<PcLayer, kPcLayers> m_layers;
    PcLayer m_robeLayer;
    ResRef<CImfRes> m_layerOrder;  // The order of body and head in each frame.
    ResRef<CPaletteRes> m_headColors;
};

// The paths for a weapon and for its trail, without extension. They are empty if there is none.
struct WeaponFiles {
    std::string weapon, trail;
};
WeaponFiles GetWeaponClassFiles(int job, int sex, int weaponClass);
WeaponFiles GetWeaponItemFiles(int job, int sex, int items);
