// Colours of texts and fills. Tints of whole surfaces, rectangles on the screen and all colours of the world
// are ARGB in a plain number, which doesn't fit here, nor the other way round.
#pragma once

#include <cstdint>

struct TextColor {
    std::uint8_t red = 0, green = 0, blue = 0;

    constexpr std::uint32_t Argb() const {
        return 0xff000000 | static_cast<std::uint32_t>(red << 16 | green << 8 | blue);
    }
    friend constexpr bool operator==(TextColor, TextColor) = default;
};

constexpr TextColor Rgb(int red, int green, int blue) {
    return {static_cast<std::uint8_t>(red), static_cast<std::uint8_t>(green),
            static_cast<std::uint8_t>(blue)};
}

// Whatever its alpha.
constexpr TextColor FromArgb(std::uint32_t argb) {
    return Rgb(argb >> 16 & 0xff, argb >> 8 & 0xff, argb & 0xff);
}

// As packets, recordings and saved chats hold it: red in the lowest byte.
constexpr TextColor FromNumber(std::uint32_t number) {
    return Rgb(number & 0xff, number >> 8 & 0xff, number >> 16 & 0xff);
}
constexpr std::uint32_t ToNumber(TextColor color) {
    return static_cast<std::uint32_t>(color.red | color.green << 8 | color.blue << 16);
}

inline constexpr TextColor kBlack{}, kWhite = Rgb(255, 255, 255);

// Where a colour is optional, black stands for none, and the usual colour is taken.
inline constexpr TextColor kNoColor = kBlack;
