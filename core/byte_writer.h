// Writes little-endian fields for files, packets and messages between processes. `ByteReader` reads them.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// The functions that all writers share. Each returns the writer with its own type, so that calls can be
// chained: `PacketWriter(kAskDrop).U16(index).U16(count).Send()`.
template <typename Writer, typename Storage = std::vector<std::uint8_t>>
class ByteFields {
public:
    template <typename T>
    Writer& Add(const T& value) {  // Writes the value as it is in memory.
        static_assert(std::is_trivially_copyable_v<T>);
        return Append(&value, sizeof value);
    }
    template <typename List>
    Writer& Records(const List& list) {
        const std::span records(list);
        static_assert(std::is_trivially_copyable_v<typename decltype(records)::value_type>);
        return Append(records.data(), records.size_bytes());
    }
    Writer& U8(std::uint32_t value) { return Add(static_cast<std::uint8_t>(value)); }
    Writer& U16(std::uint32_t value) { return Add(static_cast<std::uint16_t>(value)); }
    Writer& U32(std::uint32_t value) { return Add(value); }
    Writer& F32(float value) { return Add(value); }

    Writer& Bytes(std::span<const std::uint8_t> bytes) { return Append(bytes.data(), bytes.size()); }
    Writer& Bytes(std::string_view bytes) { return Append(bytes.data(), bytes.size()); }
    Writer& Text(std::string_view text) { return Bytes(text).U8(0); }
    // Truncates the text to `size` bytes, or pads it with zeros.
    Writer& FixedText(std::string_view text, std::size_t size) {
        text = text.substr(0, size);
        return Bytes(text).Skip(size - text.size());
    }
    Writer& Skip(std::size_t size) {  // Writes zeros.
        m_bytes.resize(m_bytes.size() + size);
        return static_cast<Writer&>(*this);
    }

protected:
    Storage m_bytes;

private:
    Writer& Append(const void* from, std::size_t size) {
        const std::size_t end = m_bytes.size();
        m_bytes.resize(end + size);
        std::copy_n(static_cast<const typename Storage::value_type*>(from), size, m_bytes.data() + end);
        return static_cast<Writer&>(*this);
    }
};

class ByteWriter : public ByteFields<ByteWriter> {
public:
    ByteWriter() = default;
    // Appends to these bytes.
    explicit ByteWriter(std::vector<std::uint8_t> bytes) { m_bytes = std::move(bytes); }
    std::vector<std::uint8_t>& GetBytes() { return m_bytes; }
};

// For bytes that callers keep or compare as a string.
class StringWriter : public ByteFields<StringWriter, std::string> {
public:
    const std::string& GetBytes() const { return m_bytes; }
};
