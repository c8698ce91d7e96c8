// Converts, splits and shortens texts that may contain character set codes (see render/fonts.h).
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/service.h"

// Returns where the next letter begins. Combining marks belong to the letter before them. A character set
// code counts as a letter. `codePage` is the code page at `position`, and changes with such a code.
std::size_t FindNextLetter(std::string_view text, std::size_t position, int& codePage);

// Returns "|" and the number of the character set for a code page, or an empty string if the service's texts
// have no codes.
std::string MakeCharsetCode(int codePage = g_codePage);
// For chat lines. Puts the code of the service's own character set before the text, unless the text begins
// with a code. So all players see the same letters.
std::string AddCharsetCode(const std::string& text);
bool HasCharsetCode(std::string_view text);

// Returns whether all players see the same letters if this text is a name. Names can't contain codes, because
// other players have to type them. So each player's client reads a name in its own `g_codePage`, which on
// some services depends on the player's system.
bool IsReadableByAll(std::string_view text);
// For texts that nobody has to type again, such as the name of a pet. If other players might see wrong
// letters, adds a code before the first letter that isn't ASCII.
std::string AddCharsetCodeIfNeeded(const std::string& text);

// Returns a text without its codes, for searching and comparing. If the service's texts have codes, the
// result is UTF-8. `GetPlainTextCodePage` returns its code page.
std::string ToPlainText(std::string_view text);
int GetPlainTextCodePage();

// These convert between texts and UTF-8. Letters that the service's code page lacks get a code before them,
// or become "?" if the service's texts have no codes.
std::string TextToUtf8(std::string_view text);
std::string TextFromUtf8(const std::string& utf8);

// The player edits a text without codes, and in one code page. `ToEditableText` returns the text in this form
// and sets `codePage`. `FromEditableText` converts it back. Letters that only look like a code are not taken
// for one.
std::string ToEditableText(std::string_view text, int& codePage);
std::string FromEditableText(const std::string& letters, int codePage);
int GetKeyboardCodePage();  // Returns the code page for the language of the player's system.
// Returns a code page that has all these letters, if possible the service's own, or 0 if there is none.
// Letters that no character set has, such as emoji, are ignored.
int FindCodePage(const std::string& utf8);

// Returns as many whole letters from the beginning of the text as fit into `bytes`.
std::string TruncateText(std::string_view text, std::size_t bytes, int codePage = g_codePage);
