// Windows that are one picture with entries and buttons laid over it: the login, message boxes.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

constexpr int kLoginBar = 28;

void AddLogin(GameFiles& files) {
    Painter painter(280, 120);
    style::DrawWindow(painter, "Log in", kLoginBar);
    for (const auto& [caption, y] : {std::pair{"Account", 30}, std::pair{"Password", 62}}) {
        const auto line = static_cast<float>(y);
        painter.Text(84, line + 4, caption, 11, style::kCaption, Align::Right);
        style::DrawField(painter, 92, y, 100, 16);
    }
    AddInterfacePicture(files, "login_interface\\win_login", painter);
}

void AddTitle(GameFiles& files, const char* name, const char* title) {
    Painter painter(280, style::kTitleHeight);
    style::DrawTitleBar(painter, title);
    AddInterfacePicture(files, name, painter);
}

void AddMessageBox(GameFiles& files, const char* name, int height) {
    Painter painter(280, height);
    style::DrawWindow(painter, {}, kLoginBar);
    AddInterfacePicture(files, name, painter);
}

void AddNameEntry(GameFiles& files) {
    Painter entry(110, 18);
    style::DrawField(entry, 1, 1, 108, 16, 0xffffffff);
    AddInterfacePicture(files, "login_interface\\name-edit", entry);
    Painter rename(184, 105);
    style::DrawWindow(rename, "Rename", kLoginBar);
    rename.Text(52, 49, "Name", 11, style::kCaption, Align::Right);
    AddInterfacePicture(files, "login_interface\\change_name", rename);
}

// The ground of the second password's keys, with a lock beside them.
void AddKeypad(GameFiles& files) {
    Painter painter(540, 348);
    painter.Fill(Box(0, 0, 540, 348), style::kEdge);
    painter.Fill(Box(1, 0, 538, 347), style::kPanel);
    painter.Fill(Box(20, 62, 176, 240, 10), style::kPanelShade);
    constexpr float kX = 108, kY = 196;
    painter.Fill(Ring(Box(kX - 30, kY - 78, 60, 90, 30), 11), style::kEdge);
    painter.Fill(Ring(Box(kX - 28, kY - 76, 56, 86, 28), 7), Shade(kY - 78, 0xffffffff, kY - 20, 0xffaebfdf));
    painter.Fill(Box(kX - 46, kY - 36, 92, 74, 10), 0xffb5812a);
    painter.Fill(Box(kX - 44, kY - 34, 88, 70, 8), Shade(kY - 34, 0xffffe6a0, kY + 36, style::kGold));
    painter.Fill(Ellipse(kX, kY - 6, 9, 9), style::kInk);
    painter.Fill(Polygon({{kX - 3.5f, kY - 2}, {kX + 3.5f, kY - 2}, {kX + 6, kY + 18}, {kX - 6, kY + 18}}),
                 style::kInk);
    AddInterfacePicture(files, "basic_interface\\2ndpassword_bg", painter);
}

}  // namespace

void AddWindows(GameFiles& files) {
    AddLogin(files);
    AddTitle(files, "login_interface\\win_service", "Choose a server");
    AddTitle(files, "login_interface\\win_selectmap", "Choose a map");
    AddMessageBox(files, "win_msgbox", 120);
    AddMessageBox(files, "win_msgbox1", 143);
    AddNameEntry(files);
    AddKeypad(files);
}
