// The windows of the character sheet: health and level, stats, shortcuts and skills.
#include <array>

#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// (x, y) is the corner of the white inside. The frame lies one pixel further out on each side, so
// a slot takes 26 by 26 pixels from (x - 1, y - 1), and callers have to leave room for it.
void DrawSlot(Painter& painter, float x, float y) {
    painter.Fill(Box(x - 1, y - 1, 26, 26, 4), style::kLine);
    painter.Fill(Box(x, y, 24, 24, 3), kWhite);
}

// ---- Health, level and money

void AddBasicInfo(GameFiles& files) {
    constexpr int kWidth = 220, kHeight = 134, kFoot = 20;
    Painter painter(kWidth, kHeight);
    style::DrawWindow(painter, {}, kFoot);
    painter.Fill(Box(8, 82, kWidth - 16, 1), style::kLine);
    AddInterfacePicture(files, BasicInterfacePath("basewin_bg2"), painter);
}

// Adds the button that appears in a corner of the screen when the character has reached a new level.
void AddLevelNotice(GameFiles& files) {
    // Both images share their shapes and differ only in the gradient: pale to gold at rest, gold
    // to a darker tone when pressed. The inner ellipse has a radius 1.5 pixels smaller, which
    // leaves the brown rim.
    for (const bool isPressed : {false, true}) {
        constexpr int kSize = 43;
        Painter painter(kSize, kSize);
        painter.Fill(Ellipse(21.5f, 21.5f, 21, 21), 0xffb5812a);
        painter.Fill(Ellipse(21.5f, 21.5f, 19.5f, 19.5f),
                     isPressed ? VerticalGradient(2, style::kGold, kSize, 0xffd39a30)
                               : VerticalGradient(2, 0xfffff2c4, kSize, style::kGold));
        painter.Fill(Polygon({{21.5f, 6}, {30, 17}, {13, 17}}), kWhite);
        painter.DrawText(21.5f, 21, "LEVEL", 8.5f, style::kInk, Align::Center, true);
        painter.DrawText(21.5f, 30, "UP", 8.5f, style::kInk, Align::Center, true);
        AddInterfacePicture(files, BasicInterfacePath(isPressed ? "lv_up_on" : "lv_up_off"), painter);
    }
}

// ---- Stats

void AddStatsWindow(GameFiles& files) {
    constexpr int kWidth = 280, kHeight = 103, kRow = 16;
    constexpr std::array kStats = {"Str", "Agi", "Vit", "Int", "Dex", "Luk"};
    constexpr std::array kValues = {"Atk", "Matk", "Hit", "Crit", "Points", "Guild"};
    constexpr std::array kDefences = {"Def", "Mdef", "Flee", "Speed"};
    Painter painter(kWidth, kHeight);
    painter.Fill(Box(0, 0, kWidth, kHeight), style::kEdge);
    // The panel starts in row 0, so the edge shows at the left, right and bottom but not at the
    // top.
    painter.Fill(Box(1, 0, kWidth - 2, kHeight - 1), style::kPanel);
    // The arrays differ in length and thus in type, hence the auto parameter. The start at 4 and
    // the step kRow match the loop below, which keeps captions level with their boxes.
    const auto write = [&painter](const auto& words, int x) {
        int y = 4;
        for (const char* word : words) {
            painter.DrawWindowText(x, y, word, style::kCaption);
            y += kRow;
        }
    };
    for (int row = 0; row < 6; ++row) {
        const auto y = static_cast<float>(4 + row * kRow);
        painter.Fill(Box(35, y, 42, 14, 3), kWhite);
        painter.Fill(Box(88, y, 17, 14, 3), style::kPanelShade);
    }
    painter.Fill(Box(108, 4, 1, 94), style::kLine);
    write(kStats, 9);
    write(kValues, 112);
    write(kDefences, 196);
    AddInterfacePicture(files, BasicInterfacePath("statwin_bg"), painter);
}

// Adds the window for homunculi and mercenaries. Their stats are on the left, HP and SP on the right.
void AddCompanion(GameFiles& files) {
    constexpr int kWidth = 280, kHeight = 180, kRow = 18;
    constexpr std::array kStats = {"Atk", "Matk", "Hit", "Crit", "Def", "Mdef", "Flee", "Speed"};
    Painter painter(kWidth, kHeight);
    style::DrawWindow(painter, {}, 0);
    // The first row has to lie below the title bar, which is 17 pixels high. The eighth starts at
    // 24 + 7 * 18 = 150, and its box ends at 165.
    int y = 24;
    for (const char* stat : kStats) {
        painter.Fill(Box(46, static_cast<float>(y), 36, 15, 3), kWhite);
        painter.DrawWindowText(9, y + 1, stat, style::kCaption);
        y += kRow;
    }
    painter.Fill(Box(91, 22, 1, 148), style::kLine);
    painter.DrawWindowText(100, 71, "HP", style::kCaption);
    painter.DrawWindowText(100, 86, "SP", style::kCaption);
    AddInterfacePicture(files, BasicInterfacePath("homuninfo_bg"), painter);
}

