// The service's language, and the files that are there in the player's own.
#pragma once

#include <string>

extern int g_langType;  // chooses the usual font

// Sets `g_langType`, `g_codePage` and `g_useCharsetCode` from the service and server type, and gives text
// tables the files of the player's language.
void ChooseLanguage();

// The folder of translated files, for what is loaded from now on; empty: that of the player's own language.
void SetLanguageFolder(const std::string& folder);
// A data file in that folder, where there is one; else the name itself.
std::string GetLocalizedPath(const std::string& name);

// The picture of that name ("유저인터페이스\...") from the selected skin, the language's folder or the usual
// one, whichever has it first.
std::string GetUIResPath(const std::string& name);
void ForgetUIResPaths();  // after the language or the files changed
// The windows' floor tells the selected skin's folder, with its last "\"; empty when none is to be used. It
// is told of each picture there that can't be used, in whose place the usual one is shown.
using SkinFolder = std::string (*)();
using SkinFault = void (*)(const std::string& picture);
void SetSkinFolder(SkinFolder skinFolder, SkinFault skinFault = nullptr);
