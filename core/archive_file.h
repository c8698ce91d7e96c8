// Where an archive's bytes come from.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files.h"

// Any thread may ask.
class CArchiveFile {
public:
    using Bytes = std::vector<std::uint8_t>;

    virtual ~CArchiveFile() = default;
    virtual std::uint32_t Size() const = 0;
    virtual std::optional<Bytes> Read(std::uint32_t offset,
                                      std::uint32_t length) const = 0;  // all or nothing
};

// Reads plainly: a mapped file would end the game when somebody copies another one over it.
class CDiskFile : public CArchiveFile {
public:
    explicit CDiskFile(const char* path) { m_file.Open(path); }  // one that can't be opened has the size 0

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
