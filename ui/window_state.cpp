/*
 * Packs a window's state into a list of tagged records and reads it back: `beginTag` opens the
 * list, `beginTag + 2` holds an optional text, and `beginTag + 1` ends it.
 */
#include "ui/window_state.h"

#include "core/tagged_record.h"

std::vector<std::uint8_t> MakeEmptyState(std::uint16_t beginTag) { return MakeTextState(beginTag, {}); }

std::vector<std::uint8_t> MakeTextState(std::uint16_t beginTag, const std::string& text) {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, beginTag);
    if (!text.empty()) AppendTaggedText(list, beginTag + 2, text);
    AppendTaggedRecord(list, beginTag + 1);
    return list;
}

std::optional<std::string> ReadTextState(std::span<const std::uint8_t> state, std::uint16_t beginTag) {
    std::string text;
    const int end = ReadTaggedList(state, beginTag, [&](const TaggedRecord& record) {
        if (record.tag == beginTag + 2) text = record.Text();
    });
    // An empty text is stored without a record, so a readable list without one gives an empty
    // string, not `nullopt`.
    return end < 0 ? std::nullopt : std::optional(text);
}

bool HasState(std::span<const std::uint8_t> state, std::uint16_t beginTag) {
    return ReadTaggedList(state, beginTag, [](const TaggedRecord&) {}) >= 0;
}
