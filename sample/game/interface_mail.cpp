// Images for the mail, which looks like paper in a leather case, and for the auction house.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// Paints the windows and buttons for mail and auctions, and adds each one as a picture of its own.
// The mail windows start from DrawMailWindow, which paints the case and its tabs, and then get
// sheets from DrawPaper. The auction backgrounds come from one function that is called with
// different rows. The pictures share colours and helpers but no state, so order matters only
// inside a picture, where later shapes cover earlier ones.
constexpr Color kCover = 0xff6f4a3c, kDarkCover = 0xff553528, kLetterPaper = 0xfffffdf6,
                kLetterEdge = 0xffe3cdb4;
constexpr Color kSlate = 0xff5d6b8a;

Shape Area(int x, int y, int width, int height, float radius = 0) {
    return Box(static_cast<float>(x), static_cast<float>(y), static_cast<float>(width),
               static_cast<float>(height), radius);
}

// ---- Buttons, normal and with the mouse over them

void AddKey(GameFiles& files, const char* name, int width, int height, const char* label) {
    for (const bool isLit : {false, true}) {
        Painter painter(width, height);
        const auto state = isLit ? style::ButtonState::Hover : style::ButtonState::Normal;
        style::DrawButtonFace(painter, state);
        // The label's y is half of what 7 pixels leave of the height: 6.5 for a height of 20, and
        // 8.5 for 24.
        painter.DrawText(static_cast<float>(width) / 2, (static_cast<float>(height) - 7) / 2, label, 10,
                         style::LabelColor(state), Align::Center);
        AddInterfacePicture(files, BasicInterfacePath(name) + (isLit ? "_a" : ""), painter);
    }
}

// The ink colours only the normal version. With the mouse over it, each cross turns the same red,
// so "close" and "close2" then look alike.
void AddCross(GameFiles& files, const char* name, Color ink) {
    for (const bool isLit : {false, true}) {
        Painter painter(11, 11);
        painter.Fill(Box(0, 0, 11, 11, 3), isLit ? 0xffe0705f : ink);
        painter.Fill(Line({3.5f, 3.5f}, {7.5f, 7.5f}, 1.6f), kWhite);
        painter.Fill(Line({7.5f, 3.5f}, {3.5f, 7.5f}, 1.6f), kWhite);
        AddInterfacePicture(files, BasicInterfacePath(name) + (isLit ? "_a" : ""), painter);
    }
}

void AddTextButtons(GameFiles& files) {
    struct TextButton {
        const char* name;
        int width, height;
        const char* label;
    };
    constexpr TextButton kKeys[] = {
        {"inputzeny", 50, 20, "Zeny"},
        {"setzeny", 42, 20, "Set"},
        {"send", 44, 20, "Send"},
        {"cancel2", 44, 20, "Cancel"},
        {"return", 44, 20, "Return"},
        {"remail", 44, 20, "Reply"},
        {"del", 44, 20, "Delete"},
        {"auction_view", 69, 24, "View"},
        {"auction_add", 69, 24, "Register"},
        {"auction_sell", 69, 24, "Sales"},
        {"auction_buy", 69, 24, "Bids"},
        {"add", 50, 22, "Add"},
        {"cancel", 50, 22, "Cancel"},
        {"finish", 50, 22, "End"},
        {"buy", 50, 22, "Bid"},
        {"ok", 50, 22, "OK"},
    };
    for (const TextButton& key : kKeys) AddKey(files, key.name, key.width, key.height, key.label);
    AddCross(files, "close", style::kEdge);
    AddCross(files, "close2", kDarkCover);

    Painter search(28, 22);
    style::DrawButtonFace(search, style::ButtonState::Normal);
    search.Fill(Ring(Ellipse(12, 9.5f, 5, 5), 1.8f), style::kInk);
    // The handle starts where the ring ends at 45 degrees: 5 * 0.71 is about 3.5, which added to
    // the centre (12, 9.5) gives (15.5, 13).
    search.Fill(Line({15.5f, 13}, {19.5f, 17}, 2.2f), style::kInk);
    AddInterfacePicture(files, BasicInterfacePath("search"), search);
}

