// The colours of texts and of filled areas in windows. All other colours are plain ARGB numbers: those of the
// world, of rectangles on the screen, and the tints of whole surfaces. The compiler refuses to mix the two.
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

// The alpha is ignored.
constexpr TextColor ColorFromArgb(std::uint32_t argb) {
    return Rgb(argb >> 16 & 0xff, argb >> 8 & 0xff, argb & 0xff);
}

// Packets, recordings and saved chats contain colours as numbers with red in the lowest byte.
constexpr TextColor ColorFromBgr(std::uint32_t number) {
    return Rgb(number & 0xff, number >> 8 & 0xff, number >> 16 & 0xff);
}

inline constexpr TextColor kBlack{}, kWhite = Rgb(255, 255, 255);

// Where a colour is optional, black means "no colour", and the default colour is used.
inline constexpr TextColor kNoColor = kBlack;
