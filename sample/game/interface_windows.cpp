// Windows whose background is a single image, over which the game draws text boxes and buttons: the login,
// message boxes, the keypad and the replay player.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// The height of the button bar in the login, the message boxes and the rename window.
constexpr int kLoginBar = 28;

void AddLogin(GameFiles& files) {
    Painter painter(280, 120);
    style::DrawWindow(painter, "Log in", kLoginBar);
    // The captions are aligned right and end at x = 84, so they keep the same distance from the
    // fields at 92 whatever their length. Each y is the top of a field's inside.
    for (const auto& [caption, y] : {std::pair{"Account", 30}, std::pair{"Password", 62}}) {
        const auto line = static_cast<float>(y);
        painter.DrawText(84, line + 4, caption, 11, style::kCaption, Align::Right);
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
    style::DrawWindow(painter, "Message", kLoginBar);
    AddInterfacePicture(files, name, painter);
}

void AddNameEntry(GameFiles& files) {
    Painter entry(110, 18);
    // DrawField puts its frame one pixel outside the given area. Starting at (1, 1) with 108 by 16
    // therefore fills the image of 110 by 18 exactly.
    style::DrawField(entry, 1, 1, 108, 16, kWhite);
    AddInterfacePicture(files, "login_interface\\name-edit", entry);
    Painter rename(184, 105);
    style::DrawWindow(rename, "Rename", kLoginBar);
    rename.DrawText(52, 49, "Name", 11, style::kCaption, Align::Right);
    AddInterfacePicture(files, "login_interface\\change_name", rename);
}

// Adds the background of the keypad for the second password, with a padlock beside the keys.
void AddKeypad(GameFiles& files) {
    Painter painter(540, 348);
    painter.Fill(Box(0, 0, 540, 348), style::kEdge);
    painter.Fill(Box(1, 0, 538, 347), style::kPanel);
    painter.Fill(Box(20, 62, 176, 240, 10), style::kPanelShade);
    // The reference point of the padlock; all its parts are placed relative to it. x = 108 is the
    // middle of the pale box, which spans 20 to 196.
    constexpr float kX = 108, kY = 196;
    // The shackle has to be drawn before the body, which covers its lower part: the ring spans
    // rows 118 to 208, and the body starts at 160.
    painter.Fill(Ring(Box(kX - 30, kY - 78, 60, 90, 30), 11), style::kEdge);
    painter.Fill(Ring(Box(kX - 28, kY - 76, 56, 86, 28), 7),
                 VerticalGradient(kY - 78, kWhite, kY - 20, 0xffaebfdf));
    painter.Fill(Box(kX - 46, kY - 36, 92, 74, 10), 0xffb5812a);
    painter.Fill(Box(kX - 44, kY - 34, 88, 70, 8),
                 VerticalGradient(kY - 34, 0xffffe6a0, kY + 36, style::kGold));
    // The circle ends at kY + 3 and the wedge below starts at kY - 2, so the two overlap and form
    // one keyhole.
    painter.Fill(Ellipse(kX, kY - 6, 9, 9), style::kInk);
    painter.Fill(Polygon({{kX - 3.5f, kY - 2}, {kX + 3.5f, kY - 2}, {kX + 6, kY + 18}, {kX - 6, kY + 18}}),
                 style::kInk);
    AddInterfacePicture(files, BasicInterfacePath("2ndpassword_bg"), painter);
}

// ---- Replays

constexpr Color kSymbol = 0xff3f5f9d, kRecordRed = 0xffd24a4a;

// Draws one of the usual symbols of media players. (x, y) is its centre.
using Symbol = void (*)(Painter& painter, float x, float y);
// `side` is 1 for an arrow to the right and -1 for one to the left; it only flips the x offsets.
// The tip is 5 pixels from x and the blunt end 4.
void DrawArrow(Painter& painter, float x, float y, float side) {
    painter.Fill(Polygon({{x - 4 * side, y - 6}, {x + 5 * side, y}, {x - 4 * side, y + 6}}), kSymbol);
}
void DrawPlay(Painter& painter, float x, float y) { DrawArrow(painter, x, y, 1); }
void DrawPause(Painter& painter, float x, float y) {
    // The offsets are left edges. The bars span -5 to -1.5 and 1.5 to 5, which centres the pair on
    // x.
    for (const float side : {-5.0f, 1.5f}) painter.Fill(Box(x + side, y - 6, 3.5f, 12), kSymbol);
}
void DrawStop(Painter& painter, float x, float y) { painter.Fill(Box(x - 5, y - 5, 10, 10), kSymbol); }
void DrawFaster(Painter& painter, float x, float y) {
    // Each arrow is 9 wide and they are 8 apart, so the tip of the first reaches one pixel into
    // the second.
    for (const float shift : {-4.0f, 4.0f}) DrawArrow(painter, x + shift, y, 1);
}
void DrawSlower(Painter& painter, float x, float y) {
    for (const float shift : {-4.0f, 4.0f}) DrawArrow(painter, x + shift, y, -1);
}
void DrawCross(Painter& painter, float x, float y) {
    painter.Fill(Line({x - 4, y - 4}, {x + 4, y + 4}, 2.4f), kSymbol);
    painter.Fill(Line({x + 4, y - 4}, {x - 4, y + 4}, 2.4f), kSymbol);
}
void DrawRecord(Painter& painter, float x, float y) { painter.Fill(Ellipse(x, y, 5.5f, 5.5f), kRecordRed); }
void DrawList(Painter& painter, float x, float y) {
    for (const float line : {-4.0f, 0.0f, 4.0f}) painter.Fill(Box(x - 6, y + line - 1, 12, 2), kSymbol);
}
void DrawBack(Painter& painter, float x, float y) { DrawArrow(painter, x, y, -1); }

// `name` is the start of a file name, to which AddReplayButtons adds a letter for the state. The
// symbols have fixed sizes, so the width and height change only the face around them.
struct SymbolButton {
    const char* name;
    int width, height;
    Symbol draw;
};
constexpr SymbolButton kSymbolButtons[] = {
    {"replay_start_", 44, 42, DrawPlay},      {"replay_pause_", 44, 42, DrawPause},
    {"replay_stop_", 44, 42, DrawStop},       {"replay_end_", 44, 42, DrawCross},
    {"replay_speedadd_", 44, 20, DrawFaster}, {"replay_speedmin_", 44, 20, DrawSlower},
    {"btn_start_", 24, 24, DrawRecord},       {"btn_stop_", 24, 24, DrawStop},
    {"btn_save_", 24, 24, DrawList},          {"btn_setup_", 24, 24, DrawBack},
    {"btn_close_", 24, 24, DrawCross},
};

// A std::string, so that names given as plain character pointers can be appended with +.
const std::string kReplayFolder = "replay_interface\\";

void AddReplayButtons(GameFiles& files) {
    for (const SymbolButton& button : kSymbolButtons) {
        // Only two states are made here, so "b" is the pressed one. In the skill window's raise
        // button, "b" is the hover state and "c" the pressed one.
        for (const auto& [ending, state] :
             {std::pair{"a", style::ButtonState::Normal}, std::pair{"b", style::ButtonState::Pressed}}) {
            Painter painter(button.width, button.height);
            const float moved = style::DrawButtonFace(painter, state);
            // The symbol is placed by its centre and moves with the pressed face: on a button of
            // 44 by 42 from (22, 21) to (23, 22).
            button.draw(painter, static_cast<float>(button.width) / 2 + moved,
                        static_cast<float>(button.height) / 2 + moved);
            AddInterfacePicture(files, kReplayFolder + button.name + ending, painter);
        }
    }
}

// Adds the lamp of the recorder: four images in which it pulses, and one that is shown while the player
// chooses the options.
void AddRecordLights(GameFiles& files) {
    // One radius for each image, so the length has to match the loop. The first four grow from 5
    // to 8 and shrink to 6.5, which leads back to 5 when they repeat. The fifth is the still lamp,
    // drawn in kAccent instead of red. All stay within the pale disc of radius 10.
    constexpr float kRadii[] = {5, 6.5f, 8, 6.5f, 5};
    for (int i = 0; i < 5; ++i) {
        Painter painter(24, 24);
        painter.Fill(Ellipse(12, 12, 10, 10), style::kPanel);
        painter.Fill(Ellipse(12, 12, kRadii[i], kRadii[i]), i == 4 ? style::kAccent : kRecordRed);
        AddInterfacePicture(files, kReplayFolder + "replay_recrun_" + std::to_string(i + 1), painter);
    }
}

void AddReplayWindows(GameFiles& files) {
    Painter player(197, 138);
    style::DrawWindow(player, "Replay", 0);
    AddInterfacePicture(files, kReplayFolder + "replay_base", player);
    Painter chooser(280, 320);
    // The last argument is the height of the button bar, which takes rows 278 to 319 here. The
    // player above passes 0 and gets no bar.
    style::DrawWindow(chooser, "Choose a replay", 42);
    AddInterfacePicture(files, kReplayFolder + "win_replaycelect1", chooser);
    AddReplayButtons(files);
    AddRecordLights(files);
}

}  // namespace

// The names passed here are relative to the interface folder and carry their own subfolder, if
// any. The message boxes have none and lie directly in that folder.
void AddWindows(GameFiles& files) {
    AddLogin(files);
    AddTitle(files, "login_interface\\win_service", "Choose a server");
    AddTitle(files, "login_interface\\win_selectmap", "Choose a map");
    AddMessageBox(files, "win_msgbox", 120);
    AddMessageBox(files, "win_msgbox1", 143);
    AddNameEntry(files);
    AddKeypad(files);
    AddReplayWindows(files);
}
