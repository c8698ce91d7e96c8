// Texts that a server chooses by sending a number, which is called the code of the text.
#pragma once

#include <algorithm>
#include <span>

#include "render/texts/text_ids.h"

// The text for one code, or the texts for the codes from `first` to `last`. Texts for several codes follow
// each other in the message table.
struct CodedText {
    constexpr CodedText(int code, TextId text) : CodedText(code, code, text) {}
    constexpr CodedText(int first, int last, TextId text) : first(first), last(last), text(text) {}

    int first, last;
    TextId text;  // The text for the code `first`.
};

constexpr TextId FindTextForCode(std::span<const CodedText> texts, int code) {
    const auto row = std::ranges::find_if(
        texts, [code](const CodedText& text) { return code >= text.first && code <= text.last; });
    return row == texts.end() ? kNoText : row->text + (code - row->first);
}
