// The message table: every text that the program itself shows, by number, in the language of the game's
// regional edition.
#pragma once

#include <cstdint>
#include <string>

#include "render/texts/format_text.h"
#include "render/texts/text_ids.h"

inline constexpr int kMsgStringCount = 1955;

void LoadMsgStringTable();

// Never returns null. The text is valid until the table is loaded again. If the number isn't in the table,
// the text is only valid until the next call with such a number.
const char* MsgStr(TextId id);
const char* GetMsgStringRaw(TextId id);  // Returns the text without a character set code.

// `FormatMsg(kTextRefined, itemName)` returns the text with that number, with its placeholders filled in. The
// texts come from data files, but even wrong placeholders can't do harm.
template <typename... Args>
std::string FormatMsg(TextId id, const Args&... args) {
    return FormatText(MsgStr(id), args...);
}

// Does the same for a text such as "%m/%d %H:%M". `moment` is in seconds since 1970, and is shown in local
// time.
std::string FormatMsgTime(TextId id, std::int64_t moment);
