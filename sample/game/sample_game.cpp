#include "sample/game/sample_game.h"

#include <filesystem>
#include <future>

#include "platform/files.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"

bool BuildSampleGame(const std::string& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) return false;
    const std::string before = platform::ClientFolder();
    platform::SetClientFolder(folder);
    auto music = std::async(std::launch::async, WriteMusic);
    GameFiles files;
    AddDataFiles(files);
    AddCursors(files);
    AddMarks(files);
    AddButtons(files);
    AddFrames(files);
    AddWindows(files);
    AddCharacterWindows(files);
    AddWallpapers(files);
    AddBodies(files);
    AddHeads(files);
    AddGear(files);
    AddSounds(files);
    const bool isWritten = music.get() && files.Finish();
    platform::SetClientFolder(before);
    return isWritten;
}
