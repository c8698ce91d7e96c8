// Draws the texts that players write on the ground.
#include <algorithm>
#include <string>
#include <vector>

#include "render/texts/text_encoding.h"
#include "render/texture.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/ground_decal.h"
#include "world/objects/skill.h"

namespace {

constexpr int kCanvas = 384, kLineEnd = 352, kLineHeight = 36;  // In pixels.
constexpr int kGlyph = 32, kGlyphsInRow = 8;

// Returns the index of a letter in the image with all letters, or -1 if the character isn't drawn.
int GetGlyph(char letter) {
    if (letter >= 'A' && letter <= 'Z') return letter - 'A';
    if (letter >= 'a' && letter <= 'z') return letter - 'a' + 26;
    if (letter >= '0' && letter <= '9') return letter - '0' + 54;
    return letter == '!' ? 52 : letter == '?' ? 53 : -1;
}

int GetLetterWidth(char letter) { return GetGlyph(letter) < 0 || letter == '!' || letter == '?' ? 16 : 32; }

}  // namespace

CGraffiSkill::CGraffiSkill(int id) : CSkill(id) {}

CGraffiSkill::~CGraffiSkill() = default;

void CGraffiSkill::Write(const std::string& text, const Cell& center) {
    m_center = center;
    PlaceOn(center);
    m_text = text;
    int codePage = 0;
    BuildTexture(RemoveCharsetCodes(text, codePage));
}

void CGraffiSkill::BuildTexture(std::string_view text) {
    constexpr int kMostLetters = 144, kLettersInLine = 24;
    constexpr int kMostLines = (kCanvas - kGlyph) / kLineHeight + 1;
    struct Letter {
        int glyph, advance, x, line;
    };
    std::vector<Letter> letters;
    int x = 0, line = 0, advance = kGlyph / 2;
    const auto breakLine = [&x, &line](int width) {
        if (x + width < kLineEnd) return false;
        x = 0;
        ++line;
        return true;
    };
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == ' ') {  // A space is as wide as the letter before it.
            const std::size_t wordEnd = std::min(text.find(' ', i + 1), text.size());
            if (!breakLine(advance + kGlyph * static_cast<int>(wordEnd - i - 1))) x += advance;
            continue;
        }
        advance = GetLetterWidth(text[i]);
        breakLine(advance);
        letters.push_back({GetGlyph(text[i]), advance, x, line});
        x += advance;
    }

    // The longer a text is, the higher it begins. If it needs more lines than usual for its length, it begins
    // high enough for all of them.
    const int usual = std::max(kMostLetters - static_cast<int>(text.size()), 0) / kLettersInLine;
    const int firstLine = std::clamp(kMostLines - 1 - line, 0, usual);
    const CTexture* const font = g_texMgr.GetTexture("effect\\alpabet.bmp");
    m_canvas = g_texMgr.CreateTexture(kCanvas, kCanvas, CTexture::k1555);
    for (const Letter& letter : letters) {
        if (letter.glyph < 0 || firstLine + letter.line >= kMostLines) continue;
        const int left = letter.glyph % kGlyphsInRow * kGlyph, top = letter.glyph / kGlyphsInRow * kGlyph;
        const int y = (firstLine + letter.line) * kLineHeight;
        m_canvas->CopyFrom(*font, {left, top, left + letter.advance, top + kGlyph},
                           {letter.x, y, letter.x + letter.advance, y + kGlyph});
    }
    const CPlayer* player = GetWorld()->GetPlayer();
    m_angle = player != nullptr ? static_cast<float>(player->m_rotation) : 0;
}

void CGraffiSkill::Render(const Matrix& view) {
    constexpr int kSize = 18;
    constexpr float kRadians = 3.141592f / 180;
    RenderGroundDecal(view,
                      {.centre = m_center, .size = kSize, .angle = m_angle * kRadians, .isMirrored = true},
                      m_canvas.get());
}
