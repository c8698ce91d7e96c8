/*
 * Runs the functions of kParts at the same time, each on a thread and a GameFiles of its own, then
 * merges the results and writes them. A part therefore can't see the files of another, and must
 * not change shared state without a lock. The client folder is switched before the parts start and
 * put back after the write.
 */
#include "sample/game/sample_game.h"

#include <filesystem>
#include <future>
#include <vector>

#include "platform/files.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"

namespace {

constexpr void (*kParts[])(GameFiles&) = {
    AddDataFiles,
    AddFonts,
    AddCursors,
    AddShadowsAndDigits,
    AddButtons,
    AddFrames,
    AddWindows,
    AddCharacterWindows,
    AddTabs,
    AddTradeWindows,
    AddMailAndAuctionWindows,
    AddQuestAndBookWindows,
    AddItems,
    AddWallpapers,
    AddBodies,
    AddHeads,
    AddHeadgear,
    AddHeldItems,
    AddMonsters,
    AddNpcs,
    AddMercenaries,
    AddSpells,
    AddEffectPictures,
    AddEffectItems,
    AddModels,
    AddMeadow,
    AddRoom,
    AddSounds,
    AddSpellSounds,
    AddMusic,
    AddMapMarks,
    AddRobes,
    AddOverhead,
    AddChatWindows,
    AddPartyWindows,
    AddGuildWindows,
    AddItemWindows,
    AddSheetWindows,
    AddSkillIcons,
    AddWorldMap,
};

GameFiles MakeFiles() {
    std::vector<std::future<GameFiles>> parts;
    for (const auto add : kParts) {
        // Without std::launch::async, the library could put the work off until get() and run the
        // parts one by one.
        parts.push_back(std::async(std::launch::async, [add] {
            GameFiles files;
            add(files);
            return files;
        }));
    }
    GameFiles all;
    // get() waits for its part, so the merge follows the order of kParts, whichever finishes
    // first.
    for (auto& part : parts) all.Add(part.get());
    return all;
}

}  // namespace

bool BuildSampleGame(const std::string& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) return false;
    const std::string before = platform::ClientFolder();
    platform::SetClientFolder(folder);
    const bool isWritten = MakeFiles().Write();
    platform::SetClientFolder(before);
    return isWritten;
}
