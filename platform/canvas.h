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

bool IsFaceInstalled(const std::string& utf8Face);  // letter case counts

// A face at one size and weight, for texts of one code page. What its face lacks, the system's other fonts
// give. It remembers the texts that it measured and drew lately, so asking again costs a look-up.
class Font {
public:
    struct Style {
        std::string faces;  // UTF-8, separated by commas, the best first; may be empty
        int size = 12;      // of the letters, in pixels
        int height = 12;    // of a line, in pixels
        bool bold = false;
        int codePage = 949;  // also says which language's shapes the Chinese characters take
    };
    explicit Font(const Style& style);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    Size Measure(std::string_view text);

    // A letter, with the marks that stand on it, where it lies in the line: in pixels from the text's left
    // edge. Arabic and Hebrew ones begin at their right.
    struct Letter {
        int byte;  // the first one of it in the text
        int begin, end;
    };
    std::vector<Letter> Place(std::string_view text);  // in the order of the text

private:
    friend class Canvas;
    struct Shaper;
    std::unique_ptr<Shaper> m_shaper;
};

// Draws into pixels that belong to someone else: ARGB in 32-bit words, the top row first. What lies outside
// them is not drawn.
class Canvas {
public:
    Canvas() = default;
    Canvas(std::uint32_t* pixels, int width, int height, int pitch)  // pitch in pixels
        : m_pixels(pixels), m_width(width), m_height(height), m_pitch(pitch) {}

    int Width() const { return m_width; }
    int Height() const { return m_height; }

    // (x, y) is the upper left corner of the text's line.
    void DrawText(Font& font, int x, int y, std::string_view text, std::uint32_t argb) const;
    // The same pixels, of which only those from `left` to before `right` are drawn.
    Canvas Between(int left, int right) const;
    void SetPixel(int x, int y, std::uint32_t argb) const { FillRow(x, y, 1, argb); }
    void FillRect(const Rect& rect, std::uint32_t argb) const;
    void FillPolygon(std::span<const Point> corners, std::uint32_t argb) const;

private:
    void FillRow(int x, int y, int length, std::uint32_t argb) const;

    std::uint32_t* m_pixels = nullptr;
    int m_width = 0, m_height = 0, m_pitch = 0;
    int m_left = 0;  // nothing is drawn before it
};

}  // namespace platform
