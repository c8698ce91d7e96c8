// Every text that the program shows of its own accord, by number, in the service's language.
#pragma once

#include <cstdint>
#include <string>

#include "render/texts/format_text.h"
#include "render/texts/text_ids.h"

inline constexpr int kMsgStringCount = 1955;

void LoadMsgStringTable();

// Never null. Good until the table is loaded again; for a number outside the table until the next such call.
const char* MsgStr(TextId id);
const char* GetMsgStringRaw(TextId id);  // never with a character-set code

// `FormatMsg(kTextRefined, itemName)`: the text of that number with its placeholders filled in. A text from a
// data file can't do harm there.
template <typename... Args>
std::string FormatMsg(TextId id, const Args&... args) {
    return FormatText(MsgStr(id), args...);
}

// The same for a text such as "%m/%d %H:%M", with the local time of a moment (seconds since 1970).
std::string FormatMsgTime(TextId id, std::int64_t moment);
