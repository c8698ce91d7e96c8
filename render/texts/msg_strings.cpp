/*
 * Holds the message table and returns its texts by number. `LoadMsgStringTable` fills
 * `g_msgStrings` from the built-in Korean messages or from a file. `MsgStr` adds character set
 * codes on demand and keeps the results in `g_markedMsgStrings`. Pointers to texts of the table
 * lead into these arrays, so they must not be used after the table is loaded again.
 */
#include "render/texts/msg_strings.h"

#include <ctime>
#include <string_view>
#include <vector>

#include "core/service.h"
#include "core/text_table.h"
#include "platform/clock.h"
#include "render/fonts.h"
#include "render/texts/korean_messages.h"
#include "render/texts/text_encoding.h"

namespace {

constexpr std::string_view kNoMsg = "NO MSG";

std::vector<std::string> g_msgStrings(kMsgStringCount, std::string(kNoMsg));
// The same texts, beginning with a character set code. Each one is empty until it is first needed.
std::vector<std::string> g_markedMsgStrings(kMsgStringCount);

bool IsInTable(int number) { return number >= 0 && number < kMsgStringCount; }

// The buffer is shared, so the next missing message overwrites the text.
const char* GetMissingMsg(int number) {
    static std::string text;
    text = FormatText("NO MSG : %d", number);
    return text.c_str();
}

}  // namespace

void LoadMsgStringTable() {
    // Entries that the source lacks keep "NO MSG". The marked texts are emptied too, or `MsgStr`
    // would go on returning old ones.
    g_msgStrings.assign(kMsgStringCount, std::string(kNoMsg));
    g_markedMsgStrings.assign(kMsgStringCount, {});
    if (g_serviceType == kKoreanService) {
        for (const KoreanMessage& message : GetKoreanMessages()) g_msgStrings[message.number] = message.text;
        return;
    }
    TextTable table;
    TextTable::Tokens texts;
    table.Load(texts, "msgStringTable.txt", TextTable::kFields);
    for (std::size_t i = 0; i < texts.size() && i < g_msgStrings.size(); ++i) g_msgStrings[i] = texts[i];
}

const char* GetMsgStringRaw(TextId id) {
    return IsInTable(id) ? g_msgStrings[id].c_str() : GetMissingMsg(id);
}

const char* MsgStr(TextId id) {
    if (!IsInTable(id) || !g_useCharsetCode) return GetMsgStringRaw(id);
    const std::string& text = g_msgStrings[id];
    // With a code in front, the text would no longer begin with "/".
    if (text.starts_with('/') || text == kNoMsg) return text.c_str();
    std::string& marked = g_markedMsgStrings[id];
    if (marked.empty()) marked = MakeCharsetCode() + text;
    return marked.c_str();
}

std::string FormatMsgTime(TextId id, std::int64_t moment) {
    const platform::LocalTime local = platform::ToLocalTime(moment);
    // `tm` counts years from 1900 and months from 0, so March 2024 becomes 124 and 2.
    std::tm time{};
    time.tm_year = local.year - 1900;
    time.tm_mon = local.month - 1;
    time.tm_mday = local.day;
    time.tm_wday = local.dayOfWeek;
    time.tm_hour = local.hour;
    time.tm_min = local.minute;
    time.tm_sec = local.second;
    char text[128];
    // `strftime` returns 0 if the text doesn't fit into the buffer, and the result is empty then.
    return {text, std::strftime(text, sizeof text, MsgStr(id), &time)};
}
