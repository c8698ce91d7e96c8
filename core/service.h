// Which regional service this client serves: numbers from the configuration that all regional rules read.
#pragma once

// Named by the language of their players, where the rules tell it.
enum ServiceType : int {
    kKoreanService = 0,  // the default
    kEnglishService = 1,
    kJapaneseService = 2,
    kChineseService = 3,
    kTaiwaneseService = 4,
    kThaiService = 5,
    kIndonesianService = 6,
    kService7 = 7,
    kService8 = 8,
    kService9 = 9,
    kEuropeanService = 10,  // in several languages
    kService11 = 11,
    kPortugueseService = 12,
    kService13 = 13,
    kRussianService = 14,
    kVietnameseService = 15,
    kService17 = 17,
    kService18 = 18,
    kArabicService = 19,
};

enum ServerType : int { kTestServer = 1, kInternationalServer = 3 };

extern int g_serviceType;
extern int g_serverType;
extern int g_codePage;     // the code page of all texts, 949 until the language is chosen
extern bool g_readFolder;  // the data folder is read before the archives

// Some texts are not in the message table: where their letters can't be shown, others stand for them.
inline bool IsKoreanShown() { return g_codePage == 949; }