// ---- Mail

constexpr int kMailWidth = 300, kMailHeight = 400;

// Paints the case without any paper. An openTab of 0 marks the list as open and 1 marks the new
// mail. A negative value stops the loop at once, so that the window for reading a letter has no
// tabs.
Painter DrawMailWindow(int openTab) {
    Painter painter(kMailWidth, kMailHeight);
    painter.Fill(Area(0, 0, kMailWidth, kMailHeight, 6), kDarkCover);
    painter.Fill(Area(1, 1, kMailWidth - 2, kMailHeight - 2, 5), kCover);
    painter.Fill(Area(1, 1, kMailWidth - 2, 16, 5), 0xffd9b79a);
    for (int tab = 0; openTab >= 0 && tab < 2; ++tab) {  // The tabs for the list and for a new mail.
        const int y = 18 + 60 * tab;
        painter.Fill(Area(2, y, 19, 57, 4), tab == openTab ? kLetterPaper : 0xffb08a74);
        // Both symbols are 12 pixels high. Starting 22 below the tab's top puts their middle at
        // 28, about half of the tab's 57.
        const auto top = static_cast<float>(y) + 22;
        if (tab == 0) {
            for (const float line : {0.f, 5.f, 10.f}) painter.Fill(Box(6, top + line, 11, 2), kCover);
        } else {
            painter.Fill(Line({6.5f, top + 12}, {15.5f, top}, 3), kCover);
        }
    }
    return painter;
}

// The position and size are those of the sheet itself. The edge is painted one pixel outside of
// them, so callers must leave that pixel free on each side.
void DrawPaper(Painter& painter, int x, int y, int width, int height) {
    painter.Fill(Area(x - 1, y - 1, width + 2, height + 2, 3), kLetterEdge);
    painter.Fill(Area(x, y, width, height, 2), kLetterPaper);
}

void DrawItemSlot(Painter& painter) {
    painter.Fill(Area(246, 331, 30, 29, 4), kLetterEdge);
    painter.Fill(Area(247, 332, 28, 27, 3), 0xfffdede1);
}

void AddMailWindows(GameFiles& files) {
    Painter list = DrawMailWindow(0);
    // The rows are 50 apart and 45 high. With the edges, 3 pixels of leather stay visible between
    // two sheets, and the last sheet ends at 27 + 300 + 45 = 372.
    for (int row = 0; row < 7; ++row) DrawPaper(list, 28, 27 + 50 * row, 264, 45);
    AddInterfacePicture(files, BasicInterfacePath("maillist1_bg"), list);

    Painter form = DrawMailWindow(1);
    DrawPaper(form, 28, 92, 264, 232);
    form.Fill(Area(38, 97, 244, 222), 0xfffdede1);
    DrawPaper(form, 28, 328, 264, 36);
    form.Fill(Area(131, 338, 73, 22, 3), kLetterEdge);  // The field for the money that is sent with the mail.
    form.Fill(Area(132, 339, 71, 20, 2), kLetterPaper);
    DrawItemSlot(form);
    AddInterfacePicture(files, BasicInterfacePath("maillist2_bg"), form);

    Painter letter = DrawMailWindow(-1);
    DrawPaper(letter, 14, 30, 272, 32);
    DrawPaper(letter, 14, 94, 272, 228);
    DrawPaper(letter, 14, 326, 272, 38);
    letter.Fill(Area(131, 329, 146, 32), 0xfffdede1);
    letter.DrawWindowText(72, 345, "Enclosed", 0xff815d54);
    // The slot has a fixed place, which lies inside the tinted field above. It must be painted
    // after that field, or the field would cover it.
    DrawItemSlot(letter);
    AddInterfacePicture(files, BasicInterfacePath("maillist3_bg"), letter);

    Painter envelope(26, 18);
    envelope.Fill(Box(0, 0, 26, 18, 3), 0xffc2664e);
    envelope.Fill(Box(1, 1, 24, 16, 2), 0xffffe9cf);
    envelope.Fill(Line({2, 3}, {13, 11}, 1.6f), 0xffc2664e);
    envelope.Fill(Line({24, 3}, {13, 11}, 1.6f), 0xffc2664e);
    AddInterfacePicture(files, BasicInterfacePath("envelop"), envelope);
}

