// Texts without a window frame that float over the world: names of actors, tool tips at the cursor, and
// notices.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "ui/window.h"

// Some lines of text. The window always has the size of its text.
class UIBalloonText : public UIWindow {
public:
    struct Line {
        std::string text;
        TextColor color;
    };

    // Wraps the text after `width` bytes, and earlier where the screen is too narrow. With 0, the text is one
    // line.
    void SetText(const std::string& text, int width = 0);
    void SetColoredText(const std::string& text, TextColor color);  // Replaces all lines.
    void AddColoredText(const std::string& text, TextColor color);  // Adds a line.
    void SetLine(int index, const std::string& text);               // Does nothing if there is no such line.
    std::string GetLine(int index) const;                           // Empty if there is no such line.
    int GetLineCount() const { return static_cast<int>(m_lines.size()); }

    void SetTextColor(TextColor color);  // Changes the colour of all lines.
    void SetShadowColor(TextColor color);
    void SetTextSize(int height);
    void SetFont(int fontType);

    bool IsInputTransparent() const override { return true; }
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

protected:
    static constexpr int kMargin = 6;       // Left and right of the text, in pixels.
    static constexpr int kUpperMargin = 2;  // Above and below the text, in pixels.
    static constexpr int kLineGap = 2;
    virtual void FitToText();
    void SetLines(std::vector<Line> lines);
    int GetLineHeight() const;

    std::vector<Line> m_lines;
    TextColor m_textColor = kWhite, m_shadowColor = kBlack;
    int m_fontType = 0, m_fontHeight = 12;
};

// A text with a translucent box behind it.
class UITransBalloonText : public UIBalloonText {
public:
    void SetBackColor(TextColor color) { m_backColor = color; }
    bool GetTransBoxInfo(UIScreenBox& box) const override;

private:
    TextColor m_backColor = kBlack;
};

// Shows who an actor is: name, party, guild and rank in the guild, one per line, beside the guild's emblem.
// Call the setters in every frame; the window is only redrawn when something has changed.
class UINameBalloonText : public UIBalloonText {
public:
    // For an NPC, only the first line is shown.
    void SetNameLines(const std::array<std::string, 4>& lines, bool isNpc);
    void SetEmblem(const std::string& fileName);  // An empty name removes the emblem.
    void SetColors(TextColor text, TextColor outline);
    void OnDraw() override;

protected:
    void FitToText() override;

    std::string m_emblem;  // Empty as long as the file doesn't exist.
};

// Writes the text from top to bottom, with one column for each line.
class UIVerticalNameBalloonText : public UINameBalloonText {
public:
    void OnDraw() override;

protected:
    void FitToText() override;
};
