// Images for quests and books, the portrait of the innkeeper, and the slot machines with which players catch
// monsters.
#include <cmath>
#include <numbers>

#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

// Paints the pictures for quests and books, a portrait, and two slot machines. Most are a single
// canvas that is filled from back to front and added as an interface picture. The book buttons and
// the machines go through PictureSprite instead, which collects frames under an action before it
// is added to the files. DrawScroll is shared by the quest notice and the small quest picture, and
// AddBookButton wraps each drawing function in a sprite of one frame.
constexpr Color kPaper = 0xfffffaf0, kLeather = 0xff8a5a36, kLeatherShade = 0xff5f3c22;

// ---- Quests

void DrawScroll(Painter& painter, Vec2 corner, float size) {
    // The scroll is designed on a grid of 24 units, and each position, size and radius is
    // multiplied by this. A size of 30 gives 1.25 pixels for one unit.
    const float unit = size / 24;
    const auto box = [&](float x, float y, float width, float height, float radius) {
        return Box(corner.x + x * unit, corner.y + y * unit, width * unit, height * unit, radius * unit);
    };
    painter.Fill(box(5, 3, 14, 18, 1.5f), kLeather);
    painter.Fill(box(6, 4, 12, 16, 1), kPaper);
    for (const float y : {7.0f, 10.0f, 13.0f, 16.0f}) painter.Fill(box(8, y, 8, 1, 0), style::kLine);
    // The two rolls are painted last, to cover the ends of the sheet. They stick out by 1.5 units
    // on each side.
    painter.Fill(box(3.5f, 1.5f, 17, 3.4f, 1.7f), Mix(kLeather, kWhite, 0.25f));
    painter.Fill(box(3.5f, 19, 17, 3.4f, 1.7f), Mix(kLeather, kWhite, 0.25f));
}

void AddQuestWindow(GameFiles& files) {
    Painter painter(350, 375);
    style::DrawWindow(painter, "A quest", 0);
    painter.Fill(Box(19, 19, 94, 94, 5), style::kLine);
    painter.Fill(Box(20, 20, 92, 92, 4), kWhite);
    painter.Fill(Box(118, 80, 212, 1), style::kLine);
    // Paints a field with its caption 16 pixels above it, so that much room must be free. The
    // first field ends at 254, and the caption of the second starts at 264.
    const auto field = [&](int y, int height, const char* caption) {
        painter.DrawWindowText(21, y - 16, caption, style::kCaption);
        style::DrawField(painter, 20, y, 309, height, 0xfffafafa);
    };
    field(130, 124, "What it is about");
    field(280, 44, "In short");
    style::DrawField(painter, 20, 341, 140, 18);
    painter.DrawWindowText(188, 344, "Hunted", style::kCaption);
    AddInterfacePicture(files, BasicInterfacePath("quest_window"), painter);
}

void AddQuestButtons(GameFiles& files) {
    for (const bool isLit : {false, true}) {
        Painter close(12, 12), notice(43, 43);
        close.Fill(Box(0, 0, 12, 12, 3), isLit ? style::kAccent : style::kLine);
        // Each pass paints one diagonal, since 12 - x swaps 3.5 and 8.5. The first goes down to
        // the right, the second down to the left.
        for (const float x : {3.5f, 8.5f}) close.Fill(Line({x, 3.5f}, {12 - x, 8.5f}, 1.6f), kWhite);
        AddInterfacePicture(files, BasicInterfacePath(isLit ? "que_closeon" : "que_closeoff"), close);
        notice.Fill(Box(1, 1, 41, 41, 9), style::kEdge);
        notice.Fill(Box(2, 2, 39, 39, 8), isLit ? style::kChosen : style::kPanel);
        DrawScroll(notice, {4, 6}, 30);
        // The red badge comes after the scroll, because it covers the scroll's upper right corner.
        notice.Fill(Ellipse(33, 11, 8, 8), 0xffd0443c);
        notice.DrawText(33, 7, "!", 12, kWhite, Align::Center, true);
        AddInterfacePicture(files, BasicInterfacePath(isLit ? "quest_on" : "quest_off"), notice);
    }
    constexpr const char* kNames[] = {"que_btn_a", "que_btn_b", "que_btn_c"};
    // The state picks both the look of the button and its name, so kNames must follow the order of
    // ButtonState.
    for (int state = 0; state < 3; ++state) {
        Painter arrow(18, 18);
        const float moved = style::DrawButtonFace(arrow, static_cast<style::ButtonState>(state));
        arrow.Fill(Polygon({{5 + moved, 7 + moved}, {13 + moved, 7 + moved}, {9 + moved, 12 + moved}}),
                   style::kInk);
        AddInterfacePicture(files, BasicInterfacePath(kNames[state]), arrow);
    }
}

