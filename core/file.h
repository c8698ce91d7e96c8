// The one road to the bytes of a data file: the archives in the order they were added, and the data folder.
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

// Either empty, or a whole file in memory (read mode), or an open file on disk (write mode).
class CFile {
public:
    enum Mode { kRead = 0, kWrite = 1 };

    CFile() = default;

    // `name` is relative to the data folder when `inDataFolder` is set, else to the client folder; a file to
    // write is always relative to the client folder. A missing file is silent: callers report it.
    bool Open(const char* name, Mode mode = kRead, bool inDataFolder = true);
    bool Read(void* to, std::uint32_t size);  // all or nothing
    bool Write(const void* from, std::uint32_t size);
    bool Seek(std::int32_t distance, int origin);  // 0 start, 1 here, 2 end
    // After writing: whether all of it reached the disk. What the file replaces stays until then.
    bool Close();
    void Release() { Close(); }

    std::uint32_t Size() const { return m_size; }
    std::uint32_t Position() const { return m_position; }
    // The whole file in read mode.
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

    // Before any other thread reads files. False when it is missing or damaged: it then holds no file.
    bool AddPak(const char* path);
    bool IsExist(const char* path) const;
    std::optional<std::vector<std::uint8_t>> ReadFromPaks(const char* path);
    void RemoveAllPaks();  // tests begin anew with this

private:
    std::vector<std::unique_ptr<CKPak>> m_archives;
};

extern CFileMgr g_fileMgr;

// "data\" and the name; a name with a drive letter stays as it is.
std::string MakeDataPath(std::string_view name);
bool FileExists(const char* name);
