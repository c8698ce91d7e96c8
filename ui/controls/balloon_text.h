// Texts that float over the world: over actors, at the cursor, and as notices.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "ui/window.h"

// Lines of text; the window grows and shrinks with them.
class UIBalloonText : public UIWindow {
public:
    struct Line {
        std::string text;
        TextColor color;
    };

    // In lines of at most that many bytes, and where the screen has no room for so many; 0: one line.
    void SetText(const std::string& text, int width = 0);
    void SetColoredText(const std::string& text, TextColor color);  // in place of all lines
    void AddColoredText(const std::string& text, TextColor color);  // one line more
    void SetLine(int index, const std::string& text);               // nothing past the last one
    std::string GetLine(int index) const;                           // empty past the last one
    int GetLineCount() const { return static_cast<int>(m_lines.size()); }

    void SetTextColor(TextColor color);  // of all lines
    void SetShadowColor(TextColor color);
    void SetTextSize(int height);
    void SetFont(int fontType);

    bool IsInputTransparent() const override { return true; }
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

protected:
    static constexpr int kMargin = 6;       // left and right
    static constexpr int kUpperMargin = 2;  // and below
    static constexpr int kLineGap = 2;
    virtual void FitToText();
    void SetLines(std::vector<Line> lines);
    int GetLineHeight() const;

    std::vector<Line> m_lines;
    TextColor m_textColor = kWhite, m_shadowColor = kBlack;
    int m_fontType = 0, m_fontHeight = 12;
};

// Over a translucent box.
class UITransBalloonText : public UIBalloonText {
public:
    void SetBackColor(TextColor color) { m_backColor = color; }
    bool GetTransBoxInfo(UIScreenBox& box) const override;

private:
    TextColor m_backColor = kBlack;
};

// Who an actor is: name, party, guild and position, a line each, beside the guild's emblem. Whoever shows it
// tells all anew in every frame: only changes are drawn.
class UINameBalloonText : public UIBalloonText {
public:
    void SetNameLines(const std::array<std::string, 4>& lines, bool isNpc);  // of an NPC only the name counts
    void SetEmblem(const std::string& fileName);                             // empty: none
    void SetColors(TextColor text, TextColor outline);
    void OnDraw() override;

protected:
    void FitToText() override;

    std::string m_emblem;  // only while its file exists
};

// Its text runs from top to bottom, a column for each line.
class UIVerticalNameBalloonText : public UINameBalloonText {
public:
    void OnDraw() override;

protected:
    void FitToText() override;
};
