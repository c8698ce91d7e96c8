// Unpacks common ".zip" archives, whose files are stored or deflated, but not encrypted.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

struct ZipEntry {
    std::string name;  // As in the archive, with "/" between folders.
    std::uint32_t size = 0;
    std::uint32_t packedSize = 0;
    std::uint32_t offset = 0;  // The position of the local header.
    std::uint32_t checksum = 0;
    std::uint16_t method = 0;
};

// Returns nothing if the bytes are no archive or its directory is damaged.
std::optional<std::vector<ZipEntry>> ReadZipDirectory(std::span<const std::uint8_t> archive);
std::optional<std::vector<std::uint8_t>> ReadZipEntry(std::span<const std::uint8_t> archive,
                                                      const ZipEntry& entry);

// Unpacks all files of an archive into a new folder, which replaces an old one of the same name. Returns an
// error message for the player, or an empty text. After an error, the folder may contain some of the files.
std::string UnpackZip(const std::string& archiveName, const std::string& folder);
