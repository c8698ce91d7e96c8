// What a player's character wears, and the files that show it.
#pragma once

#include <array>
#include <string>

#include "core/res.h"

class CActRes;
class CImfRes;
class CPaletteRes;
class CSprRes;

// Numbers stand for files; 0 for none.
struct PcAppearance {
    int m_headNum = 0;      // style of the hair
    int m_headPalette = 0;  // 0: the colours of the sprite
    int m_weapon = 0;       // a weapon class, or the items of both hands: see `UnpackHands`
    int m_accessory1 = 0, m_accessory2 = 0, m_accessory3 = 0;  // lower, upper, middle
    int m_shield = 0;                                          // its class
    int m_shoes = 0;                                           // not drawn
    int m_robe = -1;
};

// One sprite of a character. A missing file draws nothing, without a word.
struct PcLayer {
    void Load(const std::string& act, const std::string& spr);
    void Load(const std::string& path) { Load(path + ".act", path + ".spr"); }  // without extension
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
    kLayerTrail,  // of the weapon, or its glow
    kLayerShield,
    kPcLayers,
};

// Looked up when the look changes, held until it changes again.
struct PcSprites {
    std::array<PcLayer, kPcLayers> m_layers;
    PcLayer m_robeLayer;
    ResRef<CImfRes> m_layerOrder;  // of body and head, for each picture
    ResRef<CPaletteRes> m_headColors;
};

// The files of a weapon and of its trail, without extension; empty: there is none.
struct WeaponFiles {
    std::string weapon, trail;
};
WeaponFiles GetWeaponClassFiles(int job, int sex, int weaponClass);
WeaponFiles GetWeaponItemFiles(int job, int sex, int items);
