// The sample game, for benchmarks that need real maps and sprites.
#pragma once

#include <filesystem>
#include <string>

#include "core/file.h"
#include "core/resource_types.h"
#include "platform/files.h"
#include "render/texture.h"
#include "sample/game/sample_game.h"

// Generates the sample game in a temporary folder, and deletes the folder when the program ends.
class TemporaryGameFolder {
public:
    TemporaryGameFolder() {
        std::string path = std::filesystem::temp_directory_path() / "benchmark-XXXXXX";
        m_path = mkdtemp(path.data());
        BuildSampleGame(m_path);
        platform::SetClientFolder(m_path);
        for (const char* archive : {"data.kvf", "rdata.kvf"}) g_fileMgr.AddPak(archive);
        RegisterResourceTypes();
        ConnectTextureSource();
    }
    ~TemporaryGameFolder() { std::filesystem::remove_all(m_path); }

private:
    std::string m_path;
};

inline void OpenSampleGame() { static const TemporaryGameFolder folder; }
