#include "platform/window_placement.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

Monitor WithPanels(Rect whole, int top, int bottom) {
    return {whole, {whole.left, whole.top + top, whole.right, whole.bottom - bottom}};
}

constexpr Rect kFullHd = {0, 0, 1920, 1080}, kRight = {1920, 200, 3840, 1280}, k4K = {0, 0, 3840, 2160};
constexpr Size kPicture = {1024, 768};

}  // namespace

TEST(WindowPlacement, KeepsTheWholeWindowInReach) {
    const std::vector<Monitor> one = {WithPanels(kFullHd, 0, 48)};
    // GNOME reports the strip of its bar as taken on all monitors, although only the main one has the bar.
    const std::vector<Monitor> two = {WithPanels(kFullHd, 27, 0), WithPanels(kRight, 27, 0)};
    // For a while after the scale was raised, Plasma reports the usable part for the old one.
    const std::vector<Monitor> outdated = {{k4K, {0, 0, 1920, 1036}}};
    // The main monitor is on the right, and only a sliver of it is in that part.
    const std::vector<Monitor> sliver = {{{3840, 0, 7680, 2160}, {3840, 0, 3844, 58}}, {k4K, k4K}};
    const struct {
        const char* what;
        PlacementRequest request;
        Size picture, window;
        Point position;
    } kCases[] = {
        {"first start", {one, 1, kPicture}, kPicture, kPicture, {448, 156}},
        {"partly outside", {one, 1, kPicture, false, Point{-40, 30}}, kPicture, kPicture, {0, 30}},
        {"now wider", {one, 1, kPicture, false, Point{1300, 30}}, kPicture, kPicture, {896, 30}},
        {"monitor is gone", {one, 1, kPicture, false, Point{40, 1500}}, kPicture, kPicture, {448, 156}},
        {"as large as the monitor", {one, 1, {1920, 1080}}, {1920, 992}, {1920, 992}, {0, 0}},
        {"tiny monitor", {{{{0, 0, 600, 400}, {}}}, 1, kPicture}, {640, 480}, {600, 360}, {0, 0}},
        {"right monitor", {two, 1, kPicture, false, Point{1920, 200}}, kPicture, kPicture, {1920, 227}},
        {"full screen",
         {two, 2, {1920, 1080}, true, Point{1930, 200}},
         {1920, 1080},
         {1920, 1080},
         {1920, 200}},
        {"200 %", {one, 2, kPicture}, kPicture, {1269, 952}, {325, 0}},
        {"just changed to 200 %", {outdated, 2, kPicture}, kPicture, {2048, 1536}, {896, 312}},
        {"main monitor on the right", {sliver, 2, kPicture}, kPicture, {2048, 1536}, {4736, 312}},
        {"below the title bar", {one, 2, kPicture, false, Point{0, 0}, true}, kPicture, {1269, 952}, {0, 40}},
        {"no display", {{}, 2, {4000, 3000}}, {4000, 3000}, {4000, 3000}, {0, 0}},
    };
    for (const auto& row : kCases) {
        const WindowPlacement placement = PlaceWindow(row.request);
        EXPECT_EQ(placement.picture, row.picture) << row.what;
        EXPECT_EQ(placement.window, row.window) << row.what;
        EXPECT_TRUE(placement.position.x == row.position.x && placement.position.y == row.position.y)
            << row.what << ": " << placement.position.x << ", " << placement.position.y;
    }
}
