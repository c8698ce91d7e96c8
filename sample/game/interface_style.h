// The style that all windows of the sample share: pale panels, soft blue edges and dark slate text.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "sample/game/painter.h"

class GameFiles;

namespace style {

inline constexpr Color kPanel = 0xfff8faff;       // The inside of windows.
inline constexpr Color kPanelShade = 0xffe9effb;  // Rows and bars on a panel.
inline constexpr Color kLine = 0xffb4c2dd;
inline constexpr Color kEdge = 0xff7f95c4;
inline constexpr Color kInk = 0xff33415f;
inline constexpr Color kCaption = 0xff5a6f99;
inline constexpr Color kAccent = 0xff7c97ce;
inline constexpr Color kChosen = 0xffd3e0f8;
inline constexpr Color kField = 0xfff2f2f2;  // The background that the game gives its text boxes.
inline constexpr Color kGold = 0xffe9b84e;

inline constexpr int kTitleHeight = 17;
inline constexpr int kBarHeight = 21;

enum class ButtonState { Normal, Hover, Pressed, Disabled };

// Draws a button as large as the image, without its label. Returns by how many pixels to move the label right
// and down, which is 1 for a pressed button.
float DrawButtonFace(Painter& painter, ButtonState state);
Color LabelColor(ButtonState state);

// These draw a bar across the whole width of the image: the title bar at its top, the button bar at its
// bottom.
void DrawTitleBar(Painter& painter, std::string_view title);
void DrawButtonBar(Painter& painter, int height);
// Draws a whole window: title bar, panel, edge, and a bar for buttons unless `barHeight` is 0.
void DrawWindow(Painter& painter, std::string_view title, int barHeight);
void DrawField(Painter& painter, int x, int y, int width, int height, Color inside = kField);
// Draws captions below each other. Beside each one is a pale field, in which the game writes the value.
void DrawCaptions(Painter& painter, int x, int y, std::initializer_list<const char*> captions, int fieldX,
                  int fieldWidth);

}  // namespace style

// Adds an image of the user interface. `name` is relative to the folder of these images and has no extension.
void AddInterfacePicture(GameFiles& files, std::string_view name, const Painter& painter);
inline std::string BasicInterfacePath(const std::string& name) { return "basic_interface\\" + name; }
