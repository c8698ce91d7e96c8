/*
 * Resolves the game's file names to paths on disk and then works on those paths with POSIX calls
 * and `std::filesystem`. Reading goes through `OpenForReading` and `ReadAt`, which takes explicit
 * offsets, so readers share no file position. Whole files and `OutputFile` are written to a
 * temporary file beside the target, and `Close` renames it into place. A lock on that temporary
 * file lets `IsAbandonedTemporaryFile` tell a writer at work from one that has ended. Failures are
 * reported by return values.
 */
#include "platform/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <limits>

#include "platform/letter_case.h"

namespace platform {

namespace {

namespace fs = std::filesystem;

// Follows links, so a link whose target is gone counts as missing.
bool Stat(std::string_view name, struct stat& info) {
    const auto path = ResolvePath(name);
    return path && stat(path->c_str(), &info) == 0;
}

// `pread` may deliver fewer bytes than requested, so this repeats until all have arrived. Reaching
// the end of the file early gives false, and `bytes` may then be partly filled. The handle's own
// position stays unchanged.
bool ReadAt(int handle, void* bytes, std::size_t size, std::size_t offset) {
    auto* to = static_cast<std::uint8_t*>(bytes);
    while (size > 0) {
        const ssize_t done = pread(handle, to, size, static_cast<off_t>(offset));
        if (done <= 0) return false;
        to += done;
        offset += static_cast<std::size_t>(done);
        size -= static_cast<std::size_t>(done);
    }
    return true;
}

// Opens a regular file of less than 4 GiB for reading. Returns a negative number if that isn't possible.
int OpenForReading(std::string_view name, std::uint32_t& size) {
    const auto path = ResolvePath(name);
    if (!path) return -1;
    // Without `O_NONBLOCK`, opening a named pipe would wait for a writer. This way it returns at
    // once, and the check for a regular file refuses it.
    const int handle = open(path->c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    struct stat info{};
    if (handle >= 0 && fstat(handle, &info) == 0 && S_ISREG(info.st_mode) &&
        info.st_size <= std::numeric_limits<std::uint32_t>::max()) {
        size = static_cast<std::uint32_t>(info.st_size);
        return handle;
    }
    if (handle >= 0) close(handle);
    return -1;
}

// Returns whether a name matches a pattern with "*" and "?". Both have to be in UTF-8 and lower case.
bool MatchesPattern(std::string_view pattern, std::string_view name) {
    if (pattern.empty()) return name.empty();
    if (pattern[0] == '*') {
        while (pattern.starts_with('*')) pattern.remove_prefix(1);
        if (pattern.empty()) return true;
        // Tries the rest of the pattern at each position. For "*.spr" and "a.b.spr", ".spr" fails
        // at positions 0 to 2 and matches at 3. The empty end needs no try, because the rest
        // begins with something that takes at least one byte.
        for (std::size_t i = 0; i < name.size(); ++i) {
            if (MatchesPattern(pattern, name.substr(i))) return true;
        }
        return false;
    }
    if (name.empty()) return false;
    // A literal is compared byte by byte, but "?" takes a whole character with its UTF-8
    // continuation bytes, for example three bytes for a Korean syllable.
    std::size_t length = 1;
    if (pattern[0] == '?') {
        while (length < name.size() && (static_cast<unsigned char>(name[length]) & 0xc0) == 0x80) ++length;
    } else if (pattern[0] != name[0]) {
        return false;
    }
    return MatchesPattern(pattern.substr(1), name.substr(length));
}

void RemoveTree(const fs::path& folder) {
    std::error_code ignored;
    // The entries are collected first, so that the folder doesn't change while it is being listed.
    std::vector<fs::path> entries;
    for (fs::directory_iterator it(folder, ignored), end; !ignored && it != end; it.increment(ignored)) {
        entries.push_back(it->path());
    }
    for (const fs::path& entry : entries) {
        // `symlink_status` looks at the link itself. A link to a folder is thus removed like a
        // file, and the contents of its target stay.
        if (fs::is_directory(fs::symlink_status(entry, ignored))) {
            RemoveTree(entry);
        } else {
            fs::remove(entry, ignored);
        }
    }
    fs::remove(folder, ignored);
}

}  // namespace

bool FileOrFolderExists(std::string_view name) {
    struct stat info{};
    return Stat(name, info);
}

std::optional<std::vector<std::uint8_t>> ReadWholeFile(std::string_view name) {
    std::uint32_t size = 0;
    const int handle = OpenForReading(name, size);
    if (handle < 0) return std::nullopt;
    // An empty file gives an empty vector, which differs from the `nullopt` of a failure.
    std::vector<std::uint8_t> bytes(size);
    const bool whole = ReadAt(handle, bytes.data(), size, 0);
    close(handle);
    if (!whole) return std::nullopt;
    return bytes;
}

bool WriteWholeFile(std::string_view name, std::span<const std::uint8_t> bytes) {
    const auto path = ResolvePath(name);
    if (!path) return false;
    std::error_code ignored;
    fs::create_directories(fs::path(*path).parent_path(), ignored);
    OutputFile file;
    return file.CreateAtPath(*path) && file.Write(bytes.data(), bytes.size()) && file.Close();
}

bool WriteWholeFile(std::string_view name, std::string_view text) {
    return WriteWholeFile(name, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()));
}

bool AppendToFile(std::string_view name, std::string_view text) {
    const auto path = ResolvePath(name);
    if (!path) return false;
    std::ofstream file(*path, std::ios::binary | std::ios::app);
    file << text;
    // Flushes before the check, because an error in writing buffered text would otherwise only
    // occur in the destructor, unnoticed.
    return file.flush().good();
}

bool CreateFolder(std::string_view name) {
    const auto path = ResolvePath(name);
    if (!path || name.empty()) return false;
    std::error_code error;
    fs::create_directories(*path, error);
    // `create_directories` also returns false for a folder that already exists, so the result
    // comes from looking at the disk.
    return fs::is_directory(*path, error);
}

bool RemoveFile(std::string_view name) {
    const auto path = ResolvePath(name);
    return path && unlink(path->c_str()) == 0;
}

bool MoveFile(std::string_view from, std::string_view to) {
    const auto source = ResolvePath(from);
    const auto target = ResolvePath(to);
    if (!source || !target) return false;
    // The system checks for the target and renames in one step, so no other program can create the
    // target in between.
    if (renameat2(AT_FDCWD, source->c_str(), AT_FDCWD, target->c_str(), RENAME_NOREPLACE) == 0) return true;
    // Some file systems don't support `RENAME_NOREPLACE`. There, check first whether the target exists.
    const bool isKnown = errno != EINVAL && errno != ENOSYS;
    std::error_code ignored;
    return !isKnown && !fs::exists(fs::symlink_status(*target, ignored)) &&
           rename(source->c_str(), target->c_str()) == 0;
}

bool IsAbandonedTemporaryFile(std::string_view name) {
    const auto path = ResolvePath(name);
    const int handle = path ? open(path->c_str(), O_RDWR | O_CLOEXEC | O_NONBLOCK) : -1;
    // The lock belongs to the opened handle, not to the process. So this also fails for an
    // `OutputFile` that is open in this same program.
    const bool isFree = handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) == 0;
    if (handle >= 0) close(handle);
    return isFree;
}

