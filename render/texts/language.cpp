#include "render/texts/language.h"

#include "core/error_msg.h"
#include "core/service.h"
#include "core/text_table.h"
#include "platform/encoding.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"

int g_langType = 0;
bool g_useCharsetCode = false;

namespace {

constexpr int kWesternCodePage = 1252, kTurkishCodePage = 1254;
// Stands for one of the two code pages above. The player's own language decides which one.
constexpr int kUserCodePage = 0;
// Whether the code page depends on the player's system. Two players on the same server may then have
// different code pages.
bool g_isUserCodePage = false;

// Whether texts contain character set codes. With `AsBefore`, `g_useCharsetCode` keeps its value.
enum class Codes { AsBefore, On, Off };

struct ServiceRow {
    int serviceType;
    int langType;
    int codePage;
    Codes codes;
};

// clang-format off
constexpr ServiceRow kServices[] = {
    {kKoreanService,      0, 949,           Codes::AsBefore},
    {kEnglishService,     1, kUserCodePage, Codes::AsBefore},
    {kJapaneseService,    2, 932,           Codes::AsBefore},
    {kChineseService,     3, 936,           Codes::AsBefore},
    {kTaiwaneseService,   4, 950,           Codes::AsBefore},
    {kThaiService,        5, 874,           Codes::AsBefore},
    {kIndonesianService,  1, 1252,          Codes::AsBefore},
    {kService7,           1, kUserCodePage, Codes::AsBefore},
    {kService8,           1, kUserCodePage, Codes::AsBefore},
    {kService9,           1, kUserCodePage, Codes::AsBefore},
    {kEuropeanService,    1, kUserCodePage, Codes::On},
    {kService11,          1, kUserCodePage, Codes::Off},
    {kPortugueseService,  6, 1252,          Codes::Off},
    {kService13,          1, kUserCodePage, Codes::AsBefore},
    {kRussianService,     1, 1251,          Codes::Off},
    {kVietnameseService,  7, 1258,          Codes::Off},
    {kService17,          1, 1252,          Codes::Off},
    {kService18,          6, 1252,          Codes::Off},
    {kArabicService,     11, 1256,          Codes::AsBefore},
};
// clang-format on
constexpr ServiceRow kUnknownService = {-1, 1, kUserCodePage, Codes::AsBefore};

const ServiceRow& FindService(int serviceType) {
    for (const ServiceRow& row : kServices) {
        if (row.serviceType == serviceType) return row;
    }
    ErrorMsg("no language setting !!!");
    return kUnknownService;
}

}  // namespace

void ChooseLanguage() {
    SetLanguageFolder({});
    const ServiceRow& service = FindService(g_serviceType);
    g_langType = service.langType;
    // Editions with `kUserCodePage` use the Turkish code page if the player's system is in Turkish, and the
    // western one otherwise. The default font gets Turkish or western letters to match. With the wrong code
    // page, the player would see wrong letters while typing.
    const bool isTurkish = GetUserLocaleCodePage() == kTurkishCodePage;
    g_isUserCodePage = service.codePage == kUserCodePage;
    g_codePage = !g_isUserCodePage ? service.codePage : isTurkish ? kTurkishCodePage : kWesternCodePage;
    if (service.codes != Codes::AsBefore) g_useCharsetCode = service.codes == Codes::On;
    if (g_serverType == kInternationalServer) g_useCharsetCode = true;
    SetTextTableLocalizer(GetLocalizedPath);
}

bool IsReadableByAll(std::string_view text) {
    if (HasCharsetCode(text)) return false;
    // All players have the same code page, unless it depends on their systems. Without character set codes,
    // all players are assumed to use the same language.
    if (!g_useCharsetCode || !g_isUserCodePage) return true;
    return platform::ToUtf8(text, kWesternCodePage) == platform::ToUtf8(text, kTurkishCodePage);
}
