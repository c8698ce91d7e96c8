/*
 * Keeps lines of text with a colour each and sizes the window to fit them. Setters that change the
 * lines build a new list and hand it to SetLines, which drops it if nothing differs and otherwise
 * stores it, calls the virtual FitToText and requests a redraw. The name windows override
 * FitToText and OnDraw as a pair, because both must agree on the margins and on the room for the
 * emblem.
 */
#include "ui/controls/balloon_text.h"

#include <algorithm>

#include "core/emblem_res.h"
#include "core/res_mgr.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kBoxAlpha = 0x88000000;
constexpr int kEmblemSize = 24;

// Splits a text into its letters, so that each can be drawn by itself. If the text contains a code that names
// the character set of the letters after it (see render/fonts.h), each of these letters gets a copy of the
// code.
std::vector<std::string> SplitLetters(std::string_view text) {
    // Codes get no entry of their own, so the size of the result is the number of letters in a
    // vertical column: a code C followed by "ab" gives "Ca" and "Cb".
    std::vector<std::string> letters;
    std::string code;
    int codePage = g_codePage;
    for (std::size_t i = 0, next; i < text.size(); i = next) {
        next = FindNextLetter(text, i, codePage);
        const std::string letter(text.substr(i, next - i));
        if (StartsWithCharsetCode(letter))
            code = letter;
        else
            letters.push_back(code + letter);
    }
    return letters;
}

CBitmapRes* GetEmblem(const std::string& name) {
    return name.empty() ? nullptr : GetEmblemPicture(name.c_str());
}

}  // namespace

// --- Lines

void UIBalloonText::SetLines(std::vector<Line> lines) {
    // Lists of different lengths also count as different. Without this early return, a name window
    // whose setters run in every frame would be resized and redrawn each time.
    const auto isSame = [](const Line& a, const Line& b) { return a.text == b.text && a.color == b.color; };
    if (std::ranges::equal(lines, m_lines, isSame)) return;
    m_lines = std::move(lines);
    FitToText();
    Invalidate();
}

void UIBalloonText::SetText(const std::string& text, int width) {
    // An empty text leaves the current lines as they are.
    if (text.empty()) return;
    if (width == 0) return SetLines({{text, m_textColor}});
    const int room = g_windowMgr.ScreenWidth() - 2 * kMargin;
    std::vector<Line> lines;
    // Wraps twice: first by bytes, then by the pixels that the screen leaves between the margins,
    // which is 788 on a screen 800 pixels wide.
    for (const std::string& line : SplitTextByWidth(text, width)) {
        for (const std::string& part : SplitColoredTextByWidth(line, room, m_fontType, m_fontHeight))
            lines.push_back({part, m_textColor});
    }
    SetLines(std::move(lines));
}

void UIBalloonText::SetColoredText(const std::string& text, TextColor color) { SetLines({{text, color}}); }

void UIBalloonText::AddColoredText(const std::string& text, TextColor color) {
    // Changes a copy, because SetLines compares the new list with m_lines and would see no
    // difference if m_lines were changed in place.
    std::vector<Line> lines = m_lines;
    lines.push_back({text, color});
    SetLines(std::move(lines));
}

void UIBalloonText::SetLine(int index, const std::string& text) {
    if (index < 0 || index >= GetLineCount()) return;
    std::vector<Line> lines = m_lines;
    lines[index].text = text;
    SetLines(std::move(lines));
}

std::string UIBalloonText::GetLine(int index) const {
    return index >= 0 && index < GetLineCount() ? m_lines[index].text : std::string();
}

void UIBalloonText::SetTextColor(TextColor color) {
    // Kept for lines that SetText or SetNameLines create later. Existing lines carry their own
    // colour and are recoloured below.
    m_textColor = color;
    std::vector<Line> lines = m_lines;
    for (Line& line : lines) line.color = color;
    SetLines(std::move(lines));
}

void UIBalloonText::SetShadowColor(TextColor color) {
    if (color == m_shadowColor) return;
    m_shadowColor = color;
    Invalidate();
}

void UIBalloonText::SetTextSize(int height) {
    if (height == m_fontHeight) return;
    m_fontHeight = height;
    FitToText();
    Invalidate();
}

void UIBalloonText::SetFont(int fontType) {
    if (fontType == m_fontType) return;
    m_fontType = fontType;
    FitToText();
    Invalidate();
}

// --- Drawing

int UIBalloonText::GetLineHeight() const { return GetTextHeight("A", m_fontType, m_fontHeight); }

void UIBalloonText::FitToText() {
    int width = 0;
    for (const Line& line : m_lines)
        width = std::max(width, GetColoredTextWidth(line.text, m_fontType, m_fontHeight));
    // The gap after the last line is taken off again: three lines of 12 pixels need 3 * 14 - 2 =
    // 40. Without lines this gives -2, which is raised to 0 below.
    const int height = GetLineCount() * (GetLineHeight() + kLineGap) - kLineGap;
    Resize(width + 2 * kMargin, std::max(height, 0) + 2 * kUpperMargin);
}

