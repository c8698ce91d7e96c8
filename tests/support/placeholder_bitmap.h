// Pictures for windows whose files a test has no use for: every name gives one, in a colour of its own.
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
    // From now on, for every ".bmp" that the client folder lacks.
    static void Register();

    static std::uint32_t GetColorFor(std::string_view path);  // 0xRRGGBB, light

    static std::set<std::string>& GetUsedNames();  // the names that gave a stand-in

    CRes* Clone() const override { return new PlaceholderBitmap; }
    bool Load(const char* path) override;

private:
    struct Size {
        std::string_view part;  // of the name
        int width, height;
    };
    static Size GetSizeFor(std::string_view path);
};