bool DeleteDirectoryTree(std::string_view name) {
    const auto path = ResolvePath(name);
    std::error_code error;
    if (!path || *path == ClientFolder() || !fs::is_directory(fs::symlink_status(*path, error))) return false;
    RemoveTree(*path);
    // `RemoveTree` ignores errors, so only this look at the disk shows whether it has succeeded.
    return !fs::exists(*path, error);
}

std::vector<FolderEntry> ListFolder(std::string_view pattern) {
    const std::string whole = NameToUtf8(pattern);
    const std::size_t cut = whole.find_last_of("\\/");
    const std::string folder = cut == std::string::npos ? std::string() : whole.substr(0, cut);
    std::string names = cut == std::string::npos ? whole : whole.substr(cut + 1);
    // `MatchesPattern` compares bytes, so the pattern is lowered here and each name below.
    names = names == "*.*" ? "*" : Lowered(names);

    std::vector<FolderEntry> entries;
    const auto path = ResolvePath(NameFromUtf8(folder));
    if (!path) return entries;
    std::error_code error;
    for (fs::directory_iterator it(*path, error), end; !error && it != end; it.increment(error)) {
        const std::string name = it->path().filename().string();
        struct stat info{};
        // `stat` follows links: a link to a folder is listed as a folder, and a broken link is
        // left out.
        if (!MatchesPattern(names, Lowered(name)) || stat(it->path().c_str(), &info) != 0) continue;
        const auto size = std::min<std::int64_t>(info.st_size, std::numeric_limits<std::uint32_t>::max());
        entries.push_back({NameFromUtf8(name), S_ISDIR(info.st_mode), static_cast<std::uint32_t>(size)});
    }
    std::ranges::sort(entries, {}, &FolderEntry::name);
    return entries;
}

