// sample_game DIR: builds the sample game in that folder.
#include <cstdio>

#include "sample/game/sample_game.h"

int main(int count, char** arguments) {
    if (count != 2) {
        std::fprintf(stderr, "usage: %s DIR\n", arguments[0]);
        return 2;
    }
    if (BuildSampleGame(arguments[1])) return 0;
    std::fprintf(stderr, "The folder %s can't be written.\n", arguments[1]);
    return 1;
}
