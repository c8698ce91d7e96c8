// Draws boxes, items and prices in windows.
#include <algorithm>
#include <string>

#include "core/bitmap_res.h"
#include "session/items/item_pictures.h"
#include "ui/window.h"

namespace {

// Draws the framed boxes, item cells and coloured prices that windows have in common, using the
// basic drawing methods of `UIWindow`. A frame is put together from small tiles around a white
// middle, an item is an icon with an optional outlined number, and a price takes its colour from a
// table of limits. Nothing is remembered between calls.
struct PriceStep {
    int below;
    TextColor color;
};
// clang-format off
constexpr PriceStep kPriceSteps[] = {
    {10,          Rgb(0x00, 0x00, 0x00)},
    {100,         Rgb(0x00, 0x00, 0xff)},
    {1'000,       Rgb(0x00, 0x80, 0x80)},
    {10'000,      Rgb(0xff, 0x00, 0x00)},
    {100'000,     Rgb(0x00, 0x80, 0x00)},
    {1'000'000,   Rgb(0x80, 0x00, 0x80)},
    {10'000'000,  Rgb(0xff, 0x80, 0x00)},
    {100'000'000, Rgb(0x80, 0x40, 0x00)},
};
// clang-format on
constexpr TextColor kHighestPriceColor = Rgb(0xc0, 0x00, 0x40);

TextColor GetPriceColor(int price) {
    for (const PriceStep& step : kPriceSteps) {
        // The first match wins, so the steps must stay in ascending order. The limits are
        // exclusive: 9 gets the first colour, 10 the second, and 100'000'000 or more falls through
        // to the highest one.
        if (price < step.below) return step.color;
    }
    return kHighestPriceColor;
}

}  // namespace

void UIWindow::DrawSysBox(int x, int y, int width, int height) {
    constexpr int kTile = 14;
    // A size of zero stands for the window's own size.
    if (width == 0) width = m_width;
    if (height == 0) height = m_height;
    const int right = x + width - kTile;
    const int bottom = y + height - kTile;
    const auto tile = [](const char* place) {
        return GetUIBitmap(std::string("유저인터페이스\\sysbox_") + place + ".bmp");
    };

    FillBox(x + kTile, y + kTile, width - 2 * kTile, height - 2 * kTile, kWhite);
    const CBitmapRes *upper = tile("mu"), *lower = tile("md"), *left = tile("lm"), *rightSide = tile("rm");
    // The last tile of a row ends where the corner begins, so it partly covers the one before it.
    for (int i = x + kTile; i < right; i += kTile) {
        // In a box 50 wide at x = 0, `right` is 36. The first tile is at 14, and the second would
        // reach from 28 to 42, so it moves back to 22.
        const int place = i + kTile > right && right - kTile >= x ? right - kTile : i;
        DrawBitmap(place, y, upper);
        DrawBitmap(place, bottom, lower);
    }
    for (int i = y + kTile; i < bottom; i += kTile) {
        const int place = i + kTile > bottom && bottom - kTile >= y ? bottom - kTile : i;
        DrawBitmap(x, place, left);
        DrawBitmap(right, place, rightSide);
    }
    // The corners come last, so they stay on top where a small box makes tiles overlap.
    DrawBitmap(x, y, tile("lu"));
    DrawBitmap(right, y, tile("ru"));
    DrawBitmap(x, bottom, tile("ld"));
    DrawBitmap(right, bottom, tile("rd"));
}

void UIWindow::DrawItemSlotBack(int x, int y) {
    DrawBitmap(x, y, "유저인터페이스\\basic_interface\\itemwin_mid.bmp", false);
}

void UIWindow::DrawItemIcon(int x, int y, const std::string& itemName, bool identified) {
    DrawBitmap(x, y, GetItemBmpNameById(itemName, identified));
}

void UIWindow::DrawItemWithCount(int x, int y, const std::string& itemName, bool identified, int count) {
    DrawItemIcon(x, y, itemName, identified);
    // Only zero hides the number; a count of 1 is drawn.
    if (count == 0) return;
    // Longer numbers begin further to the left, because the next cell would cover their end. Numbers that are
    // still too wide are drawn in a narrower font.
    constexpr int kRight = 26, kUsualLeft = 14, kRoom = 30;
    const std::string text = std::to_string(count);
    const int font = GetTextWidth(text, 0, 11) > kRoom ? 1 : 0;
    // A text 8 pixels wide starts at the usual 14, because 26 - 8 = 18 is further right. One 20
    // pixels wide starts at 6, and one wider than 26 begins left of `x`.
    const int left = std::min(kUsualLeft, kRight - GetTextWidth(text, font, 11));
    DrawStringOutline(x + left, y + 15, text, kBlack, kWhite, font, 11);
}

// `price` only selects the colour. The text is drawn as given, so the caller must keep the two in
// agreement.
void UIWindow::DrawPrice(int price, std::string_view text, int x, int y) {
    DrawString(x, y, text, 0, 12, GetPriceColor(price));
}