FolderLock::FolderLock(const std::string& path)
    : m_handle(open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    // Waits for the lock. A second `FolderLock` for the same folder in the same thread would wait
    // for ever, because each object opens its own handle.
    if (m_handle >= 0) flock(m_handle, LOCK_EX);
}
FolderLock::~FolderLock() {
    if (m_handle >= 0) close(m_handle);
}

bool OutputFile::Create(std::string_view name) {
    const auto path = ResolvePath(name);
    return path && CreateAtPath(*path);
}

bool OutputFile::CreateAtPath(const std::string& path) {
    static std::atomic<int> count = 0;
    Close();
    std::error_code error;
    if (path.empty() || fs::is_directory(path, error)) return false;
    m_path = path;
    // Process 1234 writes its first file "a.txt" as "a.txt.1234-1.tmp". Being in the same folder,
    // it can be renamed without copying, and the counter keeps threads apart.
    m_temporary = path + '.' + std::to_string(getpid()) + '-' + std::to_string(++count) + ".tmp";
    m_handle = open(m_temporary.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    m_failed = false;
    // `IsAbandonedTemporaryFile` checks this lock, which ends with the program.
    if (m_handle >= 0) flock(m_handle, LOCK_EX | LOCK_NB);
    return m_handle >= 0;
}

bool OutputFile::Write(const void* bytes, std::size_t size) {
    const auto* from = static_cast<const std::uint8_t*>(bytes);
    // After a failure, further writes do nothing until `Truncate` succeeds, so no later piece can
    // land behind a gap.
    while (size > 0 && m_handle >= 0 && !m_failed) {
        const ssize_t done = write(m_handle, from, size);
        m_failed = done <= 0;
        if (m_failed) break;
        from += done;
        size -= static_cast<std::size_t>(done);
    }
    return m_handle >= 0 && !m_failed;
}

bool OutputFile::Read(void* bytes, std::size_t size) {
    // `ReadAt` doesn't move the position, so `Seek` does that after a complete read. After an
    // incomplete one, the position stays.
    const off_t position = m_handle < 0 ? -1 : lseek(m_handle, 0, SEEK_CUR);
    return position >= 0 && ReadAt(m_handle, bytes, size, position) &&
           Seek(static_cast<std::int64_t>(size), 1);
}

bool OutputFile::Seek(std::int64_t distance, int origin) {
    constexpr int kOrigins[] = {SEEK_SET, SEEK_CUR, SEEK_END};
    return m_handle >= 0 && origin >= 0 && origin <= 2 && lseek(m_handle, distance, kOrigins[origin]) >= 0;
}

bool OutputFile::Truncate(std::int64_t size) {
    const bool isCut = m_handle >= 0 && ftruncate(m_handle, size) == 0 && Seek(size);
    // Only a successful cut clears the failure. The position is then the new end, where the next
    // write continues.
    m_failed = m_failed && !isCut;
    return isCut;
}

bool OutputFile::Close() {
    if (m_handle < 0) return false;
    // Closing can report a delayed write error, so it comes before the rename. After any failure
    // the temporary file is deleted and the target isn't replaced.
    m_failed = close(m_handle) != 0 || m_failed;
    m_handle = -1;
    if (!m_failed) m_failed = rename(m_temporary.c_str(), m_path.c_str()) != 0;
    if (m_failed) unlink(m_temporary.c_str());
    return !m_failed;
}

bool InputFile::Open(std::string_view name) {
    // Also resets the size, so it is 0 if opening fails.
    Close();
    m_handle = OpenForReading(name, m_size);
    return m_handle >= 0;
}

void InputFile::Close() {
    if (m_handle >= 0) close(m_handle);
    m_handle = -1;
    m_size = 0;
}

bool InputFile::Read(std::uint32_t offset, void* bytes, std::uint32_t length) const {
    return m_handle >= 0 && ReadAt(m_handle, bytes, length, offset);
}

}  // namespace platform
