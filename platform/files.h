// Reads and writes files below the client folder. All file names of the game go through this file.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// The folder that all file names are relative to, in UTF-8. Until it is set, this is the working directory.
void SetClientFolder(const std::string& path);
const std::string& ClientFolder();

// Turns a file name of the game ("data\sprite\a.spr", in `kNameCodePage`) into a path on disk (UTF-8). All
// functions below use it. "\" and "/" mean the same. Letter case is ignored: if a file or folder of that name
// exists with other capitals, its real name is used. Returns nothing for a name that leads out of the client
// folder (with a drive, a root, or too many "..").
std::optional<std::string> ResolvePath(std::string_view name);

// The code page of all file names in the game, even if its texts have another one. A character that the code
// page lacks is escaped, so that every name that was read from the disk finds its file again.
inline constexpr int kNameCodePage = 949;
std::string NameToUtf8(std::string_view name);
std::string NameFromUtf8(std::string_view utf8);

bool FileOrFolderExists(std::string_view name);
std::optional<std::vector<std::uint8_t>> ReadWholeFile(std::string_view name);
// Writes a temporary file and then renames it, so that nobody can read a half-written file. Creates missing
// folders.
bool WriteWholeFile(std::string_view name, std::span<const std::uint8_t> bytes);
bool WriteWholeFile(std::string_view name, std::string_view text);
// Creates the file if it is missing, but no folders.
bool AppendToFile(std::string_view name, std::string_view text);
// Creates missing parent folders, too. Returns true also if the folder already exists.
bool CreateFolder(std::string_view name);
bool RemoveFile(std::string_view name);
bool MoveFile(std::string_view from, std::string_view to);  // Never replaces another file.
// Returns whether a temporary file was left behind by a program that has crashed while it had an `OutputFile`
// open. The name of such a file begins with the name of the file that was to be written.
bool IsAbandonedTemporaryFile(std::string_view name);
// Deletes a folder below the client folder with everything in it. Refuses an empty name, and follows no
// links.
bool DeleteDirectoryTree(std::string_view name);

struct FolderEntry {
    std::string name;  // In `kNameCodePage`.
    bool isFolder = false;
    std::uint32_t size = 0;
};
// Returns the entries whose names match a pattern with "*" and "?", sorted by name. "skin\*.*" matches all
// names, also those without a dot.
std::vector<FolderEntry> ListFolder(std::string_view pattern);

// Locks a folder for as long as this object exists, and waits until no other client has locked it. Use it
// while you write a file there in several steps, or read such a file. `path` is a path on disk, by default
// the client folder.
class FolderLock {
public:
    explicit FolderLock(const std::string& path = ClientFolder());
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int m_handle;
};

// A file that is written in steps. If a file of this name exists, it stays as it is until `Close` replaces
// it.
class OutputFile {
public:
    OutputFile() = default;
    ~OutputFile() { Close(); }
    OutputFile(const OutputFile&) = delete;
    OutputFile& operator=(const OutputFile&) = delete;

    bool Create(std::string_view name);
    bool CreateAtPath(const std::string& path);  // Takes any path on disk. Only for platform/.
    bool Write(const void* bytes, std::size_t size);
    // Reads what was written before. Returns false if there are fewer bytes than `size`.
    bool Read(void* bytes, std::size_t size);
    // `origin` is 0 for the start of the file, 1 for the current position and 2 for the end.
    bool Seek(std::int64_t distance, int origin = 0);
    // Drops all bytes behind the first `size`. After a write has failed, this makes the file usable again.
    bool Truncate(std::int64_t size);
    // Returns false if not everything has reached the disk. The old file then stays.
    bool Close();
    bool IsOpen() const { return m_handle >= 0; }

private:
    int m_handle = -1;
    bool m_failed = false;
    std::string m_path;
    std::string m_temporary;
};

// A file that is read in pieces. Several threads may read from it at the same time.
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
