// What the windows of the mail and of the auction house have in common.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "render/texts/text_ids.h"

class UIBitmapButton;
class UIEditCtrl;
class UITextButton;
class UIWindow;
struct ItemInfo;

inline constexpr std::uint32_t kPostHover = 0x9a9aff;  // text under the cursor
inline constexpr std::uint32_t kMailInk = 0x545d81, kMailHeadInk = 0x7687af, kMailLabelInk = 0x9fb3e1;

// "send" stands for "send.bmp" and "send_a.bmp" (under the cursor, and pressed) of the basic interface.
UIBitmapButton* AddPostButton(UIWindow& window, int id, int x, int y, const std::string& name,
                              const std::string& toolTip = {});
UITextButton* AddPageButton(UIWindow& window, int id, TextId text, std::uint32_t color);

void ShowAll(bool areShown, std::initializer_list<UIWindow*> controls);

inline constexpr int kMostZeny = 999999999;
int ReadZeny(const UIEditCtrl& entry);  // more is as good as the most, and what is no amount is 0

void DrawPostTitle(UIWindow& window, int x, int y, std::string_view title);

// The item that hangs on a letter
inline constexpr int kPostItemX = 249, kPostItemY = 333;
constexpr bool IsOnPostItem(int x, int y) { return x >= 250 && x <= 272 && y >= 334 && y <= 356; }
void ShowPostItemName(const UIWindow& window, const ItemInfo& item, std::uint32_t color);
