/*
 * Registers the chat fonts under their file names and maps font types to those names. Loading and
 * releasing both empty the font cache, so that later texts get fonts made from the current set.
 */
#include "render/embedded_fonts.h"

#include <cstdio>

#include "platform/embedded_fonts.h"
#include "render/fonts.h"

namespace {

// The order matters: a font type minus 20 is the index here.
constexpr const char* kFiles[] = {
    "RixSquirrel_10.eot", "RixLoveangel_10.eot", "RixButterfly_10.eot",
    "RixDiary_10.eot",    "RixMiniHeart_10.eot", "RixFreshman_10.eot",
    "RixKid_10.eot",      "RixMagic_10.eot",     "RixJJangu_10.eot",
};
constexpr int kOtherTypes = 2;  // Font types without an entry in `kFiles` use the font with this index.

}  // namespace

void LoadEmbeddedFonts() {
    ReleaseEmbeddedFonts();
    for (const char* file : kFiles) {
        if (!platform::AddEmbeddedFont(std::string("data\\") + file, file))
            std::fprintf(stderr, "The font data/%s is missing or damaged.\n", file);
    }
}

void ReleaseEmbeddedFonts() {
    ClearFontCache();
    platform::RemoveEmbeddedFonts();
}

std::string GetEmbeddedFontName(int fontType) {
    const int index = fontType - kFirstEmbeddedFont;
    // `fontType` must be at least 20, which `MakeStyle` checks before it calls this. Type 35 gives
    // index 15, which is past the end, so entry 2 is used.
    return kFiles[index < static_cast<int>(std::size(kFiles)) ? index : kOtherTypes];
}
