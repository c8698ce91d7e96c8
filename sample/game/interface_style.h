// The one look of all the sample's windows: pale panels, soft blue edges, dark slate letters.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "sample/game/painter.h"

class GameFiles;

namespace style {

inline constexpr Color kPanel = 0xfff8faff;       // inside of windows
inline constexpr Color kPanelShade = 0xffe9effb;  // rows and bars on them
inline constexpr Color kLine = 0xffb4c2dd;
inline constexpr Color kEdge = 0xff7f95c4;
inline constexpr Color kInk = 0xff33415f;
inline constexpr Color kCaption = 0xff5a6f99;
inline constexpr Color kAccent = 0xff7c97ce;
inline constexpr Color kChosen = 0xffd3e0f8;
inline constexpr Color kField = 0xfff2f2f2;  // the ground that the game gives its entries
inline constexpr Color kGold = 0xffe9b84e;

inline constexpr int kTitleHeight = 17;
inline constexpr int kBarHeight = 21;

enum class ButtonState { Normal, Hover, Pressed, Disabled };

// The face of a button as large as the picture, without its label. Gives how far a pressed one's label moves.
float DrawButtonFace(Painter& painter, ButtonState state);
Color LabelColor(ButtonState state);

// As wide as the picture, at its top and at its bottom.
void DrawTitleBar(Painter& painter, std::string_view title);
void DrawButtonBar(Painter& painter, int height);
// A whole window: title bar, panel, edge and, where `barHeight` is not 0, the bar for its buttons.
void DrawWindow(Painter& painter, std::string_view title, int barHeight);
void DrawField(Painter& painter, int x, int y, int width, int height, Color inside = kField);
// Words one below the other, each with a pale field beside it for what the game writes there.
void DrawCaptions(Painter& painter, int x, int y, std::initializer_list<const char*> captions, int fieldX,
                  int fieldWidth);

}  // namespace style

// `name` is below the folder of the interface's pictures, without its extension.
void AddInterfacePicture(GameFiles& files, std::string_view name, const Painter& painter);
inline std::string BasicInterfacePath(const std::string& name) {
    return "basic_interface\\" + name;
}  // most are there
