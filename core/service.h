// Which regional service this client serves: numbers from the configuration that all regional rules read.
#pragma once

extern int g_serviceType;  // 0 is the default service
extern int g_serverType;   // 1 is the test server
extern int g_codePage;     // the code page of all texts, 949 until the language is chosen
extern bool g_readFolder;  // the data folder is read before the archives

// Some texts are not in the message table: where their letters can't be shown, others stand for them.
inline bool IsKoreanShown() { return g_codePage == 949; }
