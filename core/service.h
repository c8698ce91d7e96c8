// The regional edition for which the client runs. Its number comes from the configuration, and all regional
// rules depend on it.
#pragma once

// Named by the language of the players, as far as it is known.
enum ServiceType : int {
    kKoreanService = 0,  // The default.
    kEnglishService = 1,
    kJapaneseService = 2,
    kChineseService = 3,
    kTaiwaneseService = 4,
    kThaiService = 5,
    kIndonesianService = 6,
    kService7 = 7,
    kService8 = 8,
    kService9 = 9,
    kEuropeanService = 10,  // In several languages.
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
// The code page of all texts. It is 949 until the language is chosen.
extern int g_codePage;
// If set, the data folder is searched before the archives.
extern bool g_readFolder;

// A few texts are written in the code instead of the message table, each in Korean and in English. Returns
// whether the game can show the Korean ones.
inline bool CanShowKorean() { return g_codePage == 949; }
