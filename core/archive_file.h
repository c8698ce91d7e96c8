// The file from which an archive (core/pak.h) is read.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files.h"

// All functions may be called on any thread.
class CArchiveFile {
public:
    using Bytes = std::vector<std::uint8_t>;

    virtual ~CArchiveFile() = default;
    virtual std::uint32_t Size() const = 0;
    // Returns nothing if not all of the bytes can be read.
    virtual std::optional<Bytes> Read(std::uint32_t offset, std::uint32_t length) const = 0;
};

// Reads the file in the ordinary way. A memory-mapped file would crash the game if somebody copied another
// file over it.
class CDiskFile : public CArchiveFile {
public:
    // If the file can't be opened, its size is 0.
    explicit CDiskFile(const char* path) { m_file.Open(path); }

    std::uint32_t Size() const override { return m_file.Size(); }
    std::optional<Bytes> Read(std::uint32_t offset, std::uint32_t length) const override {
        if (offset > Size() || length > Size() - offset) return std::nullopt;
        Bytes bytes(length);
        if (!m_file.Read(offset, bytes.data(), length)) return std::nullopt;
        return bytes;
    }

private:
    platform::InputFile m_file;
};
