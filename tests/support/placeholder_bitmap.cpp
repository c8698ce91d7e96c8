/*
 * Stands in for bitmap files that don't exist. Once the prototype is registered for "bmp", `Load`
 * reads a file that exists in the normal way. For a missing one it notes the name in a shared set,
 * then derives the size and the colour from the path alone, so the same path gives the same
 * picture in each run.
 */
#include "tests/support/placeholder_bitmap.h"

#include "core/file.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"

void PlaceholderBitmap::Register() {
    RegisterResourceTypes();
    static const PlaceholderBitmap prototype;
    // A local static is initialized once, so further calls don't register again. The prototype is
    // static too, because its address is handed over.
    static const bool isDone = (GetResMgr()->RegisterType("bmp", "texture\\", &prototype), true);
    static_cast<void>(isDone);
}

std::uint32_t PlaceholderBitmap::GetColorFor(std::string_view path) {
    std::uint32_t hash = 2166136261u;
    for (const char c : path) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    // The mask limits each channel to 0x3f, and adding 0xb0 puts it between 0xb0 and 0xef, so no
    // channel carries into the next.
    return (hash >> 4 & 0x3f3f3f) + 0xb0b0b0;
}

std::set<std::string>& PlaceholderBitmap::GetUsedNames() {
    static std::set<std::string> names;
    return names;
}

bool PlaceholderBitmap::Load(const char* path) {
    if (FileExists(path)) return CBitmapRes::Load(path);
    GetUsedNames().emplace(path);
    const Size size = GetSizeFor(path);
    Create(size.width, size.height);
    const std::uint32_t color = 0xff000000 | GetColorFor(path);
    for (int i = 0; i < size.width * size.height; ++i) {
        const int y = i / size.width;
        // The top and bottom rows are grey. At 24 x 24 these are pixels 0 to 23 and 552 to 575.
        const bool isEdge = size.height > 4 && (y == 0 || y == size.height - 1);
        m_pixels[i] = isEdge ? 0xff606060 : color;
    }
    return true;
}

PlaceholderBitmap::Size PlaceholderBitmap::GetSizeFor(std::string_view path) {
    // clang-format off
    static constexpr Size kSizes[] = {
        {"colorchip",   32, 16},
        {"sysbox_",     14, 14},
        {"titlebar_",   12, 17},
        {"btnbar_",     21, 21},
        {"sys_",        11, 11},
        {"itemwin_mid", 32, 32},
        {"scroll",      13, 13},
        {"chk_",        10, 10},
        {"checkbox",    10, 10},
        {"radio",       10, 10},
        {"txtbox_btn",  13, 13},
        {"btn_",        42, 20},
    };
    // clang-format on
    for (const Size& size : kSizes) {
        // The first match wins, so "txtbox_btn" must stay above "btn_": a name with "txtbox_btn_"
        // contains both.
        if (path.find(size.part) != path.npos) return size;
    }
    return {{}, 24, 24};
}