// ---- Auctions

void AddAuctionBackground(GameFiles& files, const char* name, int rowTop, int rowStep, bool hasPages) {
    constexpr int kWidth = 550, kHeight = 300, kHead = 24, kFoot = 262;
    Painter painter(kWidth, kHeight);
    painter.Fill(Area(0, 0, kWidth, kHeight), style::kEdge);
    painter.Fill(Area(1, 0, kWidth - 2, kHeight - 1), style::kPanel);
    // The title bar is painted on a canvas of its own height and then copied to the top. The index
    // y * kWidth + x is right only because that canvas is exactly as wide as the background.
    Painter title(kWidth, style::kTitleHeight);
    style::DrawTitleBar(title, {});
    for (int y = 0; y < style::kTitleHeight; ++y) {
        for (int x = 0; x < kWidth; ++x) painter.Blend(x, y, title.GetPicture().pixels[y * kWidth + x]);
    }
    painter.Fill(Area(1, kHead, kWidth - 2, 24), style::kPanelShade);
    painter.Fill(Area(1, kHead + 24, kWidth - 2, 1), style::kLine);
    // Four lines separate five rows. The first row needs none, because it lies below the head.
    // With 61 and 34 the lines are at 95, 129, 163 and 197. A step of 0 means no lines, and then
    // rowTop has no effect.
    for (int row = 1; rowStep != 0 && row < 5; ++row)
        painter.Fill(Area(8, rowTop + row * rowStep, kWidth - 16, 1), style::kPanelShade);
    if (hasPages) painter.Fill(Area(292, 239, 250, 18, 4), kSlate);
    // The foot covers 260 to 298, so the last row of pixels keeps the edge colour.
    painter.Fill(Area(1, kFoot - 2, kWidth - 2, kHeight - kFoot + 1), style::kPanelShade);
    painter.Fill(Area(1, kFoot - 3, kWidth - 2, 1), style::kLine);
    AddInterfacePicture(files, BasicInterfacePath(name), painter);
}

void AddAuctions(GameFiles& files) {
    AddAuctionBackground(files, "auction_bg_0", 61, 34, true);
    AddAuctionBackground(files, "auction_bg_1", 0, 0, false);
    AddAuctionBackground(files, "auction_bg_2", 63, 38, false);

    Painter question(236, 161);
    style::DrawWindow(question, {}, 37);
    AddInterfacePicture(files, BasicInterfacePath("auction_msg"), question);

    constexpr int kWidth = 58, kEntry = 21;
    // A value of -1 lights no entry and gives the plain name. The values 0 and 1 light that entry
    // and add "_0" or "_1".
    for (int lit = -1; lit < 2; ++lit) {
        // Each entry is 20 high plus one pixel of edge, and the extra pixel closes the bottom. So
        // edges show at 0, 21 and 42.
        Painter menu(kWidth, 2 * kEntry + 1);
        menu.Fill(Area(0, 0, kWidth, 2 * kEntry + 1), style::kEdge);
        for (int entry = 0; entry < 2; ++entry) {
            menu.Fill(Area(1, 1 + entry * kEntry, kWidth - 2, kEntry - 1),
                      entry == lit ? style::kChosen : style::kPanel);
            menu.DrawWindowText(8, 5 + entry * kEntry, entry == 0 ? "Bid" : "Buy now", style::kInk);
        }
        AddInterfacePicture(
            files, BasicInterfacePath("auction_menu") + (lit < 0 ? "" : "_" + std::to_string(lit)), menu);
    }
}

}  // namespace

void AddMailAndAuctionWindows(GameFiles& files) {
    AddTextButtons(files);
    AddMailWindows(files);
    AddAuctions(files);
}
