/*
 * Keeps guild emblems as files in a temporary folder, with one naming scheme shared by saving,
 * reading and deleting. A name consists of the session's prefix, the guild id and the version, so
 * shorter beginnings select the files of one guild or of all guilds under that prefix.
 */
#include "session/guild/emblem_cache.h"

#include "core/res_mgr.h"
#include "platform/files.h"
#include "render/texts/file_names.h"
#include "session/session.h"

namespace {

constexpr char kEmblemFolder[] = "_tmpEmblem\\";

std::string GetEmblemPrefix() { return ToFileName(g_session.m_emblemPrefix) + "_"; }
std::string GetEmblemPrefix(int guildId) { return GetEmblemPrefix() + std::to_string(guildId) + "_"; }
std::string GetEmblemFile(int guildId, int version) {
    return GetEmblemPrefix(guildId) + std::to_string(version) + ".ebm";
}

// The beginning decides how much goes: with a guild id it ends in an underscore, so guild 12
// doesn't match guild 123.
void RemoveEmblems(const std::string& beginning) {
    for (const platform::FolderEntry& file : platform::ListFolder(kEmblemFolder + beginning + "*.ebm"))
        platform::RemoveFile(kEmblemFolder + file.name);
}

}  // namespace

void SaveEmblem(std::span<const std::uint8_t> emblem, int guildId, int version) {
    // Without the folder nothing is deleted or written.
    if (!platform::CreateFolder("_tmpEmblem")) return;
    RemoveEmblems(GetEmblemPrefix(guildId));
    platform::WriteWholeFile(kEmblemFolder + GetEmblemFile(guildId, version), emblem);
}

// A file that can't be read and an empty one both give an empty result.
std::vector<std::uint8_t> ReadEmblem(int guildId, int version) {
    return platform::ReadWholeFile(kEmblemFolder + GetEmblemFile(guildId, version))
        .value_or(std::vector<std::uint8_t>());
}

void DeleteCachedEmblems() {
    RemoveEmblems(GetEmblemPrefix());
    // Emblems already loaded are held by the resource manager, so deleting the files alone
    // wouldn't drop them.
    GetResMgr()->UnloadType("ebm");
}

std::string GetEmblemFileName(int guildId, int version) {
    if (version >= 1) return GetEmblemFile(guildId, version);
    return "..\\data\\texture\\effect\\flagGraffiti" + std::to_string(guildId) + ".ebm";
}
