// Draws a character in a window: body, head, head gear and robe, one over the other.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "shell/character_info.h"

class UIWindow;

struct CharSlotDrawInfo {
    enum Layer { kBody, kHead, kGear1, kGear2, kGear3, kLayers };
    struct Sprite {
        // The names of the files with the animations and the images. Empty if there is nothing to draw.
        std::string act, spr;
    };
    static constexpr int kSitting = 16;

    int x = 0, y = 0;  // Where the character's feet are in the window.
    // Which animation of the sprite files is drawn. In animations 0 to 7, the character stands and faces one
    // of the eight directions.
    int action = 0;
    int frame = 0;
    int job = 0;
    // The player's own sex by default. To draw another player, set their sex before you call the functions
    // below.
    int sex;
    int robe = 0;
    std::array<Sprite, kLayers> layers;
    std::array<int, 3> gears{};  // The item ids of the head gear.
    // The palette files. If empty, the sprite's own colours are used.
    std::string bodyPaletteName, headPaletteName;
    // The file with offsets for the body and the head in each frame. If empty, there are no offsets.
    std::string imfName;

    CharSlotDrawInfo();
    // Takes the appearance from `character`. If the hair style there is unknown, replaces it with a known
    // one, in `character`, too.
    void SetCharacter(CHARACTER_INFO& character);
    void SetBody(int newJob, int palette);
    // Returns the hair style that is used: `style`, or 13 if `style` is unknown.
    int SetHead(int style, int palette);
    void SetGear(int head);
};

struct CharacterDrawing {
    bool isScaled = false;       // If true, jobs with small bodies, for example babies, are drawn smaller.
    bool hasExtraParts = false;  // If true, the additional parts of some head gear are drawn, too.
};
// Draws the character at its position in the window. Returns whether some head gear is animated, so that the
// window has to be redrawn regularly. The animation starts at `startTime`, in milliseconds; pass the time
// when the window was opened.
bool DrawCharacter(UIWindow& window, const CharSlotDrawInfo& character, std::uint32_t startTime,
                   CharacterDrawing drawing = {});

// Draws what a character wears on its back. Does nothing if `robe` is below 1.
void DrawRobeSprite(UIWindow& window, int job, int sex, int robe, int x, int y, bool isScaled, int action,
                    int frame);
