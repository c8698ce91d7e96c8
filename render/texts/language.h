// The language of the regional edition, and the data files that are translated into the player's own
// language.
#pragma once

#include <string>

// A number for the players' language, such as 0 for Korean and 2 for Japanese. It selects the default font.
extern int g_langType;

// Sets `g_langType`, `g_codePage` and `g_useCharsetCode` from the service type and the server type. From then
// on, text tables are loaded in the player's language if there is a translation.
void ChooseLanguage();

// Sets the folder of the translated files for everything that is loaded afterwards. An empty name selects the
// folder of the player's own language.
void SetLanguageFolder(const std::string& folder);
// Returns the path of the translated data file, or `name` if there is none.
std::string GetLocalizedPath(const std::string& name);

// Returns the path of an image of the user interface ("유저인터페이스\..."). It comes from the selected skin,
// the folder of the language or the default folder, whichever has the image first.
std::string GetUIResPath(const std::string& name);
void ClearUIResPathCache();  // Call this after the language or the files have changed.
// `SkinFolderCallback` returns the folder of the selected skin, ending with "\", or an empty string for no
// skin. `SkinErrorCallback` is called for each image of the skin that can't be used and is replaced by the
// default image. The user interface sets these callbacks.
using SkinFolderCallback = std::string (*)();
using SkinErrorCallback = void (*)(const std::string& picture);
void SetSkinCallbacks(SkinFolderCallback skinFolder, SkinErrorCallback skinFault = nullptr);
