// The buttons of the windows, in all their states.
#include <array>

#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

using style::ButtonState;

// The endings of a button's file names, one for each state.
struct StateSuffixes {
    // These endings may be empty strings but not null: an empty one still produces an image, under
    // the bare name of the button, while a null one is skipped by AddButtonStates.
    const char *normal, *hover, *pressed;
    const char* disabled = nullptr;  // Null if the button has no such image.
};
// These sets differ just in the image for the disabled state. With kWithDis, "btn_ok" becomes
// btn_ok, btn_ok_a, btn_ok_b and btn_ok_dis; with kUsualSuffixes the fourth image is left out.
constexpr StateSuffixes kUsualSuffixes{"", "_a", "_b"}, kWithGrey{"", "_a", "_b", "_c"},
    kWithDis{"", "_a", "_b", "_dis"};
// Here the normal state has an ending too, so no image gets the bare name: "esc_01" with kLetters
// gives esc_01a, esc_01b and esc_01c. The disabled ending stays null.
constexpr StateSuffixes kLetters{"a", "b", "c"}, kDashes{"-a", "-b", "-c"}, kNumbers{"1", "2", "3"};

// One row of the table below. AddButtons turns a row into three or four images of the same size
// and label, depending on whether the suffixes have a disabled ending.
struct Button {
    const char* name;
    // In pixels. The height also decides the size of the label, see AddButtons.
    int width, height;
    const char* label;
    // A reference, so it must be bound to something that outlives the table, such as the constants
    // above. Rows that leave it out get an image for three states.
    const StateSuffixes& suffixes = kUsualSuffixes;
};

// clang-format off
constexpr Button kButtons[] = {
    {"btn_ok",                           42,  20, "OK", kWithDis},
    {"btn_cancel",                       42,  20, "Cancel"},
    {"btn_back",                         42,  20, "Back"},
    {"btn_next",                         42,  20, "Next"},
    {"btn_buy",                          42,  20, "Buy"},
    {"btn_sell",                         42,  20, "Sell"},
    {"btn_exchange",                     42,  20, "Trade", kWithDis},
    {"btn_close",                        42,  20, "Close"},
    {"btn_sort",                         42,  20, "Sort"},
    {"btn_find",                         42,  20, "Find"},
    {"btn_make",                         42,  20, "New"},
    {"btn_del",                          42,  20, "Delete", kWithGrey},
    {"btn_del_res",                      42,  20, "Delete"},
    {"btn_cancel_res",                   36,  20, "Keep"},
    {"btn_charge",                       42,  20, "Time"},
    {"btn_view",                         42,  20, "View"},
    {"btn_apply",                        42,  20, "Apply"},
    {"btn_reset",                        42,  20, "Reset"},
    {"btn_use",                          42,  20, "Use"},
    {"btn_edit",                         42,  20, "Edit"},
    {"btn_send",                         42,  20, "Send"},
    {"btn_rewrite",                      42,  20, "Edit"},
    {"btn_skill",                        42,  20, "Skills"},
    {"btn_feed",                         42,  20, "Feed"},
    {"btn_fired",                        42,  20, "Fire"},
    {"battle_field\\btn_help",           42,  20, "Help"},
    {"btn_agree",                        56,  20, "Agree"},
    {"btn_disagree",                     56,  20, "Disagree"},
    {"btn_big_ok",                      100,  20, "OK"},
    {"btn_big_next",                    100,  20, "Next"},
    {"btn_big_cancel",                  100,  20, "Cancel"},
    {"btn_big_change",                  100,  20, "Change it", kWithGrey},
    {"btn_big_unused",                  100,  20, "Use none", kWithGrey},
    {"btn_big_used",                    100,  20, "Use one"},
    {"login_interface\\btn_connect",     42,  20, "Log in"},
    {"login_interface\\btn_exit",        42,  20, "Exit"},
    {"login_interface\\btn_intro",       42,  20, "Intro"},
    {"login_interface\\btn_request",     80,  20, "New account"},
    {"login_interface\\btn_change_name", 80,  20, "Rename"},
    {"replay_interface\\btn_replay",     42,  20, "Replay"},
    {"replay_interface\\btn_selectserver", 42, 20, "Login"},
    {"esc_01",                          221,  20, "Back to the characters", kLetters},
    {"esc_02",                          221,  20, "Back to the game", kLetters},
    {"esc_03",                          221,  20, "Leave the game", kLetters},
    {"esc_04",                          221,  20, "Back to the save point", kLetters},
    {"esc_05",                          221,  20, "Come back to life here", kLetters},
    {"esc_06",                          221,  20, "Graphics Settings", kLetters},
    {"esc_07",                          221,  20, "Sound Settings", kLetters},
    {"esc_08",                          221,  20, "Hot Key Settings", kLetters},
    {"esc_09",                          221,  20, "Leave the game", kLetters},
    {"esc_10",                          221,  20, "Back to the save point", kLetters},
    {"basic_interface\\info",            36,  17, "Gear", kNumbers},
    {"basic_interface\\skill",           36,  17, "Skills", kNumbers},
    {"basic_interface\\item",            36,  17, "Items", kNumbers},
    {"basic_interface\\map",             36,  17, "World", kNumbers},
    {"basic_interface\\party",           36,  17, "Party", kNumbers},
    {"basic_interface\\guild",           36,  17, "Guild", kNumbers},
    {"basic_interface\\quest",           36,  17, "Quest", kNumbers},
    {"basic_interface\\option",          36,  17, "Menu", kNumbers},
    {"basic_interface\\booking",         36,  17, "Join", kNumbers},
    {"replay_interface\\rec",            36,  17, "Rec", kNumbers},
    {"basic_interface\\btn_web_browser", 36,  17, "Web"},
    {"basic_interface\\reset",          116,  56, "Start again", kDashes},
};
// clang-format on

