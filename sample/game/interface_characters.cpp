// The windows in which players select and create their characters.
#include <cmath>

#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// Passed to style::DrawWindow for the three kinds of windows here, so that they match.
constexpr int kBar = 28;
// Both the selection and the creation window list the stats in this order. It is an initializer
// list because style::DrawCaptions is also given lists in braces.
constexpr std::initializer_list<const char*> kStats = {"STR", "AGI", "VIT", "INT", "DEX", "LUK"};

// Draws the background of a character: sky and a patch of grass. `feet` is where the character stands.
void DrawStage(Painter& painter, float x, float y, float width, float height, Vec2 feet) {
    const Shape frame = Box(x, y, width, height, 6);
    // The edge lies one unit outside the given rectangle, so callers must leave room for it.
    painter.Fill(Grow(frame, 1), style::kLine);
    painter.Fill(frame, VerticalGradient(y, 0xffe3eefc, feet.y - 10, 0xfffdfbf2));
    // The grass starts about 12 units above the feet, so the character stands on it and not at its
    // edge.
    const float horizon = feet.y - 12;
    // The wavy border between sky and grass depends on the position in the whole image, so stages
    // side by side show different parts of the wave.
    painter.Fill(frame, [&](Vec2 p) {
        const float edge = horizon + 2 * std::sin(p.x / 17) - p.y;
        // Above the border the colour is 0, fully transparent, and the sky stays visible. Below
        // it, the share of the mix grows towards the bottom: for a stage from 40 to 182 with feet
        // at 157, the horizon is 145, and the share at 163.5 is 18.5 / 37 = 0.5.
        return edge > 0 ? 0u : Mix(0xffcfe6b4, 0xffa9d08f, (p.y - horizon) / (y + height - horizon));
    });
    // A translucent shadow under the feet. It has to be drawn after the grass.
    painter.Fill(Ellipse(feet.x, feet.y, 24, 7), 0x305a7a4c);
}

void AddCharacterSelection(GameFiles& files) {
    // The size of a stage, which is also that of the selection frame below. The frame's painter
    // repeats the numbers as integers, so change them together.
    constexpr float kWidth = 136, kHeight = 142, kTop = 40;
    Painter painter(576, 358);
    style::DrawWindow(painter, "Choose a character", kBar);
    for (int i = 0; i < 3; ++i) {
        // The stages start at 56, 219 and 382, which leaves 163 - 136 = 27 pixels between them.
        const float x = 56 + 163 * static_cast<float>(i);
        DrawStage(painter, x, kTop, kWidth, kHeight, {x + kWidth / 2, 157});
    }
    style::DrawCaptions(painter, 20, 206, {"Name", "Job", "Level", "EXP", "HP", "SP"}, 69, 90);
    style::DrawCaptions(painter, 172, 206, kStats, 213, 90);
    style::DrawCaptions(painter, 20, 302, {"Map"}, 69, 234);
    constexpr const char* kHints[] = {"Double-click a character to play.",
                                      "On an empty place, make a new one."};
    for (int i = 0; i < 2; ++i) painter.DrawWindowText(340, 254 + 17 * i, kHints[i], 0xff8a9ac0);
    AddInterfacePicture(files, "login_interface\\win_select2", painter);

    Painter frame(136, 142);
    frame.Fill(Ring(Box(0, 0, kWidth, kHeight, 6), 4), 0xff8a6312);
    // Lies over the dark ring, one unit further in and half as wide, so it has to be drawn second.
    frame.Fill(Ring(Box(1, 1, kWidth - 2, kHeight - 2, 5), 2),
               VerticalGradient(0, 0xffffe9a6, kHeight, style::kGold));
    AddInterfacePicture(files, "login_interface\\box_select", frame);
}

// --- Creating a character

struct StatArrow {
    const char* name;
    const char* label;
    int width, height;
    // A vector of length 1 from the middle of the image, with y growing downwards: {0, -1} points
    // up.
    Vec2 direction;
};
// The square root of one half, which gives diagonal directions a length of 1 too. Otherwise their
// tips would be further from the middle.
constexpr float kDiagonal = 0.7071f;
// Stats that are traded against each other point in opposite directions: STR and INT, AGI and LUK,
// VIT and DEX.
constexpr StatArrow kStatArrows[] = {
    {"str", "STR", 36, 34, {0, -1}},
    {"agi", "AGI", 34, 34, {-kDiagonal, -kDiagonal}},
    {"vit", "VIT", 34, 34, {kDiagonal, -kDiagonal}},
    {"int", "INT", 36, 34, {0, 1}},
    {"dex", "DEX", 34, 34, {-kDiagonal, kDiagonal}},
    {"luk", "LUK", 34, 34, {kDiagonal, kDiagonal}},
};

