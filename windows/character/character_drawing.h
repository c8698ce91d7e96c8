// The characters that stand on a window: body, head, head gear and robe, one over the other.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "shell/character_info.h"

class UIWindow;

struct CharSlotDrawInfo {
    enum Layer { kBody, kHead, kGear1, kGear2, kGear3, kLayers };
    struct Sprite {
        std::string act, spr;  // empty: there is nothing to draw
    };
    static constexpr int kSitting = 16;

    int x = 0, y = 0;  // where it stands in the window
    int action = 0;    // of the sprites: 0 to 7 stand in the eight directions
    int frame = 0;
    int job = 0;
    int sex;  // at first the player's
    int robe = 0;
    std::array<Sprite, kLayers> layers;
    std::array<int, 3> gears{};                    // item ids of the head gear
    std::string bodyPaletteName, headPaletteName;  // empty: the sprite's own colours
    std::string imfName;                           // shifts body and head frame by frame; empty: nothing does

    CharSlotDrawInfo();
    // An unknown hair style becomes a known one, in the record too.
    void SetCharacter(CHARACTER_INFO& character);
    void SetBody(int newJob, int palette);
    int SetHead(int style, int palette);  // gives the known one
    void SetGear(int head);
};

struct CharacterDrawing {
    bool isScaled = false;       // small jobs are drawn small
    bool hasExtraParts = false;  // of head gear that has some
};
// `startTime` is when the window opened: head gear of several images moves on from there. True: it wears
// such.
bool DrawCharacter(UIWindow& window, const CharSlotDrawInfo& character, std::uint32_t startTime,
                   CharacterDrawing drawing = {});

// What a character wears on its back; nothing for a robe below 1.
void DrawRobeSprite(UIWindow& window, int job, int sex, int robe, int x, int y, bool isScaled, int action,
                    int frame);
