#include "sample/game/sample_game.h"

#include <filesystem>

#include "platform/files.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"

bool BuildSampleGame(const std::string& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) return false;
    const std::string before = platform::ClientFolder();
    platform::SetClientFolder(folder);
    GameFiles files;
    AddDataFiles(files);
    AddCursors(files);
    const bool isWritten = files.Finish();
    platform::SetClientFolder(before);
    return isWritten;
}
