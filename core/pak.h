// Resource archives: one file that holds many, found by name.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "core/hashed_name.h"
#include "core/mem_file.h"

class ByteReader;

struct PakEntry {
    std::uint32_t alignedSize = 0;     // stored bytes: a multiple of 8 when they are scrambled
    std::uint32_t compressedSize = 0;  // of them, those that count
    std::uint32_t realSize = 0;        // of the member itself
    std::uint32_t offset = 0;          // counted from the end of the header
    std::uint8_t flags = 0;            // pak::Flags
    HashedName name;
};

// Reads one archive. Once it is open, any thread may look up and read: only the copying of the stored bytes
// keeps others waiting, never their decoding.
class CKPak {
public:
    // False when it is no archive, or a damaged one: it then has no entries.
    bool Open(std::unique_ptr<CMemFile> file);
    const PakEntry* FindEntry(const char* name) const;
    // Nothing when the stored bytes are damaged.
    std::optional<std::vector<std::uint8_t>> ReadEntry(const PakEntry& entry);

private:
    bool ReadTable();
    bool ReadTableV1(std::uint32_t version, std::uint32_t position, std::uint32_t count);
    bool ReadTableV2(std::uint32_t position, std::uint32_t count);
    std::optional<std::vector<std::uint8_t>> ReadStored(const PakEntry& entry);

    std::unique_ptr<CMemFile> m_file;
    std::mutex m_viewLock;            // a read moves the file's view
    std::vector<PakEntry> m_entries;  // sorted by name
};
