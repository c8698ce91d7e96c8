// The fonts in which players of the Korean regional edition can write in the chat. The sample uses fonts that
// are installed on this system, and converts them to the format that the game expects.
#include <fstream>
#include <iterator>
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/writers/font_writer.h"

void AddFonts(GameFiles& files) {
    struct Font {
        const char* file;
        const char* face;
    };
    constexpr Font kFonts[] = {
        {"RixSquirrel_10.eot", "Purisa"},   {"RixLoveangel_10.eot", "Umpush"},
        {"RixButterfly_10.eot", "Kinnari"}, {"RixDiary_10.eot", "TlwgTypewriter"},
        {"RixMiniHeart_10.eot", "Garuda"},  {"RixFreshman_10.eot", "Norasi"},
        {"RixKid_10.eot", "Sawasdee"},      {"RixMagic_10.eot", "Waree"},
        {"RixJJangu_10.eot", "Loma"},
    };
    for (const Font& font : kFonts) {
        const std::string path = std::string("/usr/share/fonts/truetype/tlwg/") + font.face + ".ttf";
        std::ifstream file(path, std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(file), {});
        if (!bytes.empty()) files.AddUnpacked(std::string("data\\") + font.file, WriteEmbeddedFont(bytes));
    }
}
