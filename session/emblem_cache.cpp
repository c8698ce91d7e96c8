// Guild emblems that the server sent, kept as files so that they need not be asked for again.
#include "core/file.h"
#include "platform/files.h"
#include "session/guild_info.h"
#include "session/session.h"

void CSession::SaveEmblemCache(std::span<const std::uint8_t> emblem, int guildId, int version) {
    if (guildId == g_guildInfo.m_guildId) g_guildInfo.m_emblemId = version;

    const std::string folder = "_tmpEmblem\\";
    if (!platform::CreateFolder("_tmpEmblem")) return;
    const std::string stem = FileNameOf(m_emblemPrefix) + "_" + std::to_string(guildId) + "_";
    for (const platform::FolderEntry& old : platform::ListFolder(folder + stem + "*.ebm")) {
        platform::RemoveFile(folder + old.name);
    }
    platform::WriteWholeFile(folder + stem + std::to_string(version) + ".ebm", emblem);
}
