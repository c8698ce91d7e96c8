// A line of letters of one character set, as it lies on the screen. Arabic and Hebrew go from right to left,
// also amid other letters: so neighbours in the text may lie apart, and a part of it in several places.
// Positions are bytes of the line, places are pixels from its left edge.
#pragma once

#include <string_view>
#include <vector>

#include "platform/canvas.h"

class TextLine {
public:
    TextLine(std::string_view letters, int codePage);

    static int WidthOf(std::string_view letters, int codePage);
    int Width() const { return m_width; }
    int PlaceOf(int position) const;  // where the caret stands: at the end of the letter before it
    // The right end of the letters that lead there, where these go leftwards; else that same place.
    int RightOf(int position) const;
    int PositionAt(int place) const;  // the nearest one
    int EdgeFrom(int place) const;    // of the first letter that begins there or further to the right
    int EdgeBefore(int place) const;  // of the last one that begins further to the left

    struct Part {
        int left, right;
    };
    std::vector<Part> PartsOf(int start, int end) const;

private:
    std::vector<platform::Font::Letter> m_letters;
    int m_length, m_width;
};
