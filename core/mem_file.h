// Read-only views of an archive file.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/files.h"

class CMemFile {
public:
    virtual ~CMemFile() = default;
    virtual std::uint32_t Size() const = 0;
    // `length` bytes from `offset`, valid until the next call; null when they lie past the end.
    virtual const std::uint8_t* GetView(std::uint32_t offset, std::uint32_t length) = 0;
};

// Keeps one large mapped view and moves it when a request lies outside. Where the machine maps nothing, the
// file is read plainly for good.
class CMemMapFile : public CMemFile {
public:
    static constexpr std::uint32_t kLargestView = 0x20000000;

    // A file that can't be opened has the size 0. `viewLimit` 0 means plain reads.
    explicit CMemMapFile(const char* path, std::uint32_t viewLimit = kLargestView);
    ~CMemMapFile() override;

    std::uint32_t Size() const override { return m_file.Size(); }
    const std::uint8_t* GetView(std::uint32_t offset, std::uint32_t length) override;

private:
    bool MapView(std::uint32_t offset, std::uint32_t length);
    void Unmap();

    platform::MappedFile m_file;
    std::uint32_t m_viewLimit;  // the length of a new view
    const std::uint8_t* m_view = nullptr;
    std::uint32_t m_viewOffset = 0;
    std::uint32_t m_viewLength = 0;
    std::vector<std::uint8_t> m_buffer;  // of plain reads
};
