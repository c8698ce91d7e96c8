// Reads data files, which are in archives and in the data folder. All code reads them through these classes.
// The archives are searched first, in the order in which they were added, and then the data folder. If
// `g_readFolder` is set, the data folder is searched first.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/files.h"

class CKPak;

// A file that is open for reading is held in memory as a whole. A file that is open for writing is on the
// disk.
class CFile {
public:
    enum Mode { kRead = 0, kWrite = 1 };

    CFile() = default;

    // `name` is relative to the data folder if `inDataFolder` is set, otherwise to the client folder. A file
    // to write is always relative to the client folder. A missing file isn't reported here, but by the
    // callers.
    bool Open(const char* name, Mode mode = kRead, bool inDataFolder = true);
    // Opens a file for reading. `name` is relative to the client folder.
    bool OpenInClientFolder(const char* name) { return Open(name, kRead, false); }
    bool Read(void* to, std::uint32_t size);  // Reads all of the bytes or none.
    bool Write(const void* from, std::uint32_t size);
    // `origin`: 0 for the start of the file, 1 for the current position, 2 for the end.
    bool Seek(std::int32_t distance, int origin);
    // Closes the file. A file that was written replaces an old file of the same name only now. If not
    // everything could be written, the old file stays, and the function returns false.
    bool Close();
    // Does the same as `Close`, for callers that don't need the result.
    void Release() { Close(); }

    std::uint32_t Size() const { return m_size; }
    std::uint32_t Position() const { return m_position; }
    // The whole file, in read mode.
    std::span<const std::uint8_t> Bytes() const { return m_buffer; }

private:
    bool m_isReading = false;
    std::vector<std::uint8_t> m_buffer;
    platform::OutputFile m_output;
    std::uint32_t m_position = 0;
    std::uint32_t m_size = 0;
};

class CFileMgr {
public:
    CFileMgr();
    ~CFileMgr();

    // Call this before other threads read files. Returns false, and adds nothing, if the archive is missing
    // or damaged.
    bool AddPak(const char* path);
    bool IsExist(const char* path) const;
    std::optional<std::vector<std::uint8_t>> ReadFromPaks(const char* path);
    void RemoveAllPaks();  // Tests call this to start from scratch.

private:
    std::vector<std::unique_ptr<CKPak>> m_archives;
};

extern CFileMgr g_fileMgr;

// Returns "data\" followed by the name. A name with a drive letter stays as it is.
std::string MakeDataPath(std::string_view name);
bool FileExists(const char* name);
