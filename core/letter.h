// What goes between the game and the program of the players' scripts. A letter is read by a `ByteReader`.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/byte_reader.h"

class LetterWriter {
public:
    template <typename T>
    void Add(const T& value) {
        static_assert(std::is_trivially_copyable_v<T>);
        m_bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void AddText(std::string_view text) {
        Add(static_cast<std::uint32_t>(text.size()));
        m_bytes.append(text);
    }
    template <typename T>
    void AddList(const std::vector<T>& list) {
        static_assert(std::is_trivially_copyable_v<T>);
        Add(static_cast<std::uint32_t>(list.size()));
        m_bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
    }
    const std::string& Bytes() const { return m_bytes; }

private:
    std::string m_bytes;
};

inline std::string ReadText(ByteReader& letter) {
    const auto bytes = letter.Bytes(letter.U32());
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

template <typename T>
std::vector<T> ReadList(ByteReader& letter) {
    std::vector<T> list;
    letter.Records(letter.U32(), list);
    return list;
}
