// The pieces of which the game builds the frames of its windows, and the image from which it reads their
// colours.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

Painter CopyPart(const Painter& from, int x, int y, int width, int height) {
    Painter part(width, height);
    for (int row = 0; row < height; ++row) {
        for (int column = 0; column < width; ++column) {
            part.Blend(
                column, row,
                from.GetPicture().pixels[static_cast<std::size_t>(y + row) * from.Width() + x + column]);
        }
    }
    return part;
}

// Adds the image from which the game reads the colours of windows. Each colour fills a cell of 4 x 4 pixels,
// and the game reads the pixel in its middle.
void AddColors(GameFiles& files) {
    constexpr int kCell = 4, kColumns = 6;
    constexpr Color kCells[2][kColumns] = {
        // window, selected row, selected row that can't be used, selected passive skill, unused, progress bar
        {style::kPanel, style::kChosen, 0xffe2e4ea, 0xffe0efdc, style::kPanelShade, style::kAccent},
        // unused, edge of menus, locked side of a trade, edges and thin lines, unused, line between columns
        {style::kPanelShade, style::kEdge, 0xffd8dce6, style::kLine, style::kCaption, style::kLine},
    };
    Painter painter(kColumns * kCell, 2 * kCell);
    for (int row = 0; row < 2; ++row) {
        for (int column = 0; column < kColumns; ++column) {
            painter.Fill(
                Box(static_cast<float>(column * kCell), static_cast<float>(row * kCell), kCell, kCell),
                kCells[row][column]);
        }
    }
    AddInterfacePicture(files, "colorchip", painter);
}

void AddBars(GameFiles& files) {
    constexpr int kPiece = 12;
    const auto add = [&files](const Painter& whole, const std::string& name, const std::string& ending) {
        constexpr const char* kPlaces[] = {"_left", "_mid", "_right"};
        for (int i = 0; i < 3; ++i) {
            AddInterfacePicture(files, BasicInterfacePath(name) + kPlaces[i] + ending,
                                CopyPart(whole, i * kPiece, 0, kPiece, whole.Height()));
        }
    };
    Painter title(3 * kPiece, style::kTitleHeight);
    style::DrawTitleBar(title, {});
    add(title, "titlebar", "");
    Painter lit(3 * kPiece, style::kTitleHeight);
    style::DrawTitleBar(lit, {});
    lit.Fill(Box(1, 1, 3 * kPiece - 2, style::kTitleHeight - 2, 4), 0x80ffe27a);
    add(lit, "titlebar", "2");
    Painter bar(3 * kPiece, style::kBarHeight);
    style::DrawButtonBar(bar, bar.Height());
    for (const char* style : {"", "2", "3"}) add(bar, "btnbar", style);
}

// Adds the buttons of the title bar. The game shows the images that end in "on" while the mouse is over a
// button.
void AddTitleButtons(GameFiles& files) {
    for (const bool isOn : {false, true}) {
        const char* ending = isOn ? "on" : "off";
        const Color ink = isOn ? kWhite : style::kCaption;
        const auto face = [isOn](Color color) {
            Painter painter(11, 11);
            painter.Fill(Box(0, 0, 11, 11, 3), isOn ? Mix(color, 0xff000000, 0.25f) : style::kEdge);
            painter.Fill(Box(1, 1, 9, 9, 2), isOn ? color : 0xfff7faff);
            return painter;
        };
        Painter close = face(0xffe0705f);
        close.Fill(Line({3.5f, 3.5f}, {7.5f, 7.5f}, 1.6f), ink);
        close.Fill(Line({7.5f, 3.5f}, {3.5f, 7.5f}, 1.6f), ink);
        AddInterfacePicture(files, BasicInterfacePath("sys_close_") + ending, close);
        Painter mini = face(style::kAccent);
        mini.Fill(Line({3.5f, 7.5f}, {7.5f, 7.5f}, 1.6f), ink);
        AddInterfacePicture(files, BasicInterfacePath("sys_mini_") + ending, mini);
        // The symbol in every title bar: a small sun.
        Painter base(11, 11);
        base.Fill(Ellipse(5.5f, 5.5f, 5.5f, 5.5f), isOn ? 0xffc98e1e : 0xffd09c35);
        base.Fill(Ellipse(5.5f, 5.5f, 4.4f, 4.4f),
                  VerticalGradient(1, isOn ? 0xfffff3b8 : 0xffffe9a0, 10, style::kGold));
        AddInterfacePicture(files, BasicInterfacePath("sys_base_") + ending, base);
    }
}

