/*
 * Paints the shared parts of windows and buttons, and stores finished images as BMP files. The
 * drawing functions work on the caller's Painter, and those that draw faces, bars and whole
 * windows take their size from it. Their shapes are layered: an edge first, then a smaller inside
 * that leaves the edge visible, so the order of the fills matters. Button faces and their label
 * colours come from one table, indexed by the button's state. Callers finish by handing the
 * Painter to AddInterfacePicture.
 */
#include "sample/game/interface_style.h"

#include "core/table_checks.h"
#include "sample/game/game_files.h"

namespace style {

namespace {

struct Face {
    ButtonState state;
    Color edge, upper, lower, shine, label;
};
constexpr Face kFaces[] = {
    {ButtonState::Normal, 0xff8398c6, 0xffffffff, 0xffd3dff6, 0xffffffff, kInk},
    {ButtonState::Hover, 0xff5877bd, 0xffa9c3f4, 0xff7396dd, 0xffcbdcfb, 0xffffffff},
    {ButtonState::Pressed, 0xff46619e, 0xff5f80c6, 0xff7f9fe0, 0xff5475ba, 0xffffffff},
    {ButtonState::Disabled, 0xffbcc4d4, 0xfff0f2f6, 0xffe4e8ef, 0xfff6f7fa, 0xffa5adbd},
};
// FaceOf uses the state as an index, so the rows have to stand in the order of ButtonState.
// Pressed has the value 2 and must be the third row.
static_assert(IsIndexedBy(kFaces, &Face::state));

const Face& FaceOf(ButtonState state) { return kFaces[static_cast<int>(state)]; }

}  // namespace

float DrawButtonFace(Painter& painter, ButtonState state) {
    constexpr float kRadius = 4;
    const auto width = static_cast<float>(painter.Width()), height = static_cast<float>(painter.Height());
    const Face& face = FaceOf(state);
    painter.Fill(Box(0, 0, width, height, kRadius), face.edge);
    painter.Fill(Box(1, 1, width - 2, height - 2, kRadius - 1), face.shine);
    // Starts one row below the shine and ends in the same row, so a single bright row remains at
    // the top.
    painter.Fill(Box(1, 2, width - 2, height - 3, kRadius - 1),
                 VerticalGradient(2, face.upper, height - 1, face.lower));
    return state == ButtonState::Pressed ? 1 : 0;
}

Color LabelColor(ButtonState state) { return FaceOf(state).label; }

void DrawTitleBar(Painter& painter, std::string_view title) {
    const auto right = static_cast<float>(painter.Width());
    constexpr float kHeight = kTitleHeight, kRadius = 5;
    // These boxes extend below the title bar, so that only its upper corners are round.
    painter.Fill(Box(0, 0, right, kHeight + 10, kRadius), kEdge);
    painter.Fill(Box(1, 1, right - 2, kHeight + 10, kRadius - 1), 0xfff3f7ff);
    painter.Fill(Box(1, 2, right - 2, kHeight + 10, kRadius - 1),
                 VerticalGradient(2, 0xffdce7fc, kHeight - 1, 0xffb3c8f0));
    painter.Fill(Box(0, kHeight - 1, right, 1), kEdge);
    // The white copy, one pixel to the right and below, has to come first so that the black text
    // lies over it.
    painter.DrawWindowText(19, kTitleHeight - 16, title, kWhite);
    painter.DrawWindowText(18, kTitleHeight - 17, title, 0xff000000);
}

void DrawButtonBar(Painter& painter, int height) {
    const auto top = static_cast<float>(painter.Height() - height), tall = static_cast<float>(height);
    const auto right = static_cast<float>(painter.Width());
    painter.Fill(Box(0, top, right, tall), kEdge);
    painter.Fill(Box(1, top, right - 2, tall - 1), VerticalGradient(top, 0xffe8effc, top + tall, 0xffcfdcf5));
    painter.Fill(Box(1, top, right - 2, 1), kLine);
    painter.Fill(Box(1, top + 1, right - 2, 1), 0xfffbfcff);
}

void DrawWindow(Painter& painter, std::string_view title, int barHeight) {
    const auto right = static_cast<float>(painter.Width()), bottom = static_cast<float>(painter.Height());
    DrawTitleBar(painter, title);
    // The boxes of the title bar reach below it, and these two fills cover that excess. The button
    // bar comes last because it lies over the panel: with a height of 120 and a bar of 28, it
    // covers rows 92 to 119.
    painter.Fill(Box(0, kTitleHeight, right, bottom - kTitleHeight), kEdge);
    painter.Fill(Box(1, kTitleHeight, right - 2, bottom - kTitleHeight - 1), kPanel);
    if (barHeight > 0) DrawButtonBar(painter, barHeight);
}

void DrawField(Painter& painter, int x, int y, int width, int height, Color inside) {
    const auto left = static_cast<float>(x), top = static_cast<float>(y);
    const auto wide = static_cast<float>(width), tall = static_cast<float>(height);
    // The position and size are those of the inside. The frame adds a pixel on each side, so a
    // field of 100 by 16 takes 102 by 18.
    painter.Fill(Box(left - 1, top - 1, wide + 2, tall + 2), kLine);
    painter.Fill(Box(left, top, wide, tall), inside);
}

void DrawCaptions(Painter& painter, int x, int y, std::initializer_list<const char*> captions, int fieldX,
                  int fieldWidth) {
    for (const char* caption : captions) {
        // The field begins 4 pixels left of fieldX. It is 15 high in rows of 16, which leaves a
        // gap of one pixel.
        painter.Fill(Box(static_cast<float>(fieldX - 4), static_cast<float>(y - 1),
                         static_cast<float>(fieldWidth), 15, 3),
                     kPanelShade);
        painter.DrawWindowText(x, y, caption, kCaption);
        y += 16;
    }
}

}  // namespace style

void AddInterfacePicture(GameFiles& files, std::string_view name, const Painter& painter) {
    files.Add("texture\\유저인터페이스\\" + std::string(name) + ".bmp",
              WriteBmp(painter.GetColorKeyedPicture()));
}
