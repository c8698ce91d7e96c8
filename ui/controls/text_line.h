// A line of letters of one character set, as it lies on the screen. Arabic and Hebrew go from right to left,
// also amid other letters: so neighbours in the text may lie apart, and a part of it in several places.
// Positions are bytes of the line, places are pixels from its left edge.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/canvas.h"

class TextLine {
public:
    TextLine(std::string_view letters, int codePage);

    static int MeasureWidth(std::string_view letters, int codePage);
    int Width() const { return m_width; }
    bool HasRightToLeft() const;  // a letter that goes from right to left
    // Where the caret stands: at the end of the letter before it. Where directions meet, the letter behind it
    // begins elsewhere: there, when the player has aimed nearer to that.
    int GetCaretX(int position, std::optional<int> aim = {}) const;
    int GetXAcrossLetter(int place,
                         bool toRight) const;  // to aim at, so that the caret crosses the letter beside it
    int PositionAt(int place) const;           // the nearest one
    int FindLeftEdgeFrom(int place) const;    // of the first letter that begins there or further to the right
    int FindLeftEdgeBefore(int place) const;  // of the last one that begins further to the left

    struct Segment {
        int left, right;
    };
    std::vector<Segment> GetSegments(int start, int end) const;
    // What is to be seen with the caret: at an end of the text also the letters there that go leftwards.
    Segment GetRangeToShow(int caret) const;

private:
    std::vector<platform::Font::Letter> m_letters;
    int m_length, m_width;
};
