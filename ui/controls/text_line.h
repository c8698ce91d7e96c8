// A line of text as it is laid out on the screen. Arabic and Hebrew are written from right to left, even
// between other letters. So letters that follow each other in the text may be apart on the screen, and a part
// of the text may consist of several segments. "Position" means a byte offset in the line, "place" a distance
// from its left edge in pixels.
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
    bool HasRightToLeft() const;  // Returns whether any letter is written from right to left.
    // Returns the place of the caret. Usually this is the end of the letter before it. Where writing
    // directions meet, the letter after the caret begins at another place; if `aim` (where the player has
    // clicked) is nearer to that one, returns that one.
    int GetCaretX(int position, std::optional<int> aim = {}) const;
    // Returns a place beyond the neighbouring letter, for moving the caret across this letter.
    int GetXAcrossLetter(int place, bool toRight) const;
    int PositionAt(int place) const;  // Returns the position nearest to this place.
    // Returns the left edge of the first letter that begins at this place or to the right of it.
    int FindLeftEdgeFrom(int place) const;
    // Returns the left edge of the last letter that begins to the left of this place.
    int FindLeftEdgeBefore(int place) const;

    struct Segment {
        int left, right;
    };
    std::vector<Segment> GetSegments(int start, int end) const;
    // Returns what has to be visible together with the caret. At the start or end of the text, this includes
    // the right-to-left letters there.
    Segment GetRangeToShow(int caret) const;

private:
    std::vector<platform::Font::Letter> m_letters;
    int m_length, m_width;
};
