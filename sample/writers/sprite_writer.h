// Writes sprites: sheets of images (".spr"), the actions, which are animations of these images (".act"),
// palettes (".pal"), and the drawing orders of layers (".imf").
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

// An image of a frame, and how it is drawn. Files of versions before 0x205 don't store the size of the image.
struct ActionClip {
    int x = 0;  // The centre of the image, relative to the actor's anchor.
    int y = 0;
    int image = 0;  // -1: no image
    int width = 0;  // The size of that image.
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
        // Eight directions of the first action, such as standing, then eight directions of the next one, and
        // so on.
        actions;
    std::vector<std::string> events{};
    std::vector<float> delays{};  // In units of 24 milliseconds. Actions without a value get 4.
    int version = 0x205;
};
std::string WriteActions(const ActionFile& file);

struct LayerFrame {
    std::int32_t priority = 0;
    std::int32_t x = 0;
    std::int32_t y = 0;
};
// Writes the order in which the body and the head are drawn, for each frame. The first index of `layers` is 0
// for the body and 1 for the head. The second is the action, the third the frame.
std::string WriteLayerOrder(const std::vector<std::vector<std::vector<LayerFrame>>>& layers,
                            float version = 1.01f);
