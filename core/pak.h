// Resource archives: one file that holds many, found by name.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "core/archive_file.h"

struct PakEntry {
    std::uint32_t alignedSize = 0;     // stored bytes: a multiple of 8 when they are scrambled
    std::uint32_t compressedSize = 0;  // of them, those that count
    std::uint32_t realSize = 0;        // of the member itself
    std::uint32_t offset = 0;          // counted from the end of the header
    std::uint8_t flags = 0;            // pak::Flags
    std::uint8_t nameLength = 0;
    std::uint32_t name = 0;  // where it stands in the archive's names
    std::uint32_t next = 0;  // number of the next one in its bucket, counted from 1; 0 for none
};

// Reads one archive. Once it is open, any thread may look up and read.
class CKPak {
public:
    // False when it is no archive, or a damaged one: it then has no entries.
    bool Open(std::unique_ptr<CArchiveFile> file);
    const PakEntry* FindEntry(const char* name) const;
    // Nothing when the stored bytes are damaged.
    std::optional<std::vector<std::uint8_t>> ReadEntry(const PakEntry& entry) const;

private:
    bool ReadTable();
    bool ReadTableV1(std::uint32_t version, std::uint32_t position, std::uint32_t count);
    bool ReadTableV2(std::uint32_t position, std::uint32_t count);
    bool TakeName(std::size_t position, PakEntry& entry);
    std::size_t BucketOf(std::string_view name) const;
    void FillBuckets();
    std::string_view NameOf(const PakEntry& entry) const {
        return {reinterpret_cast<const char*>(&m_names[entry.name]), entry.nameLength};
    }

    std::unique_ptr<CArchiveFile> m_file;
    std::vector<PakEntry> m_entries;       // in the order of the table
    std::vector<std::uint8_t> m_names;     // in lower case, and whatever else the table holds between them
    std::vector<std::uint32_t> m_buckets;  // members by the hashes of their names: the first one's number
};
