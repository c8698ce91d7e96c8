// Images of the chat: the bar with its text boxes, the small buttons above the chat lines, and the form for
// opening a chat room.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"
#include "sample/writers/picture_writer.h"

namespace {

constexpr Color kLit = 0xffffffff, kDim = 0xffc4d0e8;

void AddInputBar(GameFiles& files) {
    constexpr int kWidth = 600, kHeight = 24;
    Painter bar(kWidth, kHeight);
    bar.Fill(Box(0, 0, kWidth, kHeight), style::kEdge);
    bar.Fill(Box(1, 1, kWidth - 2, kHeight - 2), VerticalGradient(1, 0xfff2f6ff, kHeight, 0xffcfdcf5));
    style::DrawField(bar, 6, 4, 90, 16);
    style::DrawField(bar, 110, 4, 460, 16);
    AddInterfacePicture(files, BasicInterfacePath("dialog_bg"), bar);

    Painter end(2, 16);
    end.Fill(Box(0, 0, 2, 16), style::kEdge);
    AddInterfacePicture(files, BasicInterfacePath("dialog_mid"), end);

    for (int state = 0; state < 3; ++state) {
        Painter button(12, 17);
        const float moved = style::DrawButtonFace(button, static_cast<style::ButtonState>(state));
        button.Fill(Polygon({{6, 5.5f + moved}, {2.5f, 10.5f + moved}, {9.5f, 10.5f + moved}}),
                    state == 0 ? style::kCaption : style::LabelColor(static_cast<style::ButtonState>(state)));
        AddInterfacePicture(files, BasicInterfacePath("dialog_btn" + std::to_string(state)), button);
    }
}

// --- Buttons of 11 x 11 pixels

void DrawCross(Painter& painter, Color color) {
    painter.Fill(Line({3, 3}, {8, 8}, 1.6f), color);
    painter.Fill(Line({8, 3}, {3, 8}, 1.6f), color);
}
void DrawPlus(Painter& painter, Color color) {
    painter.Fill(Line({5.5f, 2.5f}, {5.5f, 8.5f}, 1.6f), color);
    painter.Fill(Line({2.5f, 5.5f}, {8.5f, 5.5f}, 1.6f), color);
}
void DrawList(Painter& painter, Color color) {
    for (const float y : {3.0f, 5.5f, 8.0f}) painter.Fill(Line({2.5f, y}, {8.5f, y}, 1.2f), color);
}
// Draws the arrow of the button that detaches a chat tab from the chat window. It points to the upper right.
// If `isOut` is false, draws the arrow for attaching the tab again, which points to the lower left.
void DrawArrow(Painter& painter, Color color, bool isOut) {
    const Vec2 tip = isOut ? Vec2{8.5f, 2.5f} : Vec2{2.5f, 8.5f};
    const float back = isOut ? -4.0f : 4.0f;
    painter.Fill(Line({2.5f, 8.5f}, {8.5f, 2.5f}, 1.4f), color);
    painter.Fill(Line(tip, {tip.x + back, tip.y}, 1.4f), color);
    painter.Fill(Line(tip, {tip.x, tip.y - back}, 1.4f), color);
}

struct Mark {
    const char* name;
    void (*draw)(Painter&, Color);
};
constexpr Mark kMarks[] = {
    {"wnd_mini", DrawCross},
    {"battle_option", DrawPlus},
    {"battle_option2", DrawList},
    {"stickoff", [](Painter& painter, Color color) { DrawArrow(painter, color, true); }},
    {"stickon", [](Painter& painter, Color color) { DrawArrow(painter, color, false); }},
};

void AddHeaderButtons(GameFiles& files) {
    for (const Mark& mark : kMarks) {
        for (const bool isLit : {false, true}) {
            Painter painter(11, 11);
            if (isLit) painter.Fill(Box(0, 0, 11, 11, 2), style::kAccent);
            mark.draw(painter, isLit ? kLit : kDim);
            AddInterfacePicture(files, BasicInterfacePath(mark.name) + (isLit ? "_b" : "_a"), painter);
        }
    }
}

void AddSwitches(GameFiles& files) {
    for (const bool isOn : {false, true}) {
        const Color color = isOn ? style::kGold : kDim;
        Painter keys(14, 11);  // Shows whether the input bar is visible.
        keys.Fill(Ring(Box(0.5f, 1.5f, 13, 8, 1.5f), 1.2f), color);
        keys.Fill(Line({4, 7}, {10, 7}, 1.2f), color);
        keys.Fill(Line({3.5f, 4.5f}, {10.5f, 4.5f}, 1), color);
        AddInterfacePicture(files, BasicInterfacePath(isOn ? "chatmode_on" : "chatmode_off"), keys);

        Painter lock(9, 11);  // Shows whether the chat tabs are locked in their positions.
        lock.Fill(Ring(Box(isOn ? 2.0f : 4.0f, 0.5f, 5, 8, 2.5f), 1.3f), color);
        lock.Fill(Box(1, 5, 7, 5.5f, 1), color);
        AddInterfacePicture(files, BasicInterfacePath(isOn ? "lock_dragwnd" : "unlock_dragwnd"), lock);

        Painter lamp(11, 11);
        lamp.Fill(Ellipse(5.5f, 5.5f, 5, 5), isOn ? 0xff2f8a4a : style::kEdge);
        lamp.Fill(Ellipse(5.5f, 5.5f, 4, 4), isOn ? VerticalGradient(1, 0xffc8ffd0, 10, 0xff43c06a)
                                                  : VerticalGradient(1, 0xfff4f6fb, 10, 0xffc2cbde));
        AddInterfacePicture(files, BasicInterfacePath(isOn ? "grp_online" : "grp_offline"), lamp);
    }
}

// Adds the images of two buttons beside the chat window, one for talk and one for fights. The game only shows
// whether each button is switched on. The buttons have no other effect.
void AddExtraWindowButtons(GameFiles& files) {
    for (const bool isFight : {false, true}) {
        for (const bool isOn : {false, true}) {
            Painter painter(32, 32);
            painter.Fill(Box(1, 1, 30, 30, 6), isOn ? style::kAccent : 0xff5c6780);
            painter.DrawText(16, 10, isFight ? "!" : "...", 16, isOn ? kLit : kDim, Align::Center, true);
            std::string name = "texture\\유저인터페이스\\basic_interface\\";
            name += isFight ? "bt_" : "st_";
            files.Add(name + (isOn ? "a.tga" : "b.tga"), WriteTga(painter.GetPicture()));
        }
    }
}

// Adds the form for opening a chat room, and its title bar.
void AddRoomForm(GameFiles& files) {
    constexpr int kWidth = 280, kHeight = 103;
    Painter title(kWidth, style::kTitleHeight);
    style::DrawTitleBar(title, {});
    AddInterfacePicture(files, BasicInterfacePath("titlebar_fix"), title);

    Painter form(kWidth, kHeight);
    form.Fill(Box(0, 0, kWidth, kHeight), style::kEdge);
    form.Fill(Box(1, 0, kWidth - 2, kHeight - 1), style::kPanel);
    style::DrawField(form, 45, 7, 228, 16);
    style::DrawField(form, 182, 53, 90, 16);
    form.DrawWindowText(8, 9, "Title", style::kCaption);
    form.DrawWindowText(8, 31, "Limit", style::kCaption);
    form.DrawWindowText(146, 31, "Kind", style::kCaption);
    form.DrawWindowText(8, 55, "Open", style::kCaption);
    style::DrawButtonBar(form, 26);
    AddInterfacePicture(files, BasicInterfacePath("chatwin0_bg"), form);
}

}  // namespace

void AddChatWindows(GameFiles& files) {
    AddInputBar(files);
    AddHeaderButtons(files);
    AddSwitches(files);
    AddExtraWindowButtons(files);
    AddRoomForm(files);
}
