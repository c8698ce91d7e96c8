// Appends little-endian fields to a file in the making.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

// Gathers a file in one string, field by field. Each appending method returns the writer, so calls
// chain in the order of the fields. Numbers are copied as they lie in memory, so the output is
// little-endian only on a little-endian machine.
class ByteWriter {
public:
    template <typename T>
    ByteWriter& Add(const T& value) {
        // The object's raw bytes are the output, which would be meaningless for types such as
        // strings that own memory elsewhere.
        static_assert(std::is_trivially_copyable_v<T>);
        m_bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
        return *this;
    }
    ByteWriter& U8(unsigned value) { return Add(static_cast<std::uint8_t>(value)); }
    ByteWriter& U16(unsigned value) { return Add(static_cast<std::uint16_t>(value)); }
    ByteWriter& I32(std::int64_t value) { return Add(static_cast<std::int32_t>(value)); }
    ByteWriter& F32(float value) { return Add(value); }

    ByteWriter& Bytes(std::string_view bytes) {
        m_bytes += bytes;
        return *this;
    }
    // A field of fixed size, filled up with zeros.
    ByteWriter& Text(std::string_view text, std::size_t size) {
        // Longer texts are cut and then get no final zero. "abc" in a field of 5 gets two zeros.
        m_bytes += text.substr(0, size);
        return Zeros(size - std::min(size, text.size()));
    }
    ByteWriter& Zeros(std::size_t size) {
        m_bytes.append(size, '\0');
        return *this;
    }
    // The records as they lie in memory.
    template <typename List>
    ByteWriter& Records(const List& list) {
        for (const auto& record : list) Add(record);
        return *this;
    }

    const std::string& Done() const { return m_bytes; }

private:
    std::string m_bytes;
};
