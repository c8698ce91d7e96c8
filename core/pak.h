// Archives of data files. Each archive is a single file that contains many others, which are found by name.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "core/archive_file.h"

struct PakEntry {
    // The number of stored bytes. It is a multiple of 8 if they are scrambled.
    std::uint32_t alignedSize = 0;
    std::uint32_t compressedSize = 0;  // How many of the stored bytes are used.
    std::uint32_t realSize = 0;        // The size of the file after unpacking.
    std::uint32_t offset = 0;          // Counted from the end of the archive's header.
    std::uint8_t flags = 0;            // A combination of `pak::Flags`.
    std::uint8_t nameLength = 0;
    std::uint32_t name = 0;  // Position in the archive's `m_names`.
    // The index + 1 of the next entry in the same bucket; 0 for none.
    std::uint32_t next = 0;
};

// Reads an archive. Once it is open, any thread may call `FindEntry` and `ReadEntry`.
class CKPak {
public:
    // Returns false if the file is no archive or is damaged. There are no entries then.
    bool Open(std::unique_ptr<CArchiveFile> file);
    const PakEntry* FindEntry(const char* name) const;
    // Returns nothing if the stored bytes are damaged, or would unpack to a huge size.
    std::optional<std::vector<std::uint8_t>> ReadEntry(const PakEntry& entry) const;

private:
    bool ReadTable();
    bool ReadTableV1(std::uint32_t version, std::uint32_t position, std::uint32_t count);
    bool ReadTableV2(std::uint32_t position, std::uint32_t count);
    bool SetEntryName(std::size_t position, PakEntry& entry);
    std::size_t BucketOf(std::string_view name) const;
    void FillBuckets();
    std::string_view NameOf(const PakEntry& entry) const {
        return {reinterpret_cast<const char*>(&m_names[entry.name]), entry.nameLength};
    }

    std::unique_ptr<CArchiveFile> m_file;
    std::vector<PakEntry> m_entries;  // In the order of the archive's table of files.
    // The names of the files, in lower case. Between them, there may be other bytes of the archive's table of
    // files.
    std::vector<std::uint8_t> m_names;
    // A hash table of names: for each bucket the index + 1 of its first entry, or 0.
    std::vector<std::uint32_t> m_buckets;
};
