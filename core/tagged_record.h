// The records in which replay files store the state of the game: u16 tag, u32 length of the payload, payload.
// A list of records begins and ends with an empty record. The tag of the first one tells what kind of list it
// is, and the tag of the last one is higher by 1.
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

    // Copies the payload to `value`. If it is longer, the rest is ignored; if it is shorter, the rest of
    // `value` stays unchanged.
    template <typename T>
    void To(T& value) const {
        static_assert(std::is_trivially_copyable_v<T>);
        const std::size_t size = payload.size() < sizeof value ? payload.size() : sizeof value;
        if (size != 0) std::memcpy(&value, payload.data(), size);
    }
    std::string Text() const { return {payload.begin(), payload.end()}; }
};

// Returns the next record, or nothing if the bytes end before or inside it.
std::optional<TaggedRecord> ReadTaggedRecord(ByteReader& in);

// Calls `handle` for each record of a list. Returns the position after the list, or -1 if the bytes don't
// begin with such a list.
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
