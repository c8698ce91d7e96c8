// Messages between the game and the process that runs players' scripts. `LetterWriter` writes them. The
// functions below read them, together with `ByteReader`.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/byte_reader.h"
#include "core/byte_writer.h"

class LetterWriter : public ByteFields<LetterWriter, std::string> {
public:
    void AddText(std::string_view text) { U32(text.size()).Bytes(text); }
    template <typename T>
    void AddList(const std::vector<T>& list) {
        U32(list.size()).Records(list);
    }
    const std::string& Done() const { return m_bytes; }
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
