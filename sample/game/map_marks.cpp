// The small marks on the minimap, the arrows at its edge that point to marks beyond it, and its zoom buttons.
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

constexpr Color kDark = 0xff3a4668, kGold = 0xffffd35a, kRed = 0xffff7a62;

// Adds a square image with a side of `size` pixels. The shape gets a dark outline.
void AddMark(GameFiles& files, std::string_view name, int size, const Shape& shape, Color color) {
    Painter painter(size, size);
    painter.Fill(Grow(shape, 1), kDark);
    painter.Fill(shape, color);
    AddInterfacePicture(files, name, painter);
}

// Adds a sign such as "!" or "?" on a disc.
void AddSign(GameFiles& files, std::string_view name, std::string_view sign, Color color) {
    Painter painter(16, 16);
    painter.Fill(Ellipse(8, 8, 7.5f, 7.5f), kDark);
    painter.Fill(Ellipse(8, 8, 6.3f, 6.3f), color);
    painter.DrawText(8, 3.5f, sign, 12, kDark, Align::Center, true);
    AddInterfacePicture(files, name, painter);
}

void AddZoomButtons(GameFiles& files) {
    for (const bool isHovered : {false, true}) {
        for (const bool isPlus : {false, true}) {
            Painter painter(12, 12);
            painter.Fill(Box(0, 0, 12, 12, 3), kDark);
            painter.Fill(Box(1, 1, 10, 10, 2), isHovered ? kGold : style::kPanel);
            painter.Fill(Box(3, 5, 6, 2), kDark);
            if (isPlus) painter.Fill(Box(5, 3, 2, 6), kDark);
            AddInterfacePicture(
                files, std::string(isPlus ? "map\\map_plus" : "map\\map_minus") + (isHovered ? "1" : "0"),
                painter);
        }
    }
}

}  // namespace

void AddMapMarks(GameFiles& files) {
    AddZoomButtons(files);
    AddMark(files, "map\\map_arrow", 16, Polygon({{8, 1.5f}, {13.5f, 14}, {8, 11}, {2.5f, 14}}), kWhite);
    AddSign(files, "map\\bossmonster", "!", kRed);
    const char* const kQuestSigns[] = {"!", "?", "!", "?"};
    const Color kQuestColors[] = {kGold, kGold, 0xff9fd0ff, 0xff9fd0ff};
    for (int i = 0; i < 4; ++i) {
        AddSign(files, BasicInterfacePath("quest_") + std::to_string(i + 1), kQuestSigns[i], kQuestColors[i]);
    }
    AddSign(files, BasicInterfacePath("search_store"), "$", 0xff9be08a);
    const std::vector<Vec2> kArrows[] = {{{2, 8}, {12, 2}, {12, 14}},
                                         {{14, 8}, {4, 2}, {4, 14}},
                                         {{8, 2}, {2, 12}, {14, 12}},
                                         {{8, 14}, {2, 4}, {14, 4}}};
    for (int side = 0; side < 4; ++side) {
        AddMark(files, BasicInterfacePath("quest_arrow") + std::to_string(side + 1), 16,
                Polygon(kArrows[side]), kGold);
    }
}
