/*
 * Builds a tagged list field by field, or indexes the records of an existing one by tag so that
 * fields can be read in any order. The constructor fixes the direction. When writing, `Finish`
 * must come last, since it closes the list and moves the bytes out.
 */
#include "replay/state_archive.h"

#include <algorithm>

namespace {
constexpr std::size_t kLongestText = 259;
}

StateArchive::StateArchive(std::uint16_t beginTag)
    : m_isReading(false), m_endTag(static_cast<std::uint16_t>(beginTag + 1)) {
    AppendTaggedRecord(m_bytes, beginTag);
}

StateArchive::StateArchive(std::uint16_t beginTag, std::span<const std::uint8_t> bytes)
    : m_isReading(true), m_endTag(static_cast<std::uint16_t>(beginTag + 1)) {
    // The payloads refer to `bytes`, which must outlive the archive.
    m_isLoaded = ReadTaggedList(bytes, beginTag,
                                [this](const TaggedRecord& record) { m_records[record.tag] = record; }) >= 0;
}

std::vector<std::uint8_t> StateArchive::Finish() {
    AppendTaggedRecord(m_bytes, m_endTag);
    return std::move(m_bytes);
}

const TaggedRecord* StateArchive::Find(std::uint16_t tag) const {
    const auto found = m_records.find(tag);
    return found == m_records.end() ? nullptr : &found->second;
}

void StateArchive::Text(std::uint16_t tag, std::string& text) { FixedText(tag, text, 0); }

// If `size` is 0, the record gets the length of the text.
void StateArchive::FixedText(std::uint16_t tag, std::string& text, std::size_t size) {
    if (!m_isReading) {
        std::vector<std::uint8_t> field(text.begin(), text.end());
        // Cuts a longer text or adds zeros: 5 characters in a field of 32 get 27 zeros.
        if (size != 0) field.resize(size);
        return AppendTaggedRecord(m_bytes, tag, field);
    }
    const TaggedRecord* record = Find(tag);
    if (record == nullptr) return;
    ByteReader in(record->payload);
    text = in.FixedText(std::min(in.BytesLeft(), kLongestText));
}
