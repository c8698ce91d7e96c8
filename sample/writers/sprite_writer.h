// Writes sprites: sheets of images, the actions that place them, palettes and layer orders.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/act_res.h"
#include "sample/writers/picture_writer.h"

using Colors = std::array<std::uint32_t, 256>;  // 0xRRGGBB; index 0 is transparent

struct SpriteSheet {
    struct Image {
        int width = 0;
        int height = 0;
        std::vector<std::uint8_t> indexes;  // top row first
    };
    std::vector<Image> images{};
    std::vector<Picture> trueColorImages{};
    Colors colors{};
    int version = 0x201;
};
std::string WriteSpriteSheet(const SpriteSheet& sheet);
std::string WritePalette(const Colors& colors);

// An image in its place. Older versions than 0x205 hold no image size.
struct ActionClip {
    int x = 0;  // the image's centre from the actor's anchor
    int y = 0;
    int image = 0;  // -1: none
    int width = 0;  // of that image
    int height = 0;
    bool isMirrored = false;
    std::uint32_t color = 0xffffffff;  // 0xAARRGGBB
    float scaleX = 1;
    float scaleY = 1;
    int angle = 0;
    SprImageKind kind{};
};
struct ActionMotion {
    std::vector<ActionClip> clips{};
    int event = -1;
    std::vector<CAttachPoint> attachPoints{};
};
struct ActionFile {
    std::vector<std::vector<ActionMotion>>
        actions;  // eight directions of standing, then of the next action...
    std::vector<std::string> events{};
    std::vector<float> delays{};  // ticks of 24 ms; an action without one gets 4
    int version = 0x205;
};
std::string WriteActions(const ActionFile& file);

struct LayerFrame {
    std::int32_t priority = 0;
    std::int32_t x = 0;
    std::int32_t y = 0;
};
// Layers (body, head), each with its actions, each with its frames.
std::string WriteLayerOrder(const std::vector<std::vector<std::vector<LayerFrame>>>& layers,
                            float version = 1.01f);
