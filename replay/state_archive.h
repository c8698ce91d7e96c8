// Writes a state of the game into a recording, or reads it from there. The same function is used for both: it
// lists all fields of a topic, and the `StateArchive` that it gets either writes them all, or reads those
// that the recording contains.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "core/tagged_record.h"

struct ItemInfo;
struct PartyMemberInfo;

// Write and read one element of a list, such as an item of the inventory. `ReadElement` returns the size of
// the element in bytes, or -1 if the bytes don't begin with an element.
void WriteElement(std::vector<std::uint8_t>& bytes, const ItemInfo& item);
void WriteElement(std::vector<std::uint8_t>& bytes, const PartyMemberInfo& member);
int ReadElement(std::span<const std::uint8_t> bytes, ItemInfo& item);
int ReadElement(std::span<const std::uint8_t> bytes, PartyMemberInfo& member);

class StateArchive {
public:
    explicit StateArchive(std::uint16_t beginTag);                              // For writing.
    StateArchive(std::uint16_t beginTag, std::span<const std::uint8_t> bytes);  // For reading.
    // For reading: returns whether the bytes contain a state that begins with `beginTag`.
    bool IsLoaded() const { return m_isLoaded; }
    std::vector<std::uint8_t> Finish();  // Returns the written bytes.

    template <typename T>
    void Number(std::uint16_t tag, T& value) {  // Uses 4 bytes, whatever the type is.
        auto number = static_cast<std::int32_t>(value);
        if (Field(tag, number)) value = static_cast<T>(number);
    }
    template <typename T>
    void Short(std::uint16_t tag, T& value) {
        auto number = static_cast<std::int16_t>(value);
        if (Field(tag, number)) value = static_cast<T>(number);
    }
    template <typename T>
    void Byte(std::uint16_t tag, T& value) {
        auto byte = static_cast<std::uint8_t>(value);
        if (Field(tag, byte)) value = static_cast<T>(byte);
    }
    template <typename T>
    // The first value has the tag `firstTag`, the next one `firstTag + 1`, and so on.
    void Numbers(std::uint16_t firstTag, T& values) {
        for (auto& value : values) Number(firstTag++, value);
    }
    void Text(std::uint16_t tag, std::string& text);
    void FixedText(std::uint16_t tag, std::string& text, std::size_t size);

    // Writes or reads all elements of a list. The elements that are read replace the old ones.
    template <typename List>
    void Elements(std::uint16_t tag, List& list) {
        if (!m_isReading) {
            std::vector<std::uint8_t> bytes;
            for (const auto& element : list) WriteElement(bytes, element);
            return AppendTaggedRecord(m_bytes, tag, bytes);
        }
        const TaggedRecord* record = Find(tag);
        if (record == nullptr) return;
        list.clear();
        ForEachElement<typename List::value_type>(*record, [&](auto& element) {
            list.push_back(element);
            return true;
        });
    }
    template <typename T, std::size_t size>
    void Elements(std::uint16_t tag, std::array<T, size>& slots) {
        if (!m_isReading) {
            std::vector<std::uint8_t> bytes;
            for (const T& element : slots) WriteElement(bytes, element);
            return AppendTaggedRecord(m_bytes, tag, bytes);
        }
        const TaggedRecord* record = Find(tag);
        if (record == nullptr) return;
        slots = {};
        std::size_t slot = 0;
        ForEachElement<T>(*record, [&](auto& element) {
            slots[slot] = element;
            return ++slot < size;
        });
    }

private:
    template <typename T>
    bool Field(std::uint16_t tag, T& value) {  // Returns true if the value was read.
        if (!m_isReading) {
            AppendTaggedValue(m_bytes, tag, value);
            return false;
        }
        const TaggedRecord* record = Find(tag);
        if (record != nullptr) record->To(value);
        return record != nullptr;
    }
    template <typename T, typename Take>
    static void ForEachElement(const TaggedRecord& record, const Take& take) {
        constexpr int kMaxElements = 10000;  // No real list is so long. Further elements are ignored.
        auto bytes = record.payload;
        for (int i = 0; i < kMaxElements && !bytes.empty(); ++i) {
            T element{};
            const int size = ReadElement(bytes, element);
            if (size <= 0 || !take(element)) return;
            bytes = bytes.subspan(size);
        }
    }
    const TaggedRecord* Find(std::uint16_t tag) const;

    bool m_isReading;
    bool m_isLoaded = false;
    std::uint16_t m_endTag;
    std::vector<std::uint8_t> m_bytes;
    // If several records have the same tag, only the last one is kept.
    std::map<std::uint16_t, TaggedRecord> m_records;
};
