// Reads little-endian fields from untrusted bytes. After the first read past the end, all later reads fail,
// too, and return zeros. So a parser may check `Ok` once after a group of fields.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <type_traits>
#include <vector>

class ByteReader {
public:
    ByteReader() = default;
    explicit ByteReader(std::span<const std::uint8_t> bytes) : m_bytes(bytes) {}
    ByteReader(const void* bytes, std::size_t size)
        : m_bytes(static_cast<const std::uint8_t*>(bytes), size) {}

    bool Ok() const { return !m_failed; }
    std::size_t Position() const { return m_position; }
    std::size_t BytesLeft() const { return m_failed ? 0 : m_bytes.size() - m_position; }
    bool AtEnd() const { return BytesLeft() == 0; }

    // Returns whether enough bytes are left for `count` records of at least `size` bytes each. Check this
    // before you reserve memory for them.
    bool HasBytesFor(std::uint64_t count, std::size_t size) const {
        return !m_failed && (size == 0 || count <= BytesLeft() / size);
    }

    template <typename T>
    T Get() {
        static_assert(std::is_trivially_copyable_v<T>);
        T value{};
        Copy(&value, sizeof value);
        return value;
    }
    std::uint8_t U8() { return Get<std::uint8_t>(); }
    std::int8_t I8() { return Get<std::int8_t>(); }
    std::uint16_t U16() { return Get<std::uint16_t>(); }
    std::int16_t I16() { return Get<std::int16_t>(); }
    std::uint32_t U32() { return Get<std::uint32_t>(); }
    std::int32_t I32() { return Get<std::int32_t>(); }
    float F32() { return Get<float>(); }

    // Copies `size` bytes. If there are fewer, fills `to` with zeros and returns false.
    bool Copy(void* to, std::size_t size) {
        const auto bytes = Bytes(size);
        if (size == 0) return Ok();
        if (bytes.data() == nullptr) {
            std::memset(to, 0, size);
            return false;
        }
        std::memcpy(to, bytes.data(), size);
        return true;
    }

    // Replaces the content of `list` with the next `count` records. If there are fewer, leaves it empty and
    // returns false.
    template <typename T>
    bool Records(std::uint64_t count, std::vector<T>& list) {
        static_assert(std::is_trivially_copyable_v<T>);
        list.clear();
        m_failed = !HasBytesFor(count, sizeof(T));
        if (m_failed) return false;
        list.resize(count);
        return Copy(list.data(), count * sizeof(T));
    }

    // Returns the next `size` bytes without copying them, or an empty span if there are fewer.
    std::span<const std::uint8_t> Bytes(std::size_t size) {
        if (m_failed || size > m_bytes.size() - m_position) {
            m_failed = true;
            return {};
        }
        const auto bytes = m_bytes.subspan(m_position, size);
        m_position += size;
        return bytes;
    }

    // Reads a text from a field of fixed size. The text ends at the first zero byte or with the field.
    std::string FixedText(std::size_t size) {
        const auto bytes = Bytes(size);
        const auto* text = reinterpret_cast<const char*>(bytes.data());
        return text == nullptr ? std::string() : std::string(text, strnlen(text, bytes.size()));
    }

    void Skip(std::size_t size) { Bytes(size); }
    void Seek(std::size_t position) {
        if (position > m_bytes.size())
            m_failed = true;
        else
            m_position = position;
    }

private:
    std::span<const std::uint8_t> m_bytes;
    std::size_t m_position = 0;
    bool m_failed = false;
};