void UIBalloonText::OnDraw() {
    int y = kUpperMargin;
    for (const Line& line : m_lines) {
        // The shadow comes first, one pixel to the lower right, so that the text covers it. Colour
        // codes are removed so that it keeps a single colour.
        DrawString(kMargin + 1, y + 1, RemoveColorCodes(line.text), m_fontType, m_fontHeight, m_shadowColor);
        TextColor color = line.color;
        DrawColoredString(kMargin, y, line.text, m_fontType, m_fontHeight, color);
        y += GetLineHeight() + kLineGap;
    }
}

bool UITransBalloonText::GetTransBoxInfo(UIScreenBox& box) const {
    // Replaces the colour's own alpha with 0x88, about 53 %. The box starts at the window's
    // origin, which GetGlobalCoor then turns into screen coordinates.
    box = {0, 0, m_width, m_height, kBoxAlpha | (m_backColor.Argb() & 0xffffff)};
    GetGlobalCoor(box.x, box.y);
    return true;
}

// --- UINameBalloonText

void UINameBalloonText::SetNameLines(const std::array<std::string, 4>& lines, bool isNpc) {
    std::vector<Line> shown;
    for (const std::string& line : lines) {
        if (!line.empty()) shown.push_back({line, m_textColor});
        // Ends after the first entry even if that one is empty, so an NPC never shows a later
        // line.
        if (isNpc) break;
    }
    SetLines(std::move(shown));
}

void UINameBalloonText::SetEmblem(const std::string& fileName) {
    if (fileName == m_emblem) return;
    // The file may still be on its way from the server.
    const std::string name = !fileName.empty() && GetResMgr()->IsExist(fileName.c_str()) ? fileName : "";
    // While a new file is missing and no emblem is shown, both names are empty. Nothing is redrawn
    // then, and the next call looks for the file again.
    if (name == m_emblem) return;
    m_emblem = name;
    FitToText();
    Invalidate();
}

void UINameBalloonText::SetColors(TextColor text, TextColor outline) {
    SetTextColor(text);
    SetShadowColor(outline);
}

void UINameBalloonText::FitToText() {
    // Must run first, because the code below enlarges the size set here. An emblem adds 24 + 2
    // pixels of width and needs a height of at least 24 + 2 * 2 = 28.
    UIBalloonText::FitToText();
    if (!m_emblem.empty())
        Resize(m_width + kEmblemSize + kLineGap, std::max(m_height, kEmblemSize + 2 * kUpperMargin));
}

void UINameBalloonText::OnDraw() {
    const int textLeft = m_emblem.empty() ? 0 : kEmblemSize + kLineGap;
    DrawBitmap(kMargin, (m_height - kEmblemSize) / 2, GetEmblem(m_emblem));
    // Each line is centred in what the emblem leaves. If the widest line has 100 pixels, the
    // window is 138 wide, room is 112 and x is 26 + 6 = 32, two pixels after the emblem's end.
    const int room = m_width - textLeft;
    int y = (m_height - GetLineCount() * (GetLineHeight() + kLineGap) + kLineGap) / 2;
    for (const Line& line : m_lines) {
        const int x = textLeft + (room - GetTextWidth(line.text, m_fontType, m_fontHeight)) / 2;
        DrawStringOutline(x, y, line.text, line.color, m_shadowColor, m_fontType, m_fontHeight);
        y += GetLineHeight() + kLineGap;
    }
}

void UIVerticalNameBalloonText::FitToText() {
    std::size_t longest = 0;
    for (const Line& line : m_lines) longest = std::max(longest, SplitLetters(line.text).size());
    // A column is as wide as a line is high, plus the gap. With an emblem, the window has at least
    // 26 pixels between its margins, even for a single narrow column.
    const int column = GetLineHeight() + kLineGap;
    const int emblem = m_emblem.empty() ? 0 : kEmblemSize + kLineGap;
    const int width = std::max(GetLineCount() * column, emblem);
    Resize(width + 2 * kUpperMargin, static_cast<int>(longest) * GetLineHeight() + emblem + 2 * kUpperMargin);
}

void UIVerticalNameBalloonText::OnDraw() {
    DrawBitmap((m_width - kEmblemSize) / 2, kUpperMargin, GetEmblem(m_emblem));
    const int top = kUpperMargin + (m_emblem.empty() ? 0 : kEmblemSize + kLineGap);
    const int column = GetLineHeight() + kLineGap;
    // Columns run from left to right and are centred as a block under the emblem.
    int x = (m_width - GetLineCount() * column) / 2;
    for (const Line& line : m_lines) {
        int y = top;
        for (const std::string& letter : SplitLetters(line.text)) {
            // Letters differ in width, so each is centred in its column.
            const int inset = (column - GetTextWidth(letter, m_fontType, m_fontHeight)) / 2;
            DrawStringOutline(x + inset, y, letter, line.color, m_shadowColor, m_fontType, m_fontHeight);
            y += GetLineHeight();
        }
        x += column;
    }
}
