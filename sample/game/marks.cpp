// The shadow below everybody's feet, the mark of the place under the mouse, and the figures that the game
// writes into the world.
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

void AddMarks(GameFiles& files) {
    Painter shadow(46, 24);
    for (int i = 0; i < 8; ++i) {
        const auto inwards = static_cast<float>(i);
        shadow.Fill(Ellipse(23, 12, 22 - 1.6f * inwards, 11 - 0.8f * inwards), 0x14101828);
    }
    PictureSprite ground;
    ground.BeginAction(4);
    ground.AddFrame(shadow, {23, 12});
    ground.AddTo(files, "shadow");

    Painter place(64, 64);  // white, as the figures are: the game colours them
    place.Fill(Box(2, 2, 60, 60, 6), 0x30ffffff);
    place.Fill(Ring(Box(2, 2, 60, 60, 6), 4), 0xd0ffffff);
    files.Add("texture\\grid.tga", WriteTga(place.Pixels()));

    PictureSprite figures;
    figures.BeginAction(4);
    for (char digit = '0'; digit <= '9'; ++digit) {
        Painter painter(12, 14);
        for (const Spot offset : {Spot{-1, 0}, Spot{1, 0}, Spot{0, -1}, Spot{0, 1}})
            painter.Text(6 + offset.x, 2.5f + offset.y, {&digit, 1}, 12, 0xff202030, Align::Center, true);
        painter.Text(6, 2.5f, {&digit, 1}, 12, 0xffffffff, Align::Center, true);
        figures.AddFrame(painter, {6, 7});
    }
    figures.AddTo(files, "이팩트\\숫자");
}
