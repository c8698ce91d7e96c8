// Draws shapes, bitmaps and texts on a window's surface.
#include <array>

#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "render/dc.h"
#include "render/fonts.h"
#include "render/texts/char_sets.h"
#include "render/texts/language.h"
#include "ui/controls/control_look.h"
#include "ui/text_split.h"
#include "ui/window.h"

namespace {

// Gives windows their basic means of drawing shapes, bitmaps and texts, all of which end on the
// window's own surface. Outlined shapes are built from filled boxes, and the decorated or coloured
// texts are built from several plain string calls. A single listener, shared by the windows, is
// told about a text just before it is drawn, so decorated texts reach it once per pass. Fitting a
// text is separate from drawing it: it returns a shortened string and remembers the full one with
// its place, which the tooltip search reads later.
UIWindow::TextListener g_textListener = nullptr;

}  // namespace

// An empty name gives null, and `DrawBitmap` ignores null, so callers can pass an empty name to
// draw nothing.
CBitmapRes* GetUIBitmap(const std::string& name) {
    return name.empty() ? nullptr : GetResMgr()->Get<CBitmapRes>(GetUIResPath(name).c_str());
}

// Falls back to white if the bitmap of colours can't be found, so callers always get a usable
// colour.
TextColor GetColorChip(int column, int row) {
    const CBitmapRes* chips = GetUIBitmap("유저인터페이스\\colorchip.bmp");
    return chips == nullptr ? kWhite : ColorFromArgb(chips->GetColor(column, row));
}

// --- Shapes

void UIWindow::ClearAll(TextColor color) { Surface().ClearSurface(nullptr, color.Argb()); }

// Takes the right and bottom edges, unlike `FillBox`, which takes a width and a height.
void UIWindow::ClearRect(TextColor color, int left, int top, int right, int bottom) {
    const platform::Rect rect{left, top, right, bottom};
    Surface().ClearSurface(&rect, color.Argb());
}

void UIWindow::FillBox(int x, int y, int width, int height, TextColor color) {
    // Sizes of zero or less draw nothing. `DrawRoundBox` relies on this, because its shortened
    // edges become negative in small boxes: a width of 5 leaves 5 - 6 = -1.
    if (width > 0 && height > 0) Surface().GetDC().FillRect({x, y, x + width, y + height}, color.Argb());
}

void UIWindow::DrawBox(int x, int y, int width, int height, TextColor color) {
    FillBox(x, y, width, 1, color);
    // The last row belongs to the box, hence the - 1: with y = 10 and height = 5 it is row 14.
    FillBox(x, y + height - 1, width, 1, color);
    FillBox(x, y, 1, height, color);
    FillBox(x + width - 1, y, 1, height, color);
}

// The straight edges stop three pixels before each corner, and single pixels close the gap. In a
// box of 10 x 10 at 0, 0 the top edge covers columns 3 to 6 and the left edge begins at row 3. The
// pixels 1, 2 and 1, 1 and 2, 1 join them.
void UIWindow::DrawRoundBox(int x, int y, int width, int height, TextColor color) {
    constexpr int kCorner = 3;
    FillBox(x + kCorner, y, width - 2 * kCorner, 1, color);
    FillBox(x + kCorner, y + height - 1, width - 2 * kCorner, 1, color);
    FillBox(x, y + kCorner, 1, height - 2 * kCorner, color);
    FillBox(x + width - 1, y + kCorner, 1, height - 2 * kCorner, color);
    // The pixels of a rounded corner, relative to the corner.
    constexpr platform::Point kSteps[] = {{1, 2}, {1, 1}, {2, 1}};
    for (const auto [dx, dy] : kSteps) {
        FillBox(x + dx, y + dy, 1, 1, color);
        // Mirrors the step to the other side: with a width of 10, column 1 becomes 10 - 1 - 1 = 8.
        FillBox(x + width - 1 - dx, y + dy, 1, 1, color);
        FillBox(x + dx, y + height - 1 - dy, 1, 1, color);
        FillBox(x + width - 1 - dx, y + height - 1 - dy, 1, 1, color);
    }
}

void UIWindow::DrawTriangle(int x1, int y1, int x2, int y2, int x3, int y3, TextColor color) {
    const std::array<platform::Point, 3> corners{{{x1, y1}, {x2, y2}, {x3, y3}}};
    Surface().GetDC().FillPolygon(corners, color.Argb());
}

// --- Bitmaps

void UIWindow::DrawBitmap(int x, int y, const CBitmapRes* bitmap, bool transparent) {
    if (bitmap == nullptr) return;
    Surface().PutPixels(x, y, bitmap->GetWidth(), bitmap->GetHeight(), bitmap->m_pixels.data(), transparent);
}

void UIWindow::DrawBitmap(int x, int y, const std::string& name, bool transparent) {
    DrawBitmap(x, y, GetUIBitmap(name), transparent);
}

void UIWindow::DrawSprite(int x, int y, CBitmapRes* bitmap, int tint) {
    if (bitmap == nullptr) return;
    // The tinted pixels are kept in the bitmap itself, which is why it can't be const here. They
    // last for one call only: old ones are freed before the new tint is made, and the new ones are
    // freed after they are drawn.
    bitmap->FreeTinted();
    bitmap->MakeTinted(tint);
    Surface().PutPixels(x, y, bitmap->GetWidth(), bitmap->GetHeight(), bitmap->m_tinted.data(), true);
    bitmap->FreeTinted();
}

