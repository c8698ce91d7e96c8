// Images for the windows that show the details of an item, and what a character wears.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

void DrawPane(Painter& painter) {
    const auto width = static_cast<float>(painter.Width()), height = static_cast<float>(painter.Height());
    painter.Fill(Box(0, 0, width, height), style::kEdge);
    painter.Fill(Box(1, 0, width - 2, height - 1), kWhite);
}

void DrawItemSlot(Painter& painter, float x, float y) {
    painter.Fill(Box(x - 1, y - 1, 26, 26, 4), style::kLine);
    painter.Fill(Box(x, y, 24, 24, 3), style::kPanel);
}

// ---- Item details

void AddDescription(GameFiles& files) {
    Painter painter(280, 120);
    painter.Fill(Box(0, 0, 280, 120, 6), style::kEdge);
    painter.Fill(Box(1, 1, 278, 118, 5), style::kPanel);
    painter.Fill(Box(6, 7, 82, 107, 5), style::kLine);
    painter.Fill(Box(7, 8, 80, 105, 4), kWhite);
    painter.Fill(Box(90, 26, 184, 1), style::kLine);
    AddInterfacePicture(files, BasicInterfacePath("collection_bg"), painter);

    Painter slot(24, 24), closed(24, 24);
    DrawItemSlot(slot, 0, 0);
    slot.Fill(Ring(Box(7, 4, 10, 16, 2), 1.2f), style::kLine);
    AddInterfacePicture(files, "empty_card_slot", slot);
    closed.Fill(Box(0, 0, 24, 24, 3), style::kPanelShade);
    closed.Fill(Line({8, 8}, {16, 16}, 1.6f), style::kLine);
    closed.Fill(Line({16, 8}, {8, 16}, 1.6f), style::kLine);
    AddInterfacePicture(files, "disable_card_slot", closed);
}

void AddCardPicture(GameFiles& files) {
    Painter painter(300, 400);
    painter.Fill(Box(0, 0, 300, 400), 0xfffffaf0);
    painter.Fill(Ring(Box(8, 8, 284, 384, 12), 3), style::kGold);
    painter.Fill(Box(24, 24, 252, 250, 8), VerticalGradient(24, 0xff9fc3f0, 274, 0xffffe2b0));
    painter.Fill(Ellipse(150, 168, 44, 44), 0x60ffffff);
    painter.Fill(Ellipse(150, 168, 30, 30), 0xfffff3c0);
    const Shape hill = Box(24, 214, 252, 60, 8);
    painter.Fill(hill, VerticalGradient(214, 0xffb7dc96, 274, 0xff6fae62));
    painter.DrawText(150, 306, "Sunrise over the meadow", 16, style::kInk, Align::Center, true);
    painter.DrawText(150, 340, "Whoever rises early sees it.", 12, style::kCaption, Align::Center);
    AddInterfacePicture(files, "cardBmp\\sorry", painter);
}

void AddBookButton(GameFiles& files) {
    PictureSprite book;
    book.BeginAction(4);
    // "Read" shows the first frame. "Read automatically" plays all, so that the lines appear one by one.
    for (const int lines : {3, 1, 2}) {
        Painter painter(22, 18);
        painter.Fill(Box(1, 2, 20, 14, 2), 0xff8a5a36);
        painter.Fill(Box(2, 3, 8.6f, 11.5f, 1), 0xfffffaf0);
        painter.Fill(Box(11.4f, 3, 8.6f, 11.5f, 1), 0xfffffaf0);
        for (int line = 0; line < lines; ++line) {
            const auto y = static_cast<float>(5 + 3 * line);
            for (const float x : {4.0f, 13.0f}) painter.Fill(Box(x, y, 5, 1), style::kCaption);
        }
        book.AddFrame(painter, {11, 9});
    }
    book.AddButtonTo(files, "book\\책읽기");
}

// ---- Equipment

constexpr int kPaneHeight = 130, kRowHeight = 26;