// Adds the image of a quest: small for the list, and large for the window of the quest.
void AddQuestPictures(GameFiles& files) {
    Painter small(36, 36), large(90, 90);
    DrawScroll(small, {2, 2}, 32);
    AddInterfacePicture(files, "item\\hare_hunt", small);
    large.Fill(Box(0, 0, 90, 90, 3), VerticalGradient(0, 0xffd7e8fc, 60, 0xfffdfbf2));
    // The meadow starts at 56, above the end of the sky's gradient at 60, so no gap can show
    // between them.
    large.Fill(Box(0, 56, 90, 34, 3), VerticalGradient(56, 0xffb7dc96, 90, 0xff6fae62));
    constexpr Color kFur = 0xffc9a27a, kFurShade = 0xff9a7450;
    // The ears come first, so that the head covers their lower ends.
    for (const float x : {50.0f, 58.0f}) large.Fill(Line({x, 34}, {x - 4, 12}, 6), kFurShade);
    // The darker ellipse is one pixel larger and lies 2 pixels lower than the fur. It shows as a
    // shaded rim, 3 pixels thick at the bottom.
    large.Fill(Ellipse(40, 60, 22, 16), kFurShade);
    large.Fill(Ellipse(40, 58, 21, 15), kFur);
    large.Fill(Ellipse(56, 42, 13, 12), kFur);
    large.Fill(Ellipse(20, 56, 6, 6), kWhite);
    large.Fill(Ellipse(61, 40, 2, 2.6f), style::kInk);
    large.Fill(Ellipse(68, 44, 1.8f, 1.4f), 0xffd07a7a);
    AddInterfacePicture(files, "item\\hare_hunt_large", large);
}

// ---- Books

void AddBookButton(GameFiles& files, const char* name, int width, int height,
                   const std::function<void(Painter&)>& draw) {
    Painter painter(width, height);
    // The drawing function runs at once and is not kept, so it may refer to variables of the
    // caller.
    draw(painter);
    PictureSprite sprite;
    sprite.BeginAction(4);
    // The second argument is the middle of the picture, so a new size needs no other change here.
    sprite.AddFrame(painter, {static_cast<float>(width) / 2, static_cast<float>(height) / 2});
    sprite.AddButtonTo(files, std::string("book\\") + name);
}

void AddBookButtons(GameFiles& files) {
    AddBookButton(files, "책갈피", 14, 18, [](Painter& painter) {
        painter.Fill(Polygon({{2, 1}, {12, 1}, {12, 17}, {7, 12}, {2, 17}}), 0xffc9363a);
    });
    for (const bool isNext : {false, true}) {
        AddBookButton(files, isNext ? "책오른쪽" : "책왼쪽", 18, 16, [isNext](Painter& painter) {
            // The two arrows mirror each other at x = 9, the middle of the 18 pixels: 16 becomes
            // 2, and 5 becomes 13.
            const float tip = isNext ? 16 : 2, end = isNext ? 5 : 13;
            painter.Fill(Polygon({{tip, 8}, {end, 2}, {end, 14}}), kLeather);
        });
    }
    AddBookButton(files, "책닫기", 16, 16, [](Painter& painter) {
        painter.Fill(Ellipse(8, 8, 7.5f, 7.5f), kLeather);
        painter.Fill(Line({5, 5}, {11, 11}, 2), kPaper);
        painter.Fill(Line({11, 5}, {5, 11}, 2), kPaper);
    });
}

// ---- The innkeeper

