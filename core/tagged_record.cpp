/*
 * Packs and unpacks single records; both Build functions and the text function end in
 * `AppendTaggedRecord`, which writes tag, length and payload, so a payload of 3 bytes gives a
 * record of 9.
 */
#include "core/tagged_record.h"

#include <utility>

#include "core/byte_writer.h"

std::vector<std::uint8_t> BuildTaggedRecord(std::uint16_t tag, const void* bytes, std::uint32_t length) {
    return BuildTaggedRecordFromBytes(tag, {static_cast<const std::uint8_t*>(bytes), length});
}

std::vector<std::uint8_t> BuildTaggedRecordFromBytes(std::uint16_t tag, std::span<const std::uint8_t> bytes) {
    std::vector<std::uint8_t> record;
    AppendTaggedRecord(record, tag, bytes);
    return record;
}

void AppendTaggedRecord(std::vector<std::uint8_t>& list, std::uint16_t tag,
                        std::span<const std::uint8_t> payload) {
    // The list is moved into the writer and back. `payload` must not point into `list`, because
    // growing can move its memory.
    ByteWriter out(std::move(list));
    out.U16(tag).U32(payload.size()).Bytes(payload);
    list = std::move(out.GetBytes());
}

void AppendTaggedText(std::vector<std::uint8_t>& list, std::uint16_t tag, std::string_view text) {
    AppendTaggedRecord(list, tag, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

std::optional<TaggedRecord> ReadTaggedRecord(ByteReader& in) {
    TaggedRecord record;
    record.tag = in.U16();
    record.payload = in.Bytes(in.U32());
    // Checked once after the three reads, so a record cut off in its tag, length or payload gives
    // nothing.
    if (!in.Ok()) return std::nullopt;
    return record;
}
