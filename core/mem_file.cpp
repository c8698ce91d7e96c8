/*
 * Serves byte ranges of a file through one mapped window. GetView moves the window when a request
 * falls outside it, and MapView halves the window until a mapping works. Once no length works, the
 * limit stays 0 and GetView copies the bytes into a buffer.
 */
#include "core/mem_file.h"

#include <algorithm>

CMemMapFile::CMemMapFile(const char* path, std::uint32_t viewLimit) : m_viewLimit(viewLimit) {
    m_file.Open(path);
}

CMemMapFile::~CMemMapFile() { Unmap(); }

const std::uint8_t* CMemMapFile::GetView(std::uint32_t offset, std::uint32_t length) {
    static constexpr std::uint8_t kNothing = 0;
    // Subtracting keeps the test right where offset + length would wrap past 32 bits.
    if (offset > Size() || length > Size() - offset) return nullptr;
    if (length == 0) return &kNothing;  // no machine maps that
    const bool isCovered = m_view != nullptr && offset >= m_viewOffset &&
                           offset - m_viewOffset <= m_viewLength &&
                           length <= m_viewLength - (offset - m_viewOffset);
    if (isCovered || MapView(offset, length)) return m_view + (offset - m_viewOffset);
    if (m_buffer.size() < length) m_buffer.resize(length);
    return m_file.Read(offset, m_buffer.data(), length) ? m_buffer.data() : nullptr;
}

bool CMemMapFile::MapView(std::uint32_t offset, std::uint32_t length) {
    Unmap();
    const std::uint32_t aligned = offset - offset % platform::MappedFile::Granularity();
    // With a granularity of 65536, offset 70000 and length 100 map from 65536 and need 4564 bytes.
    const std::uint64_t needed = std::uint64_t{length} + (offset - aligned);
    for (; m_viewLimit > 0 && m_viewLimit >= needed; m_viewLimit /= 2) {
        m_viewLength = std::min(m_viewLimit, Size() - aligned);
        m_view = m_file.Map(aligned, m_viewLength);
        m_viewOffset = aligned;
        if (m_view != nullptr) return true;
    }
    m_viewLimit = 0;
    return false;
}

void CMemMapFile::Unmap() {
    // Uses the length of the old mapping, so MapView calls this before it sets a new one.
    if (m_view != nullptr) platform::MappedFile::Unmap(m_view, m_viewLength);
    m_view = nullptr;
}
