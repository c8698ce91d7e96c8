// Replaces missing bitmaps by plain ones, for tests of windows that don't need the real images. Each file
// name gets its own colour.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

#include "core/bitmap_res.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"

class PlaceholderBitmap : public CBitmapRes {
public:
    // Call this once. From then on, each ".bmp" file that is missing in the client folder is replaced.
    static void Register();

    // Returns the colour as 0xRRGGBB. It is always a light one.
    static std::uint32_t GetColorFor(std::string_view path);

    static std::set<std::string>& GetUsedNames();  // The names of all files that were replaced.

    CRes* Clone() const override { return new PlaceholderBitmap; }
    bool Load(const char* path) override;

private:
    struct Size {
        std::string_view part;  // Files with this text in their name get this size.
        int width, height;
    };
    static Size GetSizeFor(std::string_view path);
};
