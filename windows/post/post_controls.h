// Shared by the windows of the mail and of the auction house.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "render/text_color.h"
#include "render/texts/text_ids.h"

class UIBitmapButton;
class UIEditCtrl;
class UITextButton;
class UIWindow;
struct ItemInfo;

// The colour of a link under the cursor.
inline constexpr TextColor kHoveredLinkColor = Rgb(255, 0x9a, 0x9a);
inline constexpr TextColor kMailTextColor = Rgb(0x81, 0x5d, 0x54), kMailHeadingColor = Rgb(0xaf, 0x87, 0x76),
                           kMailLabelColor = Rgb(0xe1, 0xb3, 0x9f);

// Adds a button with images from the folder `basic_interface`. With the name "send", these are "send.bmp",
// and "send_a.bmp" if it is pressed or under the cursor.
UIBitmapButton* AddBasicInterfaceButton(UIWindow& window, int id, int x, int y, const std::string& name,
                                        const std::string& toolTip = {});
UITextButton* AddPageButton(UIWindow& window, int id, TextId text, TextColor color);

void SetAllShown(bool areShown, std::initializer_list<UIWindow*> controls);

inline constexpr int kMaxZeny = 999999999;
// Returns the typed amount, at most `kMaxZeny`. Returns 0 if the text isn't an amount.
int ReadZeny(const UIEditCtrl& entry);

void DrawShadowedTitle(UIWindow& window, int x, int y, std::string_view title);

// --- The item that is attached to a mail
inline constexpr int kMailItemX = 249, kMailItemY = 333;
constexpr bool IsOnMailItem(int x, int y) { return x >= 250 && x <= 272 && y >= 334 && y <= 356; }
void ShowMailItemName(const UIWindow& window, const ItemInfo& item, TextColor color);