// Adds the frame of small boxes, in eight pieces, and the corners of menus.
void AddBoxes(GameFiles& files) {
    constexpr int kTile = 14, kCorner = 3;
    Painter box(3 * kTile, 3 * kTile);
    constexpr float kSide = 3 * kTile;
    box.Fill(Box(0, 0, kSide, kSide, 6), style::kEdge);
    box.Fill(Box(1, 1, kSide - 2, kSide - 2, 5), 0xffdbe6fb);
    box.Fill(Box(3, 3, kSide - 6, kSide - 6, 3), kWhite);
    constexpr const char* kPlaces[3][3] = {{"lu", "mu", "ru"}, {"lm", nullptr, "rm"}, {"ld", "md", "rd"}};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            if (kPlaces[row][column] == nullptr) continue;
            AddInterfacePicture(files, std::string("sysbox_") + kPlaces[row][column],
                                CopyPart(box, column * kTile, row * kTile, kTile, kTile));
        }
    }
    Painter menu(2 * kCorner, 2 * kCorner);
    menu.Fill(Box(0, 0, 2 * kCorner, 2 * kCorner, 2), style::kEdge);
    menu.Fill(Box(1, 1, 2 * kCorner - 2, 2 * kCorner - 2, 1), style::kPanel);
    for (const int row : {0, 2}) {
        for (const int column : {0, 2}) {
            const Painter corner = CopyPart(menu, column / 2 * kCorner, row / 2 * kCorner, kCorner, kCorner);
            const std::string name = std::string("sysboxs_") + kPlaces[row][column];
            AddInterfacePicture(files, BasicInterfacePath(name), corner);
            // Some windows draw only the two lower corners. The game reads those from the folder above, so
            // they are added there as well.
            if (row == 2) AddInterfacePicture(files, name, corner);
        }
    }
}

void AddListSides(GameFiles& files) {
    Painter left(20, 8);
    left.Fill(Box(0, 0, 20, 8), style::kPanel);
    left.Fill(Box(0, 0, 1, 8), style::kEdge);
    AddInterfacePicture(files, BasicInterfacePath("itemwin_left"), left);
    Painter right(20, 8);
    right.Fill(Box(0, 0, 20, 8), style::kPanel);
    right.Fill(Box(19, 0, 1, 8), style::kEdge);
    AddInterfacePicture(files, BasicInterfacePath("itemwin_right"), right);
    Painter slot(32, 32);
    slot.Fill(Box(0, 0, 32, 32), style::kPanel);
    slot.Fill(Box(2, 2, 28, 28, 4), style::kLine);
    slot.Fill(Box(3, 3, 26, 26, 3), kWhite);
    AddInterfacePicture(files, BasicInterfacePath("itemwin_mid"), slot);
}

void AddResizeCorner(GameFiles& files) {
    Painter painter(14, 14);
    for (int row = 0; row < 3; ++row) {
        for (int column = 2 - row; column < 3; ++column) {
            painter.Fill(Box(2 + 4 * static_cast<float>(column), 2 + 4 * static_cast<float>(row), 2, 2),
                         style::kEdge);
        }
    }
    AddInterfacePicture(files, "btn_resize", painter);
}

}  // namespace

void AddFrames(GameFiles& files) {
    AddColors(files);
    AddBars(files);
    AddTitleButtons(files);
    AddBoxes(files);
    AddListSides(files);
    AddResizeCorner(files);
}