void AddStatArrows(GameFiles& files) {
    for (const StatArrow& arrow : kStatArrows) {
        for (const bool isLit : {false, true}) {
            Painter painter(arrow.width, arrow.height);
            const Vec2 middle{static_cast<float>(arrow.width) / 2, static_cast<float>(arrow.height) / 2};
            // `across` is `along` after a quarter turn, so one set of measures serves for six
            // directions.
            const Vec2 along = arrow.direction, across{-along.y, along.x};
            // Converts a distance along the arrow and one to its side into a position. For "str",
            // with its middle at (18, 17), at(16, 0) is (18, 1) and at(8, 9) is (27, 9).
            const auto at = [&](float forward, float aside) {
                return Vec2{middle.x + along.x * forward + across.x * aside,
                            middle.y + along.y * forward + across.y * aside};
            };
            // The two rear corners are about 12.04 units from the middle, practically on the edge
            // of the disc of radius 12, so the tip grows out of the disc without a step.
            const Shape tip = Polygon({at(16, 0), at(8, 9), at(8, -9)});
            const Shape disc = Ellipse(middle.x, middle.y, 12, 12);
            // Both outlines are drawn before both faces. Finishing one part at a time would leave
            // an outline across the place where tip and disc meet.
            for (const Shape& part : {tip, disc})
                painter.Fill(Grow(part, 0.5f), isLit ? 0xff46619e : style::kEdge);
            const Paint paint = isLit ? VerticalGradient(0, 0xffa9c3f4, 34, 0xff6a8ede)
                                      : VerticalGradient(0, kWhite, 34, 0xffcbd9f4);
            for (const Shape& part : {tip, disc}) painter.Fill(Grow(part, -0.7f), paint);
            painter.DrawText(middle.x, middle.y - 3.3f, arrow.label, 9, isLit ? kWhite : style::kInk,
                             Align::Center, true);
            AddInterfacePicture(
                files, std::string("login_interface\\arw-") + arrow.name + (isLit ? '1' : '0'), painter);
        }
    }
}

// Draws the hexagon of the six stats. The game fills it as far as each stat reaches.
void DrawStatHexagon(Painter& painter) {
    constexpr Vec2 kMiddle{288, 166};
    // Offsets from the middle, clockwise from the top. The gradient below spans the same height:
    // 166 - 80 = 86 to 166 + 78 = 244.
    constexpr Vec2 kCorners[] = {{0, -80}, {68, -40}, {68, 40}, {0, 78}, {-68, 40}, {-68, -40}};
    // Returns the hexagon scaled about its middle. With a share of 0.5, the top corner is at 166 -
    // 40 = 126.
    const auto ring = [&](float share) {
        std::vector<Vec2> corners;
        for (const Vec2& corner : kCorners)
            corners.push_back({kMiddle.x + corner.x * share, kMiddle.y + corner.y * share});
        return Polygon(std::move(corners));
    };
    painter.Fill(ring(1), VerticalGradient(86, kWhite, 244, 0xffeaf0fc));
    // The outermost line gets the darker edge colour; the inner ones mark quarters of the way to
    // the corners.
    for (const float share : {1.0f, 0.75f, 0.5f, 0.25f})
        painter.Fill(Ring(Grow(ring(share), 0.5f), 1), share == 1 ? style::kEdge : 0xffd3ddf1);
    for (const Vec2& corner : kCorners)
        painter.Fill(Line(kMiddle, {kMiddle.x + corner.x, kMiddle.y + corner.y}, 0.9f), 0xffd3ddf1);
}

void AddCharacterCreation(GameFiles& files) {
    Painter painter(576, 342);
    style::DrawWindow(painter, "A new character", kBar);
    // The feet are centred: 27 + 136 / 2 = 95.
    DrawStage(painter, 27, 32, 136, 198, {95, 213});
    painter.DrawText(54, 249, "Name", 11, style::kCaption, Align::Right);
    DrawStatHexagon(painter);
    style::DrawCaptions(painter, 440, 42, kStats, 436, 112);
    constexpr const char* kHints[] = {"Each stat grows", "at the cost of the", "one across from it."};
    for (int i = 0; i < 3; ++i) painter.DrawWindowText(434, 158 + 15 * i, kHints[i], 0xff8a9ac0);
    AddInterfacePicture(files, "login_interface\\win_make", painter);
}

// Adds the window in which players choose which characters to keep after servers were merged. It has a grid
// of slots, with space for a check box above each one.
void AddMergedCharacterSelection(GameFiles& files, const char* name, int width, int columns) {
    // The width has to fit the columns: 81 pixels for each, plus 27 on both sides. Six columns
    // need 540 and nine need 783.
    Painter painter(width, 400);
    style::DrawWindow(painter, "Whom do you keep?", kBar);
    painter.DrawWindowText(27, 28, "Choose up to nine characters. The others will be deleted.", style::kInk);
    for (int i = 0; i < 2 * columns; ++i) {
        // Slots fill two rows from left to right. The division must stay one of integers to give
        // the row: with six columns, slot 7 is in column 1 of row 1, at x = 108 and y = 149.
        const auto x = 27 + 81 * static_cast<float>(i % columns), y = 149 * static_cast<float>(i / columns);
        DrawStage(painter, x + 2, y + 92, 77, 116, {x + 41, y + 191});
    }
    AddInterfacePicture(files, name, painter);
}

}  // namespace

void AddCharacterWindows(GameFiles& files) {
    AddCharacterSelection(files);
    AddStatArrows(files);
    AddCharacterCreation(files);
    AddMergedCharacterSelection(files, "login_interface\\selCharForIntergration", 540, 6);
    AddMergedCharacterSelection(files, "login_interface\\selCharForIntergration2", 783, 9);
}