void DrawStage(Painter& painter) {
    painter.Fill(Box(106, 2, 64, 126, 6), VerticalGradient(2, 0xffe6effc, 90, 0xfffdfbf2));
    painter.Fill(Box(106, 92, 64, 36, 6), VerticalGradient(92, 0xffcfe6b4, 128, 0xffa9d08f));
    painter.Fill(Ellipse(141, 112, 20, 6), 0x305a7a4c);
}

void DrawEquipmentSlot(Painter& painter, bool isRight, int row) {
    DrawItemSlot(painter, isRight ? 251 : 6, static_cast<float>(1 + row * kRowHeight));
}

void AddWornItems(GameFiles& files, const char* name) {
    Painter painter(280, kPaneHeight);
    DrawPane(painter);
    DrawStage(painter);
    for (int row = 0; row < 5; ++row) {
        for (const bool isRight : {false, true}) DrawEquipmentSlot(painter, isRight, row);
    }
    AddInterfacePicture(files, BasicInterfacePath(name), painter);
}

// Adds the pane for costumes. It has only three slots, because only headgear can be a costume.
void AddCostumes(GameFiles& files) {
    Painter painter(280, kPaneHeight);
    DrawPane(painter);
    DrawStage(painter);
    DrawEquipmentSlot(painter, false, 0);
    DrawEquipmentSlot(painter, true, 0);
    DrawEquipmentSlot(painter, false, 1);
    AddInterfacePicture(files, BasicInterfacePath("equipwin_costume"), painter);
}

void AddEquipmentBar(GameFiles& files) {
    // The top three rows of pixels are transparent, because the item names of the lowest slots reach into
    // them.
    Painter bar(280, 20);
    style::DrawButtonBar(bar, 17);
    AddInterfacePicture(files, BasicInterfacePath("equipwin_bg3"), bar);
    for (const bool isOpen : {false, true}) {
        Painter arrow(9, 9);
        const float tip = isOpen ? 2 : 7, end = isOpen ? 7 : 2;
        arrow.Fill(Polygon({{4.5f, tip}, {8.5f, end}, {0.5f, end}}), style::kCaption);
        AddInterfacePicture(files, BasicInterfacePath(isOpen ? "viewoff" : "viewon"), arrow);
    }
    Painter mark(28, 12);  // A coloured band that highlights a slot. It lies behind the slot's item.
    mark.Fill(Box(0, 0, 28, 12, 3), 0xffe08a2a);
    mark.Fill(Box(2, 2, 24, 8, 2), 0xfff9d9ae);
    AddInterfacePicture(files, BasicInterfacePath("item_invert"), mark);
}

// Adds a button for the equipment window. The left part of the image is transparent, because it lies over the
// character's figure. The top rows are transparent, because the name of the worn shield is there.
void AddSmallButton(GameFiles& files, const char* name, int clearWidth, int width, const char* label,
                    style::ButtonState state) {
    constexpr int kClearHeight = 3, kHeight = 15;
    Painter face(width, kHeight), painter(clearWidth + width, kClearHeight + kHeight);
    style::DrawButtonFace(face, state);
    face.DrawText(static_cast<float>(width) / 2, 4, label, 9, style::LabelColor(state), Align::Center);
    for (int i = 0; i < width * kHeight; ++i)
        painter.Blend(clearWidth + i % width, kClearHeight + i / width, face.GetPicture().pixels[i]);
    AddInterfacePicture(files, BasicInterfacePath(name), painter);
}

}  // namespace

void AddItemWindows(GameFiles& files) {
    AddDescription(files);
    AddCardPicture(files);
    AddBookButton(files);
    for (const char* name : {"equipwin_bg", "equipwin_bg2"}) AddWornItems(files, name);
    AddCostumes(files);
    AddEquipmentBar(files);
    AddSmallButton(files, "btn_off", 44, 28, "Off", style::ButtonState::Normal);
    AddSmallButton(files, "btn_items_off", 40, 28, "Cart", style::ButtonState::Normal);
    AddSmallButton(files, "btn_items_on", 40, 28, "Cart", style::ButtonState::Hover);
}
