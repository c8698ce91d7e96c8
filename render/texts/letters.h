// Texts letter by letter, each taken by the character set that a code before it names.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/service.h"

// Where the next letter begins, behind the marks that stand on this one. A character-set code counts as a
// letter and changes `codePage`, which is that of the place.
std::size_t NextLetter(std::string_view text, std::size_t position, int& codePage);

// "|" and the character set of a code page; nothing where texts have no such codes.
std::string CharsetCode(int codePage = g_codePage);
// What is said, so that everybody reads it right: with the service's own set before it, unless it names one.
std::string WithCharset(const std::string& text);
bool HasCharsetCode(std::string_view text);

// Whether everybody reads it alike as a name. Names have no such codes, for others type them: each player
// reads them in his `g_codePage`, which for some services is that of his own system.
bool CanBeName(std::string_view text);
// What nobody has to type again, such as the name of a pet, may have codes. It gets one where it needs it,
// behind the letters that all sets have.
std::string TextForAll(const std::string& text);

// A text without its codes, to search and compare it by. Where texts have codes, this one is UTF-8.
std::string PlainText(std::string_view text);
int PlainCodePage();

// Between texts and Unicode. Letters that the service's code page lacks get a code before them, where texts
// have codes; elsewhere they become "?".
std::string TextToUtf8(std::string_view text);
std::string TextFromUtf8(const std::string& utf8);

// A text is edited without codes, all in one code page. What looks like one among its letters is none.
std::string LettersOf(std::string_view text, int& codePage);
std::string TextOf(const std::string& letters, int codePage);
int KeyboardCodePage();  // of the player's own system
// One that has all these letters: the service's own if it can be; 0: none has. Signs that no set has, such as
// emoji, don't count.
int FindCodePage(const std::string& utf8);

// The start of the text, letters whole.
std::string CutLetters(std::string_view text, std::size_t bytes, int codePage = g_codePage);
