/*
 * Fills plain shapes as horizontal runs of pixels. `FillRect` and `FillPolygon` split a shape into
 * rows, and `FillRow` clips each run and writes it.
 */
#include "platform/canvas.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace platform {

void Canvas::FillRow(int x, int y, int length, std::uint32_t argb) const {
    if (y < 0 || y >= m_height) return;
    const int left = std::max(x, m_left);
    const int right = std::min(x + length, m_width);
    if (left >= right) return;
    std::uint32_t* row = m_pixels + static_cast<std::ptrdiff_t>(y) * m_pitch;
    std::fill(row + left, row + right, argb);
}

Canvas Canvas::ClipToColumns(int left, int right) const {
    Canvas part = *this;
    part.m_left = std::max(left, m_left);
    // `m_width` is the right border, counted from the first column of the pixels, so coordinates
    // keep their meaning. Clipping can only narrow: columns 10 to 50 of a canvas limited to 20 to
    // 40 give 20 to 40.
    part.m_width = std::min(right, m_width);
    return part;
}

void Canvas::FillRect(const Rect& rect, std::uint32_t argb) const {
    const int bottom = std::min(rect.bottom, m_height);
    for (int y = std::max(rect.top, 0); y < bottom; ++y) FillRow(rect.left, y, rect.Width(), argb);
}

void Canvas::FillPolygon(std::span<const Point> corners, std::uint32_t argb) const {
    if (corners.empty()) return;
    const auto [top, bottom] = std::minmax_element(corners.begin(), corners.end(),
                                                   [](const Point& a, const Point& b) { return a.y < b.y; });
    std::vector<double> crossings;
    for (int y = std::max(top->y, 0); y < std::min(bottom->y, m_height); ++y) {
        const double middle = y + 0.5;  // A pixel is inside if its centre is.
        crossings.clear();
        for (std::size_t i = 0; i < corners.size(); ++i) {
            const Point& a = corners[i];
            const Point& b = corners[(i + 1) % corners.size()];
            // Corners have whole coordinates and never lie on `middle`. So horizontal edges are
            // skipped, which avoids a division by zero, and the number of crossings is even.
            if ((a.y < middle) == (b.y < middle)) continue;
            crossings.push_back(a.x + (middle - a.y) * (b.x - a.x) / (b.y - a.y));
        }
        std::sort(crossings.begin(), crossings.end());
        for (std::size_t i = 0; i + 1 < crossings.size(); i += 2) {
            // Crossings at 2.5 and 5.5 give 2 and 5, so columns 2 to 4 are filled. Shapes that
            // share an edge neither overlap there nor leave a gap.
            const int left = static_cast<int>(std::ceil(crossings[i] - 0.5));
            const int right = static_cast<int>(std::ceil(crossings[i + 1] - 0.5));
            FillRow(left, y, right - left, argb);
        }
    }
}

}  // namespace platform
