// Unpacks ".zip" archives of the usual kind: files stored or deflated, without encryption.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

struct ZipEntry {
    std::string name;  // with "/" between folders, as the archive has it
    std::uint32_t size = 0;
    std::uint32_t packedSize = 0;
    std::uint32_t offset = 0;  // of its local header
    std::uint32_t checksum = 0;
    std::uint16_t method = 0;
};

// Nothing when the bytes are no archive or its directory is damaged.
std::optional<std::vector<ZipEntry>> ReadZipDirectory(std::span<const std::uint8_t> archive);
std::optional<std::vector<std::uint8_t>> ReadZipEntry(std::span<const std::uint8_t> archive,
                                                      const ZipEntry& entry);

// Writes all files of an archive into a folder, which is made anew. Tells the player's words for what is
// wrong, after which the folder may hold a part; empty when all is there.
std::string UnpackZip(const std::string& archiveName, const std::string& folder);