template <typename Draw>
void AddButtonStates(GameFiles& files, std::string_view name, int width, int height,
                     const StateSuffixes& suffixes, const Draw& draw) {
    // Ties each ending to the state that is drawn for it. A new state needs both a field in
    // StateSuffixes and a row here.
    const std::pair<ButtonState, const char*> pictures[] = {{ButtonState::Normal, suffixes.normal},
                                                            {ButtonState::Hover, suffixes.hover},
                                                            {ButtonState::Pressed, suffixes.pressed},
                                                            {ButtonState::Disabled, suffixes.disabled}};
    for (const auto& [state, ending] : pictures) {
        // Tests for null and not for an empty string, because "" is the valid ending of the normal
        // image in kUsualSuffixes.
        if (ending == nullptr) continue;
        // A new painter for each state keeps the drawing of one state from showing through in the
        // next.
        Painter painter(width, height);
        draw(painter, state);
        // The ending is appended to the whole name, including a folder in it:
        // "basic_interface\\info" with kNumbers gives "basic_interface\\info1" for the normal
        // state.
        AddInterfacePicture(files, std::string(name) + ending, painter);
    }
}

// Draws the face first and then the label over it. The two steps can't be swapped, since the face
// would cover the label and its return value is needed to place the text.
void DrawLabeledButton(Painter& painter, ButtonState state, std::string_view label, float size) {
    const auto width = static_cast<float>(painter.Width()), height = static_cast<float>(painter.Height());
    // The face reports how far its content is shifted in this state. Adding that to both
    // coordinates makes the label move along with the face.
    const float moved = style::DrawButtonFace(painter, state);
    // Centres the text vertically by counting 0.73 of the font size as the height of its letters.
    // For a button 20 pixels high and size 10.5, that is (20 - 7.67) / 2, so the text starts about
    // 6.2 pixels from the top.
    painter.DrawText(width / 2 + moved, (height - size * 0.73f) / 2 + moved, label, size,
                     style::LabelColor(state), Align::Center);
}

// Adds the digits of the keypad for the second password.
void AddDigits(GameFiles& files) {
    // Counting with a char works because C++ guarantees that the digits '0' to '9' follow one
    // another.
    for (char digit = '0'; digit <= '9'; ++digit) {
        // The parentheses make a string of one character, so the names run from "0-a" to "9-c" in
        // the folder of the basic interface.
        AddButtonStates(files, BasicInterfacePath(std::string(1, digit)), 56, 56, kDashes,
                        [digit](Painter& painter, ButtonState state) {
                            // The view points at the lambda's own copy of the digit, which lives
                            // until AddButtonStates returns. Its length must be given, as no
                            // terminating null follows the character.
                            DrawLabeledButton(painter, state, std::string_view(&digit, 1), 26);
                        });
    }
}

