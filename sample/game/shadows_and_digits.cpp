// The shadow below actors, the marker of the cell under the mouse, and the digits that the game draws over
// the world.
#include <algorithm>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

// Adds a frame with a digit, or with ":" or "/". It has a light colour and a dark edge.
void AddGlyph(PictureSprite& sprite, char glyph, int width, float size, Color color) {
    const int height = static_cast<int>(size) + 4;
    const float middle = static_cast<float>(width) / 2;
    Painter painter(width, height);
    for (int x = -1; x <= 1; ++x) {
        for (int y = -1; y <= 1; ++y)
            painter.DrawText(middle + static_cast<float>(x), 2.5f + static_cast<float>(y), {&glyph, 1}, size,
                             0xff202030, Align::Center, true);
    }
    painter.DrawText(middle, 2.5f, {&glyph, 1}, size, color, Align::Center, true);
    sprite.AddFrame(painter, {middle, static_cast<float>(height) / 2});
}

void AddClocks(GameFiles& files) {
    PictureSprite time;  // For clocks. All digits are frames of the same animation.
    time.BeginAction(4);
    for (const char glyph : std::string_view("0123456789:")) AddGlyph(time, glyph, 40, 36, 0xffffe9a8);
    time.AddTo(files, "이팩트\\TimeFont");

    PictureSprite rank;  // For rankings. Each digit is an animation of its own.
    for (const char glyph : std::string_view("0123456789/")) {
        rank.BeginAction(4);
        AddGlyph(rank, glyph, 26, 24, kWhite);
    }
    rank.AddTo(files, "이팩트\\RankFont");

    constexpr int kPictures = 30;
    PictureSprite first;
    first.BeginAction(4);
    for (int i = 0; i < kPictures; ++i) {  // The text fades in, stays and fades out.
        const float alpha =
            std::min({1.0f, static_cast<float>(i + 1) / 6, static_cast<float>(kPictures - i) / 6});
        Painter painter(220, 40);
        painter.DrawText(111, 7, "First place!", 26, WithAlpha(0xff202030, alpha), Align::Center, true);
        painter.DrawText(110, 6, "First place!", 26, WithAlpha(0xffffd35a, alpha), Align::Center, true);
        first.AddFrame(painter, {0, 0});
    }
    first.AddTo(files, "이팩트\\TimeAttack");
}

}  // namespace

void AddShadowsAndDigits(GameFiles& files) {
    Painter shadow(46, 24);
    for (int i = 0; i < 8; ++i) {
        const auto inwards = static_cast<float>(i);
        shadow.Fill(Ellipse(23, 12, 22 - 1.6f * inwards, 11 - 0.8f * inwards), 0x14101828);
    }
    PictureSprite ground;
    ground.BeginAction(4);
    ground.AddFrame(shadow, {23, 12});
    ground.AddTo(files, "shadow");

    // The marker of the cell under the mouse. It is white, because the game colours it.
    Painter place(64, 64);
    place.Fill(Box(2, 2, 60, 60, 6), 0x30ffffff);
    place.Fill(Ring(Box(2, 2, 60, 60, 6), 4), 0xd0ffffff);
    files.Add("texture\\grid.tga", WriteTga(place.GetPicture()));

    PictureSprite figures;
    figures.BeginAction(4);
    for (char digit = '0'; digit <= '9'; ++digit) {
        Painter painter(12, 14);
        for (const Vec2 offset : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}})
            painter.DrawText(6 + offset.x, 2.5f + offset.y, {&digit, 1}, 12, 0xff202030, Align::Center, true);
        painter.DrawText(6, 2.5f, {&digit, 1}, 12, kWhite, Align::Center, true);
        figures.AddFrame(painter, {6, 7});
    }
    figures.AddTo(files, "이팩트\\숫자");
    AddClocks(files);
}
