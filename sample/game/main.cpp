// sample_game DIR: builds the sample game in that folder.
#include <cstdio>
#include <string_view>

#include "sample/game/sample_game.h"

int main(int count, char** arguments) {
    // A missing or surplus argument becomes "-" and so leads to the usage text, like any option. A
    // folder whose name starts with a dash can be given as `./-name`.
    const std::string_view folder = count == 2 ? arguments[1] : "-";
    if (folder.starts_with('-')) {
        const bool isAsked = folder == "--help" || folder == "-h";
        std::fprintf(isAsked ? stdout : stderr, "%s DIR: makes the sample game in that folder.\n",
                     arguments[0]);
        // Exit codes: 0 for success or requested help, 2 for wrong usage, 1 if building fails.
        return isAsked ? 0 : 2;
    }
    if (BuildSampleGame(arguments[1])) return 0;
    std::fprintf(stderr, "The folder %s can't be written.\n", arguments[1]);
    return 1;
}
