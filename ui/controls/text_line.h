// A line of text as it is laid out on the screen. Arabic and Hebrew are written from right to left, even
// between other letters. So letters that follow each other in the text may be apart on the screen, and a part
// of the text may consist of several segments. A position is a byte offset in the line. `x` is a distance
// from the left edge of the line, in pixels.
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
    // Returns where the caret is drawn for this position, in pixels from the left edge. This is the end of
    // the letter before the caret. Where the writing direction changes, the letter after the caret begins
    // somewhere else on the screen. The caret is drawn there if that is nearer to `wantedX`, where the player
    // has clicked.
    int GetCaretX(int position, std::optional<int> wantedX = {}) const;
    // Returns the far edge of the letter beside `x`. Use this to move the caret across the letter.
    int StepAcrossLetter(int x, bool toRight) const;
    int PositionAt(int x) const;  // Returns the position nearest to `x`.
    // Returns the left edge of the first letter that begins at `x` or to the right of it.
    int FindNextLetterEdge(int x) const;
    // Returns the left edge of the last letter that begins to the left of `x`.
    int FindPreviousLetterEdge(int x) const;

    struct Segment {
        int left, right;
    };
    std::vector<Segment> GetSegments(int start, int end) const;
    // Returns the part of the line that has to be visible when the caret is at this position. Usually this is
    // only the caret itself. But if the text begins with Arabic or Hebrew letters, the caret at its start is
    // drawn to the right of them. Then these letters have to be visible, too. The same applies to such
    // letters at the end of the text, where the caret is drawn to the left of them.
    Segment GetRangeToShow(int caret) const;

private:
    std::vector<platform::Font::Letter> m_letters;
    int m_length, m_width;
};