// Adds the arrows of scroll bars: 13 x 13 pixels, with one image for all states.
void AddScrollArrows(GameFiles& files) {
    struct Arrow {
        const char* name;
        // In pixels of the 13 x 13 image, with the tip first.
        std::array<Vec2, 3> corners;
    };
    // The shapes are mirror images of one another: the tip of the upper arrow is at 3.4, that of
    // the lower one at 13 - 3.4 = 9.6. The arrows to the left and right swap x and y. To keep them
    // alike, change the four together.
    constexpr Arrow kArrows[] = {
        {"scroll0up", {{{6.5f, 3.4f}, {10.2f, 8.6f}, {2.8f, 8.6f}}}},
        {"scroll0down", {{{6.5f, 9.6f}, {2.8f, 4.4f}, {10.2f, 4.4f}}}},
        {"scroll1left", {{{3.4f, 6.5f}, {8.6f, 2.8f}, {8.6f, 10.2f}}}},
        {"scroll1right", {{{9.6f, 6.5f}, {4.4f, 2.8f}, {4.4f, 10.2f}}}},
    };
    for (const Arrow& arrow : kArrows) {
        Painter painter(13, 13);
        // The returned shift can be ignored, as just the normal state is drawn and the corners are
        // fixed.
        style::DrawButtonFace(painter, ButtonState::Normal);
        painter.Fill(Polygon({arrow.corners.begin(), arrow.corners.end()}), style::kCaption);
        AddInterfacePicture(files, arrow.name, painter);
    }
}

void AddDropButton(GameFiles& files) {
    // Unlike kUsualSuffixes, this gives the normal state "_a", so hover is "_b" and pressed is
    // "_c".
    constexpr StateSuffixes kStates{"_a", "_b", "_c"};
    AddButtonStates(
        files, BasicInterfacePath("txtbox_btn"), 16, 16, kStates, [](Painter& painter, ButtonState state) {
            const float moved = style::DrawButtonFace(painter, state);
            // A triangle that points down. The shift is added to y alone, so the arrow sinks with
            // the face but keeps its horizontal position, unlike the labels of other buttons.
            painter.Fill(Polygon({{8, 11.4f + moved}, {4, 5.8f + moved}, {12, 5.8f + moved}}),
                         state == ButtonState::Normal ? style::kCaption : style::LabelColor(state));
        });
}

// Draws into the upper left 10 x 10 pixels of the painter, whatever its size. AddCheckBoxes relies
// on this to use it both for the plain box and for the wider image with a label.
void DrawCheckBox(Painter& painter, bool isChecked) {
    // The white square is one pixel smaller on each side, which leaves a border of one pixel from
    // this fill.
    painter.Fill(Box(0, 0, 10, 10), style::kEdge);
    painter.Fill(Box(1, 1, 8, 8), kWhite);
    if (!isChecked) return;
    constexpr Color kTick = 0xff2f5db5;
    // The short and the long stroke of the tick share the point (4.3, 7.5), so they join without a
    // gap. Move that point in both lines.
    painter.Fill(Line({2, 5}, {4.3f, 7.5f}, 1.8f), kTick);
    painter.Fill(Line({4.3f, 7.5f}, {8.3f, 2.3f}, 1.8f), kTick);
}

void AddCheckBoxes(GameFiles& files) {
    for (const bool isChecked : {false, true}) {
        Painter box(10, 10);
        DrawCheckBox(box, isChecked);
        AddInterfacePicture(files, isChecked ? "checkbox_1" : "checkbox_0", box);
        // The login window's version has its label in the image: the box takes the first 10
        // pixels, and the text starts at 13.
        Painter save(38, 10);
        // The background must be filled before the box and the text, or it would cover them.
        save.Fill(Box(0, 0, 38, 10), style::kPanel);
        DrawCheckBox(save, isChecked);
        save.DrawText(13, 1.5f, "Save", 10, style::kCaption);
        AddInterfacePicture(files, isChecked ? "login_interface\\chk_saveon" : "login_interface\\chk_saveoff",
                            save);
    }
}

}  // namespace

void AddButtons(GameFiles& files) {
    for (const Button& button : kButtons) {
        // Buttons of 17 and 20 pixels get the small text. Just the "Start again" button, 56 pixels
        // high, gets size 14.
        const float size = button.height > 20 ? 14 : 10.5f;
        // The lambda may capture by reference because AddButtonStates calls it before returning
        // and doesn't keep it.
        AddButtonStates(files, button.name, button.width, button.height, button.suffixes,
                        [&](Painter& painter, ButtonState state) {
                            DrawLabeledButton(painter, state, button.label, size);
                        });
    }
    AddDigits(files);
    AddScrollArrows(files);
    AddDropButton(files);
    AddCheckBoxes(files);
}
