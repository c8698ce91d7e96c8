// The columns of tabs at the sides of windows. Each image shows a whole column with one of its tabs open, so
// a column of three tabs has three images.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

using DrawTab = void (*)(const Icon&);

// Lambdas without captures convert to plain function pointers. This gives drawing methods with
// different arguments one type, so that a column can list them together.
constexpr DrawTab kPotion = [](const Icon& icon) { icon.DrawPotion(0xffd0443c); };
constexpr DrawTab kSword = [](const Icon& icon) { icon.DrawSword(); };
constexpr DrawTab kClover = [](const Icon& icon) { icon.DrawClover(); };
constexpr DrawTab kCoin = [](const Icon& icon) { icon.DrawCoin(); };
constexpr DrawTab kShirt = [](const Icon& icon) { icon.DrawShirt(0xff7fa0d8); };
constexpr DrawTab kArrow = [](const Icon& icon) { icon.DrawArrow(); };
constexpr DrawTab kCard = [](const Icon& icon) { icon.DrawCard(); };
constexpr DrawTab kUnderWay = [](const Icon& icon) { icon.DrawSign("!", 0xffc8842a); };
constexpr DrawTab kPutAside = [](const Icon& icon) { icon.DrawSign("?", style::kCaption); };
constexpr DrawTab kAll = [](const Icon& icon) { icon.DrawSign("=", style::kInk); };
constexpr DrawTab kSlash = [](const Icon& icon) { icon.DrawSign("/", style::kInk); };

struct Column {
    const char* name;
    int height;
    std::vector<DrawTab> tabs;
};

// `open` is the index of the open tab, counted from the top.
Painter DrawColumn(const Column& column, std::size_t open) {
    constexpr float kWidth = 20, kIcon = 16;
    Painter painter(20, column.height);
    painter.Fill(Box(0, 0, kWidth, static_cast<float>(column.height)), style::kPanel);
    // Kept as a fraction so that the tabs divide the column evenly: 82 pixels for three tabs give
    // 27.33 each. Rounding down would leave a strip at the bottom.
    const float height = static_cast<float>(column.height) / static_cast<float>(column.tabs.size());
    for (std::size_t i = 0; i < column.tabs.size(); ++i) {
        const float top = height * static_cast<float>(i);
        const bool isOpen = i == open;
        // Each box extends beyond the right edge of the image, so that the tab joins the window.
        painter.Fill(Box(isOpen ? 0 : 2, top, kWidth + 8, height - 1, 4), style::kEdge);
        painter.Fill(Box(isOpen ? 1 : 3, top + 1, kWidth + 8, height - 3, 3), isOpen ? kWhite : 0xffcfdaf0);
        // Centres the icon vertically. The half pixel is subtracted because the tab's box is one
        // pixel shorter than its share of the column.
        column.tabs[i](Icon(painter, {isOpen ? 2.0f : 3.0f, top + (height - kIcon) / 2 - 0.5f}, kIcon));
    }
    return painter;
}

}  // namespace

void AddTabs(GameFiles& files) {
    const Column columns[] = {
        {"tab_item", 82, {kPotion, kSword, kClover}},
        {"tab_quest", 94, {kUnderWay, kPutAside, kAll}},
        {"tab_cmd", 89, {kSlash, kAll}},
        {"tab_store", 209, {kPotion, kCoin, kShirt, kSword, kArrow, kCard, kClover}},
    };
    for (const Column& column : columns) {
        for (std::size_t open = 0; open < column.tabs.size(); ++open) {
            // File names count from 1, while `open` counts from 0, so the first image of tab_item
            // ends in "_01". The fixed zero gives two digits for up to nine tabs; the longest
            // column here has seven.
            AddInterfacePicture(files, BasicInterfacePath(column.name) + "_0" + std::to_string(open + 1),
                                DrawColumn(column, open));
        }
    }
}
