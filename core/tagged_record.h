// The records that a replay keeps state in: u16 tag, u32 length of the payload, payload. A list of them opens
// with an empty record of its begin tag and closes with an empty one of its end tag.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/byte_reader.h"

std::vector<std::uint8_t> BuildTaggedRecord(std::uint16_t tag, const void* bytes, std::uint32_t length);
std::vector<std::uint8_t> BuildTaggedRecordFromBytes(std::uint16_t tag, std::span<const std::uint8_t> bytes);

void AppendTaggedRecord(std::vector<std::uint8_t>& list, std::uint16_t tag,
                        std::span<const std::uint8_t> payload = {});
template <typename T>
void AppendTaggedValue(std::vector<std::uint8_t>& list, std::uint16_t tag, const T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    AppendTaggedRecord(list, tag, {reinterpret_cast<const std::uint8_t*>(&value), sizeof value});
}
void AppendTaggedText(std::vector<std::uint8_t>& list, std::uint16_t tag, std::string_view text);

struct TaggedRecord {
    std::uint16_t tag = 0;
    std::span<const std::uint8_t> payload;

    // Copies the payload into the value, as far as both reach; the rest of the value stays.
    template <typename T>
    void To(T& value) const {
        static_assert(std::is_trivially_copyable_v<T>);
        const std::size_t size = payload.size() < sizeof value ? payload.size() : sizeof value;
        if (size != 0) std::memcpy(&value, payload.data(), size);
    }
    std::string Text() const { return {payload.begin(), payload.end()}; }
};

// The next record, or nothing when the bytes end (or end inside the record).
std::optional<TaggedRecord> ReadTaggedRecord(ByteReader& in);

// Hands on the records between the begin and the end record of a list. Gives the position behind it, or -1
// when the bytes hold no such list.
template <typename Handle>
int ReadTaggedList(std::span<const std::uint8_t> bytes, std::uint16_t beginTag, Handle handle) {
    ByteReader in(bytes);
    const auto begin = ReadTaggedRecord(in);
    if (!begin || begin->tag != beginTag) return -1;
    while (const auto record = ReadTaggedRecord(in)) {
        if (record->tag == beginTag + 1) break;
        handle(*record);
    }
    return static_cast<int>(in.Position());
}
