// Text and plain shapes in 32-bit pixels, without smoothed edges.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/rect.h"

namespace platform {

bool IsFaceInstalled(const std::string& utf8Face);  // Case-sensitive.

// A font face in one size and weight, for texts of one code page. Characters that the face lacks come from
// the system's other fonts. The font caches the texts that it has recently measured or drawn, so measuring
// them again is cheap.
class Font {
public:
    struct Style {
        std::string faces;  // Names in UTF-8, separated by commas, the preferred one first. May be empty.
        int size = 12;      // Size of the letters in pixels.
        int height = 12;    // Height of a line in pixels.
        bool bold = false;
        int codePage = 949;  // Also decides in which language's style Chinese characters are drawn.
    };
    explicit Font(const Style& style);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    Size Measure(std::string_view text);

    // The position of a letter, together with its combining marks, in pixels from the left edge of the text.
    // For Arabic and Hebrew letters, `begin` is the right edge.
    struct Letter {
        int byte;  // Offset of its first byte in the text.
        int begin, end;
    };
    std::vector<Letter> GetLetterPositions(std::string_view text);  // In the order of the text.

private:
    friend class Canvas;
    struct Shaper;
    std::unique_ptr<Shaper> m_shaper;
};

// Draws into pixels that belong to the caller. They are 32-bit ARGB words, the top row first. Everything
// outside them is clipped.
class Canvas {
public:
    Canvas() = default;
    Canvas(std::uint32_t* pixels, int width, int height, int pitch)  // pitch in pixels
        : m_pixels(pixels), m_width(width), m_height(height), m_pitch(pitch) {}

    int Width() const { return m_width; }
    int Height() const { return m_height; }

    // (x, y) is the upper left corner of the text's line.
    void DrawText(Font& font, int x, int y, std::string_view text, std::uint32_t argb) const;
    // Returns a canvas for the same pixels that draws only in the columns from `left` to `right` - 1.
    Canvas ClipToColumns(int left, int right) const;
    void SetPixel(int x, int y, std::uint32_t argb) const { FillRow(x, y, 1, argb); }
    void FillRect(const Rect& rect, std::uint32_t argb) const;
    void FillPolygon(std::span<const Point> corners, std::uint32_t argb) const;

private:
    void FillRow(int x, int y, int length, std::uint32_t argb) const;

    std::uint32_t* m_pixels = nullptr;
    int m_width = 0, m_height = 0, m_pitch = 0;
    int m_left = 0;  // Columns left of this one are clipped.
};

}  // namespace platform
