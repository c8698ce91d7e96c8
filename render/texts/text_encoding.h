// Converts, splits and shortens texts that may contain character set codes (see render/fonts.h).
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/service.h"

// Returns where the next letter begins. Combining marks belong to the letter before them. `codePage` is the
// code page at `position`. A character set code counts as a letter, and changes `codePage`.
std::size_t FindNextLetter(std::string_view text, std::size_t position, int& codePage);

// Returns the character set code for a code page: "|" and the number of the character set. Returns an empty
// string if the regional edition doesn't use such codes.
std::string MakeCharsetCode(int codePage = g_codePage);
// For chat lines. Puts the code of the player's character set before the text, so that all players see the
// same letters. Changes nothing if the text already begins with a code.
std::string AddCharsetCode(const std::string& text);
bool HasCharsetCode(std::string_view text);

// Returns whether all players see the same letters if this text is a name. Names can't contain character set
// codes, because other players have to type them. So each player's client reads a name in its own
// `g_codePage`, which may depend on the player's system.
bool IsReadableByAll(std::string_view text);
// For texts that nobody has to type again, such as the name of a pet. If other players might see wrong
// letters, adds a character set code before the first letter that isn't ASCII.
std::string AddCharsetCodeIfNeeded(const std::string& text);

// Returns a text without its character set codes, for searching and comparing. The result is UTF-8 if the
// regional edition uses such codes. `GetDecodedTextCodePage` returns the code page of the result.
std::string DecodeCharsetCodes(std::string_view text);
int GetDecodedTextCodePage();

// These convert between texts and UTF-8. Letters that `g_codePage` lacks get a character set code before
// them, or become "?" if the regional edition doesn't use such codes.
std::string TextToUtf8(std::string_view text);
std::string TextFromUtf8(const std::string& utf8);

// The player edits a text in one code page and without character set codes. `RemoveCharsetCodes` returns the
// text in this form and sets `codePage`. `RestoreCharsetCodes` converts it back. Typed characters that only
// look like a code are kept as they are.
std::string RemoveCharsetCodes(std::string_view text, int& codePage);
std::string RestoreCharsetCodes(const std::string& letters, int codePage);
int GetUserLocaleCodePage();  // Returns the code page for the language of the player's system.
// Returns a code page that has all these letters, if possible `g_codePage`, or 0 if there is none. Letters
// that no character set has, such as emoji, are ignored.
int FindCodePage(const std::string& utf8);

// Returns as many whole letters from the beginning of the text as fit into `bytes`.
std::string TruncateText(std::string_view text, std::size_t bytes, int codePage = g_codePage);
