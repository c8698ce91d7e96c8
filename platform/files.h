// Files on disk, below one client folder. Every file name of the game goes through here.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// The folder that all names are relative to; the working folder until it is set. UTF-8.
void SetClientFolder(const std::string& path);
const std::string& ClientFolder();

// The one path function: turns a name of the game ("data\sprite\a.spr", in `kNameCodePage`)
// into a path on disk (UTF-8). "\" and "/" are alike, and letter case is ignored: where a file or folder of
// that name exists in other letters, its real name is taken. A name that leaves the client folder (a drive,
// a root, or more ".." than folders before it) gives nothing.
std::optional<std::string> ResolvePath(std::string_view name);

// File names are bytes in this code page, whatever the service. A character that it lacks stands in them as
// an escape, so that every name that comes from the disk finds its file again.
inline constexpr int kNameCodePage = 949;
std::string NameToUtf8(std::string_view name);
std::string NameFromUtf8(std::string_view utf8);

bool FileOrFolderExists(std::string_view name);
std::optional<std::vector<std::uint8_t>> ReadWholeFile(std::string_view name);
// Writes a temporary file beside it, then renames: a reader never sees half a file. Makes missing folders.
bool WriteWholeFile(std::string_view name, std::span<const std::uint8_t> bytes);
bool WriteWholeFile(std::string_view name, std::string_view text);
bool AppendToFile(std::string_view name, std::string_view text);  // makes the file, but no folders
bool CreateFolder(std::string_view name);  // with those above it; true when it is there already
bool RemoveFile(std::string_view name);
bool MoveFile(std::string_view from, std::string_view to);  // never over another file
// Nobody writes it any more: with an `OutputFile` begins what a program left that has crashed.
bool IsAbandoned(std::string_view name);
// Deletes a folder below the client folder with all it holds. Refuses an empty name and follows no links.
bool DeleteDirectoryTree(std::string_view name);

struct FolderEntry {
    std::string name;  // in the code page of names
    bool isFolder = false;
    std::uint32_t size = 0;
    std::int64_t modified = 0;  // seconds since 1970
};
// The entries whose names match a pattern with "*" and "?" ("skin\*.*" matches every name), sorted by name.
std::vector<FolderEntry> ListFolder(std::string_view pattern);

// While it lives, no other client has one of the same folder. Who writes files there in several steps, or
// reads such a file, holds it. A path on disk; the client folder unless one is named.
class FolderLock {
public:
    explicit FolderLock(const std::string& path = ClientFolder());
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int m_handle;
};

// A file that is written in steps. What it replaces stays in place until `Close` has the new one whole.
class OutputFile {
public:
    OutputFile() = default;
    ~OutputFile() { Close(); }
    OutputFile(const OutputFile&) = delete;
    OutputFile& operator=(const OutputFile&) = delete;

    bool Create(std::string_view name);
    bool CreateAt(const std::string& path);  // anywhere on disk: for platform/ itself
    bool Write(const void* bytes, std::size_t size);
    bool Read(void* bytes, std::size_t size);          // what was written: all or nothing
    bool Seek(std::int64_t distance, int origin = 0);  // 0 start, 1 here, 2 end
    bool Cut(std::int64_t size);  // drops what is behind it, and forgets that a write failed there
    bool Close();                 // false when a write did not reach the disk; the old file then stays
    bool IsOpen() const { return m_handle >= 0; }

private:
    int m_handle = -1;
    bool m_failed = false;
    std::string m_path;
    std::string m_temporary;
};

// A file that is read in pieces, by any thread.
class InputFile {
public:
    InputFile() = default;
    ~InputFile() { Close(); }
    InputFile(const InputFile&) = delete;
    InputFile& operator=(const InputFile&) = delete;

    bool Open(std::string_view name);
    void Close();
    std::uint32_t Size() const { return m_size; }
    bool Read(std::uint32_t offset, void* bytes, std::uint32_t length) const;

private:
    int m_handle = -1;
    std::uint32_t m_size = 0;
};

}  // namespace platform
