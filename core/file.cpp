/*
 * Finds a data file by name and hands it out from memory, while written files go straight through
 * to `m_output`. `CFile::Open` asks either the archives of `g_fileMgr` or the disk first, and
 * turns to the other if that yields nothing. After that, `Read` and `Seek` only move a position
 * within the buffer, which never passes its end.
 */
#include "core/file.h"

#include <algorithm>

#include "core/error_msg.h"
#include "core/pak.h"
#include "core/service.h"

CFileMgr g_fileMgr;

namespace {

// An empty file in the data folder counts as missing.
std::optional<std::vector<std::uint8_t>> ReadDiskFile(const std::string& path) {
    auto bytes = platform::ReadWholeFile(path);
    if (bytes && bytes->empty()) bytes.reset();
    return bytes;
}

}  // namespace

std::string MakeDataPath(std::string_view name) {
    std::string path = "data\\" + std::string(name);
    const std::size_t colon = path.find(':');
    // Drops everything before the drive letter. For "C:\a.txt", the path is "data\C:\a.txt" with
    // the colon at 6, so the first 5 characters go.
    if (colon != std::string::npos) path.erase(0, colon - 1);
    // `at` stays in place after a removal, so that longer runs shrink as well: "a///b" becomes
    // "a//b" and then "a/b".
    for (std::size_t at = 0; (at = path.find("//", at)) != std::string::npos;) path.erase(at, 1);
    return path;
}

bool FileExists(const char* name) { return g_fileMgr.IsExist(MakeDataPath(name).c_str()); }

bool CFile::Open(const char* name, Mode mode, bool inDataFolder) {
    Close();
    if (mode != kRead) {
        if (m_output.Create(name)) return true;
        ErrorMsg(name);
        return false;
    }
    const std::string path = inDataFolder ? MakeDataPath(name) : name;
    auto bytes = g_readFolder ? ReadDiskFile(path) : g_fileMgr.ReadFromPaks(path.c_str());
    if (!bytes) bytes = g_readFolder ? g_fileMgr.ReadFromPaks(path.c_str()) : ReadDiskFile(path);
    if (!bytes) return false;
    m_buffer = std::move(*bytes);
    m_size = static_cast<std::uint32_t>(m_buffer.size());
    m_isReading = true;
    return true;
}

bool CFile::Read(void* to, std::uint32_t size) {
    if (m_output.IsOpen()) return m_output.Read(to, size);
    // Subtracting can't wrap, because the position is at most `m_size`. Adding `size` to the
    // position instead could overflow and let a huge size pass.
    if (!m_isReading || size > m_size - m_position) return false;
    std::copy_n(m_buffer.data() + m_position, size, static_cast<std::uint8_t*>(to));
    m_position += size;
    return true;
}

bool CFile::Write(const void* from, std::uint32_t size) { return m_output.Write(from, size); }

bool CFile::Seek(std::int32_t distance, int origin) {
    if (m_output.IsOpen()) return m_output.Seek(distance, origin);
    if (!m_isReading) return false;
    std::uint32_t position = m_position;
    // Unsigned arithmetic handles negative steps by wrapping: with 10 bytes, -4 from the end gives
    // 6. A target before the start wraps to a huge number, so it ends up at the end of the file
    // and returns false, like a target past the end.
    const auto step = static_cast<std::uint32_t>(distance);
    if (origin == 0) position = step;
    if (origin == 1) position += step;
    if (origin == 2) position = m_size + step;
    m_position = std::min(position, m_size);
    return position <= m_size;
}

bool CFile::Close() {
    // Returns false if nothing was open. Spans from `Bytes` must not be used after this.
    const bool closed = m_output.IsOpen() ? m_output.Close() : m_isReading;
    m_isReading = false;
    m_buffer = {};
    m_position = m_size = 0;
    return closed;
}

// Defined here because the header only declares `CKPak`, and destroying the archives needs the
// complete type.
CFileMgr::CFileMgr() = default;
CFileMgr::~CFileMgr() = default;

bool CFileMgr::AddPak(const char* path) {
    auto archive = std::make_unique<CKPak>();
    if (!archive->Open(std::make_unique<CDiskFile>(path))) return false;
    m_archives.push_back(std::move(archive));
    return true;
}

bool CFileMgr::IsExist(const char* path) const {
    for (const auto& archive : m_archives) {
        if (archive->FindEntry(path) != nullptr) return true;
    }
    return platform::FileOrFolderExists(path);
}

std::optional<std::vector<std::uint8_t>> CFileMgr::ReadFromPaks(const char* path) {
    for (const auto& archive : m_archives) {
        const PakEntry* entry = archive->FindEntry(path);
        if (entry == nullptr) continue;
        // If the file can't be read from this archive, the next one is tried.
        if (auto bytes = archive->ReadEntry(*entry)) return bytes;
    }
    return std::nullopt;
}

void CFileMgr::RemoveAllPaks() { m_archives.clear(); }
