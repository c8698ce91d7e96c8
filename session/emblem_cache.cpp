/*
 * Writes guild emblems to a temporary folder and builds their file names from a session prefix,
 * the guild id and the version.
 */
#include "session/emblem_cache.h"

#include "core/file.h"
#include "platform/files.h"
#include "session/session.h"

void SaveEmblem(std::span<const std::uint8_t> emblem, int guildId, int version) {
    const std::string folder = "_tmpEmblem\\";
    if (!platform::CreateFolder("_tmpEmblem")) return;
    const std::string stem = FileNameOf(g_session.m_emblemPrefix) + "_" + std::to_string(guildId) + "_";
    // The underscore after the id keeps the pattern for guild 12 from matching the files of guild
    // 123.
    for (const platform::FolderEntry& old : platform::ListFolder(folder + stem + "*.ebm")) {
        platform::RemoveFile(folder + old.name);
    }
    platform::WriteWholeFile(folder + stem + std::to_string(version) + ".ebm", emblem);
}

std::string GetEmblemFileName(int guildId, int version) {
    const std::string id = std::to_string(guildId);
    // Versions below 1 name a file in the game's data, which SaveEmblem never writes.
    if (version < 1) return "..\\data\\texture\\effect\\flagGraffiti" + id + ".ebm";
    return FileNameOf(g_session.m_emblemPrefix) + "_" + id + "_" + std::to_string(version) + ".ebm";
}