void AddPortrait(GameFiles& files) {
    Painter painter(200, 260);
    constexpr Color kSkin = 0xfff3cfae, kSkinShade = 0xffdba57e, kHair = 0xff4a4458, kDress = 0xff4f7a94;
    // The gradient runs from 16 to 224, exactly the top and bottom of the ellipse: 120 - 104 and
    // 120 + 104.
    painter.Fill(Ellipse(100, 120, 92, 104), VerticalGradient(16, 0xfff7d9a0, 224, 0xffb56a3a));
    painter.Fill(Ellipse(100, 84, 47, 52), kHair);
    painter.Fill(Box(88, 118, 24, 34, 8), kSkinShade);
    painter.Fill(Polygon({{100, 138}, {150, 156}, {168, 260}, {32, 260}, {50, 156}}), kDress);
    painter.Fill(Polygon({{74, 150}, {126, 150}, {138, 260}, {62, 260}}), 0xfff4f1ea);
    painter.Fill(Ellipse(100, 92, 35, 42), kSkin);
    // The fringe is what remains of the hair after a lower ellipse is cut away. It must follow the
    // face, which would otherwise cover it. The cut lies 4 pixels further right, so the hair is
    // uneven at the sides.
    painter.Fill(Without(Ellipse(100, 78, 42, 40), Ellipse(104, 106, 44, 44)), kHair);
    for (const float x : {86.0f, 114.0f}) {
        painter.Fill(Ellipse(x, 94, 4, 5.4f), 0xff3a2a22);
        // The highlight is shifted to the right in both eyes, not mirrored, so that the light
        // seems to come from one side.
        painter.Fill(Ellipse(x + 1.3f, 92, 1.4f, 1.6f), kWhite);
        painter.Fill(Line({x - 6, 83}, {x + 6, 82}, 1.8f), kHair);
    }
    for (const float x : {76.0f, 124.0f}) painter.Fill(Ellipse(x, 107, 7, 4.5f), 0x60e08070);
    painter.Fill(Line({100, 98}, {98, 106}, 1.6f), kSkinShade);
    // The box removes the upper half of the ellipse, from 107 to 114. The lower half remains as a
    // smile.
    painter.Fill(Without(Ellipse(100, 114, 10, 7), Box(86, 104, 28, 10)), 0xffb4504a);
    painter.Fill(Box(142, 188, 34, 38, 5), kLeather);
    painter.Fill(Ellipse(159, 188, 18, 7), kPaper);
    painter.Fill(Ring(Box(170, 196, 18, 22, 8), 4), kLeatherShade);
    AddInterfacePicture(files, "Illust\\innkeeper", painter);
}

// ---- Slot machines

// Adds a machine with a wheel of eight signs, which turns by one sign in each frame. The game shows the first
// animation until the player clicks the machine, and then the second. The wheel stops at frame 7 if the
// monster is caught, and at frame 3 if it has escaped. So the sign that is on top in frame 7 is a clover, and
// all others are dashes.
void AddMachine(GameFiles& files, const char* name, Color color) {
    constexpr int kSigns = 8, kWidth = 190, kHeight = 240;
    PictureSprite sprite;
    // Both animations contain the same eight frames and differ only in the text below the wheel.
    for (int action = 0; action < 2; ++action) {
        sprite.BeginAction(1);
        for (int frame = 0; frame < kSigns; ++frame) {
            Painter painter(kWidth, kHeight);
            painter.Fill(Box(4, 4, 182, 232, 26), Mix(color, 0xff000000, 0.4f));
            painter.Fill(Box(7, 7, 176, 226, 23), VerticalGradient(7, Mix(color, kWhite, 0.5f), 233, color));
            painter.Fill(Ellipse(95, 112, 82, 82), style::kInk);
            painter.Fill(Ellipse(95, 112, 78, 78), kPaper);
            for (int sign = 0; sign < kSigns; ++sign) {
                // An angle of 0 is the top, and positive angles go clockwise. A sign is on top
                // when its number equals the frame, and each new frame turns the wheel
                // anticlockwise by an eighth. The divisor 4 belongs to eight signs, because 8 * pi
                // / 4 is a full circle.
                const float turn = static_cast<float>(sign - frame) * std::numbers::pi_v<float> / 4;
                // In frame 7, sign 7 is at (95, 58), below the pointer. In frame 3 its angle is
                // pi, which puts it at the bottom, (95, 166).
                const Vec2 at{95 + 54 * std::sin(turn), 112 - 54 * std::cos(turn)};
                const bool isCaught = sign == 7;
                painter.Fill(Ellipse(at.x, at.y, 17, 17), isCaught ? 0xfffff3c0 : style::kChosen);
                if (isCaught)
                    Icon(painter, {at.x - 13, at.y - 13}, 26).DrawClover();
                else
                    painter.Fill(Line({at.x - 6, at.y}, {at.x + 6, at.y}, 3), style::kCaption);
            }
            // The pointer's tip reaches 3 pixels into the top sign, which starts at 58 - 17 = 41.
            // So it has to be painted after the signs.
            painter.Fill(Polygon({{95, 44}, {84, 22}, {106, 22}}), style::kGold);
            painter.DrawText(95, 208, action == 0 ? "Press to stop" : "...", 13, kWhite, Align::Center, true);
            sprite.AddFrame(painter, {kWidth / 2.0f, kHeight / 2.0f});
        }
    }
    sprite.AddTo(files, name);
}

}  // namespace

void AddQuestAndBookWindows(GameFiles& files) {
    AddQuestWindow(files);
    AddQuestButtons(files);
    AddQuestPictures(files);
    AddBookButtons(files);
    AddPortrait(files);
    AddMachine(files, "SlotMachine", 0xff5c9a5a);
    AddMachine(files, "collection_slotmachine", 0xff7a6ab8);
}