void AddArrows(GameFiles& files) {
    for (const bool isRight : {false, true}) {
        Painter arrow(10, 11);
        // The two arrows mirror each other about x = 5, the middle of the image: tips at 1.5 and
        // 8.5, ends at 8 and 2. A change to one needs the same change to the other.
        const float tip = isRight ? 8.5f : 1.5f, end = isRight ? 2 : 8;
        arrow.Fill(Polygon({{tip, 5.5f}, {end, 0.5f}, {end, 10.5f}}), 0xffb5812a);
        arrow.Fill(Polygon({{isRight ? 7.0f : 3.0f, 5.5f}, {end, 2.2f}, {end, 8.8f}}), style::kGold);
        AddInterfacePicture(files, BasicInterfacePath(isRight ? "arw_right" : "arw_left"), arrow);
    }
}

// ---- Shortcuts

void AddShortcuts(GameFiles& files) {
    constexpr int kWidth = 280, kHeight = 33, kSlots = 9, kStep = 29;
    Painter bar(kWidth, kHeight);
    bar.Fill(Box(0, 0, kWidth, kHeight), style::kEdge);
    bar.Fill(Box(1, 1, kWidth - 2, kHeight - 2),
             VerticalGradient(1, style::kPanel, kHeight, style::kPanelShade));
    // A slot with its frame is 26 wide, so a step of 29 leaves gaps of 3. The ninth slot starts at
    // 5 + 8 * 29 = 237, and its frame ends at 262 of the 280 pixels.
    for (int slot = 0; slot < kSlots; ++slot) DrawSlot(bar, static_cast<float>(5 + slot * kStep), 4);
    AddInterfacePicture(files, BasicInterfacePath("shortitem_bg"), bar);

    Painter quick(77, 34);
    quick.Fill(Box(0, 0, 77, 34, 5), style::kEdge);
    quick.Fill(Box(1, 1, 75, 32, 4), VerticalGradient(1, style::kPanel, 33, style::kPanelShade));
    for (const float x : {5.0f, 34.0f}) DrawSlot(quick, x, 5);
    for (const float y : {11.0f, 17.0f, 23.0f}) quick.Fill(Box(64, y, 8, 2, 1), style::kLine);
    AddInterfacePicture(files, BasicInterfacePath("quickslot"), quick);
}

// ---- Skills

// Adds the bar at the top or at the bottom of the skill window, in three pieces. The game repeats the middle
// one.
void AddSkillBar(GameFiles& files, const std::string& name, int height, bool isTop) {
    struct Piece {
        const char* ending;
        int width;
        // Where the piece begins within an imagined bar of width kWhole. Everything is drawn
        // shifted left by this amount, so the pieces show columns 0 to 11, 20 to 24 and 48 to 59.
        // The middle one is clear of the round corners and can be repeated without a seam.
        float from;
    };
    constexpr float kWhole = 60;
    for (const auto& [ending, width, from] :
         {Piece{"left", 12, 0}, Piece{"mid", 5, 20}, Piece{"right", 12, kWhole - 12}}) {
        Painter painter(width, height);
        const auto bottom = static_cast<float>(height);
        // The shape is 10 pixels taller than the image and sticks out on the side that meets the
        // window, which hides the round corners there. A top bar of height 20 is drawn from 0 to
        // 30, a bottom bar of height 32 from -10 to 32.
        const float top = isTop ? 0 : -10, shape = bottom + 10;
        painter.Fill(Box(-from, top, kWhole, shape, 5), style::kEdge);
        painter.Fill(Box(1 - from, top + 1, kWhole - 2, shape - 2, 4),
                     VerticalGradient(1, 0xffdce7fc, bottom - 1, 0xffb3c8f0));
        // Closes the side where the shape runs out of the image and so has no edge of its own.
        painter.Fill(Box(-from, isTop ? bottom - 1 : 0, kWhole, 1), style::kEdge);
        AddInterfacePicture(files, BasicInterfacePath(name) + "_" + ending, painter);
    }
}

void AddRaiseButton(GameFiles& files) {
    using enum style::ButtonState;
    for (const auto& [ending, state] : {std::pair{"a", Normal}, {"b", Hover}, {"c", Pressed}}) {
        Painter painter(26, 14);
        // The face fills the whole image, so it has to be drawn before the label. Its result
        // shifts the label with the pressed face.
        const float moved = style::DrawButtonFace(painter, state);
        painter.DrawText(13 + moved, 4 + moved, "UP", 8, style::LabelColor(state), Align::Center, true);
        AddInterfacePicture(files, BasicInterfacePath("skill_up_") + ending, painter);
    }
}

void AddSkillWindow(GameFiles& files) {
    AddSkillBar(files, "skill_upbar", 20, true);
    AddSkillBar(files, "skill_botbar", 32, false);
    AddRaiseButton(files);
    Painter cell(24, 24);
    DrawSlot(cell, 0, 0);
    // This has the place and radius of the slot's white inside and covers it, so the cell looks
    // shaded instead of white.
    cell.Fill(Box(0, 0, 24, 24, 3), style::kPanelShade);
    AddInterfacePicture(files, BasicInterfacePath("no_skill"), cell);
}

}  // namespace

void AddSheetWindows(GameFiles& files) {
    AddBasicInfo(files);
    AddLevelNotice(files);
    AddStatsWindow(files);
    AddCompanion(files);
    AddArrows(files);
    AddShortcuts(files);
    AddSkillWindow(files);
}
