// Messages between the game and the process that runs players' scripts. `MessageWriter` writes them. The
// functions below read them, together with `ByteReader`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/byte_reader.h"
#include "core/byte_writer.h"

class MessageWriter : public ByteFields<MessageWriter, std::string> {
public:
    void AddText(std::string_view text) { U32(text.size()).Bytes(text); }
    template <typename T>
    void AddList(const std::vector<T>& list) {
        U32(list.size()).Records(list);
    }
    const std::string& GetBytes() const { return m_bytes; }
};

inline std::string ReadText(ByteReader& message) {
    const auto bytes = message.Bytes(message.U32());
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

template <typename T>
std::vector<T> ReadList(ByteReader& message) {
    std::vector<T> list;
    message.Records(message.U32(), list);
    return list;
}
