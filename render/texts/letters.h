// Texts letter by letter, each taken by the character set that a code before it names.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/service.h"

// Where the next letter begins, behind the marks that stand on this one. A character-set code counts as a
// letter and changes `codePage`, which is that of the place.
std::size_t NextLetter(std::string_view text, std::size_t position, int& codePage);

// What a player typed, without the code that was put before it when it was sent.
std::string AsTyped(std::string text);

// The start of the text, letters whole.
std::string_view CutLetters(std::string_view text, std::size_t bytes, int codePage = g_codePage);
