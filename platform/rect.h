// Points, sizes and rectangles in whole pixels.
#pragma once

namespace platform {

struct Point {
    int x = 0, y = 0;
};

struct Size {
    int width = 0, height = 0;
    friend bool operator==(const Size&, const Size&) = default;
};

struct Rect {  // `right` and `bottom` are exclusive.
    int left = 0, top = 0, right = 0, bottom = 0;
    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
    bool IsEmpty() const { return right <= left || bottom <= top; }
    friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace platform
