// The run-length code of palette images. A colour index stands for one pixel; 0 is followed by the number of
// transparent pixels. A run may continue in the next row.
#include <algorithm>

#include "core/spr_res.h"

namespace {

constexpr std::size_t kMaxRun = 255;

// The number of pixels that may be missing in all images of a sheet together. Without this limit, a small
// file could claim thousands of huge images and fill the memory.
constexpr std::size_t kMaxMissingPixels = 8 << 20;

std::size_t RunLength(std::uint8_t count) { return std::max<std::size_t>(count, 1); }

}  // namespace

// Adds transparent pixels to the code of a damaged image until it covers all pixels, because the drawing code
// relies on that. Adds their number to `missingPixels`, and returns false if that becomes too large.
bool CSprRes::CompleteRle(std::vector<std::uint8_t>& code, std::size_t pixels, std::size_t& missingPixels) {
    std::size_t covered = 0;
    for (std::size_t i = 0; i < code.size(); ++i) {
        if (code[i] != 0) {
            ++covered;
            continue;
        }
        if (++i == code.size()) code.push_back(1);
        covered += RunLength(code[i]);
    }
    missingPixels += pixels - std::min(pixels, covered);
    if (missingPixels > kMaxMissingPixels) return false;
    for (std::size_t run = 0; covered < pixels; covered += run) {
        run = std::min(pixels - covered, kMaxRun);
        code.push_back(0);
        code.push_back(static_cast<std::uint8_t>(run));
    }
    return true;
}

std::vector<std::uint8_t> CSprRes::DecodeRle(const std::vector<std::uint8_t>& code, int width, int height) {
    std::vector<std::uint8_t> indexes(static_cast<std::size_t>(width) * height);
    std::size_t at = 0;
    for (std::size_t i = 0; i < code.size() && at < indexes.size(); ++i) {
        if (code[i] != 0) {
            indexes[at++] = code[i];
        } else {
            ++i;
            at += RunLength(i < code.size() ? code[i] : 1);
        }
    }
    return indexes;
}

std::vector<std::uint8_t> CSprRes::EncodeRle(const std::vector<std::uint8_t>& indexes) {
    std::vector<std::uint8_t> code;
    for (std::size_t i = 0; i < indexes.size();) {
        code.push_back(indexes[i]);
        if (indexes[i++] != 0) continue;
        std::size_t run = 1;
        while (run < kMaxRun && i < indexes.size() && indexes[i] == 0) ++run, ++i;
        code.push_back(static_cast<std::uint8_t>(run));
    }
    return code;
}

std::vector<std::uint8_t> CSprRes::HalveImage(const std::vector<std::uint8_t>& indexes, int width, int height,
                                              bool halveWidth, bool halveHeight) {
    const int stepX = halveWidth ? 2 : 1;
    const int stepY = halveHeight ? 2 : 1;
    std::vector<std::uint8_t> halved;
    halved.reserve(static_cast<std::size_t>(width / stepX) * (height / stepY));
    for (int y = 0; y < height / stepY; ++y) {
        const std::size_t row = static_cast<std::size_t>(y) * stepY * width;
        for (int x = 0; x < width / stepX; ++x) halved.push_back(indexes[row + x * stepX]);
    }
    return halved;
}