// --- Texts

void UIWindow::SetTextListener(TextListener listener) { g_textListener = listener; }

void UIWindow::DrawString(int x, int y, std::string_view text, int fontType, int height, TextColor color,
                          bool bold) {
    if (text.empty()) return;
    // Comes after the check for empty texts, so the listener isn't called for those.
    if (g_textListener != nullptr) g_textListener(*this, x, y, text);
    CDCHelper helper(Surface().GetDC());
    helper.SetFont(fontType, height, bold);
    helper.SetTextColor(color);
    helper.TextOutMixed(x, y, text);
}

void UIWindow::DrawLetters(int x, int y, std::string_view letters, int codePage, TextColor color, int left,
                           int right) {
    if (letters.empty()) return;
    if (g_textListener != nullptr) g_textListener(*this, x, y, letters);
    // Limits the drawing to the columns from `left` to `right`. The listener has already received
    // the whole text, including letters that are cut off here.
    CDCHelper helper(Surface().GetDC().ClipToColumns(left, right));
    helper.SetFont(0, 12);
    helper.SetTextColor(color);
    helper.TextOutW(x, y, letters, CodePageToCharset(codePage));
}

void UIWindow::DrawStringRight(int right, int y, std::string_view text, int fontType, int height,
                               TextColor color, bool bold) {
    // The width must be measured with the same font, height and boldness as the drawing, or the
    // end misses `right`. A text 45 pixels wide with `right` = 200 starts at 155.
    DrawString(right - GetTextWidth(text, fontType, height, bold), y, text, fontType, height, color, bold);
}

void UIWindow::DrawStringShadow(int x, int y, std::string_view text, TextColor color, TextColor shadow,
                                int fontType, int height) {
    // The shadow comes first, so that the text covers it where they overlap.
    DrawString(x + 1, y + 1, text, fontType, height, shadow);
    DrawString(x, y, text, fontType, height, color);
}

void UIWindow::DrawStringOutline(int x, int y, std::string_view text, TextColor color, TextColor outline,
                                 int fontType, int height, bool bold) {
    constexpr platform::Point kNeighbours[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    // Four copies, each shifted by one pixel, form the outline. The text itself must be drawn
    // last, or they would cover it.
    for (const auto [dx, dy] : kNeighbours) DrawString(x + dx, y + dy, text, fontType, height, outline, bold);
    DrawString(x, y, text, fontType, height, color, bold);
}

void UIWindow::DrawStringBold(int x, int y, std::string_view text, TextColor color, TextColor colorLeft,
                              int fontType, int height) {
    DrawString(x, y, text, fontType, height, color);
    // The second copy is drawn on top, one pixel to the left, so `colorLeft` wins wherever both
    // copies overlap.
    DrawString(x - 1, y, text, fontType, height, colorLeft);
}

// Draws the runs side by side and returns their total width: runs of 30 and 12 pixels start at x
// and x + 30, and the result is 42. `color` is both input and output. A run without a code keeps
// the current colour, and the last colour stays in the caller's variable, so a following line can
// continue with it.
int UIWindow::DrawColoredString(int x, int y, std::string_view text, int fontType, int height,
                                TextColor& color) {
    const int start = x;
    for (const ColoredRun& run : GetColoredRuns(text)) {
        if (!run.color.empty()) color = ReadColorCode(run.color);
        DrawString(x, y, run.text, fontType, height, color);
        x += GetTextWidth(run.text, fontType, height);
    }
    return x - start;
}

std::string UIWindow::FitText(int x, int y, int room, std::string_view text, int fontType, int height,
                              bool bold) {
    // The codes are removed only from the returned text. The remembered full text keeps them.
    return RemoveColorCodes(FitColoredText(x, y, room, text, fontType, height, bold));
}

std::string UIWindow::FitColoredText(int x, int y, int room, std::string_view text, int fontType, int height,
                                     bool bold) {
    std::string shown = GetShortenedText(text, room, fontType, height, bold);
    if (shown != text) {
        const int textHeight = GetTextHeight(shown, fontType, height, bold);
        // The text is copied, because the view may not outlive the call, while the tooltip needs
        // it later. The position must be relative to this window, because `ShowFullTextToolTip`
        // compares it with such coordinates.
        m_shortenedTexts.push_back({x, y, room, textHeight, std::string(text)});
    }
    return shown;
}

void UIWindow::ShowFullTextToolTip(int x, int y) const {
    for (const ShortenedText& cut : m_shortenedTexts) {
        // The right and bottom edges are exclusive: with x = 10 and width = 50, columns 10 to 59
        // match.
        if (x >= cut.x && y >= cut.y && x < cut.x + cut.width && y < cut.y + cut.height)
            ShowToolTip(*this, cut.text, cut.x, cut.y, cut.height);
    }
    for (const auto& child : m_children) {
        // Only shown children that take no part in hit tests are searched. The point is converted
        // to their coordinates: 25 becomes 5 for a child at 20.
        const bool isLabel = child->m_isShown && !child->ShouldDoHitTest();
        if (isLabel) child->ShowFullTextToolTip(x - child->m_x, y - child->m_y);
    }
}

int UIWindow::GetTextWidth(std::string_view text, int fontType, int height, bool bold) const {
    return GetTextExtentDirect(text, fontType, height, bold).width;
}

int UIWindow::GetTextHeight(std::string_view text, int fontType, int height, bool bold) const {
    return GetTextExtentDirect(text, fontType, height, bold).height;
}
